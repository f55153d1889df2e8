#pragma once
#include "character/model/Character.h"
#include "data/records/RecordReader.h"
#include "world/model/ZoneBook.h"

// Makes the zone book of the documents of zones 1, 2, …, with the modes "normal", "hard" and "heroic".
inline void SetZones(const std::vector<std::string>& documents) {
  using namespace stelmaran;
  auto& books = XMLBook::instance();
  books.zoneBook = RecordReader::Read<ZoneBookData>(R"(<data><difficulties><difficulty id="0" link="normal"/>
      <difficulty id="1" link="hard"/><difficulty id="2" link="heroic"/></difficulties></data>)");
  books.dictZones.clear();
  for (const auto& zone : documents)
    books.dictZones.push_back(
        {int(books.dictZones.size()) + 1, RecordReader::Read<ZoneXMLData>("<data>" + zone + "</data>")});
  engine::Routines::Start(&books, ZoneBook::Init({}));
}

// So many zones, each completed by its only node.
inline void SetPlainZones(int count) {
  SetZones(std::vector<std::string>(count, "<zone><nodes><node id='1' completeZone='true'/></nodes></zone>"));
}

inline void WinNode(stelmaran::Zones& progress, int zoneID, int nodeID = 1, int mode = 0) {
  progress.RecordCompletion({zoneID, nodeID, stelmaran::ZoneBook::LookupDifficulty(mode)});
}
