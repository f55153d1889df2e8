#pragma once
#include "items/ItemData.h"

namespace stelmaran {

// The protocol of a dungeon's room. What arrives during a battle waits for its end.
class DungeonExtension {
 public:
  enum { DUNGEON_COMPLETE = 9 };

  void SetPaused(bool pause) { paused = pause; }
  bool QueueContains(int action) const { return std::ranges::count(queue, action) > 0; }
  void ShowCleared() {}
  void ShowComplete() {}

  std::vector<ItemData> rewards;
  bool defeated = false, rerunDungeon = false, paused = false;

 private:
  std::vector<int> queue;
};

}  // namespace stelmaran
