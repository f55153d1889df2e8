#pragma once
#include "ui/framework/MainUIButton.h"

namespace stelmaran {

// Holds the tiles of an overlay: those that its layout has.
class TileBar : public engine::Component {
 public:
  void LoadDetails() {
    for (auto* tile : object()->GetAllBelow<MainUIButton>(true)) tile->Create();
  }

  COMPONENT(TileBar, engine::Component)
};

class ChatTiles : public TileBar {
  COMPONENT(ChatTiles, TileBar)
};

class BattleTiles : public TileBar {
  COMPONENT(BattleTiles, TileBar)
};

}  // namespace stelmaran
