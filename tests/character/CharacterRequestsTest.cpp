/*
 * Checks what a hero asks of the server and how he takes the answers. The tests compare the
 * requests caught by sent with the expected ones, and feed replies in through dispatch on the two
 * DALC singletons. The hero and the books are global, so SetUp fills them before a test and
 * TearDown empties the zones and raids after it. Time passes where a test calls Loop::Frame with a
 * Main in place.
 */
#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "core/analytics/AnalyticsSources.h"
#include "device/DeviceStore.h"
#include "dungeon/Dungeon.h"
#include "events/model/RaidBook.h"
#include "items/model/ItemRef.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/GameDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameLayouts.h"
#include "tests/support/SentRequests.h"
#include "tests/support/TinyCampaign.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using enum ServerExtension::Area;

namespace {

// The cave is found through heroic node 4 of the zone and the crypt through heroic raid 9, so the
// choice of ref and dungeon type decides whether a rerun is possible.
struct CharacterRequestsTest : testing::Test {
  void SetUp() override {
    DeviceStore::Open("");
    GameData::instance().Init();
    hero = (Current::project().character = std::make_unique<Character>(7)).get();
    cave.link = "cave", crypt.link = "crypt";
    // Dungeons go in first, because the zone node and the raid below name them by link.
    Convert<&XMLBook::dungeonBook>(DungeonBook::Init,
                                   "<data><dungeon link='cave'/><dungeon link='crypt'/></data>");
    SetZones({R"(<zone><nodes><node id="4"><difficulties><difficulty type="heroic" dungeon="cave"/>
        </difficulties></node></nodes></zone>)"});
    Convert<&XMLBook::raidBook>(RaidBook::Init, R"(<data><raid id="9"><difficulties>
        <difficulty type="heroic" dungeon="crypt"/></difficulties></raid></data>)");
    dungeon = engine::Object::New("dungeon")->Add<Dungeon>();
  }
  void TearDown() override {
    SetZones({});
    Convert<&XMLBook::raidBook>(RaidBook::Init, "<data/>");
    dungeon->object()->Destroy();
    GameData::instance().Init();
  }

  SentRequests sent;
  // Owned by Current::project(), so it is valid until another character is put there.
  Character* hero = nullptr;
  Dungeon* dungeon = nullptr;
  DungeonRef cave{1}, crypt{2};
};

TEST_F(CharacterRequestsTest, EntersADungeonAgainWithTheSameParty) {
  const std::vector<TeammateData> party{{7, TeammateData::TYPE_FAMILIAR, 2},
                                        {7, TeammateData::TYPE_PLAYER, 5},
                                        {8, TeammateData::TYPE_PLAYER, 6}};
  // The hero is player 7, so his own entry goes out with armory -1 instead of the 5 in the party.
  // The familiar also has id 7 but keeps its 2: id and type decide together.
  const std::vector<ServerObject> asItIsNow{
      {{TEAMMATE_ID, 7}, {TEAMMATE_TYPE, 2}, {TEAMMATE_ARMORY_ID, 2.f}},
      {{TEAMMATE_ID, 7}, {TEAMMATE_TYPE, 1}, {TEAMMATE_ARMORY_ID, -1.f}},
      {{TEAMMATE_ID, 8}, {TEAMMATE_TYPE, 1}, {TEAMMATE_ARMORY_ID, 6.f}}};
  const ItemRef ore(1, ItemRef::ITEM_TYPE_MATERIAL);
  // An empty Sent means that nothing may go out: the crypt is in no zone, the cave in no raid, a
  // rift isn't entered again even with a known dungeon, and a ref may be null.
  struct {
    int type;
    const DungeonRef* ref;
    Sent request;
  } cases[] = {
      {Dungeon::TYPE_ZONE,
       &cave,
       {GAME_DALC,
        GameDALC::ENTER_ZONE_NODE,
        {{ZONE_ID, 1}, {ZONE_NODE_ID, 4}, {ZONE_DIFFICULTY, 2}, {TEAMMATES, asItIsNow}}}},
      {Dungeon::TYPE_RAID,
       &crypt,
       {GAME_DALC, GameDALC::ENTER_RAID, {{RAID_ID, 9}, {RAID_DIFFICULTY, 2}, {TEAMMATES, asItIsNow}}}},
      {Dungeon::TYPE_ZONE, &crypt, {}},
      {Dungeon::TYPE_RAID, &cave, {}},
      {Dungeon::TYPE_RIFT, &cave, {}},
      {Dungeon::TYPE_ZONE, nullptr, {}}};
  for (auto& c : cases) {
    hero->selectedTeammates = party;
    dungeon->dungeonType = c.type;
    dungeon->dungeonRef = c.ref;
    hero->addDungeonLoot({&ore, 1}, c.type, 1);
    EXPECT_EQ(sent.By([&] { hero->RerunDungeon(*dungeon); }), c.request) << c.type;
    // Loot is dropped when a request goes out and kept otherwise, so the list is empty in the
    // first two cases alone.
    EXPECT_EQ(hero->dungeonLootItems().empty(), c.request != Sent()) << "the loot is that of one run";
  }
}

TEST_F(CharacterRequestsTest, StopsWaitingWhenItCannotEnterAgain) {
  GameLayouts layouts;
  auto* start = engine::Layout::Open("scenes/Main");  // no frame passes, so the game doesn't start
  auto* loading = start->GetBelow<LoadingWindow>(true);
  ASSERT_TRUE(loading && GameData::instance().main);
  dungeon->dungeonType = Dungeon::TYPE_ZONE;
  // For the crypt no request goes out, so the rerun itself must take the loading window down. The
  // cave has to be last, as the reply below ends its wait.
  for (auto [ref, waits] : {std::pair{&crypt, false}, {&cave, true}}) {
    GameData::instance().main->ShowLoading();
    dungeon->dungeonRef = ref;
    hero->RerunDungeon(*dungeon);
    EXPECT_EQ(loading->visible, waits) << ref->link;
  }
  GameDALC::instance().dispatch(GameDALC::ENTER_ZONE_NODE, {{ERROR_CODE, 0}});
  EXPECT_FALSE(loading->visible);
  start->Destroy();
}

TEST_F(CharacterRequestsTest, CountsTheDungeonsThatItEntered) {
  dungeon->dungeonType = Dungeon::TYPE_ZONE;
  dungeon->dungeonRef = &cave;
  // A refusal, an entry with new energy and an entry without any: two of the three count, and the
  // missing key leaves the energy at 4.
  for (auto& reply : {ServerObject{{ERROR_CODE, 5}}, ServerObject{{CHARACTER_ENERGY, 4}}, ServerObject()}) {
    hero->RerunDungeon(*dungeon);
    GameDALC::instance().dispatch(GameDALC::ENTER_ZONE_NODE, reply);
  }
  EXPECT_EQ(hero->analytics().getValue(AnalyticsHero::DUNGEONS_PLAYED), 2);
  EXPECT_EQ(hero->energy, 4);
  EXPECT_EQ(SRAnalytics(7).getValue(AnalyticsHero::DUNGEONS_PLAYED), 2) << "the device keeps it";
}

TEST_F(CharacterRequestsTest, SavesWhetherItsNameplateShows) {
  // Sends both choices before the one reply, so the second request must not wait for an answer to
  // the first.
  auto save = [&](const ServerObject& reply) {
    for (bool show : {true, false})  // he may change his mind before the reply
      EXPECT_EQ(sent.By([&] { hero->saveShowNameplate(show); }),
                Sent(CHARACTER_DALC, CharacterDALC::SHOW_NAMEPLATE, {{SHOW_NAMEPLATE, show}}));
    CharacterDALC::instance().dispatch(CharacterDALC::SHOW_NAMEPLATE, reply);
    return hero->extraInfo.GetDataString(CharacterExtraInfo::NAMEPLATE);
  };
  // The refusal comes first, while no nameplate is stored, to show that its data is ignored
  // although the key is there.
  EXPECT_EQ(save({{ERROR_CODE, 1}, {CHANGE_NAMEPLATE, "{}"}}), std::nullopt);
  EXPECT_EQ(save({{CHANGE_NAMEPLATE, "{}"}}), "{}");
}

TEST_F(CharacterRequestsTest, AsksOnceForTheNextOffersOfTheShop) {
  const Sent request(CHARACTER_DALC, CharacterDALC::UPDATE_SHOP_ROTATION);
  EXPECT_EQ(sent.By([&] { hero->setShopRotationMilliseconds(0); }), request);
  auto answer = [&](const ServerObject& reply) {
    return sent.By([&] { CharacterDALC::instance().dispatch(CharacterDALC::UPDATE_SHOP_ROTATION, reply); });
  };
  EXPECT_EQ(answer({{ERROR_CODE, 1}}), Sent()) << "a refusal isn't the end of a rotation";
  // The refusal must free the way for a new request, or the old offers would stay.
  EXPECT_EQ(sent.By([&] { hero->setShopRotationMilliseconds(0); }), request);
  EXPECT_EQ(
      answer({{CHARACTER_SHOP_ROTATION_ID, 4}, {CHARACTER_SHOP_ROTATION_MILLISECONDS, int64_t{-60'000}}}),
      Sent());
  EXPECT_EQ(hero->shopRotationID, 4);
  EXPECT_EQ(hero->shopRotationSeconds, 60);
}

TEST_F(CharacterRequestsTest, RefusedOffersAreAskedForAgainAfterAPause) {
  auto* main = engine::Object::New("timers")->Add<Main>();
  EXPECT_EQ(sent.By([&] { hero->setShopRotationMilliseconds(0); }),
            Sent(CHARACTER_DALC, CharacterDALC::UPDATE_SHOP_ROTATION));
  // Frame takes seconds. The request hasn't gone out 30 after the refusal but has after 30 + 31 =
  // 61, so the pause ends in between. The second round shows that a refused retry leads to a pause
  // again.
  for (int times : {1, 2}) {
    CharacterDALC::instance().dispatch(CharacterDALC::UPDATE_SHOP_ROTATION, {{ERROR_CODE, 1}});
    EXPECT_NE(sent.By([] { engine::Loop::Frame(30); }),
              Sent(CHARACTER_DALC, CharacterDALC::UPDATE_SHOP_ROTATION))
        << times;
    EXPECT_EQ(sent.By([] { engine::Loop::Frame(31); }),
              Sent(CHARACTER_DALC, CharacterDALC::UPDATE_SHOP_ROTATION))
        << times;
  }
  main->object()->Destroy();
}

TEST_F(CharacterRequestsTest, TheOffersChangeOnTimeAfterASleep) {
  auto* main = engine::Object::New("timers")->Add<Main>();
  hero->setShopRotationMilliseconds(-60'000);
  engine::Loop::Frame(20);
  EXPECT_EQ(hero->shopRotationSeconds, 40);
  // One long frame stands for the sleep: 40 seconds are left and 50 pass, yet the display stops at
  // 0 and not at -10.
  EXPECT_EQ(sent.By([] { engine::Loop::Frame(50); }),
            Sent(CHARACTER_DALC, CharacterDALC::UPDATE_SHOP_ROTATION));
  EXPECT_EQ(hero->shopRotationSeconds, 0);
  main->object()->Destroy();
}

}  // namespace
