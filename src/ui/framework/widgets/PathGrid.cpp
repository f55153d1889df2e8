/*
 * Runs a greedy search over a map's tiles step by step and colours what it touches. GetPath takes
 * the start, then the target, and makes the first step; each further step closes a tile, considers
 * its neighbours and picks the open tile nearest the target. The probes hold both a tile's numbers
 * and its coloured sprite.
 */
#include "ui/framework/widgets/PathGrid.h"

#include "world/grid/GridMap.h"

namespace stelmaran {

using namespace engine;

PathGrid::PathGrid(GridMap* grid) : grid(grid) {}

PathGrid::~PathGrid() {
  // A tile that was considered but can't be walked on has a probe without a sprite.
  for (auto& [tile, probe] : probes)
    if (probe.sprite) probe.sprite->object()->Destroy();
}

void PathGrid::GetPath(const Tile& tile) {
  if (!start) {
    start = current = &tile;
    return Paint(tile, GREEN);
  }
  target = &tile;
  Paint(tile, RED);
  SelectNeighbors(*start);
}

void PathGrid::SelectNeighbors(const Tile& tile) {
  if (!grid || !target) return;
  // The target was picked in the step before; this call only paints the closed tiles.
  if (target == preselection) {
    for (const Tile* visited : ListaCerrada) Paint(*visited, GREEN);
    return;
  }
  current = &tile;
  // The tile picked last time is already closed, hence the check.
  if (!std::ranges::count(ListaCerrada, current)) ListaCerrada.push_back(current);
  for (int dx : {-1, 0, 1})
    for (int dy : {-1, 0, 1})
      if (Tile* neighbor = grid->getTileByPosition(tile.xPos + dx, tile.yPos + dy); neighbor && (dx || dy))
        Consider(*neighbor, dx && dy ? 15 : 10);

  // Only the way left decides, not g or f; of equals, the one opened first wins.
  auto nearest = std::ranges::min_element(ListaAbierta, {}, [this](auto* open) { return probes[open].h; });
  if (nearest == ListaAbierta.end()) return;  // walled in
  // The start moves along, so passing it in again continues the search.
  start = current = preselection = *nearest;
  ListaAbierta.erase(nearest);
  ListaCerrada.push_back(preselection);
}

void PathGrid::Consider(const Tile& neighbor, int cost) {
  Probe& probe = probes[&neighbor];
  probe.g = cost;
  // Counted along both axes: from (2, 3) to (5, 1) it is 3 + 2 = 5.
  probe.h = std::abs(neighbor.xPos - target->xPos) + std::abs(neighbor.yPos - target->yPos);
  probe.f = probe.g + probe.h;
  probe.parentTile = current;
  if (!neighbor.walkable) return;
  Paint(neighbor, BLUE);
  ListaAbierta.push_back(&neighbor);
}

void PathGrid::Paint(const Tile& tile, Color color) {
  if (!grid) return;
  auto& sprite = probes[&tile].sprite;
  if (!sprite) {
    sprite = Object::New("Probe", grid->object())->Add<SpriteRenderer>();
    sprite->sprite = FindSprite("ui/art/white");
    sprite->object()->SetLocalPosition({float(tile.x), float(tile.y), 0});
    // Two units smaller than the tile, so neighbours stay apart: for size 64 and a sprite 4 wide
    // the scale is 15.5.
    if (sprite->sprite) sprite->object()->SetLocalScale(float(grid->size - 2) / sprite->localBounds().width);
  }
  sprite->color = color;
}

}  // namespace stelmaran
