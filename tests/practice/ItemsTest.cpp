/*
 * Exercises what happens to items outside of fights: opening chests, buying from an event sale,
 * collecting achievements, making friends, running boosts and resetting points. Requests go
 * through Ask, and Use first gives the hero the items and then asks to consume them, so a test can
 * ask for more than it gave. Results are checked in the reply and again in the hero or his ledger,
 * because the two have to agree. Later steps within a test often rely on what earlier ones left
 * behind.
 */
#include <gtest/gtest.h>

#include "core/ErrorCode.h"
#include "engine/system/WallClock.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/FriendDALC.h"
#include "net/areas/MerchantDALC.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/SetUp.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using namespace std::chrono_literals;
using enum stelmaran::ServerExtension::Area;
using stelmaran::CharacterDALC;
using stelmaran::FriendDALC;

namespace {

struct ItemAnswersTest : testing::Test {
  enum { CHEST = 12, LEARNING = 15, CLOVER = 16, RESET = 18, MIRROR = 19, DUST = 26, GACHA = 40 };
  static constexpr int CONSUMABLE = ItemRef::ITEM_TYPE_CONSUMABLE;

  // World and session are declared below but already built when this body runs, so the hero can be
  // stored in the session here.
  ItemAnswersTest() { s.hero = NewHero(world, 1, {{CHARACTER_NAME, "Nela"}}); }
  ServerObject Ask(int area, int action, ServerObject keys = {}) {
    return *Answers::To(s, area, action, keys);
  }
  // Gives before it uses, so a refused use leaves the given items in the ledger. Passing a qty
  // above given provokes a shortage.
  ServerObject Use(int id, int qty = 1, int given = 1) {
    Ledger(s).Give({{id, CONSUMABLE, given}});
    return Ask(CHARACTER_DALC, CharacterDALC::USE_CONSUMABLE, {{ITEM_ID, id}, {ITEM_QTY, qty}});
  }
  // What the server says an item may contain, asked without using one up.
  Stacks Contents(int id) {
    return FromList(
        Ask(MERCHANT_DALC, stelmaran::MerchantDALC::ITEM_CONTENTS, {{ITEM_ID, id}, {ITEM_TYPE, CONSUMABLE}})
            .GetObjects(ITEM_LIST));
  }

  World world{"", "practice/world", 1};
  Session s{world};
};

TEST_F(ItemAnswersTest, EveryChestGivesWhatItListsAndOnlyItemsThatExist) {
  s.hero.Put(CHARACTER_ZONE_COMPLETED, 1);
  for (auto chest : world.books["ConsumableBook"].select_nodes("consumable[@type='loot']")) {
    int id = chest.node().attribute("id").as_int();
    // The list is fetched before the five chests are opened, so the loot is held against what was
    // promised beforehand.
    Stacks listed = Contents(id), loot = FromList(Use(id, 5, 5).GetObjects(ITEM_LIST));
    EXPECT_FALSE(loot.empty()) << id;
    for (const auto& stack : listed)
      EXPECT_TRUE(world.books.Item(stack.id, stack.type)) << id << ": " << stack.id;
    for (const auto& stack : loot) {
      EXPECT_TRUE(std::ranges::any_of(
          listed, [&](auto& one) { return one.id == stack.id && one.type == stack.type; }));
      // At least, not exactly, because earlier chests may have given the same item.
      EXPECT_GE(Ledger(s).Count(stack.id, stack.type), stack.qty);
    }
  }
}

TEST_F(ItemAnswersTest, ARefusedUseTakesNothing) {
  // Three of a chest with two given is a shortage, and a negative amount is refused outright.
  // Seven gacha boxes are one more than the six prizes such a box holds. Item 2 is the healing
  // potion, which has no use outside a fight.
  struct {
    int id, qty, given, error;
  } cases[] = {{CHEST, 3, 2, 150}, {CHEST, -1, 0, 1}, {DUST, 1, 1, 151}, {GACHA, 7, 7, 152}, {2, 1, 1, 1}};
  for (auto [id, qty, given, error] : cases) {
    // Counted before Use adds its items, hence the sum. After the refusal all of them must still
    // be there.
    int held = Ledger(s).Count(id, CONSUMABLE) + given;
    EXPECT_EQ(Use(id, qty, given).GetInt(ERROR_CODE), error) << id;
    EXPECT_EQ(Ledger(s).Count(id, CONSUMABLE), held);
  }
}

TEST_F(ItemAnswersTest, TheMarketSaysWhyItDoesntSell) {
  // RING continues from SCHEMATIC and is therefore 3.
  enum { RIBBON = 11, SILVER_CHEST = 0, SCHEMATIC = 2, RING, COSTUME = 6 };  // the offers are numbered
  // Plenty of ribbons, so that the refusals below have other reasons than the price, and some
  // goods he owns in advance, so that buying them again can be refused.
  Ledger(s).Give({{RIBBON, ItemRef::ITEM_TYPE_MATERIAL, 1000},
                  {2, ItemRef::ITEM_TYPE_FUSION},
                  {57, ItemRef::ITEM_TYPE_EQUIPMENT},
                  {80, ItemRef::ITEM_TYPE_EQUIPMENT}});
  // The order matters for the chest: five are too many for one hero, yet the refusal must not
  // touch his allowance, so three can still be bought.
  struct {
    int offer, qty, error;
  } cases[] = {{SILVER_CHEST, 5, Refusal::NONE_LEFT_FOR_HIM},
               {SILVER_CHEST, 3, 0},
               {SCHEMATIC, 1, stelmaran::ErrorCode::ALREADY_PURCHASED},
               {COSTUME, 1, stelmaran::ErrorCode::ALREADY_PURCHASED},
               {RING, 1, 0}};
  for (auto [offer, qty, error] : cases)
    EXPECT_EQ(Ask(EVENT_SALES_DALC, stelmaran::EventSalesDALC::ITEM_PURCHASE,
                  {{EVENT_ID, 1}, {ITEM_ID, offer}, {ITEM_QTY, qty}})
                  .GetInt(ERROR_CODE),
              error)
        << offer;
}

TEST_F(ItemAnswersTest, SeveralAchievementsPayAtOnceThoseThatAreDue) {
  // Brings achievements 1 and 3 to a progress of 10 and leaves 4 alone, so two of the three are
  // due.
  for (auto reached : {"1", "3"})
    SetUp::Apply(world, s.hero, std::vector<std::string>{"achievement", reached, "10"});
  auto loot = [&](std::vector<int> ids) {
    return Ask(CHARACTER_DALC, CharacterDALC::CHARACTER_ACHIEVEMENTS_MULTIPLE_LOOT,
               {{CHAR_ACHIEVEMENT_MULTIPLE_IDS, ids}});
  };
  EXPECT_EQ(loot({4}).GetInt(ERROR_CODE), 1);
  // The one that isn't due is passed over without spoiling the request. Only a request in which
  // nothing is due fails, as the lines before and after show.
  EXPECT_EQ(FromList(loot({1, 3, 4}).GetObjects(ITEM_LIST)).size(), 2);
  EXPECT_EQ(loot({1, 3}).GetInt(ERROR_CODE), 1) << "once only";
}

TEST_F(ItemAnswersTest, WhatAPlaceMayHoldIsListedOnce) {
  for (int node = 1; node <= 12; ++node) {
    auto reply = Ask(CHARACTER_DALC, CharacterDALC::GET_POSSIBLE_BATTLE_LOOT,
                     {{BATTLE_TYPE, 1}, {ZONE_ID, 1}, {ZONE_NODE_ID, node}, {EVENT_DIFFICULTY, 0}});
    auto loot = FromList(reply.GetObjects(ITEM_LIST));
    std::set<std::pair<int, int>> kinds;
    // The set drops repeats of the same type and id, so its size equals the list's only if no item
    // was listed twice.
    for (auto& stack : loot) kinds.emplace(stack.type, stack.id);
    EXPECT_FALSE(kinds.empty()) << node;
    EXPECT_EQ(kinds.size(), loot.size()) << node;
  }
}

TEST_F(ItemAnswersTest, EachFriendCountsOnceForTheirAchievement) {
  constexpr int makeFriends = 8;
  SetUp::Apply(world, s.hero, std::vector<std::string>{"friends", "70001", "70002", "70003"});
  // Removing one friend and adding him again must not count as a new one. The list is back at
  // three, and the progress stays at 3 where a plain counter would reach 4.
  Ask(FRIEND_DALC, FriendDALC::FRIEND_REMOVE, {{CHARACTER_ID, 70'001}});
  SetUp::Apply(world, s.hero, std::vector<std::string>{"friends", "70001", "70002"});
  EXPECT_EQ(s.hero.GetObjects(CHARACTER_FRIENDS).size(), 3);
  for (const auto& goal : s.hero.GetObjects(CHAR_ACHIEVEMENT))
    if (goal.GetInt(CHAR_ACHIEVEMENT_ID) == makeFriends) EXPECT_EQ(goal.GetInt(CHAR_ACHIEVEMENT_PROGRESS), 3);
}

TEST_F(ItemAnswersTest, WhoeverWinsIsAskedForHisFriendship) {
  // Finishing a dungeon brings a request, not a friend. The stranger joins the list only after
  // ACCEPT_REQUEST names the id found in that request.
  Deed::Tell(world, s.hero, "dungeon");
  EXPECT_TRUE(s.hero.GetObjects(CHARACTER_FRIENDS).empty());
  ASSERT_EQ(s.hero.GetObjects(CHARACTER_REQUESTS).size(), 1);
  int admirer = s.hero.GetObjects(CHARACTER_REQUESTS)[0].GetInt(CHARACTER_ID);
  EXPECT_FALSE(Ask(FRIEND_DALC, FriendDALC::ACCEPT_REQUEST, {{CHARACTER_ID, admirer}}).Has(ERROR_CODE));
  EXPECT_EQ(s.hero.GetObjects(CHARACTER_FRIENDS).size(), 1);
}

TEST_F(ItemAnswersTest, AGachaBoxGivesEachPrizeOnce) {
  EXPECT_EQ(Use(GACHA, 6, 6).GetObjects(ITEM_LIST).size(), 6);
  // Drawn prizes stay in the list with a quantity of 0, so six zeros mean that six different ones
  // were drawn.
  EXPECT_EQ(std::ranges::count(Contents(GACHA), 0, &Stack::qty), 6);
}

TEST_F(ItemAnswersTest, BoostsRunSideBySideAndTheTimesFollowTheClock) {
  Use(LEARNING);
  EXPECT_EQ(Use(CLOVER).GetObjects(CHARACTER_CONSUMABLE_MODIFIERS).size(), 2);
  // A second clover adds no third entry, since a boost of the same kind is already running.
  EXPECT_EQ(Use(CLOVER).GetObjects(CHARACTER_CONSUMABLE_MODIFIERS).size(), 2);
  // Level 3 gets no offer and level 4 gets one. Offers are made in the login hook, so raising the
  // level alone changes nothing until it runs.
  for (auto [level, offers] : {std::pair{3, 0}, {4, 1}}) {
    s.hero.Put(CHARACTER_LEVEL, level);
    EXPECT_TRUE(
        Ask(CHARACTER_DALC, CharacterDALC::REQUEST_CURRENT_BOOSTERS).GetObjects(ACTIVE_BOOSTERS).empty())
        << "not before the next login";
    HeroHook::Run(HeroHook::EachLogin, world, s.hero);
    EXPECT_EQ(Ask(CHARACTER_DALC, CharacterDALC::REQUEST_CURRENT_BOOSTERS).GetObjects(ACTIVE_BOOSTERS).size(),
              offers);
  }
  int rotation = Ask(CHARACTER_DALC, CharacterDALC::UPDATE_SHOP_ROTATION).GetInt(CHARACTER_SHOP_ROTATION_ID);

  // Long enough for the boosts and the offer to run out and the shop to move on to another
  // rotation.
  engine::WallClock::Skip(73h);
  EXPECT_TRUE(Ledger(s).Boosts().empty());
  EXPECT_TRUE(
      Ask(CHARACTER_DALC, CharacterDALC::REQUEST_CURRENT_BOOSTERS).GetObjects(ACTIVE_BOOSTERS).empty());
  EXPECT_NE(Ask(CHARACTER_DALC, CharacterDALC::UPDATE_SHOP_ROTATION).GetInt(CHARACTER_SHOP_ROTATION_ID),
            rotation);
  // Time left is sent as a negative number, so this asks for at least one second until the next
  // rotation.
  EXPECT_LE(
      Ask(CHARACTER_DALC, CharacterDALC::UPDATE_SHOP_ROTATION).GetLong(CHARACTER_SHOP_ROTATION_MILLISECONDS),
      -1000);
}

TEST_F(ItemAnswersTest, PointsComeBackAndAPaidChangeOfLooksIsUsedUp) {
  s.hero.Put(CHARACTER_POWER, 4).Put(CHARACTER_AGILITY, 2).Put(CHARACTER_POINTS, 1);
  // The 4 in power, the 2 in agility and the 1 unspent point come back as 7.
  EXPECT_EQ(Use(RESET).GetInt(CHARACTER_POINTS), 7);
  EXPECT_EQ(s.hero.GetInt(CHARACTER_POWER), 0);
  Use(MIRROR);
  // The reply names the service item that paid for the change. It is gone afterwards, so one
  // mirror pays for one change.
  EXPECT_EQ(Ask(CHARACTER_DALC, CharacterDALC::CUSTOMIZE, {{CHARACTER_NAME, "Nela"}}).GetInt(ITEM_ID), 11);
  EXPECT_EQ(Ledger(s).Count(11, ItemRef::ITEM_TYPE_SERVICE), 0);
}

}  // namespace
