#pragma once
#include "world/zones/ZoneNodeRef.h"

namespace stelmaran {

// A raid at one difficulty.
struct RaidDifficultyRef {
  int raidID = 0;
  const ZoneDifficultyRef* difficultyRef = nullptr;
  const DungeonRef* dungeonRef = nullptr;
};

}  // namespace stelmaran
