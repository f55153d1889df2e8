#pragma once
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "world/model/ZoneNodeRef.h"

namespace stelmaran {

// What the map of a zone has to say when something has happened to it.
struct ZoneNotification {
  static constexpr int TYPE_COMPLETE = 1;
  explicit ZoneNotification(const BaseBookItem& raw);

  int type;
  std::string name, desc;  // language links

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static int getType(std::string_view name);  // in any letter case, unlike the document's; 0 for no type
};

// A region of the campaign: one map of nodes, numbered from 1.
class ZoneRef : public BaseRef {
 public:
  ZoneRef(int id, const ZoneXMLData::Zone& raw);

  const ZoneNodeRef* getNodeRef(int nodeID) const;
  const ZoneNodeRef* getCompleteNode() const;  // whose completion completes the zone
  std::vector<const ZoneNotification*> getNotificationsByType(int type) const;
  const ZoneNotification* getNotificationByType(int type) const;
  int getStarCount() const;  // that it has to give

  std::string asset;               // its picture
  bool starter;                    // where every hero begins
  std::vector<int> requiredZones;  // the first is the one before it
  std::vector<ZoneNodeRef> nodes;
  std::vector<ZoneNotification> notifications;
  std::vector<std::string> paymentsZoneID;  // what is offered to those who have completed it

  // ---- The game's own interface names these too, but nobody in the game calls them.
  std::vector<const ZoneNodeRef*> getUnlockNodes(const ZoneNodeRef& node) const;  // those that it can open
  int getDifficultyCount() const;
};

// The zones of the campaign, numbered from 1 without gaps, and the difficulty modes that they share.
class ZoneBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();

  static const Catalogue<ZoneRef>& zones();
  static int size() { return zones().size(); }
  static int GetLastZoneID() { return size(); }
  static const ZoneRef* Lookup(int id) { return zones().Find(id); }
  static const ZoneNodeRef* LookupNode(int zoneID, int nodeID);
  static const ZoneRef* GetStarterZone();
  // The first node that leads into a dungeon; none for any other dungeon.
  static const ZoneNodeDifficultyRef* GetDungeonZoneNodeDifficultyRef(const DungeonRef& dungeon);

  static const ZoneDifficultyRef* LookupDifficulty(int position);
  static const ZoneDifficultyRef* GetFirstDifficultyRef() { return LookupDifficulty(0); }
  static const ZoneDifficultyRef* LookupDifficultyLink(RawText link);  // in any letter case
  static std::vector<int> GetDifficultyList(RawText links);            // the ids of "normal,hard"
};

}  // namespace stelmaran
