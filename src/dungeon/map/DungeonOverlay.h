#pragma once
#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

class GridMap;
struct DungeonOverlayRef;

// Mist or snow that drifts across a whole dungeon, without a seam and without a jump.
class DungeonOverlay : public engine::Component {
 public:
  static constexpr float SPEED = 20;  // units a second, for each of its definition's
  void LoadDetails(const GridMap& map, const DungeonOverlayRef& overlayRef);

 protected:
  void OnFrame() override;

 private:
  engine::Vector2 velocity, period, middle, drift;
  COMPONENT(DungeonOverlay, engine::Component)
};

}  // namespace stelmaran
