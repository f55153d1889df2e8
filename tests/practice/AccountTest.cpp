/*
 * Tests logins, heroes, bans and friendships of the practice server by handing requests straight
 * to Answers, with no connection between. Each AccountHolder is a session that logs in to a sample
 * account while it is built. Where one session must hear of another, the test puts both into
 * world.sessions and overrides SendBytes to read what is pushed.
 */
#include <gmock/gmock.h>

#include "net/areas/CharacterDALC.h"
#include "net/areas/ChatDALC.h"
#include "net/areas/FriendDALC.h"
#include "net/areas/GameDALC.h"
#include "net/areas/PlayerDALC.h"
#include "net/areas/UserDALC.h"
#include "net/link/LinkFrames.h"
#include "practice/Answers.h"
#include "practice/Presence.h"
#include "practice/Refusal.h"
#include "practice/SampleAccounts.h"
#include "practice/SetUp.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ChatDALC;
using stelmaran::FriendDALC;
using stelmaran::GameDALC;
using stelmaran::PlayerDALC;
using stelmaran::ServerExtension;
using stelmaran::UserDALC;

namespace {

// Logged in to a sample account.
struct AccountHolder : Session {
  // The login runs inside this constructor, so overrides in a derived Player aren't reached yet
  // and its members aren't built. A refused login passes silently here, and tests that care have
  // to log in again.
  AccountHolder(World& world, const std::string& email)
      : Session(world), login(SampleAccount(world, email).Put(CHARACTER_EMAIL, email)) {
    LogIn();
  }

  ServerObject Ask(int action, ServerObject request = {}, int area = ServerExtension::PLAYER_DALC) {
    // Takes the answer out of an optional unchecked, so it is meant for actions that do answer.
    return *Answers::To(*this, area, action, request);
  }
  // Gives an empty name when the login brings no hero.
  std::string LogIn() { return Ask(PlayerDALC::LOGIN_EMAIL, login).GetText(CHARACTER_NAME); }  // who plays
  // Names the same platform account on every call, so a second session that links meets the hero
  // of the first.
  ServerObject Link() {
    return Ask(CharacterDALC::PLATFORM_LINK, {{USER_PLATFORM, 4}, {USER_ID, "77"}},
               ServerExtension::CHARACTER_DALC);
  }

  ServerObject login;
};

TEST(AccountTest, AHeroMadeDuringTheGameComesWithTheNextLogin) {
  World world({}, "practice/world", 1);
  AccountHolder player(world, "aldric@example.org");
  // The answer is empty, and the new hero takes over at the next login.
  EXPECT_TRUE(player.Ask(PlayerDALC::CREATE_CHARACTER, {{CHARACTER_NAME, "Nela"}}).Empty());
  EXPECT_EQ(player.LogIn(), "Nela");
}

TEST(AccountTest, WhoseHeroPlaysElsewhereIsToldSo) {
  struct Player : AccountHolder {
    using AccountHolder::AccountHolder;
    void SendBytes(std::string bytes) override {
      stelmaran::LinkFrameReader([this](auto& message) {
        told += message.GetObject("params").GetText(NOTIFICATION_DATA);
      }).Read(bytes);
    }
    void Hangup() override { told += ", and the line goes dead"; }
    std::string told;
  };
  World world({}, "practice/world", 1);
  std::vector<std::function<void()>> later;
  // Collects the tasks instead of waiting, so the test decides when the delay is over.
  world.after = [&](auto, auto task) { later.push_back(task); };
  Player first(world, "aldric@example.org"), second(world, "aldric@example.org");
  world.sessions = {&first, &second};
  // Both logged in while they were built, but the world didn't list them then. This further login
  // is the one the first session hears of.
  EXPECT_EQ(second.LogIn(), "Aldric");
  EXPECT_EQ(first.told, "notification_elsewhere");
  EXPECT_EQ(world.FindHero(second.heroID()), &second);
  // Goes over a copy, since a task that calls world.after would grow the vector under the loop.
  for (auto& task : std::vector(later)) task();
  // The notice comes at once and the hangup with the delayed task, so the player can still be told
  // why.
  EXPECT_EQ(first.told, "notification_elsewhere, and the line goes dead");
  EXPECT_EQ(second.told, "");
}

TEST(AccountTest, NobodyBefriendsOrIgnoresHimself) {
  World world({}, "practice/world", 1);
  AccountHolder tamsin(world, "tamsin@example.org");
  world.sessions = {&tamsin};
  const ServerObject herself{{CHARACTER_NAME, "Tamsin"}};
  auto befriended = tamsin.Ask(FriendDALC::SEND_REQUEST, herself, ServerExtension::FRIEND_DALC);
  EXPECT_EQ(befriended.GetInt(ERROR_CODE), Refusal::ONESELF);
  auto ignored = tamsin.Ask(ChatDALC::IGNORE, herself, ServerExtension::CHAT_DALC);
  EXPECT_EQ(ignored.GetInt(ERROR_CODE), Refusal::ONESELF);
}

TEST(AccountTest, FriendsHearOfALogout) {
  struct Player : AccountHolder {
    using AccountHolder::AccountHolder;
    void SendBytes(std::string bytes) override {
      stelmaran::LinkFrameReader([this](auto& message) {
        auto push = message.GetObject("params");
        // Checks the area together with the action, because requests and pushes are told apart by
        // both numbers.
        if (push.GetInt(DALC_ID) == ServerExtension::GAME_DALC &&
            push.GetInt(ACTION_TYPE) == GameDALC::PLAYER_LOGOUT)
          left.push_back(push.GetInt(CHARACTER_ID));
      }).Read(bytes);
    }
    std::vector<int> left;
  };
  World world({}, "practice/world", 1);
  Player tamsin(world, "tamsin@example.org"), aldric(world, "aldric@example.org");
  world.sessions = {&tamsin, &aldric};
  int id = aldric.heroID();
  // Makes Aldric a friend of Tamsin directly, without a request and its acceptance.
  SetUp::Apply(world, tamsin.hero, std::vector<std::string>{"friends", std::to_string(id)});

  aldric.Ask(UserDALC::LOGOUT, {}, ServerExtension::USER_DALC);
  EXPECT_THAT(tamsin.left, testing::ElementsAre(id));
  EXPECT_FALSE(Presence::IsOnline(world, id));
  // A logout leaves the session usable: the same object logs in again and counts as online.
  EXPECT_EQ(aldric.LogIn(), "Aldric") << "on the same line";
  EXPECT_TRUE(Presence::IsOnline(world, id));
}

TEST(AccountTest, WhoIsBannedStaysOutside) {
  World world({}, "practice/world", 1);
  AccountHolder grim(world, "grim@example.org");
  // The constructor's login was refused too, but its answer was dropped, so the error is asked for
  // again.
  EXPECT_EQ(grim.Ask(PlayerDALC::LOGIN_EMAIL, grim.login).GetInt(ERROR_CODE), Refusal::HERO_BANNED);
  // A new hero must not be a way around the ban.
  EXPECT_TRUE(grim.Ask(PlayerDALC::CREATE_CHARACTER, {{CHARACTER_NAME, "Nela"}}).Has(ERROR_CODE));
}

TEST(AccountTest, TheOlderLoginsLeadToTheSameAccounts) {
  World world({}, "practice/world", 1);
  AccountHolder player(world, "aldric@example.org");
  ServerObject older{{CHARACTER_EMAIL, "aldric@example.org"},
                     {USER_PASSWORD, player.login.GetText(PLAYER_PASSWORD)}};
  // Holds older by reference, so the wrong password put in below reaches the last login.
  auto ask = [&](int action) { return player.Ask(action, older, ServerExtension::USER_DALC); };
  EXPECT_EQ(ask(UserDALC::LOGIN_EMAIL).GetText(CHARACTER_NAME), "Aldric");
  EXPECT_TRUE(ask(UserDALC::CREATE).Has(ERROR_CODE)) << "it exists";
  EXPECT_TRUE(ask(UserDALC::LOGIN_PLATFORM_AGNOSTIC).GetBool(PLAYER_SHOW_HERO_SELECT));
  older.Put(USER_PASSWORD, "wrong");
  EXPECT_TRUE(ask(UserDALC::LOGIN_EMAIL).Has(ERROR_CODE));
}

TEST(AccountTest, OfTwoHeroesWithOnePlatformAccountOneIsKept) {
  World world({}, "practice/world", 1);
  AccountHolder first(world, "aldric@example.org"), second(world, "tamsin@example.org");
  // No id in the answer means that the platform account was free. The second Link gets the id of
  // the hero who already has it.
  EXPECT_FALSE(first.Link().Has(CHARACTER_ID));
  int linked = second.Link().GetInt(CHARACTER_ID), own = second.hero.GetInt(CHARACTER_ID);
  ASSERT_EQ(linked, first.hero.GetInt(CHARACTER_ID));
  auto keep = [&](int kept, int lost) {
    return second.Ask(PlayerDALC::CONFIRM_LINKAGE,
                      {{LINKAGE_SELECTED_CHARACTER_ID, kept}, {LINKAGE_IGNORED_CHARACTER_ID, lost}});
  };
  // 12345 is neither of the two heroes in question, so the choice is refused and both accounts
  // stay as they were for the next call.
  EXPECT_TRUE(keep(12345, own).Has(ERROR_CODE));
  EXPECT_TRUE(keep(linked, own).Empty());
  // The kept hero moves to the account that confirmed: Tamsin's login now plays Aldric, and
  // Aldric's own login finds nobody.
  EXPECT_EQ(second.LogIn(), "Aldric");
  EXPECT_EQ(first.LogIn(), "");
}

}  // namespace
