/*
 * Tests a town from its document to the hero's walk through it. The first tests read instances and
 * plans and check the resulting fields, masks and limits. The rest share a fixture with one shop
 * and a hero: they feed pointer and keys through the global Input, run whole frames of the loop,
 * and then look at the hero's tile and at the lists that NotedTown keeps.
 */
#include <gmock/gmock.h>

#include "data/records/RecordReader.h"
#include "engine/draw/Camera.h"
#include "engine/draw/HitBox.h"
#include "engine/input/Input.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Screen.h"
#include "practice/Places.h"
#include "tests/support/ConvertBook.h"
#include "world/model/InstanceBook.h"
#include "world/town/Instance.h"
#include "world/town/InstanceObject.h"

using namespace stelmaran;
using engine::Input;
using engine::Object;
using engine::Vector2;
using testing::ElementsAre;

namespace {

InstanceRef Read(const std::string& attributes, const std::string& inside = "") {
  auto book = RecordReader::Read<InstanceBookData>(
      fmt::format("<data><instance id='2' type='TOWN' {}>{}</instance></data>", attributes, inside));
  return InstanceRef(2, book->lstInstance[0]);
}

TEST(InstanceRefTest, ReadsTilesDownTheColumns) {
  auto ref = Read("walkable='0 1,1\n0' footsteps='0 2,\n03'",
                  "<offsets><offset x='3' y='4' tiles='7,8'/><offset x='9' y='9' tiles='7'/></offsets>");
  EXPECT_EQ(ref.type, InstanceRef::INSTANCE_TYPE_TOWN);
  EXPECT_EQ(ref.walkable, (std::vector{true, false, false, true}));
  EXPECT_EQ(ref.footsteps.size(), 4u) << "digits only";
  EXPECT_TRUE(ref.getWalkable(-1) && ref.getWalkable(4)) << "beyond the mask";
  EXPECT_EQ(ref.getTileOffset(7), Vector2(3, 4)) << "the first that names it";
  EXPECT_FALSE(ref.getTileOffset(9));
}

TEST(InstanceRefTest, ObjectsHaveTheirOwnDefaults) {
  auto ref = Read("",
                  "<objects><object type='shop' speed=''/><object type='Shop' link='Gate' offset='5'/>"
                  "<object type='none' startDate='2020-01-01 00:00:00' endDate='2020-01-02 00:00:00'>"
                  "<action type='wait' values='2,4'/></object></objects>");
  // An empty speed is 0, but a missing one, as in the next object, falls back to 250.
  EXPECT_EQ(ref.objects[0].speed, 0);
  EXPECT_EQ(ref.objects[1].speed, 250);
  EXPECT_EQ(ref.objects[1].type, -1) << "names are in lower case";
  EXPECT_EQ(ref.objects[1].offset, Vector2(5, 0));
  EXPECT_EQ(ref.getObjectByLink("GATE"), &ref.objects[1]);
  EXPECT_TRUE(ref.objects[0].getActive() && !ref.objects[2].getActive());
  EXPECT_THAT(ref.objects[2].getAction(0)->values, ElementsAre("2", "4"));
  EXPECT_EQ(ref.objects[2].getAction(1), nullptr);
}

TEST(InstanceBookTest, LeavesOutPlacesOfAnImpossibleSize) {
  // At 40 pixels a tile, 800 by 480 gives 240 tiles. 90000 by 90000 at size 1 would give 8.1
  // billion, more than 32 bits hold, though each side alone fits.
  const std::pair<const char*, bool> cases[] = {{"size='40' width='800' height='480'", true},
                                                {"size='40' width='-2000' height='480'", false},
                                                {"size='40' width='800' height='2147483647'", false},
                                                {"size='1' width='90000' height='90000'", false},
                                                {"size='40' width='800'", false}};
  for (auto [sizes, isKept] : cases) {
    // Each case loads a new book under the same id, so a rejected place must not linger from the
    // case before either.
    Convert<&XMLBook::instanceBook>(
        InstanceBook::Init, fmt::format("<data><instance id='2' type='town' {}/></data>", sizes).c_str());
    EXPECT_EQ(InstanceBook::Lookup(2) != nullptr, isKept) << sizes;
  }
}

TEST(PlacesTest, ThePlanBecomesMasks) {
  auto place = [](const char* ground) {
    return practice::ExpandPlaces(
        fmt::format("<data><instance walls='#'><ground>{}</ground><spawn at='0 3'/>"
                    "<objects><object type='none' at='0 2'/></objects></instance></data>",
                    ground));
  };
  // Each letter becomes 2 by 2 tiles of 48 pixels, numbered down columns of 8. So the spawn at 0 3
  // covers rows 6 and 7 of columns 0 and 1: 6, 7, 14, 15. The object at 0 2 blocks its lower two,
  // 5 and 13.
  std::string expanded = place("..... ..... ..#.. .....");
  for (auto part :
       {"width=\"480\"", "height=\"384\"", "spawns=\"6,7,14,15\"", "tile=\"13\"", "collision=\"5,13\""})
    EXPECT_NE(expanded.find(part), std::string::npos) << part << "\n" << expanded;
  // This plan walls in the dot at 3 2 on all eight sides; the next one leaves it only diagonal
  // ways out, which take two keys.
  EXPECT_THROW(place("..... ..### ..#.# ..###"), std::runtime_error) << "nobody is shut in";
  EXPECT_THROW(place("..... ...#. ..#.# ...#."), std::runtime_error) << "nor has to hold two keys";
}

// Notes what the server hears, and what is used.
struct NotedTown : Instance {
  std::vector<int> asked;
  std::vector<std::string> used;
  void Follow(GridObject& hero) {
    SetFocus(&hero);
    hero.MOVEMENT_END.Add(this, &NotedTown::OnFocusMovementEnd);
  }

 protected:
  void DoPlayerMovement(const Tile& tile, float) override { asked.push_back(tile.id); }
  void ExecuteObject(InstanceObject& object) override {
    target = nullptr;
    used.push_back(object.objectRef->link);
  }
  COMPONENT(NotedTown, Instance)
};

struct TownTest : testing::Test {
  TownTest() {
    engine::Screen::SetSize({800, 480});
    engine::Layout::load = [](auto) { return "<node/>"; };
    Object::New("camera")->Add<engine::Camera>();
    town->Create(ref);
    hero->LoadDetails(*town, At(1, 5), GridObject::DEFAULT_SPEED, false);
    town->AddObject(hero);
    town->Follow(*hero);
    town->UpdateCamera(false);
    auto& shop = *town->GetObjectByLink("shop");
    shop.object()->Add<engine::HitBox>()->size = {40, 40};  // it has no picture
    shop.AddCollidersAndHover();
    Frames(2);
  }
  ~TownTest() override {
    // Input and scene are global, and the keys test leaves three keys down; without this they
    // would reach the next test.
    Input::Reset();
    engine::Scene::Reset();
  }
  Tile* At(int x, int y) { return town->getTileByPosition(x, y); }
  static void Frames(int count) {
    while (count-- > 0) engine::Loop::Frame(1 / 60.);
  }
  void Press(int x, int y) {
    // Input takes screen positions, so the tile is converted with the camera as it stands now;
    // once the camera moves, the same tile lies elsewhere.
    Input::MoveTo(engine::Camera::Main()->WorldToScreen(At(x, y)->GetPosition()));
    Input::Press();
    Frames(1);
  }
  void Tap(int x, int y) {
    // Press runs a frame before the release, so the loop sees the pointer down and then up.
    Press(x, y);
    Input::Release();
    Frames(1);
  }
  void Arrive() {
    // The limit of 1000 frames lets a hero who never stops fail the checks that follow instead of
    // hanging the run.
    for (int i = 0; hero->moving() && i < 1000; ++i) Frames(1);
  }

  // Tiles are numbered down the columns, 480 / 40 = 12 to each, so column 10, row 5 is 10 * 12 + 5
  // = 125. As a member, ref outlives the scene's reset in the destructor.
  InstanceRef ref =
      Read("size='40' width='800' height='480'",
           "<objects><object type='shop' link='shop' tile='125' collision='125'/></objects>");  // 10 5
  NotedTown* town = Object::New("town")->Add<NotedTown>();
  InstanceObject* hero = Object::New("hero")->Add<InstanceObject>();
};

TEST_F(TownTest, ATapIsAskedOnce) {
  Tap(4, 5);
  Tap(4, 5);
  EXPECT_THAT(town->asked, ElementsAre(At(4, 5)->id));
  Arrive();
  EXPECT_EQ(hero->tile, At(4, 5));
}

TEST_F(TownTest, ObjectsAreUsedFromTwoTilesAway) {
  Tap(10, 5);
  Tap(10, 5);
  EXPECT_TRUE(town->used.empty()) << "he is still walking";
  Arrive();
  EXPECT_EQ(hero->tile, At(7, 5)) << "the shop's own tile is blocked";
  EXPECT_THAT(town->used, ElementsAre("shop"));
  Tap(10, 5);
  EXPECT_THAT(town->used, ElementsAre("shop", "shop")) << "he is there already";
  EXPECT_EQ(town->asked.size(), 1);
}

TEST_F(TownTest, AnObjectThatIsTappedInPassingStopsTheHeroAndIsUsed) {
  hero->SetTile(At(7, 5), false);
  Frames(60);  // the camera follows
  Tap(8, 1);
  Tap(10, 5);
  Arrive();
  EXPECT_THAT(town->used, ElementsAre("shop"));
}

TEST_F(TownTest, AHeldPointerLeadsOn) {
  Press(4, 5);
  Input::MoveTo(engine::Camera::Main()->WorldToScreen(At(4, 8)->GetPosition()));
  Frames(2);
  EXPECT_EQ(hero->GetTargetTile(), At(4, 8));
  Input::Release();
  // With the pointer up, moving it must leave the target alone.
  Input::MoveTo({400, 240});
  Frames(2);
  EXPECT_EQ(hero->GetTargetTile(), At(4, 8));
}

TEST_F(TownTest, KeysWalkToTheEdgeAndNoFurther) {
  for (auto key : {"W", "S", "A"}) Input::KeyDown(key);
  // From 1 5, down and left reaches 0 6 after one tile; 300 frames are 5 seconds, enough to show
  // that he doesn't slide on along the edge.
  for (int i = 0; i < 300; ++i) Frames(1);
  EXPECT_EQ(hero->tile, At(0, 6)) << "down wins over up, and a diagonal way ends at the first edge";
}

}  // namespace
