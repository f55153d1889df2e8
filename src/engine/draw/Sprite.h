#pragma once
#include <memory>
#include <string>

#include "engine/draw/Texture.h"

namespace engine {

// A named part of a texture: shared, and never changed once made.
struct Sprite {
  std::string name;
  std::shared_ptr<Texture> texture;
  Rect pixels;                // in the texture, from its upper left corner
  Vector2 size;               // of the whole cell, in pixels: the pixels drawn may be trimmed
  Vector2 offset;             // of the trimmed pixels from the cell's lower left corner
  Vector2 pivot{0.5f, 0.5f};  // part of the cell
  float unitsPerPixel = 1;    // figures come in two densities: 1 and 0.01
  float left = 0, bottom = 0, right = 0, top = 0;  // borders that keep their size when a box stretches it

  // Where its pixels stand around the pivot, in units.
  Rect box() const {
    Vector2 corner = (offset - pivot * size) * unitsPerPixel;
    return {corner.x, corner.y, pixels.width * unitsPerPixel, pixels.height * unitsPerPixel};
  }
};
using SpriteRef = std::shared_ptr<const Sprite>;

// From the packed resources, by name; none when missing. A layout attribute names it the same way.
// "ui/art/panel:16" has borders of 16 pixels, "ui/art/panel:4 6 4 8" left, bottom, right and top ones.
SpriteRef FindSprite(std::string_view name);
bool ReadValue(std::string_view text, SpriteRef& sprite);
void ForgetSprites();  // the next to ask reads them anew; whoever has one keeps it

}  // namespace engine
