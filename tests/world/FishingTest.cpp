/*
 * Checks the fishing rules on a small book of one bar and two items, which the fixture converts
 * anew for each test: lookups, the cast meter, the bands of the bar and the darts of the fish. The
 * last test plays a fight in the real interface and watches how long it runs.
 */
#include <gmock/gmock.h>

#include "events/model/EventRef.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameStage.h"
#include "ui/framework/Sample.h"
#include "world/fishing/session/InstanceFishingCatchingScreen.h"
#include "world/fishing/session/InstanceFishingInterface.h"
#include "world/model/fishing/FishingRules.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct FishingTest : testing::Test {
  void SetUp() override {
    // The second item is bare on purpose: its "easy" doesn't match the bar "Easy", and it has no
    // speed.
    Convert<&XMLBook::fishingBook>(FishingBook::Init, R"(<data>
        <bars><bar link="Easy"><chance size="0.2" chance="0.9"/><chance size="1"/><chance size="0.5"/></bar></bars>
        <items><item id="7" speed="2" distance="30,30" bar="Easy"/><item id="3" bar="easy"/></items></data>)");
  }
};

TEST_F(FishingTest, TheBookKnowsItemsByPositionAndBarsByTheirExactLink) {
  // The argument is a position, so 7 finds nothing although an item has that id.
  EXPECT_EQ(FishingBook::LookupItem(0)->id, 7);
  EXPECT_EQ(FishingBook::LookupItem(7), nullptr);
  EXPECT_EQ(FishingBook::LookupItem(-1), nullptr);
  EXPECT_NE(FishingBook::LookupItem(0)->barRef, nullptr);
  EXPECT_EQ(FishingBook::LookupItem(1)->barRef, nullptr);
}

TEST_F(FishingTest, AContestNamesItsRankingInAnyCase) {
  for (auto [type, counted] : {std::pair{"Points", 70}, {"HIGHEST", 9}, {"longest", 9}}) {
    EventRef::Record raw;
    raw.type = type;
    EXPECT_EQ(FishingEventRef(raw).GetCurrentValue(9, 70), counted) << type;
  }
}

TEST_F(FishingTest, TheMeterGathersSpeedAndBounces) {
  // The step grows with the distance, 0.25 at 10 but 5.25 at 55. From 98 it would pass the end, so
  // it is held at 100 and the direction turns.
  for (auto [from, to] : {std::pair{10.f, 10.25f}, {55, 60.25f}, {98, 100}}) {
    CastMeter meter{10, 100, from};
    meter.Advance(1);
    EXPECT_FLOAT_EQ(meter.distance, to);
    EXPECT_EQ(meter.increase, to < 100);
  }
  EXPECT_EQ((CastMeter{10, 100, 42.5f}.GetDistance()), 42);
  // A range without width counts as full, where a plain division would be by zero.
  CastMeter stuck{10, 10};
  stuck.Advance(1);
  EXPECT_EQ(stuck.GetDistance(), 10);
  EXPECT_EQ(stuck.GetPerc(), 1);
}

TEST_F(FishingTest, NarrowBandsLieOnTopAndKeepTheirNumbers) {
  // Wider bands are cut into two side pieces that reach 3 under the narrower one. The half band
  // spans 100, from -50 to 50; its right piece runs from 17 to 50, so its centre is 33.5 and its
  // width 33.
  auto tabs = LayOutBands(FishingBook::LookupBar("Easy")->chances, 200);
  std::vector<std::pair<float, float>> pieces;
  for (auto& tab : tabs) pieces.emplace_back(tab.centre, tab.width);
  EXPECT_THAT(pieces,
              ElementsAre(Pair(-73.5, 53), Pair(73.5, 53), Pair(-33.5, 33), Pair(33.5, 33), Pair(0, 40)));
  for (auto [x, band] : {std::pair{0.f, 0}, {39, 0}, {-41, 2}, {66, 2}, {-126, 1}})
    EXPECT_EQ(GetTabByPosition(tabs, x)->chance->id, band) << x;
  EXPECT_EQ(GetTabByPosition(tabs, 127), nullptr);
}

TEST_F(FishingTest, AFishKeepsOffTheEdgesAndTiresInNineMoves) {
  FishDarts darts{FishingBook::LookupItem(0), 400};
  for (int i = 0; i < 20; ++i) {
    // On a bar of 400 the targets stay 15 from either end.
    EXPECT_EQ(darts.Next(5)->to, 15);
    EXPECT_EQ(darts.Next(395)->to, 385);
  }
  EXPECT_EQ(darts.Next(200)->seconds, 0.5f);
  darts.StartCapture();
  int moves = 0;
  // Once the capture starts, Next yields nine of the shortest moves and then nothing, which ends
  // the loop.
  for (; auto move = darts.Next(200); ++moves) EXPECT_EQ(move->seconds, FishDarts::DURATION_MIN);
  EXPECT_EQ(moves, 9);
}

TEST_F(FishingTest, AFishWithoutSpeedStillEndsItsMoves) {
  EXPECT_EQ((FishDarts{FishingBook::LookupItem(1), 400}.Next(200)->seconds), FishDarts::DURATION_MIN);
}

struct PierTest : GameStage {};

TEST_F(PierTest, AFightLastsAsLongAsTheFishWants) {
  Sample::All().at("InstanceFishingInterface")(*windows);
  auto& pier = *engine::Scene::FindComponent<InstanceFishingInterface>();
  auto fights = [&] { return pier.object()->GetBelow<InstanceFishingCatchingScreen>() != nullptr; };
  // A copy, so the book's item keeps its own time; itemRef points to it throughout the fight.
  FishingItemRef stubborn = *FishingBook::LookupItem(1);
  stubborn.time = 60;
  pier.GetPlayer()->fishingData->itemRef = &stubborn;
  pier.DoFishingCasting();
  pier.DoCast(100);
  pier.DoFishingCatchStart();
  Pass(55);
  EXPECT_TRUE(fights());
  Pass(60);
  EXPECT_FALSE(fights()) << "but nobody waits for ever for what came of it";
}

}  // namespace
