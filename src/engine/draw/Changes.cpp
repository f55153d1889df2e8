/*
 * Finds what changed between two pictures by comparing a fingerprint for each tile. Begin puts the
 * last picture's tiles aside, Add mixes in whatever is drawn, from back to front, and Find joins
 * the tiles that differ into boxes.
 */
#include "engine/draw/Changes.h"

namespace engine {

namespace {

constexpr int side = 32;           // of a tile, in pixels
constexpr float ownBox = 64 * 64;  // as many pixels more may be drawn as a box of its own costs

float Area(const Rect& box) { return box.width * box.height; }

bool BelongTogether(const Rect& a, const Rect& b) {
  // Two single tiles in a row join while their union is less than 192 pixels wide: 32 * 192 = 1024
  // + 1024 + 4096.
  return a.Overlaps(b) || Area(a.Union(b)) < Area(a) + Area(b) + ownBox;
}

}  // namespace

void Changes::Begin(Vector2 size) {
  columns = int(std::ceil(size.x / side));
  rows = int(std::ceil(size.y / side));
  before.swap(tiles);
  tiles.assign(size_t(columns * rows), 1);
}

void Changes::Add(const Rect& place, uint64_t print) {
  auto tile = [](float pixel, int count) { return std::clamp(int(std::floor(pixel / side)), 0, count - 1); };
  int left = tile(place.x, columns), right = tile(place.Right(), columns);
  int bottom = tile(place.y, rows), top = tile(place.Top(), rows);
  // Tiles at the rim also mix in the place, so that a move within a tile shows; those inside are
  // covered fully either way.
  uint64_t edge = Fingerprint(&place, 1, print);
  for (int row = bottom; row <= top; ++row)
    for (int column = left; column <= right; ++column) {
      bool inside = row > bottom && row < top && column > left && column < right;
      uint64_t& seen = tiles[size_t(row * columns + column)];
      seen = (seen ^ (inside ? print : edge)) * 0x9e3779b97f4a7c15;
      seen ^= seen >> 32;
    }
}

std::vector<Rect> Changes::Find() {
  before.resize(tiles.size());  // of another size: all is new
  std::vector<Rect> boxes;
  auto add = [&](Rect box) {
    for (size_t i = 0; i < boxes.size();)
      if (BelongTogether(boxes[i], box)) {
        box = box.Union(boxes[i]);
        boxes.erase(boxes.begin() + i);
        // The grown box may now reach boxes already passed, so start over.
        i = 0;
      } else {
        ++i;
      }
    boxes.push_back(box);
  };
  for (int row = 0; row < rows; ++row)
    for (int column = 0, first = 0; column <= columns; ++column) {
      size_t tile = size_t(row * columns + column);
      // The step past the last column ends a run that reaches the right edge.
      if (column < columns && tiles[tile] != before[tile]) continue;
      if (first < column)
        add({float(first * side), float(row * side), float((column - first) * side), float(side)});
      first = column + 1;
    }
  return boxes;
}

}  // namespace engine
