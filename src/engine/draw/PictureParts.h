#pragma once
#include <cstdint>
#include <vector>

namespace engine {

// A box in texels, from the upper left.
struct TexelBox {
  int x = 0, y = 0, width = 0, height = 0;
  int Area() const { return width * height; }
  int Right() const { return x + width; }
  int Bottom() const { return y + height; }
  friend bool operator==(const TexelBox&, const TexelBox&) = default;
};

struct PicturePart {
  TexelBox texels;
  bool opaque;
};

// Cuts a part of a picture into few boxes, so that what is clear need not be drawn and what is opaque need
// not be blended. Neither changes at their edges, where the screen blends a texel with its neighbours.
std::vector<PicturePart> FindPictureParts(const std::vector<uint8_t>& rgba, int width, TexelBox whole);

}  // namespace engine
