/*
 * Checks how a hero's holdings are paid, refilled and raised. The ledger keeps its state in the
 * hero object it was given, so the tests change things through the ledger and compare the hero
 * himself. Time is stopped and then skipped, which makes the refills and boosts exact to the
 * millisecond.
 */
#include <gtest/gtest.h>

#include "character/model/Levels.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"

using namespace practice;
using namespace stelmaran::ServerConstants;

namespace {

struct LedgerTest : testing::Test {
  static constexpr int gold = CurrencyRef::CURRENCY_GOLD, tickets = CurrencyRef::CURRENCY_TICKETS;
  static Stack Scrap(int qty) { return {1, ItemRef::ITEM_TYPE_MATERIAL, qty}; }
  // Reads through a fresh ledger, so it sees what was really written to the hero.
  int Held(int currency) { return Ledger(world, hero).Count(currency, ItemRef::ITEM_TYPE_CURRENCY); }

  World world{"", "practice/world", 1};
  ServerObject hero = NewHero(world, 1, {{CHARACTER_NAME, "Nela"}});
  Ledger ledger{world, hero};
};

TEST_F(LedgerTest, PaysAllOrNothing) {
  ledger.Set(Money(gold, 100));
  ledger.Give({Scrap(3)});
  ServerObject before = hero;
  // The first cost could pay the scrap but lacks one gold. In the second each stack of 2 is
  // covered by the 3 held, but together they need 4. A negative cost would be a gift.
  for (auto [cost, error] : {std::pair<Stacks, int>{{Scrap(1), Money(gold, 101)}, 20},
                             {{Money(gold, 1), Scrap(2), Scrap(2)}, 129},
                             {{Money(gold, -5)}, 1}}) {
    EXPECT_EQ(ledger.Pay(cost).value_or(ServerObject()).GetInt(ERROR_CODE), error);
    EXPECT_EQ(hero, before);
  }
  EXPECT_FALSE(ledger.Pay({Money(gold, 100), Scrap(3)}));
  EXPECT_EQ(Held(gold), 0);
  // An item once held stays known after the last piece is spent.
  EXPECT_TRUE(ledger.Knows(1, ItemRef::ITEM_TYPE_MATERIAL));
}

TEST_F(LedgerTest, RefillsAndBoostsFollowTheClock) {
  using namespace std::chrono_literals;
  engine::WallClock::StopAt(engine::WallClock::Now());
  ledger.Pay({Money(tickets, 3)});
  ledger.StartBoost(15, 20 * 60'000);
  engine::WallClock::Skip(16min);
  // Ten less three leaves 7, and one refill after 15 minutes makes 8. The next is due at 30, so 14
  // minutes remain, sent as a negative number, and the boost of 20 minutes has 4 left.
  EXPECT_EQ(Held(tickets), 8);
  EXPECT_EQ(ledger.WithRefills().GetLong(CHARACTER_TICKETS_MILLISECONDS), -14 * 60'000);
  EXPECT_EQ(ledger.Boosts().at(0).GetLong(ITEM_MILLISECONDS), 4 * 60'000);
  engine::WallClock::Skip(10h);
  // Ten hours would bring 40 refills, but they stop at the full ten.
  EXPECT_EQ(Held(tickets), 10);
  EXPECT_TRUE(ledger.Boosts().empty());
}

TEST_F(LedgerTest, BearsSlipsInTheGameData) {
  using namespace std::chrono_literals;
  engine::WallClock::StopAt(engine::WallClock::Now());
  ledger.Pay({Money(tickets, 3)});
  // Dividing by this zero or multiplying the huge increase must neither crash nor overflow. The
  // tickets simply come out full.
  world.books.Variable("ticketsCooldown").text().set(0);
  world.books.Variable("energyIncrease").text().set(INT_MAX);
  hero.Put(CHARACTER_LEVEL, 30);
  engine::WallClock::Skip(1s);
  EXPECT_EQ(Held(tickets), 10);
}

TEST_F(LedgerTest, LevelsBringPointsAndFullEnergy) {
  // Emptied first, so the full energy below can only come from the rise in level.
  ledger.Set(Money(CurrencyRef::CURRENCY_ENERGY, 0));
  ledger.GainExp(stelmaran::Levels::getLevelExp(3));
  EXPECT_EQ(hero.GetInt(CHARACTER_LEVEL), 3);
  EXPECT_EQ(Held(CurrencyRef::CURRENCY_POINTS), 6);
  EXPECT_EQ(Held(CurrencyRef::CURRENCY_ENERGY), 54);
}

}  // namespace
