/*
 * Checks the requests that forge, reforge and melt gear, and the daily one that hands out a rod.
 * The fixture gives every test a fresh world and a hero of level 30 with gold and materials. Its
 * helpers send requests through Answers::To and return the error code or the whole reply; the
 * tests then look at the ledger, at what is worn and at the saved sets.
 */
#include <gmock/gmock.h>

#include "net/areas/CharacterDALC.h"
#include "net/areas/MerchantDALC.h"
#include "practice/GearSets.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::MerchantDALC;
using stelmaran::ServerExtension;

namespace {

struct SmithyTest : testing::Test {
  enum { AXE = 11, GREATSWORD = 14, STARFALL = 17, SWIFT_BOW = 26, WAR_BOW = 27 };
  static constexpr int GEAR = ItemRef::ITEM_TYPE_EQUIPMENT;

  SmithyTest() {
    s.hero = NewHero(world, 1, {}).Put(CHARACTER_LEVEL, 30).Put(CHARACTER_GOLD, 100'000);
    for (int material : {1, 2, 3, 4}) Ledger(s).Give({{material, ItemRef::ITEM_TYPE_MATERIAL, 100}});
  }
  // Eight slots with the main hand first; 0 is an empty slot.
  static std::vector<int> Mainhand(int id) { return {id, 0, 0, 0, 0, 0, 0, 0}; }
  // Writes the equipment straight into the hero, without a SAVE_EQUIPMENT request, and empties the
  // other seven slots. The piece is given first so that the hero also owns what it wears.
  void Wear(int id) {
    Ledger(s).Give({{id, GEAR}});
    s.hero.Put(CHARACTER_EQUIPMENT, Mainhand(id));
  }
  int Refusal(int area, int action, const ServerObject& keys) {
    return Answers::To(s, area, action, keys)->GetInt(ERROR_CODE);
  }
  int Reforge(int from, int to) {
    return Refusal(ServerExtension::MERCHANT_DALC, MerchantDALC::ITEM_REFORGE,
                   {{ITEM_ID, from}, {ITEM_TYPE, GEAR}, {ITEM_RESULT_ID, to}, {ITEM_RESULT_TYPE, GEAR}});
  }

  ServerObject Melt(const Stacks& stacks) {
    return *Answers::To(s, ServerExtension::MERCHANT_DALC, MerchantDALC::ITEM_EXCHANGE, ItemList(stacks));
  }

  // The world stands before the session because members are built in this order and the session
  // needs it.
  World world{"", "practice/world", 1};
  Session s{world};
};

TEST_F(SmithyTest, WhatIsForgedAwayIsTakenOffAndOutOfTheSets) {
  Wear(GREATSWORD);
  GearSets::Unlock(s.hero, 1, {"Spare", Mainhand(GREATSWORD)});
  int place = 0;
  // CRAFT_ID is the place of the trade in the book, counted from 0, so it is looked up by link and
  // stays right when trades are added before it.
  for (auto trade : world.books["CraftBook"].child("trades").children("trade")) {
    if (trade.attribute("link").value() == std::string_view("starfall")) break;
    ++place;
  }
  ASSERT_EQ(
      Refusal(ServerExtension::MERCHANT_DALC, MerchantDALC::ITEM_TRADE, {{CRAFT_ID, place}, {ITEM_QTY, 1}}),
      0);
  EXPECT_EQ(s.hero.GetInts(CHARACTER_EQUIPMENT), Mainhand(0));
  EXPECT_EQ(GearSets::Of(s.hero)[0].GetInts(CHARACTER_ARMORY_EQUIPMENT), Mainhand(0));
  // The forged piece has to be in stock by now, or it couldn't be saved into the main hand.
  EXPECT_EQ(Refusal(ServerExtension::CHARACTER_DALC, CharacterDALC::SAVE_EQUIPMENT,
                    {{CHARACTER_EQUIPMENT, Mainhand(STARFALL)}, {CHARACTER_COSMETICS, std::vector<int>(8)}}),
            0);
}

TEST_F(SmithyTest, PiecesThatWereUpgradedAsOftenTurnIntoEachOther) {
  Wear(SWIFT_BOW);
  EXPECT_EQ(Reforge(SWIFT_BOW, AXE), 1);
  EXPECT_EQ(Reforge(SWIFT_BOW, WAR_BOW), 0);
  EXPECT_EQ(s.hero.GetInts(CHARACTER_EQUIPMENT), Mainhand(WAR_BOW));
  EXPECT_EQ(Reforge(WAR_BOW, WAR_BOW), 1);
}

TEST_F(SmithyTest, ARodIsNeverMeltedAndWhoeverHasNoneGetsOneAtTheLake) {
  constexpr int rod = 18;
  Ledger(s).Give({{rod, GEAR}});
  EXPECT_EQ(Melt({{rod, GEAR, 1}}).GetInt(ERROR_CODE), 1);
  EXPECT_EQ(Ledger(s).Count(rod, GEAR), 1);
  Ledger(s).Set({rod, GEAR, 0});
  EXPECT_EQ(Refusal(ServerExtension::CHARACTER_DALC, CharacterDALC::DAILY_FISHING_REWARD, {}), 0);
  EXPECT_EQ(Ledger(s).Count(rod, GEAR), 1);
}

TEST_F(SmithyTest, HugeStacksLeaveAtMostWhatANumberHolds) {
  // Two stacks of 2,000,000,000 melt into more than an int holds. What is left must stop at
  // 2,147,483,647 for each kind and not wrap round to a negative number.
  constexpr int many = 2'000'000'000, mostOfOneKind = INT_MAX;
  Stacks axes{{AXE, GEAR, many}, {AXE + 1, GEAR, many}};
  Ledger(s).Give(axes);
  auto left = FromList(Melt(axes).GetObject(ITEM_ADDED).GetObjects(ITEM_LIST));
  ASSERT_FALSE(left.empty());
  for (const auto& stack : left) EXPECT_EQ(stack.qty, mostOfOneKind) << stack.id;
}

}  // namespace
