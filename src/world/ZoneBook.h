#pragma once
#include <deque>

#include "data/BaseRef.h"
#include "data/XMLBook.h"
#include "world/ZoneNodeDifficultyRef.h"

namespace stelmaran {

struct DungeonRef;

// A region of the campaign.
class ZoneRef : public BaseRef {
 public:
  ZoneRef(int id, const ZoneXMLData& document);
  bool starter;                             // where every hero begins
  std::vector<std::string> paymentsZoneID;  // what is offered to those who have completed it
};

class ZoneBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const ZoneRef* Lookup(int id);
  static const ZoneRef* GetStarterZone();

  // The node that leads into a dungeon; none for any other dungeon.
  static const ZoneNodeDifficultyRef* GetDungeonZoneNodeDifficultyRef(const DungeonRef& dungeon);
  static inline std::deque<ZoneNodeDifficultyRef> nodeDifficulties;
};

}  // namespace stelmaran
