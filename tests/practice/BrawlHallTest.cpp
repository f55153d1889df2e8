/*
 * Tests the brawl rooms of the practice server: who may join, who leads, who pays, and what a
 * brawl teaches. Nela opens room 1 in SetUp, and Gather then brings in Odo, invited and ready.
 * Requests go straight to Answers, and each test reads the error number or looks at the room
 * itself.
 */
#include "practice/brawl/BrawlHall.h"

#include <gmock/gmock.h>

#include "net/areas/BrawlDALC.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/dungeon/Spoils.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using stelmaran::BrawlDALC;

namespace {

// Nela leads a private room.
struct BrawlHallTest : testing::Test {
  struct Brawler : Session {
    Brawler(World& world, int account, const char* name) : Session(world) {
      hero = NewHero(world, account, {{CHARACTER_NAME, name}});
      // The world keeps a plain pointer, so a Brawler must stay where it was built. The fixture
      // declares the world before both of them, so it is destroyed last.
      world.sessions.push_back(this);
    }
    int id() const { return hero.GetInt(CHARACTER_ID); }
    int seals() { return Ledger(*this).Count(CurrencyRef::CURRENCY_SEALS, ItemRef::ITEM_TYPE_CURRENCY); }
    // Gives 0 for success and also for an action without an answer.
    int Ask(int action, ServerObject keys = {}) {  // its error
      return Answers::To(*this, stelmaran::ServerExtension::BRAWL_DALC, action, keys)
          .value_or(ServerObject())
          .GetInt(ERROR_CODE);
    }
  };

  void SetUp() override {
    ASSERT_EQ(nela.Ask(BrawlDALC::CREATE, {{BRAWL_ID, 1}, {BRAWL_TIER_ID, 1}, {BRAWL_TIER_DIFFICULTY_ID, 3}}),
              0);
  }
  // Claims to be invited every time. The first test shows that the claim alone doesn't open a
  // private room.
  int Join() { return odo.Ask(BrawlDALC::JOIN, {{BRAWL_INDEX, 1}, {BRAWL_INVITED, true}}); }
  void Gather() {
    // Written in lower case, while the hero is called Odo: an invitation finds the name in either
    // spelling.
    ASSERT_EQ(nela.Ask(BrawlDALC::INVITE, {{CHARACTER_NAME, "odo"}}), 0);
    ASSERT_EQ(Join(), 0);
    odo.Ask(BrawlDALC::READY, {{BRAWL_READY, true}});
  }
  Gathering* room() { return BrawlHall::Of(world).Find(1); }

  World world{"", "practice/world", 1};
  Brawler nela{world, 1, "Nela"}, odo{world, 2, "Odo"};
};

TEST_F(BrawlHallTest, APrivateRoomTakesOnlyWhomItHasCalledAndNotSentAway) {
  EXPECT_EQ(Join(), BrawlError::PRIVATE);
  Gather();
  for (int action :
       {BrawlDALC::KICK, BrawlDALC::START, BrawlDALC::RULES, BrawlDALC::ORDER, BrawlDALC::INVITE})
    EXPECT_EQ(odo.Ask(action, {{CHARACTER_ID, nela.id()}}), BrawlError::NOT_THE_LEADER);
  nela.Ask(BrawlDALC::KICK, {{CHARACTER_ID, odo.id()}});
  // Being sent away also takes back the invitation, so Odo is refused as he was before it.
  EXPECT_EQ(Join(), BrawlError::PRIVATE);
}

TEST_F(BrawlHallTest, ALostLeaderHandsOverAndTheLastOneClosesTheRoom) {
  Gather();
  world.Forget(nela);
  EXPECT_EQ(room()->leader, odo.id());
  EXPECT_FALSE(room()->SeatOf(odo.id())->ready);  // a leader has no button to take that back
  odo.Ask(BrawlDALC::LEAVE);
  EXPECT_EQ(Join(), BrawlError::GONE);
}

TEST_F(BrawlHallTest, AllPayOrNobodyAndWhoRegroupsFirstLeads) {
  Gather();
  // A seat costs 2 seals, as the later count from 4 down to 2 shows, so one seal is too few and
  // the leader is told that a mate can't pay.
  Ledger(odo).Set(Money(CurrencyRef::CURRENCY_SEALS, 1));
  EXPECT_EQ(nela.Ask(BrawlDALC::START), BrawlError::MATE_CANT);
  Ledger(odo).Set(Money(CurrencyRef::CURRENCY_SEALS, 4));
  odo.Ask(BrawlDALC::READY, {{BRAWL_READY, false}});
  EXPECT_EQ(nela.Ask(BrawlDALC::START), BrawlError::NOT_READY);
  odo.Ask(BrawlDALC::READY, {{BRAWL_READY, true}});
  EXPECT_EQ(nela.Ask(BrawlDALC::START), 0);
  EXPECT_EQ(std::pair(nela.seals(), odo.seals()), std::pair(2, 2));
  EXPECT_TRUE(IsFighting(world, nela.id()) && IsFighting(world, odo.id()));

  odo.Ask(BrawlDALC::REJOIN);
  nela.Ask(BrawlDALC::REJOIN);
  // Members stand in the order of their return, so Odo, first back, takes the lead from Nela.
  EXPECT_THAT(room()->members(), testing::ElementsAre(odo.id(), nela.id()));
  EXPECT_EQ(room()->leader, odo.id());
}

TEST_F(BrawlHallTest, AHeroicBrawlTeachesMoreThanAPlainOne) {
  auto learned = [&](int difficulty) {
    Modifiers bonuses(BrawlOffer::Find(world, 1, 1, difficulty)->difficulty);
    return Spoils(world.books, world.random, 1).Battle({}, false, bonuses).exp;
  };
  // Difficulty 3 has to give half as much again as difficulty 1: 100 would become 150.
  EXPECT_EQ(learned(3), learned(1) * 3 / 2);
}

}  // namespace
