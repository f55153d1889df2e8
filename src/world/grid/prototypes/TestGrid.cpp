/*
 * Builds a grid of cells over a picture and turns presses into target cells for a path search. The
 * digits of a sketched place become the cells, once, and the pointers `start` and `target` lead
 * into that list. A press goes from a world point to a cell and on to the search, and OnFrame
 * repeats this while the press lasts. Texts, cells and markers share one order, column by column,
 * so an id serves as the index for them all.
 */
#include "world/grid/prototypes/TestGrid.h"

#include "core/D.h"
#include "core/util/Random.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/text/Text.h"

namespace stelmaran {

using namespace engine;

namespace {

// A place as two texts, a digit for each cell. Its rim and its houses are blocked, and roads run between.
std::pair<std::string, std::string> SketchedPlace(int columns, int rows) {
  std::string walkables, footsteps;
  for (int x = 0; x < columns; ++x)
    for (int y = 0; y < rows; ++y) {
      bool rim = x == 0 || y == 0 || x == columns - 1 || y == rows - 1;
      // Houses repeat each 12 columns and 10 rows; the first covers columns 9 to 11 and rows 6 to
      // 8.
      bool house = x % 12 >= 9 && y % 10 >= 6 && y % 10 < 9;
      walkables += rim || house ? '1' : '0';
      footsteps += house ? '2' : y % 10 == 3 ? '1' : '0';
    }
  return {walkables, footsteps};
}

int DigitAt(const std::string& digits, int index) {
  // Cells beyond the end of the text count as 0, which is walkable.
  return index < std::ssize(digits) ? digits[size_t(index)] - '0' : 0;
}

}  // namespace

void GridPathfinderOLD::UltraGetPatch(GridTile& start, GridTile& target) {
  currentPathTile = &start;
  targetPathTile = &target;
  Abierta = {&start};
  counter = 0;
  GetVecinos(start);
}

void GridPathfinderOLD::GetVecinos(GridTile& cell) {
  if (&cell == targetPathTile) {
    // Emptying both lists and resetting the costs of their cells leaves nothing behind for the
    // next search.
    for (auto* list : {&vecinos, &Abierta})
      for (GridTile* met : std::exchange(*list, {})) met->g = met->f = 0;
    cell.parent = nullptr;
    return;
  }
  // Limits the recursion: after 1000 cells the next call gives up.
  if (counter++ >= 1000) {
    counter = 0;
    return D::Log("Superados!");
  }
  for (GridTile* beside : vecinos) {
    if (!std::ranges::count(Abierta, beside)) {
      beside->g = cell.g + 1;
      beside->f =
          beside->g + std::abs(beside->x - targetPathTile->x) + std::abs(beside->y - targetPathTile->y);
      beside->parent = currentPathTile;
    } else if (!cell.parent || beside->g < cell.parent->g) {
      cell.parent = beside;
      cell.g = beside->g + 1;
    }
  }
  if (vecinos.empty()) return;
  // Walking the list backwards makes the last added cell win among equal costs.
  GridTile* best = *std::ranges::min_element(vecinos.rbegin(), vecinos.rend(), {}, &GridTile::f);
  std::erase(vecinos, best);
  if (!std::ranges::count(Abierta, best)) Abierta.push_back(best);
  GetVecinos(*best);
}

Routine NPC_Move::ChangePosition() { co_await Seconds(Util::RandomNumber(0, 2.8f)); }

// ---- the grid

void Grid2::OnFirstFrame() {
  // The digits must exist before the cells are made. `columns` and `rows` are not set here and
  // have to match the size of the sketch, or the digits fall on other cells.
  std::tie(walkablesTEMP, footstepsTEMP) = map == FISHING ? SketchedPlace(130, 70) : SketchedPlace(85, 44);
  GenerateGrid();
}

void Grid2::GenerateGrid() {
  Rect picture = Get<SpriteRenderer>()->localBounds();
  topleft = {-picture.width / 2, picture.height / 2};
  // The cells are never built twice, so pointers to them stay valid.
  if (!gridList.empty()) return;
  for (int id = 0; id < columns * rows; ++id) {
    // With 44 rows, id 331 is column 7, row 23, and Cell gets back to it by 7 * 44 + 23.
    gridList.push_back({id, id / rows, id % rows, DigitAt(walkablesTEMP, id), DigitAt(footstepsTEMP, id)});
    if (testing) AddMarker(gridList.back());
  }
}

void Grid2::AddMarker(const GridTile& cell) {
  Object* marker = Layout::Open("ui/instance/GridMarker", object());
  // Rows count downwards while y grows upwards, hence the minus.
  marker->SetLocalPosition(topleft + Vector2(float(cell.x), float(-cell.y)) * cellSize);
  marker->GetBelow<Text>()->text = fmt::format("{},{}", cell.x, cell.y);
  pathTesting.push_back(marker->GetBelow<SpriteRenderer>());
  pathTesting.back()->color = Color::FromBytes(cell.walkable ? 0xff000032 : 0x00ff0032);
}

GridTile* Grid2::Cell(int column, int row) {
  if (gridList.empty() || column < 0 || row < 0 || column >= columns || row >= rows) return nullptr;
  return &gridList[size_t(column * rows + row)];
}

GridTile* Grid2::CellAt(Vector2 world) {
  Vector2 cells = (object()->ToLocal(world) - topleft) / cellSize;
  // With cells of 30, a point 45 below the top gives -1.5, floored to -2, and so row 1. A point
  // above the picture gets a negative row, which Cell turns into null.
  return Cell(int(std::floor(cells.x)), -int(std::floor(cells.y)) - 1);
}

void Grid2::MoveTo(GridTile& cell) {
  target = &cell;
  // The first search fixes the start, and later ones keep it. A grid too small for this cell has
  // no start and no search.
  if (!start) start = Cell(7, 23);
  if (!start) return;
  if (testing) {
    pathTesting[size_t(start->id)]->color = Color::FromBytes(0x00ff00c8);
    pathTesting[size_t(target->id)]->color = Color::FromBytes(0x0000ffc8);
  }
  gridPath.UltraGetPatch(*start, *target);
}

void Grid2::MoveToPoint(Vector2 world) {
  GridTile* cell = CellAt(world);
  if (!cell) return;
  Player->targetNPC = nullptr;
  MoveTo(*cell);
}

void Grid2::OnPointerDown(const PointerEvent& event) {
  // A press outside the grid leaves no mark and starts no repeating.
  if (!CellAt(event.world)) return;
  Layout::Open("ui/instance/ClickPoint", object())->SetPosition(event.world);
  MoveToPoint(event.world);
  clickOnMap = true;
}

void Grid2::OnFrame() {
  if (!clickOnMap) return;
  timeCount += Clock::Delta();
  if (timeCount <= 0.2f) return;
  timeCount = 0;
  // The pointer is read anew, as it may have moved since the press.
  MoveToPoint(Camera::Main()->ScreenToWorld(Input::Point()));
}

}  // namespace stelmaran
