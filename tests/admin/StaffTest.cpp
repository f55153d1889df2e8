#include <gmock/gmock.h>

#include "admin/AdminDALC.h"
#include "admin/hero/AdminCharacterItemsWindow.h"
#include "practice/Ledger.h"
#include "practice/SampleAccounts.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

struct Operator : practice::Session {
  Operator(practice::World& world, const std::string& name) : Session(world) {
    hero = world.HeroRecord(practice::HeroNamed(world, name));
  }
  ServerObject Ask(int action, const std::string& password, ServerObject request = {}) {
    request.Put(USER_PASSWORD, practice::Digest(password));
    return practice::Answers::To(*this, ServerExtension::ADMIN_DALC, action, request)
        .value_or(ServerObject());
  }
};

TEST(StaffTest, EveryActionPassesTheGate) {
  practice::World world("", "practice/world", 1);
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
    for (int action = c.firstAction; action <= AdminDALC::SHUTDOWN; ++action)
      EXPECT_EQ(asker.Ask(action, c.password).GetInt(ERROR_CODE), 2) << c.who << ", action " << action;
  }
}

TEST(StaffTest, ItemsAreAdjustedAllOrNothing) {
  practice::World world("", "practice/world", 1);
  Operator warden(world, "Warden");
  ASSERT_FALSE(warden.Ask(AdminDALC::LOGIN, "lighthouse").Has(ERROR_CODE));
  int aldric = practice::HeroNamed(world, "Aldric");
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
