/*
 * Tests the tile map: numbering of tiles, path search, drawing order of the objects standing on
 * it, and the scale and position of its camera. The fixture builds a scene with one camera and one
 * map; Map lays out the tiles, and must come first, since Stand and Block look tiles up in it. The
 * search is also held against a slow, plain version of the same rules on random maps.
 */
#include "world/grid/GridMap.h"

#include <gtest/gtest.h>

#include <random>

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Screen.h"
#include "world/grid/GridObject.h"

using namespace stelmaran;
using engine::Object;
using engine::Vector2;

namespace {

struct GridMapTest : testing::Test {
  GridMapTest() { engine::Screen::SetSize({800, 480}); }
  ~GridMapTest() override { engine::Scene::Reset(); }

  GridMap& Map(int columns, int rows, int size = 40, bool lockCamera = false) {
    // The map is given in pixels: 20 columns and 15 rows of 40 become 800 by 600. Calling it again
    // lays out fresh tiles, so blocks from an earlier case are gone.
    map->LoadDetails({columns * size, rows * size, size}, lockCamera, nullptr);
    return *map;
  }
  GridObject* Stand(int x, int y) {
    auto* walker = Object::New("walker")->Add<GridObject>();
    walker->LoadDetails(*map, map->getTileByPosition(x, y), GridObject::DEFAULT_SPEED, false);
    map->AddObject(walker);
    return walker;
  }
  void Block(std::initializer_list<std::pair<int, int>> places) {
    for (auto [x, y] : places) map->getTileByPosition(x, y)->walkable = false;
  }
  using Places = std::vector<std::pair<int, int>>;
  static Places PlacesOf(const std::vector<Tile*>& path) {
    Places places;
    for (Tile* tile : path) places.emplace_back(tile->xPos, tile->yPos);
    return places;
  }

  engine::Camera* camera = Object::New("camera")->Add<engine::Camera>();
  GridMap* map = Object::New("map")->Add<GridMap>();
};

// Ids count down each column: in 15 rows, (3, 2) is 3 * 15 + 2 = 47. Its centre is 3 * 40 + 20 =
// 140 across and 100 down, written as -100. For a point, (x - 20) / 40 is rounded to the even
// column on a tie: 80 gives 1.5 and so 2, 120 gives 2.5 and so 2 too.
TEST_F(GridMapTest, TilesRunDownTheColumns) {
  Map(20, 15);
  Tile* tile = map->getTileByPosition(3, 2);
  EXPECT_EQ(tile->id, 47);
  EXPECT_EQ(tile->GetPosition(), Vector2(140, -100));
  EXPECT_EQ(map->getTileByID(47), tile);
  EXPECT_EQ(map->getTileByID(299), map->getTileByPosition(19, 14));
  for (int id : {-1, 300}) EXPECT_EQ(map->getTileByID(id), nullptr);
  for (auto [x, y] : {std::pair{-1, 0}, {0, -1}, {20, 0}, {0, 15}})
    EXPECT_EQ(map->getTileByPosition(x, y), nullptr);
  // Halfway between two tiles the even column counts.
  for (auto [x, column] : {std::pair{59.f, 1}, {40.f, 0}, {80.f, 2}, {120.f, 2}})
    EXPECT_EQ(map->getTileFromPoint({x, -20})->xPos, column) << x;
  auto nearby = map->GetNearbyTiles(*map->getTileByPosition(0, 0));
  // A corner has three neighbours; the other five stay in the list as null, so callers must check
  // each entry.
  EXPECT_EQ(std::ranges::count(nearby, nullptr), 5);
  EXPECT_EQ(nearby[1], map->getTileByPosition(1, 0));
}

// Ways leave out the tile of the walker and may pass diagonally between two blocked tiles. A
// blocked target is approached to the tile beside it. If the target is walled in, the result is
// the way to the last tile searched, not an empty one.
TEST_F(GridMapTest, WaysHeadStraightForTheTarget) {
  struct {
    const char* what;
    std::initializer_list<std::pair<int, int>> blocked;
    std::pair<int, int> to;
    Places way;
  } cases[] = {
      {"diagonally", {}, {3, 3}, {{1, 1}, {2, 2}, {3, 3}}},
      {"straight", {}, {3, 0}, {{1, 0}, {2, 0}, {3, 0}}},
      {"between two corners", {{1, 0}, {0, 1}}, {1, 1}, {{1, 1}}},
      {"next to a blocked target", {{2, 0}}, {2, 0}, {{1, 0}}},
      {"nowhere from beside it", {{1, 0}}, {1, 0}, {}},
      {"nowhere", {}, {0, 0}, {}},
      {"as far as the search got",
       {{5, 5}, {6, 5}, {7, 5}, {5, 6}, {7, 6}, {5, 7}, {6, 7}, {7, 7}},
       {6, 6},
       {{0, 1}}},
  };
  for (auto& c : cases) {
    Map(10, 10);
    GridObject* walker = Stand(0, 0);
    Block(c.blocked);
    Tile* target = map->getTileByPosition(c.to.first, c.to.second);
    bool walkable = target->walkable;
    EXPECT_EQ(PlacesOf(map->GeneratePath(*walker, target)), c.way) << c.what;
    // The search must leave the target as it found it, blocked or not.
    EXPECT_EQ(target->walkable, walkable);
  }
}

// The number of steps is capped: a way of 1000 is still found, while one of 1001 gives an empty
// result rather than a part of the way.
TEST_F(GridMapTest, LongSearchesEndWithoutAWay) {
  for (auto [columns, steps] : {std::pair{1001, 1000}, {1002, 0}}) {
    Map(columns, 1);
    EXPECT_EQ(map->GeneratePath(*Stand(0, 0), map->getTileByPosition(columns - 1, 0)).size(), steps);
  }
}

// The rules of the search in plain lists, against which the quick one is held.
std::vector<Tile*> PlainSearch(GridMap& map, Tile* start, Tile* target) {
  struct Entry {
    int g = 0, f = 0;
    Tile* parent = nullptr;
  };
  std::map<Tile*, Entry> entries;
  std::vector<Tile*> open, closed;
  Tile* current = start;
  for (int step = 1;; ++step) {
    if (step > 1002) return {};
    if (current == target) break;
    for (int dx : {-1, 0, 1})
      for (int dy : {-1, 0, 1}) {
        Tile* next = map.getTileByPosition(current->xPos + dx, current->yPos + dy);
        if (!next || next == current || !next->walkable || std::ranges::count(closed, next)) continue;
        // This reference stays valid while new entries are added below, as a std::map doesn't move
        // its elements.
        Entry& here = entries[current];
        if (std::ranges::count(open, next)) {
          // An open neighbour with a lower g than the current parent becomes the new parent of the
          // current tile; the neighbour itself is left alone. The start has no parent and compares
          // with g 0, so it never gains one.
          if (entries[next].g < entries[here.parent].g) here.parent = next, here.g = entries[next].g + 1;
          continue;
        }
        // The estimate is in pixels but g in moves: one tile of 48 outweighs 48 moves, which is
        // why the search heads for the target.
        int estimate = std::abs(next->x - target->x) + std::abs(next->y - target->y);
        entries[next] = {here.g + 1, estimate + here.g + 1, current};
        open.push_back(next);
      }
    closed.push_back(current);
    // The lowest f ends up at the back. The sort is stable, so of equal tiles the one further back
    // in the list is taken first; another order would give other ways.
    std::ranges::stable_sort(open, std::greater(), [&](Tile* tile) { return entries[tile].f; });
    if (open.empty()) break;
    current = open.back();
    open.pop_back();
  }
  std::vector<Tile*> way;
  // The start has no parent, which ends the walk and keeps it out of the way.
  for (Tile* tile = current; entries[tile].parent; tile = entries[tile].parent) way.insert(way.begin(), tile);
  return way;
}

TEST_F(GridMapTest, FindsTheSameWaysAsThePlainSearch) {
  std::mt19937 random(7);
  for (int round = 0; round < 300; ++round) {
    Map(4 + int(random() % 22), 4 + int(random() % 18), 48);
    // The share of blocked tiles rises from 0 to 44 percent and starts over every 45 rounds; the
    // fixed seed makes a failing round repeatable.
    for (Tile& tile : map->tiles) tile.walkable = random() % 100 >= unsigned(round % 45);
    GridObject* walker = Stand(0, 0);
    walker->tile = &map->tiles[random() % map->tiles.size()];
    Tile* target = &map->tiles[random() % map->tiles.size()];
    if (walker->tile == target) continue;
    // The plain search has no rule for a blocked target, so both get a free one.
    target->walkable = true;
    ASSERT_EQ(PlacesOf(map->GeneratePath(*walker, target)), PlacesOf(PlainSearch(*map, walker->tile, target)))
        << round;
  }
}

// The tapped tile itself isn't considered, though it is free. Of its neighbours (4, 5) is nearest
// to the focus at (4, 8). With no free neighbour the result is null.
TEST_F(GridMapTest, TheNearestFreeTileIsNearestToTheFocusToo) {
  Map(9, 9);
  Tile* tapped = map->getTileByPosition(4, 4);
  map->SetFocus(Stand(4, 8));
  EXPECT_EQ(map->GetNearestWalkableTile(*tapped), map->getTileByPosition(4, 5));
  Block({{3, 5}, {4, 5}, {5, 5}});
  // Both sides are as near: clockwise from the upper left, the right one comes first.
  EXPECT_EQ(map->GetNearestWalkableTile(*tapped), map->getTileByPosition(5, 4));
  for (Tile& tile : map->tiles) tile.walkable = false;
  EXPECT_EQ(map->GetNearestWalkableTile(*tapped), nullptr);
}

// Lower rows come later in the order; within a row the one added first comes first. Removing an
// object closes the gap at once, without UpdateObjects.
TEST_F(GridMapTest, WhoStandsFurtherDownIsDrawnInFront) {
  Map(9, 9);
  GridObject *low = Stand(1, 5), *high = Stand(2, 2), *beside = Stand(3, 5);
  auto order = [&] { return std::vector{high->layerPosition, low->layerPosition, beside->layerPosition}; };
  EXPECT_EQ(order(), (std::vector{0, 1, 2}));
  high->SetTile(map->getTileByPosition(2, 7), false);
  map->UpdateObjects(false);
  EXPECT_EQ(order(), (std::vector{2, 0, 1}));
  map->RemoveObject(low);
  EXPECT_EQ(beside->layerPosition, 0);
}

// A child of this name marks the stairs. Place 0, the lowest, is raised to 20 for them; at place 1
// they are left where they are.
TEST_F(GridMapTest, TheStairsOfAGuildNeverSinkIntoTheFloor) {
  Map(9, 9);
  GridObject *stairs = Stand(1, 1), *hero = Stand(1, 2);
  Object::New("GuildStairsLeft", stairs->object());
  map->UpdateObjects(false);
  EXPECT_EQ(stairs->layerPosition, 20);
  hero->SetTile(map->getTileByPosition(1, 0), false);
  map->UpdateObjects(false);
  EXPECT_EQ(stairs->layerPosition, 1);
}

TEST_F(GridMapTest, AWiderWindowShowsNothingBeyondTheMap) {
  Map(20, 15, 40, true);
  engine::Screen::SetSize({1600, 480});
  // The map takes up the new screen size in a frame, so one has to run before the view is read.
  engine::Loop::Frame(0.02);
  EXPECT_FLOAT_EQ(camera->view().width, 800);
}

// The scale multiplies what is seen: 1.25 shows 600 of the map's height on a screen of 480. It
// stays from 0.75 to 1.25 when unlocked; a locked camera can't show more than the map has, so 7
// rows of 40 allow just 280 / 480. A refused value leaves no trace: after 2 and 3, 0.5 still gives
// 0.75.
TEST_F(GridMapTest, TheViewStaysWithinItsBounds) {
  struct {
    int columns, rows;
    bool locked;
    std::vector<float> wanted;
    float scale;
  } cases[] = {
      {50, 50, false, {2}, 1.25f}, {50, 50, false, {2, 3, 0.5f}, 0.75f}, {50, 15, true, {0.5f}, 0.8f},
      {50, 15, true, {2}, 1.25f},  {50, 7, true, {1}, 280 / 480.f},      {15, 50, true, {1}, 600 / 800.f},
  };
  for (auto& c : cases) {
    Map(c.columns, c.rows, 40, c.locked);
    for (float scale : c.wanted) map->SetScale(scale);
    EXPECT_FLOAT_EQ(map->scale, c.scale) << c.columns << " × " << c.rows;
    EXPECT_FLOAT_EQ(camera->halfHeight, 240 * c.scale);
  }
}

TEST_F(GridMapTest, TheCameraTrailsItsFocusWithinTheMap) {
  Map(50, 50, 40, true);
  GridObject* focus = Stand(25, 25);
  map->SetFocus(focus);
  map->UpdateCamera(false);
  auto at = [&] { return Vector2(camera->object()->position()); };
  EXPECT_EQ(at(), focus->position());
  // The camera rests while its focus is less than 9 away, so small steps don't shake the view.
  focus->SetOffset({8.9f, 0});
  engine::Loop::Frame(0.02);
  EXPECT_EQ(at(), Vector2(1020, -1020));
  focus->SetOffset({9, 0});
  for (int i = 0; i < 2; ++i) engine::Loop::Frame(0.02);
  EXPECT_GT(at().x, 1020);
  focus->SetTile(map->getTileByPosition(0, 0), false);
  for (int i = 0; i < 100; ++i) engine::Loop::Frame(0.02);
  // The focus is in the corner, but the centre stops half a screen from the edges, 400 across and
  // 240 down.
  EXPECT_EQ(at(), Vector2(400, -240));
}

}  // namespace
