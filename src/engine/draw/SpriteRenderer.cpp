#include "engine/draw/SpriteRenderer.h"

namespace engine {

Rect SpriteRenderer::localBounds() const {
  if (!sprite) return {};
  if (isTiled()) return {-tiledSize.x / 2, -tiledSize.y / 2, tiledSize.x, tiledSize.y};
  Rect box = sprite->box();
  if (flipX) box.x = -box.Right();
  if (flipY) box.y = -box.Top();
  return box;
}

void SpriteRenderer::Draw(DrawList& list) {
  if (!sprite || color.a <= 0) return;
  Affine place = object()->toWorld();
  if (flipX || flipY) place = place * Affine{flipX ? -1.f : 1.f, 0, 0, flipY ? -1.f : 1.f};
  if (isTiled()) return DrawTiles(list, place);
  list.AddQuad(place, sprite->box(), {sprite->texture, sprite->pixels, color, material.get()});
}

// The last ones of a row and column are cut.
void SpriteRenderer::DrawTiles(DrawList& list, const Affine& place) {
  const Rect all{-tiledSize.x / 2, -tiledSize.y / 2, tiledSize.x, tiledSize.y}, &pixels = sprite->pixels;
  float unit = sprite->unitsPerPixel;
  Vector2 step = sprite->size * unit;
  for (float y = all.y; y < all.Top(); y += step.y)
    for (float x = all.x; x < all.Right(); x += step.x) {
      Rect tile{x + sprite->offset.x * unit, y + sprite->offset.y * unit, pixels.width * unit,
                pixels.height * unit};
      Rect seen = tile.Intersection(all);
      Rect texels{pixels.x + (seen.x - tile.x) / unit, pixels.y + (tile.Top() - seen.Top()) / unit,
                  seen.width / unit, seen.height / unit};
      list.AddQuad(place, seen, {sprite->texture, texels, color, material.get()});
    }
}

}  // namespace engine
