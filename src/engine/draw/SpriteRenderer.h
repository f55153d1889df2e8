#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// A sprite in the world, standing on its pivot.
class SpriteRenderer : public Drawable {
 public:
  SpriteRef sprite;
  Color color;  // multiplies; above 1 brightens
  std::shared_ptr<Material> material;
  bool flipX = false, flipY = false;
  Vector2 tiledSize;  // repeats the sprite over that much, instead of drawing it once

  // Around the pixels drawn. None of a missing sprite.
  Rect localBounds() const;
  Rect bounds() const { return object()->toWorld().Bounds(localBounds()); }

  void Draw(DrawList& list) override;

 private:
  bool isTiled() const { return tiledSize.x > 0 && tiledSize.y > 0; }
  void DrawTiles(DrawList& list, const Affine& place);

  COMPONENT(SpriteRenderer, Drawable, sprite, color, material, flipX, flipY, tiledSize)
};

}  // namespace engine
