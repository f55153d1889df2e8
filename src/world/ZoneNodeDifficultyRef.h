#pragma once

namespace stelmaran {

struct DungeonRef;

// A difficulty mode of the whole campaign.
struct ZoneDifficultyRef {
  int id = 0;
};

// A zone node at one difficulty.
struct ZoneNodeDifficultyRef {
  int zoneID = 0, nodeID = 0;
  const ZoneDifficultyRef* difficultyRef = nullptr;
  const DungeonRef* dungeonRef = nullptr;
};

}  // namespace stelmaran
