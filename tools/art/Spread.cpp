/*
 * Paints one kind of ground across a picture. Paint first decides for each pixel whether it
 * belongs to the area, then colours those inside by how near the outside is: bank, rim or plain
 * texture. With fray, blended tile cover plus repeatable noise draws the outline.
 */
#include "Spread.h"

#include <algorithm>
#include <cmath>

namespace {

// Between the values that a field has at whole numbers.
float Blend(float x, float y, const auto& field) {
  // Floor, not a plain cast, since x can be negative: -0.5 lies between -1 and 0.
  int left = int(std::floor(x)), top = int(std::floor(y));
  auto along = [&](int row) {
    return std::lerp(float(field(left, row)), float(field(left + 1, row)), x - float(left));
  };
  return std::lerp(along(top), along(top + 1), y - float(top));
}

// From -1 to 1, the same in every build.
float Chance(int x, int y) {
  uint32_t bits = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u;
  bits = (bits ^ bits >> 13) * 1274126177u;
  return float(bits >> 16) / 32767.5f - 1;
}

float Waves(float x, float y) { return Blend(x / 19, y / 19, Chance) + Blend(x / 3, y / 3, Chance) / 3; }

}  // namespace

void Spread::Paint(Picture& picture, int tileSize, const std::function<bool(int, int)>& covers) const {
  int width = picture.Width(), height = picture.Height();
  auto size = float(tileSize);
  std::vector<bool> area;
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      float fromX = float(x) + 0.5f, fromY = float(y) + 0.5f;
      // Subtracting 0.5 puts whole numbers at tile centres, so the cover fades between
      // neighbouring centres and, without noise, the outline runs halfway.
      area.push_back(fray ? Blend(fromX / size - 0.5f, fromY / size - 0.5f, covers) +
                                    *fray * Waves(fromX, fromY) / size >
                                0.5f
                          : covers(x / tileSize, y / tileSize));
    }
  // Clamping repeats the edge pixels beyond the picture, so its border gets no rim of its own.
  auto outside = [&](int x, int y) {
    return !area[size_t(std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1))];
  };
  auto colour = [&](int x, int y) {
    for (int far = 1; far <= int(bank.size()); ++far)
      if (outside(x, y - far)) return bank[size_t(far - 1)];
    for (int far = 1; far <= int(rim.size()); ++far)
      if (outside(x - far, y) || outside(x + far, y) || outside(x, y - far) || outside(x, y + far))
        return rim[size_t(far - 1)];
    return texture.At(x % texture.Width(), y % texture.Height());
  };
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      if (!outside(x, y)) picture.At(x, y) = colour(x, y);
}
