#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/PointerHandler.h"

// The first try at a town of tiles, kept as a test bench (./play --open TestGrid). The game uses GridMap.
namespace stelmaran {

class Tile;

struct GridTile {
  int id, x, y;
  int walkable, footsteps;  // as the digits say: 1 is blocked
  int f = 0, g = 0;
  GridTile* parent = nullptr;
};

// An unfinished search: nothing lists a cell's neighbours, so it ends where it begins.
class GridPathfinderOLD {
 public:
  void UltraGetPatch(GridTile& start, GridTile& target);

 private:
  void GetVecinos(GridTile& cell);

  GridTile *currentPathTile = nullptr, *targetPathTile = nullptr;
  std::vector<GridTile*> vecinos, Abierta;  // the neighbours, and the open cells
  int counter = 0;
};

// Stands for somebody of the town, on the cell of his trade. He doesn't move yet.
class NPC_Move : public engine::Component {
 public:
  // ---- The game's own interface names these too, but nobody in the game calls them.
  engine::Routine ChangePosition();

 private:
  int tileObject = 0;
  COMPONENT(NPC_Move, engine::Component, tileObject)
};

// Stands for the hero: he keeps a path, and doesn't walk it yet.
class Move : public engine::Component {
 public:
  engine::Ref<NPC_Move> targetNPC;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void Path(std::vector<Tile*> tiles) { path = std::move(tiles); }

 private:
  std::vector<Tile*> path;
  COMPONENT(Move, engine::Component)
};

// Lays cells over its own picture, column by column. A press chooses the target, and chooses again while it
// is held.
class Grid2 : public engine::Component, public engine::PointerHandler {
 public:
  enum Map { TOWN, FISHING, GUILD };

  void GenerateGrid();
  void MoveTo(GridTile& cell);
  GridTile* CellAt(engine::Vector2 world);  // none outside the grid

  int Takes() const override { return Press; }
  void OnPointerDown(const engine::PointerEvent& event) override;
  void OnPointerUp(const engine::PointerEvent&) override { clickOnMap = false; }

  std::vector<GridTile> gridList;
  GridTile *start = nullptr, *target = nullptr;

 protected:
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  GridTile* Cell(int column, int row);
  void AddMarker(const GridTile& cell);
  void MoveToPoint(engine::Vector2 world);

  engine::Ref<Move> Player;
  int map = TOWN, columns = 85, rows = 44;
  float cellSize = 30;
  bool testing = false;  // each cell has a marker
  std::string walkablesTEMP, footstepsTEMP;
  engine::Vector2 topleft;
  std::vector<engine::Ref<engine::SpriteRenderer>> pathTesting;  // the markers, by their cell's id
  GridPathfinderOLD gridPath;
  float timeCount = 0;
  bool clickOnMap = false;

  COMPONENT(Grid2, engine::Component, Player, map, columns, rows, cellSize, testing)
};

}  // namespace stelmaran
