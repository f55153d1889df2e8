/*
 * Checks how an object walks over a grid of 40-pixel tiles: its timing, the order of its events,
 * what a change of path does in mid-step and how loud its footsteps are. Each test gets a fresh
 * map of 20 by 20 tiles with a walker at 0 0, gives it a path and drives the engine's frames by
 * hand. The walker's tile is already the one it steps to while its position is still on the way,
 * and several tests rest on that difference.
 */
#include "world/grid/GridObject.h"

#include <gtest/gtest.h>

#include "audio/AudioManager.h"
#include "audio/SoundBook.h"
#include "device/PersistentPlayerData.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "startup/GameData.h"
#include "world/grid/GridMap.h"

using namespace stelmaran;
using engine::Object;

namespace {

struct GridObjectTest : testing::Test {
  GridObjectTest() {
    map->LoadDetails({800, 800, 40}, false, nullptr);
    walker->LoadDetails(*map, At(0, 0), 250, false);
    map->AddObject(walker);
  }
  ~GridObjectTest() override { engine::Scene::Reset(); }
  Tile* At(int x, int y) { return map->getTileByPosition(x, y); }
  // Frames until it stands, at most 1000.
  int Walk(double frame = 1 / 60.) {
    int frames = 0;
    while (walker->moving() && frames < 1000) engine::Loop::Frame(frame), ++frames;
    return frames;
  }
  // Both initializers run before the constructor's body, so the map and the walker exist when
  // LoadDetails ties them together.
  GridMap* map = Object::New("map")->Add<GridMap>();
  GridObject* walker = Object::New("walker")->Add<GridObject>();
};

TEST_F(GridObjectTest, WalksATileAtATimeAtItsSpeed) {
  // At speed 250 a tile takes 40 / 250 = 0.16 s or 9.6 frames, hence 10. The diagonal of 56.6
  // pixels takes 13.6, hence 14, and the double speed 4.8, hence 5.
  struct {
    std::pair<int, int> to;
    float multiplier;
    int frames;  // of a sixtieth
  } cases[] = {{{1, 0}, 1, 10}, {{1, 1}, 1, 14}, {{1, 0}, 2, 5}};
  for (auto& c : cases) {
    walker->SetTile(At(0, 0), false);
    walker->SetSpeedMult(c.multiplier);
    walker->SetPath({At(c.to.first, c.to.second)});
    EXPECT_EQ(Walk(), c.frames);
    EXPECT_EQ(walker->position(), At(c.to.first, c.to.second)->GetPosition());
  }
}

TEST_F(GridObjectTest, CornersAreNoHalts) {
  std::vector<Tile*> way;
  for (int x = 1; x < 20; ++x) way.push_back(At(x, 0));
  walker->SetPath(way);
  engine::Loop::Frame(1 / 144.);
  for (float before = walker->position().x;; before = walker->position().x) {
    engine::Loop::Frame(1 / 144.);
    if (!walker->moving()) break;
    // 40 pixels in 10 sixtieths are 4 for each, or 1.667 in a frame of 1/144 s. The bare speed of
    // 250 would give 1.736, outside the tolerance.
    ASSERT_NEAR(walker->position().x - before, 4 * 60 / 144., 0.01);
  }
}

TEST_F(GridObjectTest, TellsItsStepsInOrder) {
  std::string told;
  auto tell = [&](auto& event, const char* word) {
    event.Add(walker, [&told, word](auto...) { told += word; });
  };
  tell(walker->MOVEMENT_START, "start ");
  tell(walker->PATH_UPDATE, "path ");
  tell(walker->POSITION_UPDATE, "position ");
  tell(walker->MOVEMENT_END, "end ");
  tell(walker->MOVEMENT_STOP, "stop ");
  walker->MOVEMENT_CHANGE.Add(walker, [&](Tile* tile) { told += fmt::format("{} ", tile->xPos); });
  walker->SetPath({});
  EXPECT_EQ(told, "");
  walker->SetPath({At(1, 0), At(2, 0)});
  Walk();
  // Every tile has its own start and stop, and the change follows the stop. The end comes once,
  // before the last stop.
  EXPECT_EQ(told, "start path position stop start path position 1 end stop 2 ");
}

TEST_F(GridObjectTest, NeitherAStepWithoutLengthNorAJumpLeavesItStuck) {
  At(1, 0)->offset = {-40, 0};  // onto the tile before it
  walker->SetPath({At(1, 0), At(2, 0)});
  Walk();
  EXPECT_EQ(walker->position(), At(2, 0)->GetPosition());

  walker->SetPath({At(3, 0), At(4, 0)});
  walker->SetTile(At(9, 9), false);
  // A whole second is enough for about six tiles, so any rest of the old path would show.
  engine::Loop::Frame(1);
  EXPECT_EQ(walker->position(), At(9, 9)->GetPosition());
  EXPECT_FALSE(walker->moving());
}

TEST_F(GridObjectTest, AWayThatIsCutShortToTheNextTileStillEnds) {
  int ends = 0;
  walker->MOVEMENT_END.Add(walker, [&](auto...) { ++ends; });
  walker->SetPath({At(1, 0), At(2, 0)});
  // The tile is already 1 0 here, so the new path leads to where the running step ends anyway.
  walker->SetPath({walker->tile});
  Walk();
  EXPECT_EQ(std::pair(walker->tile, ends), std::pair(At(1, 0), 1));
}

TEST_F(GridObjectTest, FootstepsFadeWithTheDistanceFromTheFocus) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  auto& root = GameData::instance();
  root.SAVE_STATE->soundVolume = 1;
  root.audioManager = Object::New()->Add<AudioManager>();
  map->footstepsDefault = SoundBook::LookupPoolLink("grass");
  float full = map->footstepsDefault->getRandomSound()->volume;
  auto* listener = Object::New("listener")->Add<GridObject>();
  auto sources = root.audioManager->object()->GetAllBelow<engine::AudioSource>();
  auto heard = [&](GridObject* focus, float distance) {
    map->SetFocus(focus);
    walker->SetTile(At(0, 0), false);
    walker->SetPath({At(0, 1), At(0, 2), At(0, 3)});  // long enough for one footstep
    for (auto* source : sources) source->clip = nullptr;
    while (walker->moving()) {
      listener->object()->SetPosition(walker->position() + engine::Vector2(distance, 0));
      engine::Loop::Frame(1 / 60.);
    }
    auto played = std::ranges::find_if(sources, [](auto* source) { return bool(source->clip); });
    return played == sources.end() ? 0 : (*played)->volume / full;
  };
  EXPECT_NEAR(heard(walker, 0), 1, 0.001);
  // To a focus other than the walker the volume is 0.4 * (1 - distance / 480): 0.2 at 240, and
  // silence from 480 on.
  for (auto [distance, volume] : {std::pair{0.f, 0.4f}, {240, 0.2f}, {480, 0}, {900, 0}})
    EXPECT_NEAR(heard(listener, distance), volume, 0.001) << distance;
}

TEST_F(GridObjectTest, ANewWayWaitsForTheStepsEnd) {
  walker->SetPath({At(1, 0), At(2, 0)});
  engine::Loop::Frame(1 / 60.);
  auto way = map->GeneratePath(*walker, At(1, 2));
  EXPECT_EQ(way.front(), At(1, 1));  // from the tile to which it walks
  walker->SetPath(way);
  EXPECT_EQ(walker->tile, At(1, 0));
  Walk();
  EXPECT_EQ(walker->tile, At(1, 2));
}

}  // namespace
