/*
 * Plays dungeons, raids and timed events by sending requests as a client would, and checks the
 * marks that the answers leave. Ask and AskRoom empty heard, hand the request to Handle and return
 * what SendBytes and the reader have noted meanwhile. A run has to be open before run(), Activate
 * or Explore is used, and FightItOut needs a fight that has begun. The first tests look at single
 * rules; Campaigner and Veteran use the same calls to play whole dungeons over several seeds, and
 * hold the number of defeats or wins within bounds.
 */
#include <gmock/gmock.h>

#include "battle/model/BattleRecord.h"
#include "character/model/teams/TeammateData.h"
#include "dungeon/map/DungeonObject.h"
#include "net/areas/BattleDALC.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/FriendDALC.h"
#include "net/areas/GameDALC.h"
#include "net/link/LinkFrames.h"
#include "practice/Answers.h"
#include "practice/Banner.h"
#include "practice/Campaign.h"
#include "practice/Guilds.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/SampleAccounts.h"
#include "practice/Scenes.h"
#include "practice/SetUp.h"
#include "practice/battle/Fight.h"
#include "practice/dungeon/Run.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using enum stelmaran::ServerExtension::Area;
using stelmaran::DungeonObject;
using stelmaran::TeammateData;
using testing::ElementsAre;

namespace {

// A new hero, who notes what the server says to her: "room 6", "0/1".
struct Adventurer : Session {
  using Room = practice::Run::Action;

  explicit Adventurer(World& world, const std::string& name = "Nela") : Session(world) {
    hero = NewHero(world, 1, {{CHARACTER_NAME, name}});
    world.sessions.push_back(this);
    Save();
    heard.clear();  // her own news
  }
  void SendBytes(std::string bytes) override { reader.Read(bytes); }

  // Returns a copy of the marks in the order of their arrival, pushes among them. It sees those
  // that come before Handle returns; later ones stay in heard until the next request clears it.
  std::vector<std::string> Ask(int area, int action, ServerObject keys = {}) {
    heard.clear();
    Handle("ServerExtension", keys.Put(DALC_ID, area).Put(ACTION_TYPE, action));
    return heard;
  }
  std::vector<std::string> AskRoom(Room action, ServerObject keys = {}) {
    heard.clear();
    Handle("DungeonExtension", keys.Put(ACTION_TYPE, action));
    return heard;
  }
  // She is put before the given team, so callers leave her out of the list and find her at the
  // front of the party.
  auto Enter(int node, int difficulty = 0, TeammateData::List team = {}) {
    team.insert(team.begin(), TeammateData(id(), TeammateData::TYPE_PLAYER));
    ServerObject keys{{ZONE_ID, 1}, {ZONE_NODE_ID, node}, {ZONE_DIFFICULTY, difficulty}};
    return Ask(GAME_DALC, stelmaran::GameDALC::ENTER_ZONE_NODE, TeammateData::listToServerObject(keys, team));
  }
  auto Activate(Cell cell, ServerObject keys = {}) {
    return AskRoom(
        Room::OBJECT_ACTIVATE,
        keys.Put(DUNGEON_ROWS, std::vector{cell.row}).Put(DUNGEON_COLUMNS, std::vector{cell.column}));
  }
  // attackersWon stays empty until the fight is decided, so the loop ends on a defeat as well as
  // on a victory. What it returns are the marks of RESULTS, as each Ask clears those before.
  auto FightItOut() {
    while (!Fight::Of(world, id())->combat.attackersWon) Ask(BATTLE_DALC, stelmaran::BattleDALC::AUTO);
    return Ask(BATTLE_DALC, stelmaran::BattleDALC::RESULTS);
  }

  int id() const { return hero.GetInt(CHARACTER_ID); }
  practice::Run& run() { return *practice::Run::Of(*this); }
  // Throws when the run has no such thing, so a test stops here and doesn't go on with some other
  // cell. Of several with the same link, the first in the map's order is taken.
  Cell RoomOf(std::string_view link) {
    for (auto& [cell, thing] : run().things)
      if (thing.record.attribute("link").value() == link) return cell;
    throw std::logic_error("there is none");
  }

  std::vector<std::string> heard;
  // One message can leave two marks, one for its command and one for its area. With area 0, action
  // 5 and error 109 the second reads "0/5 error 109".
  stelmaran::LinkFrameReader reader{[this](const ServerObject& message) {
    auto params = message.GetObject("params");
    auto error = params.Has(ERROR_CODE) ? fmt::format(" error {}", params.GetInt(ERROR_CODE)) : "";
    if (message.GetText("cmd") == "DungeonExtension")
      heard.push_back(fmt::format("room {}{}", params.GetInt(ACTION_TYPE), error));
    if (params.Has(DALC_ID))
      heard.push_back(fmt::format("{}/{}{}", params.GetInt(DALC_ID), params.GetInt(ACTION_TYPE), error));
  }};
};

struct DungeonRunTest : testing::Test {
  using Room = Adventurer::Room;
  World world{"", "practice/world", 1};
  Adventurer nela{world};
};

TEST_F(DungeonRunTest, EntryIsPaidForAndAnsweredBeforeItsPush) {
  // Node 2 is still closed to a new hero. The 7 energy then pay for one entry: a second request
  // while she is inside gives 109, and after she has left there is too little for another, 22.
  EXPECT_THAT(nela.Enter(2), ElementsAre("0/5 error 1"));
  Ledger(nela).Set(Money(CurrencyRef::CURRENCY_ENERGY, 7));
  EXPECT_THAT(nela.Enter(1), ElementsAre("0/5", "0/1"));
  EXPECT_THAT(nela.Enter(1), ElementsAre("0/5 error 109"));
  EXPECT_THAT(nela.AskRoom(Room::PLAYER_EXIT), ElementsAre("room 1", "0/2"));
  EXPECT_THAT(nela.Enter(1), ElementsAre("0/5 error 22"));
}

TEST_F(DungeonRunTest, ARaidOpensWithItsZoneAndTakesItsShards) {
  auto raid = [this] {
    ServerObject keys{{RAID_ID, 1}, {RAID_DIFFICULTY, 0}};
    TeammateData::listToServerObject(keys, {TeammateData(nela.id(), TeammateData::TYPE_PLAYER)});
    return nela.Ask(GAME_DALC, stelmaran::GameDALC::ENTER_RAID, keys);
  };
  // The shard is in her purse from the start, so 211 comes from the closed zone. Once that is open
  // the shard is spent, and the third try gives 44.
  Ledger(nela).Set(Money(CurrencyRef::CURRENCY_SHARDS, 1));
  EXPECT_THAT(raid(), ElementsAre("0/6 error 211"));
  Campaign::Advance(world, nela.hero, 1, 0);
  nela.Save();
  EXPECT_THAT(raid(), ElementsAre("0/6", "0/1"));
  nela.AskRoom(Room::PLAYER_EXIT);
  EXPECT_THAT(raid(), ElementsAre("0/6 error 44"));
}

TEST_F(DungeonRunTest, EveryDungeonHasRoomForAllThatItCounts) {
  auto book = world.books["DungeonBook"];
  for (auto dungeon : book.children("dungeon")) {
    practice::Run run(world, 1, {.dungeon = dungeon.attribute("link").value()}, 1);
    // The 1 is for the lair, which the counts leave out: kinds of 3, 2 and 1 make 7 things.
    int counted = 1;
    for (auto kind : book.find_child_by_attribute("count", "link", dungeon.attribute("counts").value()))
      counted += kind.attribute("count").as_int();
    EXPECT_EQ(std::ssize(run.things), counted) << run.plan.dungeon;
    EXPECT_FALSE(run.things.contains(run.maze.start));
  }
}

TEST_F(DungeonRunTest, TheFirstPrizeIsPossibleUntilItIsWon) {
  constexpr int travellersChest = 12, emberSalt = 5;
  auto isPossible = [this](int type, int id) {
    auto loot = Answers::To(nela, CHARACTER_DALC, stelmaran::CharacterDALC::GET_POSSIBLE_BATTLE_LOOT,
                            {{BATTLE_TYPE, int(stelmaran::BattleRecord::TYPE_ZONE)},
                             {ZONE_ID, 1},
                             {ZONE_NODE_ID, 4},
                             {EVENT_DIFFICULTY, 0}});
    return std::ranges::any_of(FromList(loot->GetObjects(ITEM_LIST)),
                               [=](auto& stack) { return stack.id == id && stack.type == type; });
  };
  EXPECT_TRUE(isPossible(ItemRef::ITEM_TYPE_CONSUMABLE, travellersChest));
  // This marks the very node and difficulty that isPossible asks about, so the first prize leaves
  // the list while the material stays.
  Campaign::Complete(nela.hero, *Campaign::Find(world, 1, 4, 0));
  EXPECT_FALSE(isPossible(ItemRef::ITEM_TYPE_CONSUMABLE, travellersChest));
  EXPECT_TRUE(isPossible(ItemRef::ITEM_TYPE_MATERIAL, emberSalt)) << "the boss has some each time";
}

TEST_F(DungeonRunTest, TheWishingChestHoldsWhatItsWindowTells) {
  std::set<std::pair<int, int>> told, held;
  for (auto line : world.books["AdBook"].select_nodes("adChestItem/item")) {
    Stack gift = Documents::StackOf(line.node());
    told.emplace(gift.type, gift.id);
  }
  // Comparing whole sets tests both ways: nothing untold turns up, and each told gift turns up in
  // at least one of the 199 runs. The range is a member of the temporary Run, which keeps that Run
  // alive through the loop; a reference returned by a member function need not.
  for (unsigned seed = 1; seed < 200; ++seed)
    for (auto& [cell, thing] : practice::Run(world, 1, {.dungeon = "ashvale_throne"}, seed).things)
      if (thing.type == DungeonObject::TYPE_AD)
        for (const Stack& gift : thing.items) held.emplace(gift.type, gift.id);
  EXPECT_EQ(held, told);
}

TEST_F(DungeonRunTest, NoTreasureHoldsWhatEveryHeroBeginsWith) {
  Spoils weakest(world.books, world.random, 1);
  std::set<int> found;
  for (int chest = 0; chest < 500; ++chest) found.insert(weakest.Gear(Spoils::PLAIN).id);
  // Without enough different finds, the check below could pass by mere lack of variety.
  EXPECT_GT(found.size(), 8u);
  for (int worn : firstGear) EXPECT_FALSE(found.contains(worn)) << worn;
}

TEST_F(DungeonRunTest, AMerchantOffersWhatHisBuyerLacks) {
  Spoils spoils(world.books, world.random, 20);
  Ledger buyer(nela);
  constexpr int featheredHat = 32;  // the prize of the Broken Bridge
  for (int draw = 0; draw < 200; ++draw) {
    Stack gear = spoils.Gear(Spoils::LUCKY, &buyer);
    EXPECT_NE(gear.id, featheredHat);
    EXPECT_STRNE(world.books.Item(gear.id, gear.type).attribute("rarity").value(), "common");
  }
  std::set<int> offered;
  // Each find goes to the buyer before the next draw, and the first id to come twice ends the
  // loop. Were owned gear still on offer, a repeat would soon come and leave the set small; more
  // than 20 ids say that it doesn't.
  for (Stack gear = spoils.Gear(Spoils::LUCKY, &buyer); offered.insert(gear.id).second;
       gear = spoils.Gear(Spoils::LUCKY, &buyer))
    buyer.Give({gear});
  for (int id : offered) EXPECT_GT(buyer.Count(id, ItemRef::ITEM_TYPE_EQUIPMENT), 0);
  EXPECT_GT(offered.size(), 20u) << "nothing twice, until she has everything";
}

TEST_F(DungeonRunTest, ObjectsTakeTheirPriceOrStay) {
  Campaign::Advance(world, nela.hero, 0, 3);
  nela.Enter(4);
  Ledger(nela).Set({1, ItemRef::ITEM_TYPE_CONSUMABLE, 0});
  // Both cells are looked up before anything is opened, as RoomOf would throw for a thing that is
  // gone.
  Cell chest = nela.RoomOf("locked_chest"), merchant = nela.RoomOf("pedlar");
  EXPECT_THAT(nela.Activate(chest), ElementsAre(testing::StartsWith("room 14")));
  Ledger(nela).Set({1, ItemRef::ITEM_TYPE_CONSUMABLE, 1});
  EXPECT_THAT(nela.Activate(chest), ElementsAre("room 12", "room 11", "room 4"));
  EXPECT_THAT(nela.Activate(chest), ElementsAre("room 14 error 1")) << "it opens once";

  Ledger(nela).Set(Money(CurrencyRef::CURRENCY_GOLD, 0));
  Ledger(nela).Set(Money(CurrencyRef::CURRENCY_CREDITS, 0));
  // The request names a cost of 0 and is still refused to an empty purse, so the price isn't taken
  // from the message. The check accepts any error number that begins with 2.
  EXPECT_THAT(nela.Activate(merchant, {{CURRENCY_ID, 1}, {CURRENCY_COST, 0}}),
              ElementsAre(testing::StartsWith("room 14 error 2")));
  EXPECT_THAT(nela.Activate(nela.RoomOf("coins")), ElementsAre());
  EXPECT_GT(nela.hero.GetInt(CHARACTER_GOLD), 0);
  Ledger(nela).Give({Money(CurrencyRef::CURRENCY_GOLD, 9000), Money(CurrencyRef::CURRENCY_CREDITS, 9000)});
  EXPECT_THAT(nela.Activate(merchant, {{CURRENCY_ID, 1}}), ElementsAre("room 15", "room 11", "room 4"));
  EXPECT_THAT(nela.Activate(nela.RoomOf("wooden_chest"), {{CURRENCY_ID, 0}}), ElementsAre("room 4"));
}

TEST_F(DungeonRunTest, PotionsAndOrdersKeepToTheRules) {
  nela.Enter(1);
  const ServerObject potion{{ITEM_ID, 2}, {DUNGEON_ENTITY_INDEX, 0}};
  EXPECT_THAT(nela.AskRoom(Room::USE_CONSUMABLE, potion), ElementsAre("room 14 error 78"));
  Fighter& she = nela.run().plan.party.front();
  // Hurt and with one potion left she may drink once: from 1 of, say, 75 she gains 75 / 2 = 37 and
  // stands at 38. She isn't whole then, so the 31 that follows is for the lack of a potion.
  she.health = she.potions = 1;
  EXPECT_THAT(nela.AskRoom(Room::USE_CONSUMABLE, potion), ElementsAre("room 12", "room 6", "room 10"));
  EXPECT_EQ(she.health, 1 + she.healthTotal() / 2);
  EXPECT_THAT(nela.AskRoom(Room::USE_CONSUMABLE, potion), ElementsAre("room 14 error 31"));
  EXPECT_THAT(nela.AskRoom(Room::ENTITY_ORDER, {{DUNGEON_ENTITIES, std::vector{0, 0}}}),
              ElementsAre("room 14 error 1"));
}

TEST_F(DungeonRunTest, TheAutoPilotIsNoNewLook) {
  nela.Enter(1);
  for (auto [choice, looks] : {std::pair{CHARACTER_AUTO_PILOT, 0}, {CHARACTER_SHOW_HELM, 1}}) {
    // A fresh copy of the hero with one choice turned round, so the count of updates can be put
    // down to that choice.
    ServerObject config = nela.hero;
    nela.Ask(CHARACTER_DALC, stelmaran::CharacterDALC::SAVE_CONFIG,
             config.Put(choice, !config.GetBool(choice)));
    EXPECT_EQ(std::ranges::count(nela.heard, fmt::format("room {}", int(Room::ENTITY_UPDATE))), looks)
        << choice;
  }
}

TEST_F(DungeonRunTest, ThePartyKeepsTheFormationOfItsLastFight) {
  Ledger(nela).Set({3, ItemRef::ITEM_TYPE_FAMILIAR});
  Campaign::Advance(world, nela.hero, 0, 1);
  nela.Enter(2, 0, {{3, TeammateData::TYPE_FAMILIAR}});
  nela.Activate(nela.run().maze.lair);
  while (!Fight::Of(world, nela.id())->combat.turn()) nela.Ask(BATTLE_DALC, stelmaran::BattleDALC::AUTO);
  // The loop before has gone on until someone has the turn. The list holds places in the party: 1,
  // 0 puts the familiar before her.
  EXPECT_THAT(nela.Ask(BATTLE_DALC, stelmaran::BattleDALC::ORDER, {{BATTLE_ENTITIES, std::vector{1, 0}}}),
              testing::Not(testing::Contains(testing::HasSubstr("error"))));
  nela.FightItOut();
  EXPECT_THAT(nela.run().order, ElementsAre(1, 0));
  EXPECT_THAT(nela.heard, testing::Contains(fmt::format("room {}", int(Room::ENTITY_ORDER))));
}

TEST_F(DungeonRunTest, TheBossCompletesItAndADefeatEndsIt) {
  nela.Enter(1);
  EXPECT_THAT(nela.Activate(nela.run().maze.lair), ElementsAre("0/0"));
  EXPECT_THAT(nela.FightItOut(), testing::IsSupersetOf({"room 6", "room 9", "room 4"}));
  EXPECT_TRUE(ResumeRun(nela));
  EXPECT_FALSE(nela.run().things.contains(nela.run().maze.lair));
  nela.AskRoom(Room::PLAYER_EXIT);

  nela.Enter(2);
  nela.Activate(nela.run().maze.lair);
  // QUIT gives the fight up, so what follows is a defeat; it ends the run without any PLAYER_EXIT.
  nela.Ask(BATTLE_DALC, stelmaran::BattleDALC::QUIT);
  EXPECT_THAT(nela.FightItOut(), ElementsAre("10/1", "room 6", "room 2"));
  EXPECT_FALSE(ResumeRun(nela) || IsInDungeon(nela));
}

TEST_F(DungeonRunTest, WhatTheHeroHasDrunkAndHerGuildsPerksTeachMore) {
  constexpr int scrollOfLearning = 15, eveningSchool = 2;
  auto guild = Guild::Founded(7, "Larks", "LRK");
  guild.members = {{nela.id(), 0}};
  // Perks are kept by their number, so the list must reach index 2; each place added gets a 1.
  // Guild and boost are in place before the fight begins, because its plan already holds the
  // rewards.
  guild.perks.resize(eveningSchool + 1, 1);
  guild.Save(world);
  Ledger(nela).StartBoost(scrollOfLearning, 60'000);
  nela.Enter(1);
  nela.Activate(nela.run().maze.lair);
  const auto& plan = Fight::Of(world, nela.id())->plan;
  int lesson = 40;
  for (const Fighter& enemy : plan.waves.front()) lesson += enemy.total();
  // The fraction is cut off before the doubling: a lesson of 110 gives 139.7, then 139, then 278,
  // where doubling first would give 279.
  EXPECT_EQ(plan.rewards.exp, int(float(lesson) * 1.27f) * 2);
}

TEST_F(DungeonRunTest, InAHauntedDungeonAChestWakesOneGuard) {
  StartRun(nela, {.dungeon = "wintermarsh_barrows", .party = {Fighter::OfHero(world, nela.hero, nela.id())}});
  Ledger(nela).Set({1, ItemRef::ITEM_TYPE_CONSUMABLE, 9});  // keys
  int woken = 0;
  // Goes over a copy, since Activate can change the run's own map.
  for (auto [cell, thing] : std::map(nela.run().things))
    if (thing.type == DungeonObject::TYPE_TREASURE)
      woken += std::ranges::count(nela.Activate(cell), "room 3");
  EXPECT_EQ(woken, 1);
  // Nothing stands at the start of a new run, yet now a fight begins there.
  EXPECT_THAT(nela.Activate(nela.run().maze.start), ElementsAre("0/0"));
}

TEST_F(DungeonRunTest, OthersHearOfRareFindsOnly) {
  Adventurer other(world, "Ode");
  for (auto [rarity, told] : {std::pair{"epic", 0}, {"legendary", 1}}) {
    auto gear = world.books["EquipmentBook"].find_child_by_attribute("equipment", "rarity", rarity);
    Banner::TellOfFinds(nela, {{gear.attribute("id").as_int(), ItemRef::ITEM_TYPE_EQUIPMENT}});
    EXPECT_EQ(std::ranges::count(other.heard, "0/3"), told) << rarity;
  }
  EXPECT_THAT(nela.heard, ElementsAre());
}

TEST_F(DungeonRunTest, ASlowServerAnswersInTurn) {
  using engine::WallClock;
  // Tasks due at the same moment keep the order in which they were added.
  std::multimap<WallClock::Duration, std::function<void()>> agenda;  // by when it is due
  world.habit = Habit::Slow;
  world.after = [&](auto delay, auto task) { agenda.emplace(WallClock::Elapsed() + delay, std::move(task)); };
  // Handle is called directly, since Ask would clear the earlier answers. The numbers all have
  // three digits, so comparing the marks as text is the same as comparing the numbers.
  for (int unknown = 500; unknown < 600; ++unknown)
    nela.Handle("ServerExtension", {{DALC_ID, GAME_DALC}, {ACTION_TYPE, unknown}});
  while (!agenda.empty()) agenda.extract(agenda.begin()).mapped()();
  EXPECT_EQ(nela.heard.size(), 100u);
  EXPECT_TRUE(std::ranges::is_sorted(nela.heard));
}

TEST_F(DungeonRunTest, WhoWinsGetsKnown) {
  EXPECT_THAT(nela.hero.GetObjects(CHARACTER_FRIENDS), testing::IsEmpty());
  // The wins at 0, 1 and 2 each bring a request; 3 and 58 show that later ones do not, so three
  // are left in the end.
  for (int won : {0, 1, 2, 3, 58}) {
    nela.heard.clear();
    nela.hero.Put(CHARACTER_DUNGEONS_COMPLETED, won);
    Deed::Tell(world, nela.hero, "dungeon");
    EXPECT_EQ(std::ranges::count(nela.heard, "3/2"), won < 3) << won << ": one asks for her friendship";
  }
  EXPECT_EQ(nela.hero.GetObjects(CHARACTER_REQUESTS).size(), 3u);
}

// She wears her best finds, spends her points, takes her friends along, and drinks when she is badly hurt.
struct Campaigner : Adventurer {
  using Adventurer::Adventurer;

  void Prepare() {
    // A type's place in this list is its index in the worn gear: mainhand 0, head 2, pet 7.
    constexpr std::string_view slots = "mainhand offhand head body neck ring accessory pet";
    auto worth = [&](int item) {
      auto record = world.books.Item(item, ItemRef::ITEM_TYPE_EQUIPMENT);
      return record.attribute("power").as_int() + record.attribute("stamina").as_int() +
             record.attribute("agility").as_int();
    };
    auto worn = hero.GetInts(CHARACTER_EQUIPMENT);
    for (Stack stack : FromList(hero.GetObjects(CHARACTER_INVENTORY))) {
      if (stack.type != ItemRef::ITEM_TYPE_EQUIPMENT) continue;
      int& slot = worn.at(size_t(
          engine::FindInList(slots, world.books.Item(stack.id, stack.type).attribute("type").value())));
      if (worth(stack.id) > worth(slot)) slot = stack.id;
    }
    hero.Put(CHARACTER_EQUIPMENT, worn);
    // spent outlives the call, so the three stats go on taking turns from room to room. It is
    // raised before use: from 0, four points go to stamina, agility, power and stamina. left holds
    // the count, so the points can be set to 0 at once.
    for (int left = hero.GetInt(CHARACTER_POINTS); left > 0; --left) {
      auto stat = std::array{CHARACTER_POWER, CHARACTER_STAMINA, CHARACTER_AGILITY}[size_t(++spent % 3)];
      hero.Put(stat, hero.GetInt(stat) + 1).Put(CHARACTER_POINTS, 0);
    }
    Save();
  }

  // Whether she has won it.
  bool Play(int node, int difficulty = 0) {
    constexpr int tubbo = 1, wolf = 3;  // the wolf follows whoever takes the lesson of the first node
    Ledger(*this).Set({wolf, ItemRef::ITEM_TYPE_FAMILIAR});
    for (auto& asking : hero.GetObjects(CHARACTER_REQUESTS))
      Ask(FRIEND_DALC, stelmaran::FriendDALC::ACCEPT_REQUEST, {{CHARACTER_ID, asking.GetInt(CHARACTER_ID)}});
    TeammateData::List team;
    for (auto& other : hero.GetObjects(CHARACTER_FRIENDS))
      team.emplace_back(other.GetInt(CHARACTER_ID), TeammateData::TYPE_PLAYER);
    team.insert(team.begin(), TeammateData(node > 2 ? tubbo : wolf, TeammateData::TYPE_FAMILIAR));
    // Enter will add her, so one slot is kept free: of 3 slots the familiar and the first friend
    // take two. The list must already be that long, or the erase would start beyond its end.
    team.erase(
        team.begin() + Campaign::Find(world, 1, node, difficulty)->record.attribute("slots").as_int() - 1,
        team.end());
    Ledger(*this).Set(Money(CurrencyRef::CURRENCY_ENERGY, 50));
    Enter(node, difficulty, team);
    return Explore();
  }

  bool Explore() {
    auto distances = run().maze.Distances(run().maze.start);
    std::vector<Cell> rooms;
    for (auto& [cell, thing] : run().things)
      if (thing.type != DungeonObject::TYPE_MERCHANT) rooms.push_back(cell);
    // false sorts before true, so the lair comes last however near it is; the others go by their
    // distance from the start. She thus meets the boss with whatever the other rooms gave her.
    std::ranges::stable_sort(
        rooms, {}, [&](Cell cell) { return std::pair(cell == run().maze.lair, distances[cell]); });
    for (Cell cell : rooms) {
      if (run().defeated) break;
      // Done before each room, so that the finds and points of the last one count in the next
      // fight.
      Prepare();
      // Heroes drink below a third of their health: 33 of 100 does, 34 doesn't. A refusal leaves
      // one mark and a drunk potion three, so a size above 1 adds 1 to the count.
      for (int index : run().order)
        if (Fighter& member = run().plan.party[size_t(index)];
            member.type == Fighter::HERO && member.health * 3 < member.healthTotal())
          potions += AskRoom(Room::USE_CONSUMABLE, {{ITEM_ID, 2}, {DUNGEON_ENTITY_INDEX, index}}).size() > 1;
      Activate(cell);
      if (IsFighting(world, id())) FightItOut();
    }
    // Read before the exit, which closes the run that run() looks up. With the lair last, no
    // defeat means that the boss is beaten.
    bool won = !run().defeated;
    AskRoom(Room::PLAYER_EXIT);
    return won;
  }

  int spent = 0, potions = 0;
};

TEST(AshvaleTest, IsWonByWhoWearsHerFindsAndGrumashTakesHisToll) {
  constexpr int heroes = 12, throne = 12;
  const std::vector<std::pair<int, int>> journey{{1, 0}, {2, 0}, {3, 0},  {4, 0},  {5, 0}, {6, 0},     {7, 0},
                                                 {8, 0}, {9, 0}, {10, 0}, {11, 0}, {4, 1}, {throne, 0}};
  struct Tally {
    int defeats = 0, potions = 0;
  };
  std::map<std::pair<int, int>, Tally> tallies;
  for (unsigned seed = 1; seed <= heroes; ++seed) {
    World world{"", "practice/world", seed};
    Campaigner nela(world, fmt::format("Nela {}", seed));
    for (auto step : journey) {
      Tally& tally = tallies[step];
      nela.potions = 0;
      // Each lost try adds to the defeats and is made again with the same hero; the twentieth on
      // one step fails the test.
      for (int tries = 0; !nela.Play(step.first, step.second); ++tally.defeats)
        ASSERT_LT(++tries, 20) << step.first;
      tally.potions += nela.potions;
    }
  }
  // The tallies add up twelve heroes: none may lose at node 1, and each other step before the
  // throne allows 12 / 3 = 4 defeats in total.
  for (auto [step, tally] : tallies)
    if (step.first != throne)
      EXPECT_LE(tally.defeats, step.first == 1 ? 0 : heroes / 3) << "node " << step.first;
  Tally last = tallies[{throne, 0}];
  // The throne has to cost something, but not too much: more than 4 potions and defeats together,
  // fewer than 24 defeats.
  EXPECT_GT(last.potions + last.defeats, heroes / 3);
  EXPECT_LT(last.defeats, 2 * heroes);
}

// A way into a fight, and the request that takes it.
struct Venture {
  static Venture Node(int node, int difficulty) {
    return {0,
            stelmaran::GameDALC::ENTER_ZONE_NODE,
            {{ZONE_ID, 2}, {ZONE_NODE_ID, node}, {ZONE_DIFFICULTY, difficulty}},
            difficulty == 2 ? 4 : 3};
  }
  static Venture Raid(int raid, int difficulty) {
    return {
        0, stelmaran::GameDALC::ENTER_RAID, {{RAID_ID, raid}, {RAID_DIFFICULTY, difficulty}}, 3 + difficulty};
  }
  template <class Mode>
  static Venture Timed(int area, int places, int difficulty) {
    // One set of keys serves all four modes: -1 asks for the plain cost, and the confirmation is
    // what guild events want before they let anyone in.
    return {
        area,
        Mode::EVENT_ENTER,
        {{EVENT_DIFFICULTY, difficulty}, {ZONE_NODE_ID, 1}, {CURRENCY_BONUS_ID, -1}, {ACTION_CONFIRM, true}},
        places};
  }

  int area, action;
  ServerObject keys;
  int places;  // in the team
};

// The cast's Mara in the gear that she logs in with. Tubbo goes first, and her friends fill the team.
struct Veteran : Campaigner {
  Veteran(World& world, int runs) : Campaigner(world) {
    hero = world.HeroRecord(HeroNamed(world, "Mara")).Put("_runs", runs);
    for (auto currency : {"energy", "shards", "tokens", "badges"}) Give({currency, "50"});
    for (auto mode : {"rift", "gauntlet", "invasion", "gve"}) Give({"standing", mode, "2", "10", "200"});
    for (int difficulty : {0, 1}) Campaign::Complete(hero, *Campaign::Find(world, 2, 12, difficulty));
  }
  void Give(const std::vector<std::string>& line) { SetUp::Apply(world, hero, line); }

  bool Wins(Venture venture) {
    TeammateData::List team{{1, TeammateData::TYPE_FAMILIAR}, {id(), TeammateData::TYPE_PLAYER}};
    for (auto& other : hero.GetObjects(CHARACTER_FRIENDS))
      if (std::ssize(team) < venture.places)
        team.emplace_back(other.GetInt(CHARACTER_ID), TeammateData::TYPE_PLAYER);
    // Sent without Enter, which would put her before Tubbo.
    auto answer = Ask(venture.area, venture.action, TeammateData::listToServerObject(venture.keys, team));
    if (IsInDungeon(*this)) return Explore();
    auto fight = Fight::Of(world, id());
    // A refusal must not count as a lost fight, or the hardest ventures would pass their check
    // without one being fought.
    if (!fight) throw std::logic_error("she isn't let in: " + answer.at(0));
    FightItOut();
    return *fight->combat.attackersWon;
  }
};

TEST(VeteranTest, WinsWhatComesNextAndLosesTheHardest) {
  using Areas = stelmaran::ServerExtension;
  // Area and places are fixed here and the difficulty is left open: rift(15) calls Timed with
  // RIFT_DALC, 3 and 15.
  auto rift = std::bind_front(Venture::Timed<stelmaran::RiftDALC>, Areas::RIFT_DALC, 3);
  auto gauntlet = std::bind_front(Venture::Timed<stelmaran::GauntletDALC>, Areas::GAUNTLET_DALC, 4);
  auto invasion = std::bind_front(Venture::Timed<stelmaran::InvasionDALC>, Areas::INVASION_DALC, 5);
  auto expedition = std::bind_front(Venture::Timed<stelmaran::GvEDALC>, Areas::GVE_DALC, 3);
  const std::tuple<const char*, Venture, Venture> modes[] = {
      {"Wintermarsh", Venture::Node(12, 0), Venture::Node(12, 2)},
      {"raids", Venture::Raid(1, 0), Venture::Raid(2, 2)},
      {"rift", rift(15), rift(50)},
      {"gauntlet", gauntlet(15), gauntlet(50)},
      {"invasion", invasion(15), invasion(60)},
      {"expedition", expedition(15), expedition(50)}};

  auto winsOfThree = [](const Venture& venture) {
    int wins = 0;
    for (int run = 0; run < 3; ++run) {
      // Each run has its own world, with seed 1, 2 or 3, so nothing won or spent carries over.
      World world{"", "practice/world", unsigned(run + 1)};
      wins += Veteran(world, run).Wins(venture);
    }
    return wins;
  };
  for (auto& [name, next, hardest] : modes) {
    EXPECT_GE(winsOfThree(next), 2) << name;
    EXPECT_LE(winsOfThree(hardest), 1) << name;
  }
}

}  // namespace
