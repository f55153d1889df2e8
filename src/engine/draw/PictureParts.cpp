#include "engine/draw/PictureParts.h"

#include <algorithm>

namespace engine {

namespace {

enum class Kind : uint8_t { Mixed, Opaque, Clear };

// The picture as a raster of cells, each of one kind.
struct Raster {
  int columns;
  std::vector<Kind> cells;

  // The largest box of one kind within another, all in cells.
  PicturePart Largest(TexelBox within, Kind kind) const {
    PicturePart best{{}, kind == Kind::Opaque};
    std::vector<int> heights(size_t(within.width) + 1), rising;  // so far upwards; the columns not closed yet
    for (int y = within.y; y < within.Bottom(); ++y) {
      for (int x = 0; x < within.width; ++x)
        heights[x] = cells[size_t(y * columns + within.x + x)] == kind ? heights[x] + 1 : 0;
      rising.clear();
      for (int x = 0; x <= within.width; ++x) {
        while (!rising.empty() && heights[rising.back()] >= heights[x]) {
          int height = heights[rising.back()];
          rising.pop_back();
          int left = rising.empty() ? 0 : rising.back() + 1;
          if ((x - left) * height > best.texels.Area())
            best.texels = {within.x + left, y - height + 1, x - left, height};
        }
        rising.push_back(x);
      }
    }
    return best;
  }

  void Cut(TexelBox box, int worthwhile, std::vector<PicturePart>& parts) const {
    if (box.Area() == 0) return;
    PicturePart opaque = Largest(box, Kind::Opaque), clear = Largest(box, Kind::Clear);
    const PicturePart& found = opaque.texels.Area() >= clear.texels.Area() ? opaque : clear;
    const TexelBox& cut = found.texels;
    if (cut.Area() < worthwhile && cut != box) return parts.push_back({box, false});
    if (found.opaque) parts.push_back(found);
    Cut({box.x, box.y, box.width, cut.y - box.y}, worthwhile, parts);
    Cut({box.x, cut.y, cut.x - box.x, cut.height}, worthwhile, parts);
    Cut({cut.Right(), cut.y, box.Right() - cut.Right(), cut.height}, worthwhile, parts);
    Cut({box.x, cut.Bottom(), box.width, box.Bottom() - cut.Bottom()}, worthwhile, parts);
  }
};

}  // namespace

std::vector<PicturePart> FindPictureParts(const std::vector<uint8_t>& rgba, int width, TexelBox whole) {
  constexpr int cellsAcross = 16, largestCell = 8;
  const int side = std::clamp(std::min(whole.width, whole.height) / cellsAcross, 1, largestCell);
  const int height = int(rgba.size()) / 4 / width;
  auto kindOf = [&](int left, int top) {
    int right = std::min({left + side, whole.Right(), width - 1});
    int bottom = std::min({top + side, whole.Bottom(), height - 1});
    left = std::max(left - 1, 0), top = std::max(top - 1, 0);
    uint8_t alpha = rgba[4 * size_t(top * width + left) + 3];
    if (alpha > 0 && alpha < 255) return Kind::Mixed;
    for (int y = top; y <= bottom; ++y)
      for (int x = left; x <= right; ++x)
        if (rgba[4 * size_t(y * width + x) + 3] != alpha) return Kind::Mixed;
    return alpha ? Kind::Opaque : Kind::Clear;
  };

  Raster raster{(whole.width + side - 1) / side, {}};
  int rows = (whole.height + side - 1) / side;
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < raster.columns; ++column)
      raster.cells.push_back(kindOf(whole.x + column * side, whole.y + row * side));

  std::vector<PicturePart> parts;
  raster.Cut({0, 0, raster.columns, rows}, std::max(1, raster.columns * rows / 256), parts);
  for (auto& [box, opaque] : parts) {
    int right = std::min(box.Right() * side, whole.width),
        bottom = std::min(box.Bottom() * side, whole.height);
    box = {whole.x + box.x * side, whole.y + box.y * side, right - box.x * side, bottom - box.y * side};
  }
  return parts;
}

}  // namespace engine
