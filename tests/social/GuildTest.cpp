#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "net/areas/GuildDALC.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"
#include "practice/SampleAccounts.h"
#include "social/friends/FriendRequestWindow.h"
#include "social/guild/running/GuildApplicantsWindow.h"
#include "social/model/guild/Guild.h"
#include "social/model/guild/GuildData.h"

using namespace stelmaran;
using namespace ServerConstants;
using testing::ElementsAre;

namespace {

TEST(GuildTest, LevelsTakeFiftyTimesAHerosExperience) {
  for (auto [level, exp] : {std::pair{0, 0}, {1, 0}, {2, 11'000}, {10, 400'000}})
    EXPECT_EQ(Guild::getLevelExp(level), exp);
}

TEST(GuildTest, PermissionsChangeOnlyWithinTheirTable) {
  ServerObject none{{GUILD_RANK_PERMISSIONS, std::vector<bool>(9)}};
  auto table = GuildPermissions::fromServerObject({{GUILD_PERMISSIONS, std::vector{none, none}}});
  for (auto [rank, permission] : {std::pair{1, 20}, {2, 0}, {-1, 0}, {0, -1}}) {
    table.setRankPermission(rank, permission, true);
    EXPECT_FALSE(table.getRankPermission(rank, permission));
  }
  EXPECT_FALSE(table.changed());
  table.setRankPermission(1, 3, false);
  EXPECT_TRUE(table.changed()) << "though it was false before";
  table.setRankPermission(1, 8, true);
  EXPECT_TRUE(GuildPermissions::fromServerObject(table.toServerObject()).getRankPermission(1, 8));
}

TEST(GuildTest, AStateWithoutAHallLeavesTheOldOne) {
  auto state = GuildData::fromServerObject(
      {{GUILD_ID, 7}, {GUILD_POINTS, 50}, {GUILD_HALL_COSMETICS, std::vector{2}}});
  state.updateData(GuildData::fromServerObject({{GUILD_POINTS, 20}}));
  EXPECT_EQ(state.points, 20);
  ASSERT_TRUE(state.hallData);
  state.hallData->setCosmetic(3, 1);
  EXPECT_THAT(state.hallData->cosmetics, ElementsAre(2, 0, 0, 1));
}

TEST(GuildTest, ItsMembersExperienceBringsLevelsPointsAndHonour) {
  practice::World world({}, "practice/world", 1);
  auto mara = world.HeroRecord(practice::HeroNamed(world, "Mara"));
  auto before = *practice::Guild::Of(world, mara);
  int64_t missing = Guild::getLevelExp(before.level() + 1) - before.exp;
  practice::Ledger ledger(world, mara);
  int honour = ledger.Count(CurrencyRef::CURRENCY_HONOR, ItemRef::ITEM_TYPE_CURRENCY);
  ledger.GainExp(missing);
  EXPECT_GT(ledger.Count(CurrencyRef::CURRENCY_HONOR, ItemRef::ITEM_TYPE_CURRENCY), honour);
  auto after = *practice::Guild::Of(world, mara);
  EXPECT_EQ(after.level(), before.level() + 1);
  EXPECT_GT(after.points, before.points);
  EXPECT_EQ(after.Get(mara.GetInt(CHARACTER_ID))->exp - before.Get(mara.GetInt(CHARACTER_ID))->exp, missing);
}

TEST(GuildTest, WhatItsMembersHaveBroughtInAddsUp) {
  practice::World world({}, "practice/world", 1);
  for (const char* hero : {"Mara", "Aldric"}) practice::HeroNamed(world, hero);  // and so their guilds
  for (const auto& guild : practice::Guild::All(world)) {
    int64_t sum = 0;
    for (const auto& member : guild.members) sum += member.exp;
    EXPECT_EQ(sum, guild.exp) << guild.name;
  }
}

TEST(GuildTest, WhoeverIsTakenInWearsItsInitials) {
  practice::World world({}, "practice/world", 1);
  constexpr int bram = 70'004;
  auto initials = [&] { return world.HeroRecord(bram).GetText(GUILD_INITIALS); };
  EXPECT_EQ(initials(), "");
  auto bakers = *practice::Guild::Find(world, practice::Guild::BAKERS);
  bakers.members.push_back({bram, Guild::RANK_RECRUIT});
  bakers.Save(world);
  EXPECT_EQ(initials(), "BUN");
  bakers.Remove(world, bram);
  EXPECT_EQ(initials(), "");
}

TEST(GuildTest, ApplicantsAndRequestsHaveTheirOwnOrders) {
  GuildApplicantsWindow::Users applicants;
  FriendRequestList::Rows requests;
  for (auto [name, level, minutesAway, online] :
       {std::tuple{"bo", 9, 120, false}, {"Zed", 3, 5, false}, {"Al", 5, 600, true}}) {
    auto hero = ServerObject(practice::Folk()[3])
                    .Put(CHARACTER_NAME, name)
                    .Put(CHARACTER_LEVEL, level)
                    .Put(USER_ONLINE, online);
    hero.Put(CHARACTER_LOGIN_MILLISECONDS, int64_t{minutesAway} * 60'000);
    applicants.push_back(std::make_shared<UserData>(hero));
    requests.push_back(std::make_shared<RequestData>(hero));
  }
  auto names = [](const auto& users) {
    std::string all;
    for (auto& user : users) all += user->characterData()->name + " ";
    return all;
  };
  EXPECT_EQ(names(GuildApplicantsWindow::Sorted(applicants, GuildApplicantsWindow::SORT_LOGIN)),
            "Al Zed bo ");
  EXPECT_EQ(names(GuildApplicantsWindow::Sorted(applicants, GuildApplicantsWindow::SORT_NAME)), "Zed bo Al ");
  EXPECT_EQ(names(GuildApplicantsWindow::Sorted(applicants, GuildApplicantsWindow::SORT_LEVEL)),
            "bo Al Zed ");
  EXPECT_EQ(names(FriendRequestWindow::Sorted(requests, FriendRequestWindow::SORT_LOGIN)), "Zed bo Al ");
  EXPECT_EQ(names(FriendRequestWindow::Sorted(requests, FriendRequestWindow::SORT_LEVEL)), "bo Al Zed ");
  EXPECT_EQ(names(FriendRequestWindow::Sorted(requests, FriendRequestWindow::SORT_NAME)), "Al bo Zed ");
  applicants[2] = std::make_shared<UserData>(ServerObject(practice::Folk()[3]).Put(CHARACTER_NAME, "Ève"));
  EXPECT_EQ(names(GuildApplicantsWindow::Sorted(applicants, GuildApplicantsWindow::SORT_NAME)),
            "Zed Ève bo ");
}

// What the windows never send, and a server must refuse all the same.
TEST(GuildTest, ThePracticeServerHoldsAnOfficerToHerRank) {
  practice::World world({}, "practice/world", 1);
  practice::Session mara(world);
  mara.hero = world.HeroRecord(practice::HeroNamed(world, "Mara"));
  constexpr int leader = 70'012, officer = 70'005, recruit = 70'001;
  struct Case {
    int action;
    ServerObject request;
    int error;
  };
  for (auto [action, request, error] :
       {Case{GuildDALC::DISBAND, {}, 58},
        {GuildDALC::OPEN, {{GUILD_OPEN, true}}, 58},
        {GuildDALC::KICK, {{CHARACTER_ID, leader}}, 58},
        {GuildDALC::PROMOTE, {{CHARACTER_ID, officer}}, 58},
        {GuildDALC::DEMOTE, {{CHARACTER_ID, recruit}}, 58},
        {GuildDALC::MUTINY, {}, 185},
        {GuildDALC::UPDATE_HALL_COSMETICS, {{GUILD_HALL_COSMETICS, std::vector{2}}}, 187},
        {GuildDALC::UPDATE_HALL_ITEM_TYPE, {{ITEM_ID, 2}, {ITEM_TYPE, 1}}, 188},
        {GuildDALC::PERK_UPGRADE, {{GUILD_PERK_ID, 0}}, 0},
        {GuildDALC::PERK_UPGRADE, {{GUILD_PERK_ID, 0}}, 186},
        {GuildDALC::LEAVE, {}, 0},
        {GuildDALC::LOAD_DATA, {}, 53}}) {
    EXPECT_EQ(practice::Answers::To(mara, ServerExtension::GUILD_DALC, action, request)->GetInt(ERROR_CODE),
              error)
        << action;
  }
}

}  // namespace
