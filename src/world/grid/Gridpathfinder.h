#pragma once
#include <vector>

#include "world/grid/Tile.h"

namespace stelmaran {

class GridMap;

// Finds ways over the tiles of one map, in all eight directions. Far more than steps, it counts how many
// pixels are left to the target, so it heads straight for it: quick on open ground, and not always the
// shortest way.
class Gridpathfinder {
 public:
  static constexpr int MAX_ITERATIONS = 1000;
  explicit Gridpathfinder(GridMap& grid) : grid(grid) {}

  // The tiles after `start`. They end with the target or, where that can't be reached, with the tile looked
  // at last. Nothing when the search takes too long.
  std::vector<Tile*> getPath(Tile* start, Tile* target);

 private:
  struct Open {
    int f, age;
    Tile* tile;
    // For a heap with the best one on top: the lowest estimate, of equal ones the newest.
    friend bool operator<(const Open& a, const Open& b) { return a.f != b.f ? a.f > b.f : a.age < b.age; }
  };
  static std::vector<Tile*> WayTo(Tile* tile);
  void Expand(Tile& tile, const Tile& target);
  bool IsOpen(const Tile& tile) const { return tile.search == search && !tile.closed; }

  GridMap& grid;
  std::vector<Open> openList;
  int search = 0, opened = 0;
};

}  // namespace stelmaran
