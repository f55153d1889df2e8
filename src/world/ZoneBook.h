#pragma once
#include <deque>

#include "world/ZoneNodeDifficultyRef.h"

namespace stelmaran {

struct DungeonRef;

class ZoneBook {
 public:
  // The node that leads into a dungeon; none for any other dungeon.
  static const ZoneNodeDifficultyRef* GetDungeonZoneNodeDifficultyRef(const DungeonRef& dungeon);
  static inline std::deque<ZoneNodeDifficultyRef> nodeDifficulties;
};

}  // namespace stelmaran
