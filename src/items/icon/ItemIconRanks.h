#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class BaseModelData;

// One pip, on an image of its own. Other screens show steps with it.
class ItemRankTile : public engine::Component {
 public:
  enum : int { FRAME_EMPTY = 1, FRAME_GREEN, FRAME_BLUE };

  void LoadDetails(bool isFilled, int newFrame = -1);  // green unless a frame is given
  void setFilled(bool isFilled);                       // an emptied one has forgotten its frame

  int frame = FRAME_EMPTY;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool filled() const { return frame != FRAME_EMPTY; }

  COMPONENT(ItemRankTile, engine::Component)
};

// The pips below an icon: how far an item, a mount or an augment has been raised, or how many of a familiar
// are in the stable. There are no more than its layout holds.
class ItemIconRanks : public engine::Component {
 public:
  static constexpr int MAX_RANKS = 6;

  void SetRank(const BaseModelData* model, bool showRanks = true);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void ClearRankObjects() { SetRank(nullptr); }

 private:
  std::vector<engine::Ref<ItemRankTile>> rankTiles;
  COMPONENT(ItemIconRanks, engine::Component)
};

}  // namespace stelmaran
