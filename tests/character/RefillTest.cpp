/*
 * Checks the counters of a hero that refill with time: energy, tickets and seals. SetUp sets the
 * game's limits and puts a Main with a CoroutineTimer in place; a test then gives a counter its
 * count, cooldown and milliseconds, and Seconds drives the frames that make it tick. Negative
 * milliseconds are time still to wait, positive ones time overdue.
 */
#include "character/model/Refill.h"

#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "character/model/slots/Runes.h"
#include "engine/scene/Loop.h"
#include "net/ServerConstants.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/support/GameVariables.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using testing::ElementsAre;

namespace {

struct RefillTest : testing::Test {
  void SetUp() override {
    SetGameVariables(R"(<energyMax>10</energyMax><energyGain>1</energyGain><energyIncrease>2</energyIncrease>
                        <ticketsMax>5</ticketsMax><ticketsGain>3</ticketsGain>
                        <ticketsCooldown>1500</ticketsCooldown><sealsMax>4</sealsMax><sealsGain>1</sealsGain>)");
    auto* object = engine::Object::New("timers");
    GameData::instance().main = main = object->Add<Main>();
    main->coroutineTimer = object->GetOrAdd<CoroutineTimer>();
    hero.level = 1;
    for (auto name : {"ENERGY_CHANGE", "ENERGY_MILLISECONDS_CHANGE", "ENERGY_SECONDS_CHANGE",
                      "TICKETS_CHANGE", "TICKETS_SECONDS_CHANGE"})
      hero.AddListener(name, &hero, [this, name] { heard.push_back(name); });
  }
  void TearDown() override {
    main->object()->Destroy();
    engine::Loop::Frame(0.02);
  }
  static void Seconds(double seconds) {
    // Steps of 0.1 don't add up exactly, so a test that counts events should stop between whole
    // seconds, as the first does at 2.5 and 3.5.
    for (int i = 0; i < seconds * 10; ++i) engine::Loop::Frame(0.1);
  }

  Main* main = nullptr;
  Character hero;
  std::vector<std::string> heard;
};

TEST_F(RefillTest, ComesBackWithTimeUntilNothingIsMissing) {
  hero.energy.Read({{CHARACTER_ENERGY, 9},
                    {CHARACTER_ENERGY_MILLISECONDS, int64_t{-3000}},
                    {CHARACTER_ENERGY_COOLDOWN, int64_t{60'000}}});
  EXPECT_EQ(hero.energy.seconds(), 3);
  heard.clear();
  Seconds(2.5);
  EXPECT_EQ(hero.energy, 9);
  EXPECT_THAT(heard, ElementsAre("ENERGY_SECONDS_CHANGE", "ENERGY_SECONDS_CHANGE"));
  heard.clear();
  Seconds(1);
  EXPECT_EQ(hero.energy, 10);
  // The third second brings the missing point. At 10 of 10 the timer rests, so the next two
  // seconds are silent.
  EXPECT_THAT(heard, ElementsAre("ENERGY_SECONDS_CHANGE", "ENERGY_CHANGE", "ENERGY_MILLISECONDS_CHANGE",
                                 "ENERGY_CHANGE"));
  heard.clear();
  Seconds(2);
  EXPECT_TRUE(heard.empty());
}

TEST_F(RefillTest, CatchesUpOnWhatWasDueLongAgo) {
  // At 125'000 the due point and two whole cooldowns of 60'000 have passed: 1 + 3 = 4. The maximum
  // of 10 cuts longer absences, but a count of 12 stays. -400 rounds to no wait, -600 to a second.
  // With a cooldown of 0 just the due point is added.
  struct {
    int has;
    int64_t offset, cooldown;
    int then;
  } cases[] = {{1, 0, 60'000, 2},   {1, 125'000, 60'000, 4}, {1, 9'000'000, 60'000, 10}, {10, 0, 60'000, 10},
               {12, 0, 60'000, 12}, {1, -400, 60'000, 2},    {1, -600, 60'000, 1},       {1, 125'000, 0, 2}};
  for (auto& c : cases) {
    hero.energy = c.has;
    hero.energy.cooldown = c.cooldown;
    // Comes last, as it adds the overdue points at once from the count and cooldown set above.
    hero.energy.setMilliseconds(c.offset);
    EXPECT_EQ(hero.energy, c.then) << c.has << " at " << c.offset;
  }
}

TEST_F(RefillTest, TakesNothingOfAGiftBeyondTheMost) {
  hero.energy.Read({{CHARACTER_ENERGY, 9}, {CHARACTER_ENERGY_MILLISECONDS, int64_t{-1000}}});
  hero.energy = 14;
  Seconds(2);
  EXPECT_EQ(hero.energy, 14);
}

TEST_F(RefillTest, TellsWhenAllWillBeThere) {
  hero.energy = 3;
  hero.energy.cooldown = 300'000;
  hero.energy.setMilliseconds(-20'000);
  hero.energy.Read({{CHARACTER_ENERGY_COOLDOWN, int64_t{0}}});  // says nothing
  // Seven points are missing: the first comes in 20 seconds, the other six take 300 each.
  EXPECT_EQ(hero.energy.getSecondsUntilRefill(), 20 + 6 * 300);
  hero.energy = 10;
  EXPECT_EQ(hero.energy.getSecondsUntilRefill(), 0);
}

TEST_F(RefillTest, TicketsAreEstimatedByTheGamesIntervalAndSealsNeverRoundUp) {
  hero.checkTimerChanges({{CHARACTER_TICKETS, 1},
                          {CHARACTER_TICKETS_MILLISECONDS, int64_t{-5600}},
                          {CHARACTER_TICKETS_COOLDOWN, int64_t{900'000}},
                          {CHARACTER_SEALS, 1},
                          {CHARACTER_SEALS_MILLISECONDS, int64_t{-5600}}});
  // 5.6 seconds round to 6 here, while seals cut them to 5. The record's cooldown of 900'000 would
  // add at least 900 seconds, so the 4 comes from ticketsCooldown.
  EXPECT_EQ(hero.tickets.getSecondsUntilRefill(), 6 + 4);
  EXPECT_EQ(hero.extraInfo.seals.seconds(), 5);
}

TEST_F(RefillTest, HoldsMoreForTheExperienced) {
  EXPECT_EQ(hero.energy.max(), 10);
  hero.level = 4;
  // Three levels above the first add 2 each: 10 + 6.
  EXPECT_EQ(hero.energy.max(), 16);
  EXPECT_EQ(hero.tickets.max(), 5);
}

TEST_F(RefillTest, StopsWithTheConnection) {
  hero.checkTimerChanges({{CHARACTER_TICKETS, 1}, {CHARACTER_TICKETS_MILLISECONDS, int64_t{-2000}}});
  hero.setShopRotationMilliseconds(-5000);
  hero.ClearTimers();
  heard.clear();
  Seconds(3);
  EXPECT_TRUE(heard.empty());
  // The ticket was due after two of the three seconds and must not have come.
  EXPECT_EQ(hero.tickets, 1);
  EXPECT_EQ(hero.shopRotationSeconds, 5);
}

}  // namespace
