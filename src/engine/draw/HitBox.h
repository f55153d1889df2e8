#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// Where the pointer meets an object of the world. It lies as deep as the rearmost thing drawn on or below its
// object, so what is drawn on top is hit first.
class HitBox : public Drawable {
 public:
  Vector2 offset, size{1, 1};  // the middle of the box, and the whole of it
  Rect localBounds() const { return {offset.x - size.x / 2, offset.y - size.y / 2, size.x, size.y}; }
  Rect bounds() const { return object()->toWorld().Bounds(localBounds()); }

  void Draw(DrawList& list) override { list.AddHitBox(object(), localBounds()); }
  void Join(DrawOrder&, const Surroundings&) override {}
  void JoinBehind(DrawOrder& order, const Surroundings& around, size_t below) override;

  COMPONENT(HitBox, Drawable, offset, size)
};

}  // namespace engine
