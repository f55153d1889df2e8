#pragma once
#include "items/model/ItemData.h"

namespace stelmaran {

class Dungeon;

// What the publisher hears of a run: with whom it began, and how it ended. Nothing here affects play.
class DungeonAnalytics {
 public:
  explicit DungeonAnalytics(const Dungeon& dungeon) : dungeon(dungeon) {}
  static std::string GetTypeIdentifier(int dungeonType);  // empty for an unknown one

  void TrackStart();
  void TrackEnd(std::string_view completeType);  // only the first counts
  void Count(const ItemData::List& loot);        // the gold and credits in it

  int goldGained = 0, creditsGained = 0;

 private:
  void StatLoudout() const;
  int GetHighestPlayerTeammateStats() const;

  const Dungeon& dungeon;
  std::string uid;
  int pveEnergyStart = 0, pvpEnergyStart = 0;
  int eventID = 0;
  bool trackedEnd = false;
};

}  // namespace stelmaran
