/*
 * Tests how a hero's boosters follow the server's lists, run out and are asked for again. A test
 * sends a request through Ask, which checks it and then dispatches the reply by hand, and lets
 * time pass with Minutes, which returns what was sent meanwhile. BOOSTER_CHANGED is collected in
 * heard: a booster for one that ended, null for a changed list.
 */
#include "character/model/CharacterBoosters.h"

#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "data/records/MaterialBookData.h"
#include "items/model/goods/BoosterBook.h"
#include "items/model/goods/MaterialBook.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Hero.h"
#include "startup/Main.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;
using testing::ElementsAre;

namespace {

struct CharacterBoostersTest : testing::Test {
  void SetUp() override {
    Convert<&Books::materialBook>(MaterialBook::Init, "<data><material id='1'/></data>");
    // The cosmetic names material 9, which the material book lacks, so that a missing item can be
    // seen to drop out.
    Convert<&Books::boosterBook>(BoosterBook::Init, R"(<data><boosters>
      <booster id="1"><item id="1" type="material" qty="3"/><cosmetic id="9" type="material" qty="1"/></booster>
      <booster id="2"/></boosters></data>)");
    first = BoosterBook::Lookup(1), second = BoosterBook::Lookup(2);
    main = engine::Object::New("timers")->Add<Main>();
    hero.BOOSTER_CHANGED.Add(&hero, [this](const BoosterRef* ended) { heard.push_back(ended); });
  }
  void TearDown() override { main->object()->Destroy(); }

  static ServerObject Entry(int id) {
    return {{BOOSTER_ID, id}, {BOOSTER_START_DATE, "2031-01-01 00:00:00"}};
  }
  // The end counts from the server's clock, so negative minutes make a booster that is already
  // over when it arrives.
  static ServerObject Ending(int id, int minutes) {
    return Entry(id).Put(BOOSTER_END_DATE, practice::Date(ServerExtension::instance().GetDate() +
                                                          std::chrono::minutes(minutes)));
  }
  static void Answer(const ServerObject& reply) {
    CharacterDALC::instance().dispatch(CharacterDALC::REQUEST_CURRENT_BOOSTERS, reply);
  }
  void Ask(const ServerObject& reply) {
    EXPECT_EQ(sent.By([&] { hero.GetCurrentBoosters(); }),
              Sent(CHARACTER_DALC, CharacterDALC::REQUEST_CURRENT_BOOSTERS));
    Answer(reply);
  }
  // A frame is 0.1 seconds, so a minute takes 600 frames and Minutes(1.2) runs 720.
  Sent Minutes(double minutes) {
    return sent.By([&] {
      for (int i = 0; i < minutes * 600; ++i) engine::Loop::Frame(0.1);
    });
  }

  SentRequests sent;
  Main* main = nullptr;
  Character hero;
  const BoosterRef *first = nullptr, *second = nullptr;
  std::vector<const BoosterRef*> heard;
};

TEST_F(CharacterBoostersTest, AreThoseOfTheBookWithTheServersDates) {
  // Id 77 isn't in the book and the empty object has no id, so neither gets in; the others keep
  // the server's order, 2 before 1. Booster 1 comes twice, with an end among the active ones and
  // without it among the passive ones.
  Ask({{ACTIVE_BOOSTERS, std::vector{Entry(2), Entry(77), ServerObject(), Ending(1, 5)}},
       {PASSIVE_BOOSTERS, std::vector{Entry(1)}}});
  EXPECT_THAT(hero.activeBoosters, ElementsAre(second, first));
  EXPECT_THAT(hero.passiveBoosters, ElementsAre(first));
  EXPECT_TRUE(first->startDate() && first->endDate()) << "an entry without an end leaves the one that it has";
  EXPECT_TRUE(hero.GetTimerForBoosterRef(*first) && !hero.GetTimerForBoosterRef(*second));
  EXPECT_TRUE(first->items.at(0).Equals({MaterialBook::Lookup(1), 3}));
  EXPECT_TRUE(first->cosmetics.empty()) << "there is no such item";

  Answer({});  // to nobody's question
  Ask({{ERROR_CODE, 1}});
  // Neither the reply that nobody asked for nor the error touches the lists, so heard still has
  // just the null from the first reply.
  EXPECT_EQ(hero.activeBoosters.size(), 2);
  EXPECT_THAT(heard, ElementsAre(nullptr));
  Ask({});
  EXPECT_TRUE(hero.activeBoosters.empty() && hero.passiveBoosters.empty());
}

TEST_F(CharacterBoostersTest, AreAskedForAgainWhenOneEnds) {
  Ask({{ACTIVE_BOOSTERS, std::vector{Ending(1, 2)}}});
  Ask({{ACTIVE_BOOSTERS, std::vector{Ending(1, 4)}}});  // it keeps its first timer
  heard.clear();
  EXPECT_EQ(Minutes(1), Sent());
  // After 2.2 minutes the timer set by the first reply has run out, although the second reply
  // moved the end to minute 4.
  EXPECT_EQ(Minutes(1.2), Sent(CHARACTER_DALC, CharacterDALC::REQUEST_CURRENT_BOOSTERS));
  EXPECT_FALSE(hero.GetTimerForBoosterRef(*first));
  Answer({});
  // Goes past minute 4 as well, to show that the later date doesn't announce the same end a second
  // time.
  Minutes(2);
  EXPECT_THAT(heard, ElementsAre(first, nullptr));

  Ask({{ACTIVE_BOOSTERS, std::vector{Ending(1, -1)}}});
  EXPECT_EQ(sent.By([] { engine::Loop::Frame(0.5); }), Sent()) << "the server is left in peace for a second";
  EXPECT_EQ(sent.By([] { engine::Loop::Frame(0.6); }),
            Sent(CHARACTER_DALC, CharacterDALC::REQUEST_CURRENT_BOOSTERS));
}

TEST_F(CharacterBoostersTest, LeaveWhenTheyAreOverWhateverTheServerRefuses) {
  Ask({{ACTIVE_BOOSTERS, std::vector{Entry(2), Ending(1, 1)}}});
  Ask({{ACTIVE_BOOSTERS, std::vector{Entry(2), Ending(1, 3)}}});  // prolonged
  heard.clear();
  // The timer still runs out after 1 minute, but the end is now at minute 3, so the booster
  // outlasts the first refusal. At minute 3.2 it is over and leaves although the server refuses
  // again; booster 2 has no end and stays.
  EXPECT_EQ(Minutes(1.2), Sent(CHARACTER_DALC, CharacterDALC::REQUEST_CURRENT_BOOSTERS));
  Answer({{ERROR_CODE, 1}});
  EXPECT_THAT(hero.activeBoosters, ElementsAre(second, first));
  EXPECT_EQ(Minutes(2), Sent(CHARACTER_DALC, CharacterDALC::REQUEST_CURRENT_BOOSTERS));
  Answer({{ERROR_CODE, 1}});
  EXPECT_THAT(hero.activeBoosters, ElementsAre(second));
  EXPECT_THAT(heard, ElementsAre(first, first, nullptr));
}

}  // namespace
