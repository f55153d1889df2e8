/*
 * Sends staff requests to the practice server and checks who is let through and what changes in
 * its world. Each test builds its own world, so kicks, switches and spent gold don't reach the
 * others. Operator.Ask carries the password with every request, and the replies are judged by
 * their ERROR_CODE or by the records of the world.
 */
#include <gmock/gmock.h>

#include "admin/AdminDALC.h"
#include "admin/hero/AdminCharacterItemsWindow.h"
#include "net/areas/GameDALC.h"
#include "practice/Ledger.h"
#include "practice/SampleAccounts.h"
#include "practice/battle/Fights.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

struct Operator : practice::Session {
  Operator(practice::World& world, const std::string& name) : Session(world) {
    hero = world.HeroRecord(practice::HeroNamed(world, name));
  }
  // Puts the digest of the password into its own copy of the request. If no answer comes, the
  // result is an empty object, without an ERROR_CODE.
  ServerObject Ask(int action, const std::string& password, ServerObject request = {}) {
    request.Put(USER_PASSWORD, practice::Digest(password));
    return practice::Answers::To(*this, ServerExtension::ADMIN_DALC, action, request)
        .value_or(ServerObject());
  }
};

TEST(StaffTest, EveryActionPassesTheGate) {
  practice::World world("", "practice/world", 1);
  // Aldric is refused even with the right password, moderator or not; Warden is refused with a
  // wrong password, or away from the console. The last case starts after LOGIN, since there name
  // and password are both right.
  struct {
    const char *who, *password;
    bool isModerator, isAtConsole;
    int firstAction;
  } cases[] = {{"Aldric", "lighthouse", false, true, AdminDALC::LOGIN},
               {"Aldric", "lighthouse", true, true, AdminDALC::LOGIN},
               {"Warden", "lantern", false, true, AdminDALC::LOGIN},
               {"Warden", "lighthouse", false, false, AdminDALC::LOGIN + 1}};
  for (auto& c : cases) {
    Operator asker(world, c.who);
    asker.hero.Put(CHARACTER_MODERATOR, c.isModerator);
    asker.atConsole = c.isAtConsole;
    // Relies on the actions being numbered without a gap from LOGIN to SHUTDOWN. One numbered
    // after SHUTDOWN would not be tried.
    for (int action = c.firstAction; action <= AdminDALC::SHUTDOWN; ++action)
      EXPECT_EQ(asker.Ask(action, c.password).GetInt(ERROR_CODE), 2) << c.who << ", action " << action;
  }
}

TEST(StaffTest, ItemsAreAdjustedAllOrNothing) {
  practice::World world("", "practice/world", 1);
  Operator warden(world, "Warden");
  ASSERT_FALSE(warden.Ask(AdminDALC::LOGIN, "lighthouse").Has(ERROR_CODE));
  int aldric = practice::HeroNamed(world, "Aldric");
  // Both rounds share a world, so their order matters. Taking 501 of 500 gold fails, and the
  // credit that could have been given is withheld too: 500 and 50 remain. Taking 200 then leaves
  // 300 gold and 51 credits.
  for (auto [taken, error, gold] : {std::tuple{501, 1, 500}, {200, 0, 300}}) {
    auto reply = warden.Ask(
        AdminDALC::CHARACTER_ADJUST_ITEMS, "lighthouse",
        {{CHARACTER_ID, aldric},
         {ITEM_ADDED, practice::ItemList({practice::Money(CurrencyRef::CURRENCY_CREDITS, 1)})},
         {ITEM_REMOVED, practice::ItemList({practice::Money(CurrencyRef::CURRENCY_GOLD, taken)})}});
    EXPECT_EQ(reply.GetInt(ERROR_CODE), error);
    EXPECT_EQ(world.HeroRecord(aldric).GetInt(CHARACTER_GOLD), gold);
    EXPECT_EQ(world.HeroRecord(aldric).GetInt(CHARACTER_CREDITS), error ? 50 : 51);
  }
}

TEST(StaffTest, AKickEndsTheLineOfItsPlayerAlone) {
  struct Player : Operator {
    using Operator::Operator;
    // Notes the hangup in a flag, which shows whose line was ended.
    void Hangup() override { isOnline = false; }
    bool isOnline = true;
  };
  practice::World world("", "practice/world", 1);
  Player warden(world, "Warden"), aldric(world, "Aldric");
  world.sessions = {&warden, &aldric};
  warden.atConsole = true;
  // The name is sent in lower case and must still find Aldric.
  auto reply = warden.Ask(AdminDALC::KICK_PLAYER_NAME, "lighthouse", {{CHARACTER_NAME, "aldric"}});
  EXPECT_FALSE(reply.Has(ERROR_CODE));
  EXPECT_TRUE(warden.isOnline && !aldric.isOnline);
}

TEST(StaffTest, WhatIsSwitchedOffIsRefused) {
  practice::World world("", "practice/world", 1);
  Operator warden(world, "Warden");
  warden.atConsole = true;
  auto enter = [&](int area, int action = 0) {
    return practice::Answers::To(warden, area, action)->GetInt(ERROR_CODE);
  };
  auto enterDungeon = [&] { return enter(ServerExtension::GAME_DALC, GameDALC::ENTER_ZONE_NODE); };
  // Only rules out this one refusal: before the switch, the request may fail for other reasons.
  EXPECT_NE(enterDungeon(), practice::Refusal::DUNGEONS_OFF);
  EXPECT_NE(enter(ServerExtension::PVP_DALC), practice::Refusal::BATTLES_OFF);
  warden.Ask(AdminDALC::DISABLE_DUNGEONS, "lighthouse", {{DUNGEON_DISABLED, true}});
  warden.Ask(AdminDALC::DISABLE_BATTLES, "lighthouse", {{BATTLE_DISABLED, true}});
  EXPECT_EQ(enterDungeon(), practice::Refusal::DUNGEONS_OFF);
  for (int area : {ServerExtension::PVP_DALC, ServerExtension::GVG_DALC, ServerExtension::GAUNTLET_DALC,
                   ServerExtension::INVASION_DALC})
    EXPECT_EQ(enter(area), practice::Refusal::BATTLES_OFF) << area;
  // The switch also holds for a fight that is started directly, without a request.
  EXPECT_EQ(practice::StartFight(world, {}), practice::Refusal::BATTLES_OFF);
}

// A minus counts before or after the digits, and two cancel out. What doesn't fit an int becomes
// 0: "--2147483648" would be positive, one above the largest int.
TEST(StaffTest, AQuantityIsReadWithItsSign) {
  for (auto [text, qty] : {std::pair{"5", 5},
                           {" 5", 5},
                           {"-5", -5},
                           {"5-", -5},
                           {"--5", 5},
                           {"", 0},
                           {"abc", 0},
                           {"99999999999", 0},
                           {"--2147483648", 0}})
    EXPECT_EQ(AdminItemsList::ParseQty(text), qty) << text;
}

}  // namespace
