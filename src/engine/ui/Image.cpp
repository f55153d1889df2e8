/*
 * Turns images into textured quads on the draw list. Image::Draw registers the box for the
 * pointer, picks the sprite and has a Painter tile, slice or stretch it. All three end in
 * Painter::Put, which cuts each piece to the part that `fill` leaves visible and cuts its texels
 * alike, so a half-filled picture is cropped and not squeezed. Without a sprite a white texel
 * takes the colour, and RawImage lays its whole texture over the box.
 */
#include "engine/ui/Image.h"

namespace engine {

namespace {

const std::shared_ptr<Texture>& White() {
  static const auto white = std::make_shared<Texture>(1, 1, std::vector<uint8_t>(4, 255));
  return white;
}

// Puts pieces of a sprite into the box, but for what lies outside of the part shown.
struct Painter {
  DrawList& list;
  const Image& image;
  const Sprite& sprite;
  Rect shown;
  Color color;

  // Both from the lower left; the texels count from the sprite's own corner.
  void Put(Rect place, Rect texels) const {
    Rect seen = place.Intersection(shown);
    // Pieces without width or height end here too, before the next line divides by them.
    if (seen.width <= 0 || seen.height <= 0) return;
    Vector2 density = texels.Size() * Vector2(1 / place.width, 1 / place.height);
    Vector2 from = sprite.pixels.Min() + Vector2(texels.x + (seen.x - place.x) * density.x, 0);
    // Texture rows count downwards, places upwards. With 64 rows on a place 64 high that is seen
    // up to 48, this gives 64 - 0 - 48 = 16, so the upper 16 rows are left out.
    float top = sprite.pixels.height - texels.y - (seen.Top() - place.y) * density.y;
    list.AddQuad(image.object()->toWorld(), seen,
                 {sprite.texture,
                  {from.x, from.y + top, seen.width * density.x, seen.height * density.y},
                  color,
                  image.material.get()});
  }

  // The sprite's drawn pixels may be fewer than its cell.
  void Stretch(Rect box) const {
    // The scale comes from the cell, not from the drawn pixels: a cell 100 wide in a box of 200
    // scales by 2, so 80 pixels at offset 10 start at 20 and become 160 wide.
    Vector2 scale = {box.width / sprite.size.x, box.height / sprite.size.y};
    Vector2 size = sprite.pixels.Size(), corner = box.Min() + sprite.offset * scale;
    Put({corner.x, corner.y, size.x * scale.x, size.y * scale.y}, {0, 0, size.x, size.y});
  }

  void Tile(Rect box) const {
    // Both lengths must be above 0, or the loops below never end. Tiles start at the lower left,
    // and Put cuts those that stick out.
    Vector2 step = sprite.size * sprite.unitsPerPixel;
    for (float y = box.y; y < box.Top(); y += step.y)
      for (float x = box.x; x < box.Right(); x += step.x) Stretch({x, y, step.x, step.y});
  }

  void Slice(Rect box) const {
    float unit = sprite.unitsPerPixel;
    // Borders that don't fit share the room.
    float wide = std::min(unit, box.width / std::max(1.f, sprite.left + sprite.right));
    // Borders of 30 and 30 in a box 30 high get 30 / 60 = 0.5 units a texel, so 15 each. The 1
    // keeps a sprite without borders on this axis from dividing by 0.
    float high = std::min(unit, box.height / std::max(1.f, sprite.bottom + sprite.top));
    Vector2 size = sprite.pixels.Size();
    // Four edges on each axis make nine pieces; corners keep their proportion to the texels unless
    // the room differs between the axes.
    const float x[] = {box.x, box.x + sprite.left * wide, box.Right() - sprite.right * wide, box.Right()};
    const float y[] = {box.y, box.y + sprite.bottom * high, box.Top() - sprite.top * high, box.Top()};
    const float u[] = {0, sprite.left, size.x - sprite.right, size.x};
    const float v[] = {0, sprite.bottom, size.y - sprite.top, size.y};
    for (int row = 0; row < 3; ++row)
      for (int column = 0; column < 3; ++column)
        Put(Rect::Between({x[column], y[row]}, {x[column + 1], y[row + 1]}),
            Rect::Between({u[column], v[row]}, {u[column + 1], v[row + 1]}));
  }
};

Rect PartOf(Rect box, float fill, FillFrom from) {
  fill = std::clamp(fill, 0.f, 1.f);
  Rect part = box;
  // Relies on the order of FillFrom: the two sideways values come before the two upright ones.
  if (from <= FillFrom::Right) {
    part.width *= fill;
    if (from == FillFrom::Right) part.x = box.Right() - part.width;
  } else {
    part.height *= fill;
    if (from == FillFrom::Top) part.y = box.Top() - part.height;
  }
  return part;
}

// The largest box of the sprite's shape, in the middle.
Rect Fit(Rect box, Vector2 size) {
  // A sprite of 200 by 100 in a box of 100 by 100 gets the scale 0.5 and stands 100 by 50, with 25
  // free below and above.
  float scale = std::min(box.width / size.x, box.height / size.y);
  Vector2 fitted = size * scale;
  return {box.Center().x - fitted.x / 2, box.Center().y - fitted.y / 2, fitted.x, fitted.y};
}

}  // namespace

void Image::Draw(DrawList& list) {
  Rect box = object()->localBox();
  // Comes before the tests for colour and size, so an image that is fully transparent still
  // catches the pointer.
  if (catches) list.AddHitBox(object(), box);
  Color shade = color * tint;
  if (shade.a <= 0 || box.width <= 0 || box.height <= 0) return;
  const Sprite* shown = overrideSprite ? overrideSprite.get() : sprite.get();
  // Measured on the whole box, also when keepAspect leaves margins around the sprite.
  Rect part = PartOf(box, fill, fillFrom);
  if (!shown) {
    if (part.width > 0 && part.height > 0)
      list.AddQuad(object()->toWorld(), part, {White(), {0, 0, 1, 1}, shade, material.get()});
    return;
  }
  Painter painter{list, *this, *shown, part, shade};
  // Tiling wins over borders, and borders win over keepAspect.
  if (tiled) {
    painter.Tile(box);
  } else if (shown->left + shown->right + shown->bottom + shown->top > 0) {
    painter.Slice(box);
  } else {
    painter.Stretch(keepAspect ? Fit(box, shown->size) : box);
  }
}

void RawImage::Draw(DrawList& list) {
  Rect box = object()->localBox();
  if (catches) list.AddHitBox(object(), box);
  if (!texture || color.a <= 0) return;
  list.AddQuad(object()->toWorld(), box,
               {texture, {0, 0, float(texture->width()), float(texture->height())}, color});
}

}  // namespace engine
