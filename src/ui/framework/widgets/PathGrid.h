#pragma once
#include <map>
#include <vector>
#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

class GridMap;
class Tile;

// Shows on a map how a greedy search finds its way, a step for each call: the start green, the target red,
// what was considered blue, and at last the way green. Walkers use Gridpathfinder.
class PathGrid {
 public:
  static constexpr engine::Color GREEN{0, 1, 0, 0.5f}, RED{1, 0, 0, 0.5f}, BLUE{0, 0, 1, 0.5f};
  struct Probe {
    int g = 0, h = 0, f = 0;  // the step here, the way left, and both
    const Tile* parentTile = nullptr;
    engine::Ref<engine::SpriteRenderer> sprite;  // over the tile
  };

  explicit PathGrid(GridMap* grid);
  PathGrid(const PathGrid&) = delete;
  ~PathGrid();  // the colours go with it

  void SelectNeighbors(const Tile& tile);

  const Tile *start = nullptr, *target = nullptr, *current = nullptr, *preselection = nullptr;
  std::vector<const Tile*> ListaAbierta, ListaCerrada;  // open and closed
  std::map<const Tile*, Probe> probes;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void GetPath(const Tile& tile);  // the first call names the start, every later one the target

 private:
  void Consider(const Tile& neighbor, int cost);
  void Paint(const Tile& tile, engine::Color color);
  engine::Ref<GridMap> grid;
};

}  // namespace stelmaran
