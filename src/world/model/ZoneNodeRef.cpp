/*
 * Turns raw node records into nodes with their paths and difficulties, resolving modes and
 * dungeons to pointers but keeping zones and other nodes as ids. Construction runs downwards: a
 * node builds its paths, then its difficulties, handing each the zone and node ids. The modes and
 * dungeons must be in their books by then, since these pointers are set only once.
 */
#include "world/model/ZoneNodeRef.h"

#include "core/Util.h"
#include "data/records/RecordValues.h"
#include "dungeon/model/DungeonBook.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

ZoneDifficultyRef::ZoneDifficultyRef(int id, const BaseBookItem& raw)
    : BaseRef(id), difficultyName(raw.name.value_or("")) {
  LoadDetails(raw);
}

// ---- a node at one difficulty

ZoneNodeDifficultyRef::ZoneNodeDifficultyRef(int zoneID, int nodeID, const ZoneXMLData::Difficulty& raw)
    : zoneID(zoneID),
      nodeID(nodeID),
      difficultyRef(ZoneBook::LookupDifficultyLink(raw.type)),
      dungeonRef(raw.dungeon ? DungeonBook::LookupLink(*raw.dungeon) : nullptr),
      energy(Util::GetIntFromStringProperty(raw.energy)),
      requiredDifficulties(ZoneBook::GetDifficultyList(raw.requiredDifficulties)),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)),
      rewards(ItemData::FromRecords(raw.lstReward)),
      teamRules(TeamRules::FromRecord(raw)) {}

// The zone is still being built when its difficulties are, so only ids are kept and the book is
// asked on each call.
const ZoneRef* ZoneNodeDifficultyRef::getZoneRef() const { return ZoneBook::Lookup(zoneID); }
const ZoneNodeRef* ZoneNodeDifficultyRef::getNodeRef() const { return ZoneBook::LookupNode(zoneID, nodeID); }

// ---- paths

ZoneNodePathRef::ZoneNodePathRef(int zoneID, int nodeID, RawText text, Notation notation)
    : zoneID(zoneID), nodeID(nodeID) {
  // The two notations swap the separators: 10,20:30,40 in zone notation and 10:20,30:40 in event
  // notation both give the points (10, 20) and (30, 40).
  auto [betweenPoints, inPoint] = notation == Notation::zone ? std::pair(':', ',') : std::pair(',', ':');
  for (const auto& point : Util::GetStringArrayFromStringProperty(text, betweenPoints)) {
    auto numbers = Util::GetIntListFromStringProperty(point, inPoint);
    // A point with fewer than two numbers is dropped; numbers after the second are ignored.
    if (numbers.size() >= 2) points.push_back({float(numbers[0]), float(numbers[1])});
  }
}

// ---- nodes

ZoneNodeRef::ZoneNodeRef(int zoneID, const ZoneXMLData::Node& raw)
    : BaseRef(raw.id),
      zoneID(zoneID),
      nodeID(raw.id),
      requiredNodes(Util::GetIntListFromStringProperty(raw.requiredNodes)),
      unlockNodes(Util::GetIntListFromStringProperty(raw.unlockNodes)),
      requiredStars(Util::GetIntFromStringProperty(raw.requiredStars)),
      missionID(Util::GetIntFromStringProperty(raw.missionID)),
      repeatable(Util::GetBoolFromStringProperty(raw.repeatable)),
      completeZone(Util::GetBoolFromStringProperty(raw.completeZone)),
      hidden(Util::GetBoolFromStringProperty(raw.hidden)),
      position(RecordValues::Offset(raw.position)),
      assetOffset(RecordValues::Offset(raw.assetOffset)),
      asset(raw.asset.value_or("")) {
  paths.reserve(raw.lstPath.size());
  for (const auto& path : raw.lstPath) paths.emplace_back(zoneID, nodeID, path.points);
  difficulties.reserve(raw.lstDifficulty.size());
  for (const auto& difficulty : raw.lstDifficulty) difficulties.emplace_back(zoneID, nodeID, difficulty);
  LoadDetails(raw);
}

const ZoneRef* ZoneNodeRef::getZoneRef() const { return ZoneBook::Lookup(zoneID); }

const ZoneNodeDifficultyRef* ZoneNodeRef::getDifficultyRef(int index) const {
  // A node without difficulties gives null for both its first and its last, which ask for index 0
  // and -1.
  return index >= 0 && index < getDifficultyCount() ? &difficulties[index] : nullptr;
}

}  // namespace stelmaran
