/*
 * Puts three heroes of one world through the duel requests and compares what each of them is told,
 * in order and to the word. A request goes in by Ask; replies and pushes come back as bytes
 * through SendBytes, and Note shortens them into one string per hero. Heard hands that string over
 * and empties it, so an expectation covers what has come since the last reading.
 */
#include <gmock/gmock.h>

#include "net/areas/EventDALC.h"
#include "net/areas/GameDALC.h"
#include "net/link/LinkFrames.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/battle/Fights.h"
#include "practice/brawl/BrawlHall.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using stelmaran::PvPDALC;
using stelmaran::ServerExtension;

namespace {

// Notes what it hears of duels: "ok", an error's number, "to Bo", "from Al", "to" or "from" alone, "battle".
struct Challenger : Session {
  Challenger(World& world, const char* name) : Session(world) {
    hero = NewHero(world, 1, {{CHARACTER_NAME, name}});
    // Level 1 is too low for duels and gets 197, as the last test shows, so everyone starts at the
    // opening level.
    hero.Put(CHARACTER_LEVEL, world.books.OpeningLevel("pvp"));
    Save();
    world.sessions.push_back(this);
  }
  void SendBytes(std::string bytes) override {
    stelmaran::LinkFrameReader([this](auto& message) { Note(message.GetObject("params")); }).Read(bytes);
  }

  void Note(const ServerObject& news) {
    int area = news.GetInt(DALC_ID), action = news.GetInt(ACTION_TYPE);
    if (area == ServerExtension::GAME_DALC && action == stelmaran::GameDALC::ENTER_BATTLE) heard += "battle;";
    if (area != ServerExtension::PVP_DALC) return;
    // This leans on the order of the constants: an action below DUEL_TARGET is taken as the reply
    // to one's own request, the rest as news of a challenge.
    if (action < PvPDALC::DUEL_TARGET)
      heard += news.Has(ERROR_CODE) ? std::to_string(news.GetInt(ERROR_CODE)) : "ok";
    else
      heard += action == PvPDALC::DUEL_TARGET ? "to" : "from";
    // News without a name says that the challenge is over, so a lone "to;" or "from;" is an
    // ending.
    heard += news.Has(CHARACTER_NAME) ? " " + news.GetText(CHARACTER_NAME) + ";" : ";";
  }
  void Ask(int action, int other) {
    Handle("ServerExtension",
           {{DALC_ID, ServerExtension::PVP_DALC}, {ACTION_TYPE, action}, {CHARACTER_ID, other}});
  }
  std::string Heard() { return std::exchange(heard, {}); }
  int id() const { return hero.GetInt(CHARACTER_ID); }

  std::string heard;
};

struct DuelsTest : testing::Test {
  World world{"", "practice/world", 1};
  Challenger al{world, "Al"}, bo{world, "Bo"}, cy{world, "Cy"};
};

TEST_F(DuelsTest, AnAcceptedChallengeBringsBothIntoOneBattle) {
  al.Ask(PvPDALC::DUEL_SEND, bo.id());
  EXPECT_EQ(al.Heard(), "ok;to Bo;");
  EXPECT_EQ(bo.Heard(), "from Al;");
  cy.Ask(PvPDALC::DUEL_ACCEPT, al.id());
  EXPECT_EQ(cy.Heard(), "213;") << "it isn't hers to accept";
  bo.Ask(PvPDALC::DUEL_ACCEPT, al.id());
  EXPECT_EQ(al.Heard(), "to;battle;");
  EXPECT_EQ(bo.Heard(), "ok;from;battle;");
}

TEST_F(DuelsTest, AChallengeEndsForBothAndLeavesTheOthersStanding) {
  al.Ask(PvPDALC::DUEL_SEND, bo.id());
  cy.Ask(PvPDALC::DUEL_SEND, bo.id());
  al.Heard(), bo.Heard(), cy.Heard();
  al.Ask(PvPDALC::DUEL_CANCEL, bo.id());
  // Cy's challenge still stands, so the end of Al's is followed by her name.
  EXPECT_EQ(bo.Heard(), "from;from Cy;");
  bo.Ask(PvPDALC::DUEL_DECLINE, cy.id());
  EXPECT_EQ(cy.Heard(), "to;");

  al.Ask(PvPDALC::DUEL_SEND, bo.id());
  al.Heard();
  world.Forget(bo);
  EXPECT_EQ(al.Heard(), "to;");
}

TEST_F(DuelsTest, WhoLeavesBeforeWhatFollowsTheReplyIsNotMissed) {
  std::vector<std::function<void()>> followUps;
  world.habit = Habit::Late;
  world.after = [&](auto, auto task) { followUps.push_back(std::move(task)); };
  // The list is swapped out before its tasks run, so a task may add another without upsetting the
  // loop; that one waits for the next goOn.
  auto goOn = [&] {
    for (auto& task : std::exchange(followUps, {})) task();
  };
  al.Ask(PvPDALC::DUEL_SEND, bo.id());
  goOn();
  bo.Ask(PvPDALC::DUEL_ACCEPT, al.id());
  // Al goes between the accepted challenge and its follow-ups, which then must tell nobody of a
  // battle.
  world.Forget(al);
  al.Heard(), bo.Heard();
  goOn();
  EXPECT_EQ(al.Heard() + bo.Heard(), "");

  bo.Ask(PvPDALC::DUEL_SEND, cy.id());
  world.Forget(cy);
  goOn();
  EXPECT_EQ(bo.Heard(), "ok;");
}

TEST_F(DuelsTest, RefusesWhoCannotBeReached) {
  bo.instance = "2";
  cy.hero.Put(CHARACTER_DUEL_REQUESTS_ENABLED, false);
  constexpr int awayFolk = 70'003;
  // In turn: oneself, someone away, a hero in another instance, and one who takes no requests.
  for (int other : {al.id(), awayFolk, bo.id(), cy.id()}) al.Ask(PvPDALC::DUEL_SEND, other);
  EXPECT_EQ(al.Heard(), "198;39;102;212;");

  cy.hero.Put(CHARACTER_DUEL_REQUESTS_ENABLED, true).Put(CHARACTER_LEVEL, 1);
  al.Ask(PvPDALC::DUEL_SEND, cy.id());
  EXPECT_EQ(al.Heard(), "197;") << "her client would decline unseen";
  cy.Ask(PvPDALC::DUEL_SEND, al.id());
  EXPECT_EQ(cy.Heard(), "197;") << "what she can't take she can't send";
  cy.hero.Put(CHARACTER_LEVEL, al.hero.GetInt(CHARACTER_LEVEL));

  // The open brawl keeps Al busy: asking gives 214, being asked 196.
  BrawlHall::Of(world).Open(*BrawlOffer::Find(world, 1, 1, 1), al.id(), {});
  al.Ask(PvPDALC::DUEL_SEND, cy.id());
  EXPECT_EQ(al.Heard(), "214;");
  cy.Ask(PvPDALC::DUEL_SEND, al.id());
  EXPECT_EQ(cy.Heard(), "196;");
}

}  // namespace
