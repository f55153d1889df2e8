/*
 * Searches a map for a way by opening the most promising tile first. getPath takes tiles from the
 * heap, Expand opens their neighbours, and WayTo follows the parents back to the start. The marks
 * lie in the tiles themselves; a new `search` number makes older ones void without clearing them.
 */
#include "world/grid/Gridpathfinder.h"

#include "world/grid/GridMap.h"

namespace stelmaran {

std::vector<Tile*> Gridpathfinder::getPath(Tile* start, Tile* target) {
  ++search;
  opened = 0;
  openList.clear();
  start->search = search;
  start->g = 0;
  start->parentTile = nullptr;
  Tile* current = start;
  for (int steps = 0; steps <= MAX_ITERATIONS + 1; ++steps) {
    if (current != target) Expand(*current, *target);
    // With nothing left to open, the way leads to the tile looked at last, which needn't be the
    // nearest to the target.
    if (current == target || openList.empty()) return WayTo(current);
    std::pop_heap(openList.begin(), openList.end());
    current = openList.back().tile;
    openList.pop_back();
  }
  return {};
}

std::vector<Tile*> Gridpathfinder::WayTo(Tile* tile) {
  std::vector<Tile*> path;
  // The start has no parent, so it ends the loop and stays out of the path.
  for (; tile->parentTile; tile = tile->parentTile) path.push_back(tile);
  if (path.size() > MAX_ITERATIONS) return {};
  std::ranges::reverse(path);
  return path;
}

void Gridpathfinder::Expand(Tile& tile, const Tile& target) {
  for (int dx : {-1, 0, 1})
    for (int dy : {-1, 0, 1}) {
      Tile* next = grid.getTileByPosition(tile.xPos + dx, tile.yPos + dy);
      if (!next || next == &tile || !next->walkable || (next->search == search && next->closed)) continue;
      if (!IsOpen(*next)) {
        next->search = search;
        next->closed = false;
        next->parentTile = &tile;
        next->g = tile.g + 1;
        // With tiles of 50 pixels, a neighbour of the start that is still two columns from the
        // target gets 100 + 0 + 1 = 101.
        openList.push_back(
            {std::abs(next->x - target.x) + std::abs(next->y - target.y) + next->g, opened++, next});
        std::push_heap(openList.begin(), openList.end());
      } else if (tile.parentTile && next->g < tile.parentTile->g) {
        tile.parentTile = next;  // a shorter way here; the neighbour keeps its own
        tile.g = next->g + 1;
      }
    }
  tile.closed = true;
}

}  // namespace stelmaran
