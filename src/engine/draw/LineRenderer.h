#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// A polyline in its object's space, its colour running from the start to the end.
class LineRenderer : public Drawable {
 public:
  std::vector<Vector2> points;
  float width = 1;
  Color startColor, endColor;
  std::shared_ptr<Material> material;

  void SetPositions(std::vector<Vector2> all) { points = std::move(all); }
  void Draw(DrawList& list) override;

  COMPONENT(LineRenderer, Drawable, points, width, startColor, endColor, material)
};

}  // namespace engine
