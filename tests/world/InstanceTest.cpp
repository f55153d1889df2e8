// Small places of their own, entered as the server says it and played with the pointer and the keys.
#include "world/town/Instance.h"

#include <gmock/gmock.h>

#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/model/others/CharacterData.h"
#include "character/profile/CharacterProfileWindow.h"
#include "core/ErrorCode.h"
#include "core/EventNames.h"
#include "data/records/EquipmentBookData.h"
#include "data/records/GuildBookData.h"
#include "engine/draw/HitBox.h"
#include "events/model/EventBooks.h"
#include "items/armory/ArmoryManekin.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentBook.h"
#include "net/areas/GameDALC.h"
#include "net/areas/GuildDALC.h"
#include "session/Project.h"
#include "social/model/UserData.h"
#include "social/model/guild/GuildBook.h"
#include "social/model/guild/GuildHallBook.h"
#include "startup/Current.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"
#include "world/town/InstanceGuildHallInterface.h"
#include "world/town/InstanceInterface.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;
using engine::Camera;
using engine::Input;
using engine::Object;
using engine::Vector2;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

// Fixture for a place of 50 by 30 tiles. Enter builds it from a book record and a server push, Say
// plays the server's later messages, Tap plays the pointer, and sent records what the client asks
// for in return.
struct InstanceTest : GameStage {
  static constexpr int me = 1, columns = 50, rows = 30;
  using Records = std::vector<ServerObject>;

  // The stage has to stand before the game data and the character are set up on it. The box gets a
  // hit box so that objects with this asset can be tapped.
  void SetUp() override {
    GameStage::SetUp();
    GameData::instance().Init();
    project().character = std::make_unique<Character>(me);
    project().character->name = "Mara";  // or she would be asked for one
    layouts.added["assets/instance_object/box"] = "<node><component class='HitBox' size='14 14'/></node>";
  }
  // The character and the book of instances are static state that outlives the fixture, so they
  // are emptied here or the next test would find them.
  void TearDown() override {
    GameData::instance().Clear();
    GameStage::TearDown();
    project().character = nullptr;
    InstanceBook::instances.clear();
  }
  static Project& project() { return Current::project(); }

  // Tiles are numbered down the columns: 10 10 is 10 * 30 + 10 = 310, and 1 10 is 40, which the
  // guild hall tests write as a bare number.
  static int Id(int x, int y) { return x * rows + y; }
  static ServerObject Hero(int id, int tile = Id(10, 10)) {
    return {{CHARACTER_ID, id},
            {CHARACTER_NAME, fmt::format("Hero {}", id)},
            {CHARACTER_LEVEL, 1},
            {INSTANCE_TILE_ID, tile}};
  }
  // The hero stands at 10 10 unless the push says otherwise.
  void Enter(const std::string& type, const std::string& objects = "", ServerObject push = {}) {
    // A test may enter twice. The old place is destroyed first, and the Ref turns null with its
    // object.
    if (town) town->object()->Destroy();
    Convert<&XMLBook::instanceBook>(
        InstanceBook::Init, fmt::format("<data><instance id='2' type='{}' size='40' width='{}' height='{}'>"
                                        "<objects>{}</objects></instance></data>",
                                        type, 40 * columns, 40 * rows, objects)
                                .c_str());
    // Only a push without players gets the default hero, so a test that lists players must name
    // the own hero itself if it needs him.
    if (!push.Has(INSTANCE_PLAYERS)) push.Put(INSTANCE_PLAYERS, Records{Hero(me)});
    // The instance number matches the record written above, and room 5 in zone 1 is what Say
    // addresses by default.
    push.Put(INSTANCE_ID, 2).Put(ROOM_ID, 5).Put(ROOM_ZONE_ID, 1);
    town = Instance::FromServerObject(push, std::make_shared<InstanceExtension>(push));
    // FromServerObject may refuse a push and return null, as for an armory whose owner is unknown.
    // Tests of that case then look at town itself.
    if (town) town->AddedToStage(type);
    Frame(4);
  }
  // The message is handled before Say returns, so state can be checked without a frame. What is
  // built in frames, such as figures and names, needs a Frame or Pass afterwards.
  static void Say(int action, ServerObject news, int zone = 1) {
    news.Put(ACTION_TYPE, action).Put(ROOM_ID, 5).Put(ROOM_ZONE_ID, zone);
    ServerExtension::instance().client()->extensionResponse.Raise(
        {{"cmd", "InstanceExtension"}, {"params", news}});
  }

  InstancePlayer& hero() const { return *town->GetPlayer(me); }
  Tile* At(int x, int y) const { return town->getTileByPosition(x, y); }
  // The screen point is taken from the camera as it stands now, and press and release both fall
  // before the same frame, so this counts as a tap and not as a held pointer.
  static void Tap(Vector2 world, engine::PointerButton button = engine::PointerButton::Left) {
    Input::MoveTo(Camera::Main()->WorldToScreen(world));
    Input::Press(button);
    Input::Release(button);
    Frame();
  }
  std::vector<std::string> Links() const {
    std::vector<std::string> links;
    for (auto& object : town->objects)
      if (auto* ref = static_cast<InstanceObject&>(*object).objectRef; ref && !ref->link.empty())
        links.push_back(ref->link);
    return links;
  }

  SentRequests sent;
  engine::Ref<Instance> town;
};

// A server may leave out what is 0.
TEST_F(InstanceTest, APlaceWithoutANumberIsTheOneWithZero) {
  EXPECT_FALSE(Instance::GetInstanceRefFromServerObject({}));
  // The same empty record is looked up twice and only the book changes in between. The missing
  // number is read as 0, which the new entry has.
  Convert<&XMLBook::instanceBook>(
      InstanceBook::Init, "<data><instance id='0' type='town' size='40' width='40' height='40'/></data>");
  EXPECT_TRUE(Instance::GetInstanceRefFromServerObject({}));
}

// ---- the room

TEST_F(InstanceTest, TheRoomHearsWhatTheHeroDoes) {
  Enter("town");
  auto& room = *town->extension;
  // One request names the goal, Id(13, 10) = 400, and not the tiles on the way. From then on the
  // room waits for the server's echo.
  EXPECT_EQ(sent.By([&] { Tap(At(13, 10)->GetPosition()); }),
            Sent(0, InstanceExtension::PLAYER_MOVEMENT,
                 {{INSTANCE_TILE_ID, Id(13, 10)}, {INSTANCE_SPEED_MULT, 1.f}}));
  EXPECT_TRUE(room.waiting);
  Say(InstanceExtension::PLAYER_MOVEMENT, {{CHARACTER_ID, me}}, 2);
  EXPECT_TRUE(room.waiting) << "that was another zone";
  // The echo names another tile and speed on purpose: it ends the wait, but the hero keeps to the
  // walk he began himself.
  Say(InstanceExtension::PLAYER_MOVEMENT,
      {{CHARACTER_ID, me}, {INSTANCE_TILE_ID, 0}, {INSTANCE_SPEED_MULT, 3.f}});
  EXPECT_FALSE(room.waiting);
  Pass(1);
  EXPECT_EQ(hero().tile, At(13, 10)) << "his own echo doesn't move him";

  // Missing gear is sent as -1 instead of being left out, since a key left out would be read as 0.
  EXPECT_EQ(sent.By([&] { room.DoFishingStart(7, {}, true); }), Sent(0, InstanceExtension::FISHING_START,
                                                                     {{INSTANCE_TILE_ID, 7},
                                                                      {FISHING_ROD_ID, -1},
                                                                      {FISHING_BOBBER_ID, -1},
                                                                      {FISHING_BAIT_ID, -1},
                                                                      {INSTANCE_FLIPPED, true}}));
  EXPECT_EQ(sent.By([&] { room.DoFishingCatch({}); }),
            Sent(0, InstanceExtension::FISHING_CATCH, {{FISHING_CHANCE_ID, -1}}));
  // The copy of the shared pointer keeps the extension alive beyond its place, so that it can be
  // called when the place is destroyed.
  auto kept = town->extension;
  town->object()->Destroy();
  EXPECT_EQ(sent.By([&] { kept->DoPlayerExit(); }), Sent()) << "the place is gone";
}

TEST_F(InstanceTest, OthersComeWalkChangeAndGo) {
  Enter("town");
  // Hero 7 is listed twice but makes one player: with the own hero and 8 there are three.
  Say(InstanceExtension::PLAYER_LIST, {{INSTANCE_PLAYERS, Records{Hero(7, Id(5, 5)), Hero(7, Id(9, 9)),
                                                                  Hero(8).Put(INSTANCE_FLIPPED, true)}}});
  Frame(2);
  ASSERT_EQ(town->players.size(), 3u);
  EXPECT_EQ(town->GetPlayer(8)->asset->localRotation().y, 180);
  auto& other = *town->GetPlayer(7);
  Say(InstanceExtension::PLAYER_MOVEMENT,
      {{CHARACTER_ID, 7}, {INSTANCE_TILE_ID, Id(8, 5)}, {INSTANCE_SPEED_MULT, 1.5f}});
  // The multiplier applies to the base speed of 250: 250 * 1.5 = 375.
  EXPECT_EQ(other.GetSpeed(), 375);
  // This record puts him at 10 10, but he is walking. The update changes his name and figure and
  // leaves the walk to 8 5 alone, which the position below confirms.
  Say(InstanceExtension::PLAYER_UPDATE, Hero(7).Put(CHARACTER_NAME, "Renamed"));
  Frame();
  EXPECT_EQ(other.nameTxt->text, "Renamed");
  EXPECT_EQ(other.asset->Get<SWFAsset>()->label(), "walk") << "the new figure walks on";
  // Three tiles at speed 375 take 120 / 375 = 0.32 s.
  Pass(0.5);
  EXPECT_EQ(other.position(), At(8, 5)->GetPosition());

  Say(InstanceExtension::PLAYER_EXIT, {{CHARACTER_ID, 7}});
  Say(InstanceExtension::PLAYER_EXIT, {{CHARACTER_ID, me}});
  // The own hero is removed later than others, between 0.4 and 0.6 s after the message. The delay
  // lets a return that follows at once cancel the removal.
  Pass(0.4);
  EXPECT_TRUE(!town->GetPlayer(7) && town->GetPlayer(me)) << "the own hero lingers";
  Pass(0.2);
  EXPECT_FALSE(town->GetPlayer(me) || town->focus);
}

// A record may be long, and whoever has many sets sends one for each of them.
TEST_F(InstanceTest, OfAPlayersNewsOnlyTheNewestAreRead) {
  Enter("town", "", {{INSTANCE_PLAYERS, Records{Hero(me), Hero(7), Hero(8)}}});
  auto &near = *town->GetPlayer(7), &far = *town->GetPlayer(8);
  // Both others start on the own hero's tile. Moving 8 ten tiles away settles the order, because
  // the nearest figure is made first.
  far.SetTile(At(20, 10), false);
  auto before = far.characterData;
  for (int id : {7, 8})
    for (auto name : {"First", "Second", "Third"})
      Say(InstanceExtension::PLAYER_UPDATE, Hero(id).Put(CHARACTER_NAME, name));
  // A record with nothing but the number must not replace the pending "Third", or the name would
  // be lost.
  Say(InstanceExtension::PLAYER_UPDATE, {{CHARACTER_ID, 8}});  // tells nothing
  Frame();
  EXPECT_EQ(near.characterData->name, "Third");
  EXPECT_EQ(far.characterData, before) << "his figure is made in the next frame";
  Frame();
  EXPECT_EQ(far.characterData->name + far.nameTxt->text, "ThirdThird");

  // With the place hidden no frame reads the pending record, so opening the profile has to read
  // it.
  project().instance = town;
  town->ShowInstance(false);
  Say(InstanceExtension::PLAYER_UPDATE, Hero(8).Put(CHARACTER_NAME, "Fourth"));
  Frame();
  windows->ShowPlayer(8);
  EXPECT_EQ(windows->GetDialogByClass<CharacterProfileWindow>()->characterData->name, "Fourth")
      << "his card is new also in a fight, where nobody makes figures";
}

TEST_F(InstanceTest, AHeroWhoIsBackAtOnceStays) {
  Enter("town");
  Say(InstanceExtension::PLAYER_EXIT, {{CHARACTER_ID, me}});
  Say(InstanceExtension::PLAYER_ENTER, Hero(me));
  // A full second is longer than the delayed removal takes, so it would have happened by now if
  // the new entry had not cancelled it.
  Pass(1);
  EXPECT_TRUE(town->GetPlayer(me) && town->focus);
}

TEST_F(InstanceTest, WhoComesAndGoesDuringABattleLeavesNothingBehind) {
  Enter("town");
  town->ShowInstance(false);
  // Everything up to ShowInstance(true) reaches a hidden place. Hero 7 comes and goes entirely
  // within that time and must leave no figure or name plate.
  Say(InstanceExtension::PLAYER_LIST, {{INSTANCE_PLAYERS, Records{Hero(7), Hero(8)}}});
  for (int id : {7, 8})
    Say(InstanceExtension::PLAYER_MOVEMENT,
        {{CHARACTER_ID, id}, {INSTANCE_TILE_ID, Id(12, 10)}, {INSTANCE_SPEED_MULT, 1.f}});
  Say(InstanceExtension::PLAYER_EXIT, {{CHARACTER_ID, 7}});
  Pass(1);
  town->ShowInstance(true);
  Frame(2);
  // The two plates belong to the own hero, whose plate isn't running but is counted with true, and
  // to hero 8.
  EXPECT_EQ(town->object()->GetAllBelow<NamePlate>(true).size(), 2u);
  EXPECT_EQ(town->GetPlayer(8)->position(), At(12, 10)->GetPosition());
  EXPECT_EQ(town->GetPlayer(8)->nameTxt->text, "Hero 8");
}

// Nobody would answer there, and the wait for an answer ends the session.
TEST_F(InstanceTest, ARoomThatTheHeroHasLeftHearsOfNoMoreWalks) {
  Enter("town");
  project().instance = town;
  // The pointer is 200 pixels right of the screen's middle and stays pressed, so a later move to
  // another side would normally ask for a new walk.
  Input::MoveTo({600, 240});
  Input::Press();
  EXPECT_EQ(sent.By([&] { Frame(); }).action, InstanceExtension::PLAYER_MOVEMENT);
  // The server has put the hero into room 6, while the place on the stage still belongs to room 5.
  ServerExtension::instance().client()->extensionResponse.Raise(
      {{"cmd", "ServerExtension"},
       {"params", ServerObject{{DALC_ID, GAME_DALC},
                               {ACTION_TYPE, GameDALC::ENTER_INSTANCE},
                               {INSTANCE_ID, 2},
                               {ROOM_ID, 6},
                               {ROOM_ZONE_ID, 1}}}});
  Input::MoveTo({200, 240});
  EXPECT_EQ(sent.By([&] { Frame(); }), Sent());
  EXPECT_EQ(sent.By([&] { town->extension->DoFishingEnd(); }), Sent()) << "nor of the end of a cast";
  EXPECT_TRUE(town) << "it is still in sight";
}

TEST_F(InstanceTest, NonsenseFromOthersDoesNoHarm) {
  // The tiles -1 and 99999 lie outside the 1500 of the place, and such heroes still enter, but
  // without a tile. A level of null makes the record unreadable, and hero 9 is left out.
  Enter("town", "",
        {{INSTANCE_PLAYERS,
          Records{Hero(me, -1), Hero(7), Hero(8, 99'999), Hero(9).Put(CHARACTER_LEVEL, nullptr)}}});
  EXPECT_FALSE(town->GetPlayer(9));
  auto& other = *town->GetPlayer(7);
  // The goal is the tile he stands on, so only the multiplier is at stake. Zero, negative and
  // non-finite values leave it at 1.
  for (float speed : {0.f, -1.f, NAN, INFINITY}) {
    Say(InstanceExtension::PLAYER_MOVEMENT,
        {{CHARACTER_ID, 7}, {INSTANCE_TILE_ID, Id(10, 10)}, {INSTANCE_SPEED_MULT, speed}});
    EXPECT_EQ(other.speedMult, 1) << speed;
  }
  Say(InstanceExtension::PLAYER_MOVEMENT, {{CHARACTER_ID, 7}, {INSTANCE_SPEED_MULT, 1.f}});
  // 50 * 30 = 1500 is the first number past the end, as the last tile, 49 29, is 1499.
  Say(InstanceExtension::PLAYER_MOVEMENT,
      {{CHARACTER_ID, 7}, {INSTANCE_TILE_ID, columns * rows}, {INSTANCE_SPEED_MULT, 1.f}});
  Say(InstanceExtension::PLAYER_UPDATE, {{CHARACTER_ID, 7}});
  for (int action : {-1, 7, 8, 9, 10, 11, 12})
    Say(action, {{CHARACTER_ID, 7}, {INSTANCE_TILE_ID, 0}});  // he has no rod
  Frame();
  EXPECT_EQ(other.tile, At(10, 10));
  EXPECT_EQ(other.characterData->name, "Hero 7");

  // No frame runs between this message and the check: without a tile there is no way to walk, so
  // he is set onto the goal.
  Say(InstanceExtension::PLAYER_MOVEMENT,
      {{CHARACTER_ID, 8}, {INSTANCE_TILE_ID, Id(3, 3)}, {INSTANCE_SPEED_MULT, 1.f}});
  EXPECT_EQ(town->GetPlayer(8)->position(), At(3, 3)->GetPosition()) << "who stood nowhere is at his target";
  // The own hero also entered without a tile, so his first tap places him instead of starting a
  // walk of several frames.
  Tap(At(5, 5)->GetPosition());
  EXPECT_EQ(hero().position(), At(5, 5)->GetPosition());
}

TEST_F(InstanceTest, NoSpeedOfAnotherHoldsUpTheGameOrHimself) {
  Enter("town", "", {{INSTANCE_PLAYERS, Records{Hero(me), Hero(7)}}});
  // The first walk covers five tiles at an enormous speed and must not stall the frame. The second
  // covers one tile, which 250 * 1e-30 pixels a second would not finish, yet it has to end within
  // two seconds.
  for (auto [speed, column] : {std::pair{1e30f, 15}, {1e-30f, 14}}) {
    Say(InstanceExtension::PLAYER_MOVEMENT,
        {{CHARACTER_ID, 7}, {INSTANCE_TILE_ID, Id(column, 10)}, {INSTANCE_SPEED_MULT, speed}});
    Pass(2);
    EXPECT_EQ(town->GetPlayer(7)->position(), At(column, 10)->GetPosition()) << speed;
  }
}

// ---- heroes

TEST_F(InstanceTest, TheOwnHeroIsTappedThroughAndHasNoName) {
  Enter("town", "", {{INSTANCE_PLAYERS, Records{Hero(me), Hero(7, Id(14, 10))}}});
  // The update makes his figure anew, so the last tap also proves that the new figure lets the
  // pointer through.
  Say(InstanceExtension::PLAYER_UPDATE, Hero(me));
  Frame(2);
  EXPECT_FALSE(hero().nameTxt->running());
  // Tile 14 9 lies one above hero 7, where his figure is drawn. The tap meets him and asks for his
  // data instead of starting a walk.
  EXPECT_EQ(sent.By([&] { Tap(At(14, 9)->GetPosition()); }).area, ServerExtension::CHARACTER_DALC)
      << "a profile";
  EXPECT_FALSE(hero().moving());
  Tap(At(10, 9)->GetPosition());
  EXPECT_EQ(hero().tile, At(10, 9)) << "also through a figure that was built anew";
}

TEST_F(InstanceTest, TheOwnHeroWalksAsFastAsHisGearLetsHim) {
  Convert<&XMLBook::equipmentBookData>(EquipmentBook::Init,
                                       "<data><equipment id='1' type='ring'><modifier "
                                       "type='movementspeedmult' value='0.2'/></equipment></data>");
  Enter("town");
  project().character->equipment = std::make_shared<Equipment>();
  project().character->equipment->equipItem(EquipmentBook::Lookup(1));
  // The request is written before the new gear is counted, so it still carries 1. The walk itself
  // then runs at 250 * 1.2 = 300, and the next request carries 1.2.
  EXPECT_EQ(sent.By([&] { town->moveToTile(At(13, 10)); }).keys.GetFloat(INSTANCE_SPEED_MULT), 1)
      << "as it was until now";
  EXPECT_FLOAT_EQ(hero().GetSpeed(), 300);
  EXPECT_FLOAT_EQ(sent.By([&] { town->moveToTile(At(14, 10)); }).keys.GetFloat(INSTANCE_SPEED_MULT), 1.2f);
}

TEST_F(InstanceTest, FiguresAreBuiltOneAFrameAndRestOutOfSight) {
  Enter("town");
  // Hero 7 is listed first but stands far outside the view, and hero 8 is two tiles away. The
  // nearer one is built first, and the distant one is built a frame later but stays inactive.
  Say(InstanceExtension::PLAYER_LIST,
      {{INSTANCE_PLAYERS, Records{Hero(7, Id(45, 25)), Hero(8, Id(12, 10))}}});
  auto &far = *town->GetPlayer(7), &near = *town->GetPlayer(8);
  Frame();
  EXPECT_TRUE(near.asset && !far.asset);
  Frame();
  EXPECT_TRUE(near.asset->active() && !far.asset->active());
  Say(InstanceExtension::PLAYER_MOVEMENT,
      {{CHARACTER_ID, 7}, {INSTANCE_TILE_ID, Id(15, 10)}, {INSTANCE_SPEED_MULT, 10.f}});
  // Even without diagonals the way has 30 + 15 = 45 steps, 1800 pixels, which take 0.72 s at ten
  // times 250.
  Pass(1.5);
  EXPECT_TRUE(far.asset->active() && far.nameTxt->running());
}

TEST_F(InstanceTest, NamesMakeWayForEachOther) {
  Enter("town");
  // Even numbers stand on column 12 and odd ones on 13, so three names compete over each of two
  // neighbouring tiles.
  for (int id = 10; id < 16; ++id) Say(InstanceExtension::PLAYER_ENTER, Hero(id, Id(12 + id % 2, 12)));
  Pass(1);
  std::vector<engine::Rect> readable;
  // Only plates with some alpha count as readable, and each is compared with those before it, so
  // every pair is checked once.
  for (int id = 10; id < 16; ++id)
    if (auto& plate = *town->GetPlayer(id)->nameTxt; plate.Get<engine::GroupAlpha>()->alpha > 0) {
      for (auto& other : readable) EXPECT_FALSE(plate.bounds().Overlaps(other)) << id;
      readable.push_back(plate.bounds());
    }
  EXPECT_EQ(readable.size(), 4u) << "no higher than that";

  for (int id = 10; id < 15; ++id) Say(InstanceExtension::PLAYER_EXIT, {{CHARACTER_ID, id}});
  Pass(1);
  auto& last = *town->GetPlayer(15);
  EXPECT_EQ(last.nameTxt->Get<engine::GroupAlpha>()->alpha, 1);
  // Without neighbours the plate drops back from its raised place to the height that belongs to
  // its own hero.
  EXPECT_EQ(Vector2(last.nameTxt->object()->position()),
            last.position() + Vector2(0, last.GetNameYPosition()));
  EXPECT_EQ(town->object()->GetAllBelow<NamePlate>(true).size(), 2u) << "the others went with their heroes";
}

TEST_F(InstanceTest, OfACrowdOnlyTheNearestAreHeard) {
  Enter("town");
  // Heroes 11 to 22 stand one to twelve tiles to the right, and all of them start walking down, so
  // their distances keep the order of their numbers.
  for (int i = 1; i <= 12; ++i) {
    Say(InstanceExtension::PLAYER_ENTER, Hero(10 + i, Id(10 + i, 10)));
    Say(InstanceExtension::PLAYER_MOVEMENT,
        {{CHARACTER_ID, 10 + i}, {INSTANCE_TILE_ID, Id(10 + i, 25)}, {INSTANCE_SPEED_MULT, 1.f}});
  }
  Frame();
  // Hero 18 is the eighth nearest, and his distance is the limit: eight of the others are heard,
  // and 19 to 22 are not.
  EXPECT_EQ(town->hearingDistance, town->GetPlayer(18)->DistanceFromFocus());
}

// ---- the pointer and the camera

TEST_F(InstanceTest, APointerHeldStillLeadsToEachCornerAndTheViewStaysInside) {
  Enter("town");
  // The map reaches from 0 down to -1200 in y. The hundredth of a pixel around it allows for
  // rounding at the edges.
  engine::Rect map{-0.01f, -40 * rows - 0.01f, 40 * columns + 0.02f, 40 * rows + 0.02f};
  Input::MoveTo({5, 475});
  Input::Press();
  for (auto [point, corner] : {std::pair{Vector2(5, 475), At(0, 0)},
                               {{795, 475}, At(columns - 1, 0)},
                               {{795, 5}, At(columns - 1, rows - 1)},
                               {{5, 5}, At(0, rows - 1)}}) {
    Input::MoveTo(point);
    // The longest side has 49 steps, 49 * 40 / 250 = 7.84 s of walking. The pointer is pressed
    // once for all four corners and only moved.
    for (int frame = 0; frame < 600 && hero().tile != corner; ++frame) {
      Frame();
      auto view = Camera::Main()->view();
      ASSERT_TRUE(map.Contains(view.Min()) && map.Contains(view.Min() + view.Size()));
    }
    EXPECT_EQ(hero().tile, corner);
  }
  Pass(0.5);
  // A single frame of sixty seconds uses up the time a press may last. Moving the still pressed
  // pointer afterwards must not start a walk.
  engine::Loop::Frame(60);
  Input::MoveTo({400, 240});
  Frame(2);
  EXPECT_FALSE(hero().moving()) << "after a minute it has to be pressed anew";
}

TEST_F(InstanceTest, AReleaseOverAWindowEndsTheLead) {
  Enter("town", fmt::format("<object type='shop' asset='box' tile='{}'/>", Id(20, 10)));
  Input::MoveTo({600, 240});
  Input::Press();
  Pass(0.3);
  windows->ShowError("In the way");
  Input::MoveTo({480, 240});
  Settle();
  // Makes sure that the window really lies under the pointer, or the release below would reach the
  // world and prove nothing.
  ASSERT_TRUE(Camera::HitsAt(Input::Point()).front().object->IsBelow(canvas));
  Input::Release();
  Frame();
  // He may finish the step he is on, so the goal is the tile he is walking to, or his own if he
  // stands.
  Tile* goal = hero().GetTargetTile() ? hero().GetTargetTile() : hero().tile;
  Pass(2);
  EXPECT_EQ(hero().tile, goal);

  Input::KeyDown("S");
  Tap(hero().position() + Vector2(80, 0));
  EXPECT_FALSE(hero().moving()) << "the window has the pointer and the keys";
}

TEST_F(InstanceTest, TheCameraFollowsWithoutAJerk) {
  Enter("town");
  town->moveToTile(At(30, 10));
  float before = Camera::Main()->view().x, pace = 0;
  for (int frame = 0; frame < 250; ++frame) {
    Frame();
    // The exchange stores the new edge of the view and hands back the old one, so step is the
    // camera's move in this frame. The next check compares it with the frame before in the same
    // way.
    float now = Camera::Main()->view().x, step = now - std::exchange(before, now);
    ASSERT_GE(step, 0) << frame;
    // The hero jumps from 0 to his full pace at once, but the camera's pace may change by at most
    // 1.6 pixels a frame. As pace begins at 0, this covers the start as well as the stop.
    ASSERT_NEAR(step, std::exchange(pace, step), 1.6) << frame;
  }
  EXPECT_NEAR(Camera::Main()->view().Center().x, hero().position().x, 9);
}

TEST_F(InstanceTest, ObjectsAreUsedOnceAndSceneryIsWalkedTo) {
  // The portal is right beside the hero, so a tap uses it without a walk. The scenery is two tiles
  // down and only gives him a goal.
  Enter("town", fmt::format("<object type='instance' value='2' asset='box' tile='{}'/>"
                            "<object type='none' asset='box' tile='{}'/>",
                            Id(11, 10), Id(10, 12)));
  Instance::SetAutoTravelType(InstanceObjectRef::OBJECT_TYPE_FISHING_MODE);
  for (int attempt : {1, 2}) {
    EXPECT_EQ(sent.By([&] { Tap(At(11, 10)->GetPosition()); }),
              Sent(GAME_DALC, GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}, {INSTANCE_TRANSITION, true}}))
        << "a refused journey leaves the portal as it was: " << attempt;
    // The server refuses with an error, whose window has to be closed before the pointer reaches
    // the world again. The second round proves that the same portal sends the same request once
    // more.
    ServerExtension::instance().client()->extensionResponse.Raise(
        {{"cmd", "ServerExtension"},
         {"params",
          ServerObject{{DALC_ID, GAME_DALC}, {ACTION_TYPE, GameDALC::ENTER_INSTANCE}, {ERROR_CODE, 1}}}});
    Settle();
    Click(canvas->FindBelow("acceptBtn"));
    Settle();
  }
  EXPECT_EQ(Instance::AUTO_TRAVEL_TYPE, -1) << "the next one leads nowhere by itself";
  // Scenery has no use, so the tap leads to its tile and sets a marker that must be gone on
  // arrival.
  Tap(At(10, 12)->GetPosition());
  EXPECT_EQ(town->object()->GetAllBelow<engine::Animator>().size(), 2u) << "the hero, and one marker";
  Pass(1);
  EXPECT_EQ(hero().tile, At(10, 12));
  EXPECT_FALSE(town->object()->child("ClickPoint"));
}

TEST_F(InstanceTest, WhoWalksElsewhereUsesWhatIsWithinReachAtOnce) {
  Enter("town", fmt::format("<object type='instance' value='2' asset='box' tile='{}'/>", Id(11, 10)));
  // This tap starts a walk down the column. The portal is tapped a frame later, while he is in his
  // first step and still next to it, so the request goes out without waiting for the walk to end.
  Tap(At(10, 14)->GetPosition());
  EXPECT_EQ(sent.By([&] { Tap(At(11, 10)->GetPosition()); }),
            Sent(GAME_DALC, GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}, {INSTANCE_TRANSITION, true}}));
}

TEST_F(InstanceTest, AWindowKeepsTheHeroFromUsingWhatHeReaches) {
  Enter("town", fmt::format("<object type='shop' asset='box' tile='{}'/>"
                            "<object type='fishingmode' link='pier' tile='{}'/>",
                            Id(16, 10), Id(14, 14)));
  Tap(At(16, 10)->GetPosition());
  windows->ShowError("In the way");
  // Six tiles take about a second, so he has arrived by now, but the open window kept him from
  // using the shop.
  Pass(1.5);
  EXPECT_FALSE(hero().moving() || town->obj);
  windows->ClearAllWindows();
  Settle();
  // The same object is tapped again after he reached it in vain. It must count as a new wish and
  // not as one already under way.
  Tap(At(16, 10)->GetPosition());
  EXPECT_TRUE(town->obj) << "although he still aims at it";

  windows->ShowError("In the way");
  // A walk that the game itself starts towards the pier ends in its use even with the window open,
  // unlike the tap on the shop.
  EXPECT_TRUE(town->MoveToObjectRefType(InstanceObjectRef::OBJECT_TYPE_FISHING_MODE, {.closest = true}));
  Pass(1.5);
  EXPECT_EQ(hero().tile, At(14, 14));
  EXPECT_EQ(town->obj, town->GetObjectByLink("pier")) << "but for the pier";
}

TEST_F(InstanceTest, OnlyAdministratorsEditTiles) {
  Enter("town");
  Tile& tile = *At(1, 5);
  Tap(tile.GetPosition(), engine::PointerButton::Right);
  EXPECT_TRUE(tile.walkable);
  project().character->admin = true;
  // A plain right click switches whether the tile can be walked on, and one with Ctrl held makes
  // it a spawn. Neither may send the hero there.
  Tap(tile.GetPosition(), engine::PointerButton::Right);
  Input::KeyDown("Left Ctrl");
  Tap(tile.GetPosition(), engine::PointerButton::Right);
  EXPECT_FALSE(hero().moving());
  // The text has one digit for each tile in order of number. Tile 1 5 is 35, so 35 zeros come
  // first, then 1 for the blocked tile, then 0 for the next.
  EXPECT_THAT(town->PrintData(),
              testing::StartsWith("walkable=\"" + std::string(size_t(tile.id), '0') + "10"));
  EXPECT_THAT(town->PrintData(), testing::EndsWith(fmt::format("spawns=\"{}\"", tile.id)));
}

TEST_F(InstanceTest, ComesBackFromABattleAsItWas) {
  Enter("town");
  Input::MoveTo({600, 240});
  Input::Press();
  Frame(10);
  town->ShowInstance(false);
  EXPECT_FALSE(town->instanceInterface->running());
  // The release happens while the place is hidden. On its return it must notice that the pointer
  // is up, or the hero would keep walking.
  Input::Release();
  Camera::Main()->halfHeight = 100;
  Camera::Main()->object()->SetPosition({});
  Pass(2);
  EXPECT_EQ(Vector2(Camera::Main()->object()->position()), Vector2()) << "the camera is the battle's";

  // The view is checked before any frame runs: the place takes the camera back at once and sets
  // its height to 240 again, with no glide from where the battle left it.
  town->ShowInstance(true);
  EXPECT_EQ(Camera::Main()->view().Center(), hero().GetCameraPoint());
  EXPECT_EQ(Camera::Main()->halfHeight, 240);
  Frame(2);
  EXPECT_FALSE(hero().moving()) << "the pointer was released meanwhile";
  engine::Ref<InstanceInterface> hud = town->instanceInterface;
  // The interface is owned by the place, so the Ref to it has to turn null as well.
  town->object()->Destroy();
  EXPECT_FALSE(hud);
}

// ---- objects

TEST_F(InstanceTest, AnObjectGoesThroughItsActionsForEver) {
  layouts.added["assets/instance_object/dog"] =
      "<node><component class='Animator'><clip name='idle' length='0.4' loop='true'/>"
      "<clip name='bark' length='0.6'/></component></node>";
  // The dog waits, walks one tile, barks, is asked for a clip it lacks, idles and walks back. The
  // second object only moves to the tile it is on. With no way to go, its endless round must not
  // hold up the frame.
  Enter("town",
        fmt::format("<object type='none' link='dog' asset='dog' tile='{0}'>"
                    "<action type='wait' values='1'/><action type='move' values='{1}'/>"
                    "<action type='animate' values='bark'/><action type='animate' values='missing'/>"
                    "<action type='animate' values='idle'/><action type='move' values='{0}'/></object>"
                    "<object type='none' tile='0'><action type='move' values='0'/></object>",  // no way
                    Id(11, 11), Id(12, 11)));
  // The link is written in small letters in the record, so this also shows that the lookup ignores
  // case.
  auto& dog = *town->GetObjectByLink("DOG");
  std::vector<std::pair<std::string, int>> done;  // and for how many frames
  for (int frame = 0; frame < 200; ++frame, Frame()) {
    // Each frame is described by what the dog does and the column it is in. Equal neighbours are
    // merged into one entry with a count of frames.
    auto doing =
        dog.moving() ? "walk" : fmt::format("{} {}", dog.asset->Get<SWFAsset>()->label(), dog.tile->xPos);
    if (done.empty() || done.back().first != doing) done.emplace_back(doing, 0);
    ++done.back().second;
  }
  auto lasts = [](const char* what, int frames) {
    return testing::Pair(what, testing::AllOf(testing::Ge(frames - 4), testing::Le(frames + 4)));
  };
  // A round takes about 119 frames, so 200 hold more than one. Cutting to nine entries drops the
  // last ones, which the end of the loop may have cut short.
  done.resize(9);
  // The counts fit frames of 0.02 s: a bark of 0.6 s is 30, a step of 40 / 250 = 0.16 s is 8. The
  // missing clip takes no noticeable time, and idle, though it loops, ends after about one round
  // of 0.4 s.
  EXPECT_THAT(done, ElementsAre(lasts("idle 11", 50), lasts("walk", 8), lasts("idle 12", 1),
                                lasts("bark 12", 30), lasts("idle 12", 22), lasts("walk", 8),
                                lasts("idle 11", 50), lasts("walk", 8), lasts("idle 12", 1)));
}

// A guild hall in which item 1 brings throne and rug, item 2 only the rug, and cosmetic 1 a lamp.
// These objects are hidden in the record and appear only when the guild's choice names them.
struct GuildHallTest : InstanceTest {
  void SetUp() override {
    InstanceTest::SetUp();
    Convert<&XMLBook::guildBook>(
        GuildBook::Init,
        "<data><items><item id='1' values='throne,rug'/><item id='2' values='rug'/></items></data>");
    Convert<&XMLBook::guildHallBook>(
        GuildHallBook::Init,
        "<data><cosmetics><type id='1' link='Wall'/><cosmetic id='0' type='wall'/>"
        "<cosmetic id='1' type='wall' objects='lamp'/></cosmetics></data>");
    layouts.added["assets/instance_object/hall"] =
        "<node><node name='wall'><component class='FrameNavigator'/><node name='1'/><node name='2' "
        "active='false'/>"
        "</node><node name='floor'><component class='FrameNavigator'/></node>"
        "<node name='light' tag='guildhall' at='10 -20'/></node>";
    // Throne and rug share tile 41, and only the throne also blocks 40. The guild starts with item
    // 1 and cosmetic 1, so all four objects are there.
    Enter(
        "guild",
        "<object type='guildhallcosmetic' link='wall' value='wall' asset='hall' definition='wall' order='7'/>"
        "<object type='none' link='throne' hidden='true' tile='40' collision='40,41'/>"
        "<object type='none' link='rug' hidden='true' tile='41' collision='41'/>"
        "<object type='none' link='lamp' hidden='true' definition='light'/>",
        {{GUILD_ID, 3}, {GUILD_HALL_COSMETICS, std::vector{0, 1}}, {GUILD_HALL_THRONE, 1}});
  }
};

TEST_F(GuildHallTest, ShowsWhatTheGuildHasChosen) {
  EXPECT_THAT(Links(), UnorderedElementsAre("wall", "lamp", "throne", "rug"));
  auto& wall = *town->GetObjectByLink("wall");
  std::vector<bool> shown;
  // The wall object shows just the part its definition names, and of that part only the frame of
  // the chosen cosmetic. Floor and light belong to the same picture but stay off.
  for (auto part : {"wall/1", "wall/2", "floor", "light"})
    shown.push_back(wall.asset->child(part)->activeSelf());
  EXPECT_THAT(shown, ElementsAre(false, true, false, false));
  EXPECT_EQ(town->GetObjectByLink("lamp")->asset->position().y, -60) << "where it is in the hall's picture";
  Say(InstanceExtension::PLAYER_ENTER, Hero(7));
  Say(InstanceExtension::PLAYER_EXIT, {{CHARACTER_ID, 7}});
  Frame();
  // Players who come and go must not disturb the fixed order of 7 from the record.
  EXPECT_EQ(wall.layerPosition, 7) << "whoever comes and goes";
}

TEST_F(GuildHallTest, FollowsTheChangesOfOthers) {
  ServerObject bare{{GUILD_ID, 3}, {GUILD_HALL_LEFT_ROOM, 2}};
  // Put changes bare itself and returns it, so the second call below sends the same record with
  // another sender.
  Say(InstanceExtension::DATA_UPDATE, bare.Put(CHARACTER_ID, me));
  EXPECT_EQ(Links().size(), 4u) << "the hero's own change shows already";
  Say(InstanceExtension::DATA_UPDATE, bare.Put(CHARACTER_ID, 7));
  // The record is taken as the whole choice: with no throne and no cosmetics named, throne and
  // lamp go, and item 2 keeps the rug.
  EXPECT_THAT(Links(), UnorderedElementsAre("wall", "rug"));
  EXPECT_TRUE(town->GetObjectByLink("wall")->asset->child("wall/1")->activeSelf());
  // The throne's removal frees tile 40, but 41 stays blocked because the rug still covers it.
  EXPECT_TRUE(town->getTileByID(40)->walkable && !town->getTileByID(41)->walkable);
  // This time the left room is missing from the record, so the rug goes, and the cosmetic brings
  // the lamp back.
  Say(InstanceExtension::DATA_UPDATE,
      {{CHARACTER_ID, 7}, {GUILD_ID, 3}, {GUILD_HALL_COSMETICS, std::vector{0, 1}}});
  EXPECT_THAT(Links(), UnorderedElementsAre("wall", "lamp"));
}

TEST_F(GuildHallTest, TheEditorCanBeLeftOnceItsDataCameOrNeverWill) {
  project().instance = town;
  project().ToggleGuildHallEditMode();
  Frame();
  ASSERT_TRUE(town->instanceGuildHallInterface);
  auto& closeBtn = town->instanceGuildHallInterface->closeBtn;
  EXPECT_FALSE(closeBtn->usable()) << "the data are on their way";
  // The answer carries an error code and no hall data. It has to free the button all the same, or
  // the editor could not be left.
  const ServerObject lost{{ERROR_CODE, ErrorCode::NONE}};
  GuildDALC::instance().dispatch(GuildDALC::LOAD_DATA, lost);
  ASSERT_TRUE(closeBtn->usable());
  closeBtn->Click();
  Frame();
  EXPECT_FALSE(project().guildHallEditMode() || town->instanceGuildHallInterface);
}

TEST_F(InstanceTest, TheLastWinnerStandsInStone) {
  Convert<&XMLBook::PVPEventBook>(PvPEventBook::Init, "<data><events><event id='1'/></events></data>");
  auto statues = fmt::format(
      "<object type='pvpstatues' link='arena' tile='{}'/>"
      "<object type='fishingstatues' link='lake' tile='{}'/>",
      Id(12, 12), Id(14, 12));
  // Without event data in the push the statue stays empty. The second entry differs only in that
  // data.
  Enter("town", statues);
  EXPECT_FALSE(town->GetObjectByLink("arena")->asset);
  Enter("town", statues,
        {{PVP_EVENT_DATA, ServerObject{{EVENT_ID, 1}, {LEADERBOARD_LIST, Records{Hero(7), Hero(8)}}}},
         {FISHING_EVENT_DATA, ServerObject{{EVENT_ID, 1}}}});
  auto figures = town->GetObjectByLink("arena")->asset->GetAllBelow<CharacterDisplay>();
  // Two heroes are on the leaderboard, but one figure is set up.
  ASSERT_EQ(figures.size(), 1u);
  // A statue is an ordinary figure whose animator is stopped and whose sprites all get a material.
  EXPECT_FALSE(figures[0]->object()->GetBelow<engine::Animator>()->running());
  for (auto* sprite : figures[0]->object()->GetAllBelow<engine::SpriteRenderer>())
    EXPECT_TRUE(sprite->material) << sprite->object()->name << " is grey";
  // The event is known but has no leaderboard, so the asset is there without a figure on it.
  EXPECT_FALSE(town->GetObjectByLink("lake")->asset->GetBelow<CharacterDisplay>()) << "nobody won";
}

TEST_F(InstanceTest, MannequinsWearTheSetsThatMayBeSeen) {
  auto armory = std::make_shared<Armory>();
  // The three sets are one that anybody may see, one kept private and one still locked.
  for (auto [unlocked, secret] : {std::pair{true, false}, {true, true}, {false, false}}) {
    auto& loadout = *armory->armoryEquipmentSlots.emplace_back(std::make_shared<ArmoryEquipment>());
    loadout.unlocked = unlocked;
    loadout.pprivate = secret;
  }
  auto pal = std::make_shared<FriendData>(Hero(7));
  // The own hero and the friend share one armory, so any difference between the two visits comes
  // from who is looking.
  project().character->armory = pal->characterData()->armory = armory;
  project().character->addFriendData(pal);
  std::string slots;
  // There are four slots for three sets, so the last mannequin stays bare throughout.
  for (int slot = 0; slot < 4; ++slot)
    slots += fmt::format("<object type='armoryslot' value='{0}' tile='{0}'/>", slot);
  // Gives a letter for each mannequin, x if it can be clicked and so wears a set.
  auto dressed = [&] {
    std::string which;
    for (auto* manekin : town->object()->GetAllBelow<ArmoryManekin>(true))
      which += manekin->object()->GetBelow<engine::HitBox>(true) ? 'x' : '-';  // to be clicked
    return which;
  };

  Enter("armory", slots);
  // In his own armory the hero also sees the private set, but not the locked one.
  EXPECT_EQ(dressed(), "xx--");
  armory->armoryEquipmentSlots[2]->unlocked = true;
  // The broadcast alone has to dress the mannequin, as no frame runs before the check.
  project().character->Broadcast(ArmoryEvent::ARMORY_EQUIPMENT_CHANGE);
  EXPECT_EQ(dressed(), "xxx-");

  // Clears the remembered player first, as -1 in the push falls back on him. With nobody
  // remembered there is no owner, and the place is refused.
  Device().setPlayerID(0);
  Enter("player_armory", slots, {{CHARACTER_ID, -1}});
  EXPECT_FALSE(town) << "nobody knows whose it is";
  // The visit to 7 is remembered, so -1 then leads to the same armory. The private second set
  // stays hidden from a guest, while the third, unlocked above, shows.
  for (int id : {7, -1}) {  // the second time as after a lost connection
    Enter("player_armory", slots, {{CHARACTER_ID, id}});
    EXPECT_EQ(dressed(), "x-x-") << id;
  }
}

}  // namespace
