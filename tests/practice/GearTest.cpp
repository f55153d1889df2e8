/*
 * Sends character requests for a well-advanced sample hero and checks that the server refuses what
 * he is not entitled to. VeteranSession loads that hero from the sample account and offers him
 * gear sets, and ErrorOf reduces each reply to its error code. One test compares the whole hero
 * before and after a list of bad requests, and the other follows the order in which renaming
 * checks its rest period and its price.
 */
#include <gtest/gtest.h>

#include "net/areas/CharacterDALC.h"
#include "practice/Answers.h"
#include "practice/GearSets.h"
#include "practice/SampleAccounts.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;

namespace {

struct VeteranSession : Session {
  explicit VeteranSession(World& world) : Session(world) {
    int id = SampleAccount(world, "mara@example.org").GetInts("heroes").front();
    hero = world.records.Get(fmt::format("hero/{}", id));
    GearSets::Offer(hero);
  }
  // Expects a reply to every request and reads it without a check, so use it only for actions that
  // answer.
  int ErrorOf(int action, ServerObject request) {
    return Answers::To(*this, stelmaran::ServerExtension::CHARACTER_DALC, action, request)
        ->GetInt(ERROR_CODE);
  }
};

TEST(GearTest, WhatTheHeroCannotHaveIsRefusedAndChangesNothing) {
  World world{"", "practice/world", 1};
  VeteranSession mara(world);
  // Opens one set properly, so the requests below can name an existing set and fail for their own
  // reason.
  ASSERT_EQ(mara.ErrorOf(CharacterDALC::CREATE_ARMORY, {{AE_POSITION, 1}}), 0);
  int first = GearSets::Of(mara.hero)[0].GetInt(AE_ID);
  // One entry for each of eight places, where 0 means empty. The 17 is a piece this hero doesn't
  // own.
  const std::vector<int> nothing(8), unowned{17, 0, 0, 0, 0, 0, 0, 0};
  // The three stat requests fail differently. The first two add up to 78 points, but one lowers a
  // stat and the other leaves -1 points to spend. The third adds up to 79, one point from nowhere.
  const std::pair<int, ServerObject> requests[] = {
      {CharacterDALC::SAVE_STATS,
       {{CHARACTER_POWER, 11},
        {CHARACTER_STAMINA, 19},
        {CHARACTER_AGILITY, 36},
        {CHARACTER_POINTS, 12}}},  // one falls
      {CharacterDALC::SAVE_STATS,
       {{CHARACTER_POWER, 25}, {CHARACTER_STAMINA, 18}, {CHARACTER_AGILITY, 36}, {CHARACTER_POINTS, -1}}},
      {CharacterDALC::SAVE_STATS,
       {{CHARACTER_POWER, 13}, {CHARACTER_STAMINA, 18}, {CHARACTER_AGILITY, 36}, {CHARACTER_POINTS, 12}}},
      {CharacterDALC::SAVE_EQUIPMENT, {{CHARACTER_EQUIPMENT, unowned}, {CHARACTER_COSMETICS, nothing}}},
      {CharacterDALC::MOUNT_COSMETIC, {{MOUNT_ID, 999}}},
      {CharacterDALC::CREATE_ARMORY, {{AE_POSITION, 3}}},
      {CharacterDALC::UPDATE_ARMORY,
       {{AE_ID, first}, {CHARACTER_ARMORY_EQUIPMENT, nothing}, {CHARACTER_ARMORY_COSMETICS, unowned}}},
      {CharacterDALC::UPDATE_ARMORY,
       {{AE_ID, first + 1},
        {CHARACTER_ARMORY_EQUIPMENT, nothing},
        {CHARACTER_ARMORY_COSMETICS, nothing}}},                              // locked
      {CharacterDALC::UPDATE_ARMORY_RUNES, {{AE_ID, first}, {"MajorB", 1}}},  // another slot remembers it
      {CharacterDALC::UPDATE_ARMORY_ENCHANTS, {{AE_ID, first}, {"slota", 999'999}}},
  };
  // Taken after the set was created, since that change is legitimate. Comparing the whole hero
  // also catches a request that wrote some fields before it was refused.
  ServerObject before = mara.hero;
  for (const auto& [action, request] : requests) {
    EXPECT_EQ(mara.ErrorOf(action, request), 1) << action;
    EXPECT_EQ(mara.hero, before) << action;
  }
}

TEST(GearTest, TheFirstNewNameIsFreeAndEachLaterOneRestsForADayAndCostsAQuill) {
  World world{"", "practice/world", 1};
  VeteranSession mara(world);
  constexpr int quill = 20, consumable = ItemRef::ITEM_TYPE_CONSUMABLE;
  auto rename = [&](const char* name) {
    return mara.ErrorOf(CharacterDALC::CHANGE_HEROTAG_NAME, {{CHARACTER_NAME, name}});
  };
  auto quills = [&] { return Ledger(mara).Count(quill, consumable); };
  // With no quill in hand, the first rename can only succeed because it is free.
  Ledger(mara).Set({quill, consumable, 0});
  EXPECT_EQ(rename("Odile"), 0);
  EXPECT_EQ(rename("Una"), ErrorCode::CHANGENAME_COOLDOWN) << "before anybody buys a quill for it";

  engine::WallClock::Skip(std::chrono::hours(24));
  // The rest is over, so now the missing quill is the reason. This refusal starts no new rest, as
  // the same rename succeeds right after.
  EXPECT_EQ(rename("Una"), ErrorCode::NOT_ENOUGH_CHANGENAME);
  Ledger(mara).Set({quill, consumable, 2});
  EXPECT_EQ(rename("Una"), 0);
  EXPECT_EQ(quills(), 1);
}

}  // namespace
