#pragma once
#include "ui/menu/tiles/FeatureTile.h"

namespace stelmaran {

// The children of this object are a line of slots, which the tiles that show fill from the first on.
class TileSlots : public engine::Component {
 public:
  using Tiles = std::vector<engine::Ref<FeatureTile>>;
  // An entry without a tile takes a slot for somebody else: that one is returned. The tile that the tutorial
  // has lifted stays where it is.
  engine::Object* Fill(const Tiles& tiles);

  COMPONENT(TileSlots, Component)
};

// The first of that class, also a hidden one.
template <class Tile>
Tile* FindTile(const TileSlots::Tiles& tiles) {
  for (auto& tile : tiles)
    if (auto* found = dynamic_cast<Tile*>(tile.get())) return found;
  return nullptr;
}

}  // namespace stelmaran
