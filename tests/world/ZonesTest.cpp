/*
 * Tests how a player's progress opens the nodes of zones. Each test gets a small book of dungeons
 * and zones, loaded into the global DungeonBook and ZoneBook, and a fresh Zones. Wins are then
 * added one by one, or a whole progress is read from a server object, and its answers are compared
 * with what the book demands.
 */
#include <gmock/gmock.h>

#include "dungeon/model/DungeonBook.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/TinyCampaign.h"

using namespace stelmaran;
using namespace ServerConstants;
using testing::ElementsAre;

namespace {

struct ZonesTest : testing::Test {
  void SetUp() override {
    Convert<&XMLBook::dungeonBook>(DungeonBook::Init, R"(<data><dungeon link="road" statMult="3.75"/>
        <dungeon link="cave" statMult="9"/></data>)");
    SetZones({R"(<zone starter="true"><notification type="Complete"/><nodes>
        <node id="1"><difficulties><difficulty type="normal" dungeon="road" energy="4"/></difficulties></node>
        <node id="2" requiredNodes="1,99" repeatable="true"><difficulties>
          <difficulty type="normal" dungeon="cave" slots="3" allowFriends="false"/>
          <difficulty type="HARD" dungeon="cave" slots="4" size="2" requiredDifficulties="normal"/>
        </difficulties></node>
        <node id="3" unlockNodes="1,2"/>
        <node id="4" unlockNodes="99"/>
        <node id="5" requiredStars="2" completeZone="true"/></nodes></zone>)",
              R"(<zone requiredZones="1"><nodes><node id="1" repeatable="true">
        <difficulties><difficulty type="normal"/></difficulties></node></nodes></zone>)"});
  }
  // ZoneBook is global, so the zones are emptied for the tests that follow.
  void TearDown() override { SetZones({}); }

  static const ZoneNodeDifficultyRef& Way(int zone, int node, int mode = 0) {
    return ZoneBook::LookupNode(zone, node)->difficulties.at(mode);
  }
  std::vector<int> OpenNodes() const {
    std::vector<int> open;
    for (const auto& node : ZoneBook::Lookup(1)->nodes)
      if (progress.nodeIsUnlocked(&node)) open.push_back(node.nodeID);
    return open;
  }

  Zones progress;
};

TEST_F(ZonesTest, ReadsItsDocuments) {
  EXPECT_TRUE(Way(1, 1).teamRules.matches({1, 1, true, true, true}));
  // Without a size attribute the size equals the slots, here 3; the harder way sets 2 beside its 4
  // slots.
  EXPECT_TRUE(Way(1, 2).teamRules.matches({3, 3, true, false, true}));
  EXPECT_EQ(Way(1, 2, 1).teamRules.size, 2);
  EXPECT_EQ(Way(1, 2, 1).difficultyRef->id, 1);
  EXPECT_EQ(Way(1, 1).energy, 4);
  // Only node 2 is repeatable, and each of its two difficulties is worth a star; node 1 gives
  // none.
  EXPECT_EQ(ZoneBook::GetStarterZone()->getStarCount(), 2);
  EXPECT_FALSE(ZoneBook::Lookup(1)->getNotificationByType(ZoneNotification::TYPE_COMPLETE))
      << "as it is written";
  EXPECT_EQ(ZoneBook::GetDungeonZoneNodeDifficultyRef(*DungeonBook::LookupLink("cave")), &Way(1, 2));

  using Point = engine::Vector2;
  EXPECT_THAT(ZoneNodePathRef(1, 1, "10,20:30,40").points, ElementsAre(Point{10, 20}, Point{30, 40}));
  // In this notation commas part the points and colons the coordinates, so of 10, 20:30 and 40
  // only the middle one is a whole pair.
  EXPECT_THAT(ZoneNodePathRef(1, 1, "10,20:30,40", ZoneNodePathRef::Notation::event).points,
              ElementsAre(Point{20, 30}));
}

TEST_F(ZonesTest, OpensNodeAfterNode) {
  EXPECT_THAT(OpenNodes(), ElementsAre(1));
  WinNode(progress, 1, 1);
  // Node 1 alone opens both: node 2 in spite of the unknown 99, node 3 though 2 isn't won yet.
  // Node 4 waits for 99 alone and stays shut.
  EXPECT_THAT(OpenNodes(), ElementsAre(2, 3)) << "a flag closes behind the hero";
  EXPECT_FALSE(progress.nodeDifficultyIsUnlocked(Way(1, 2, 1)));
  WinNode(progress, 1, 2);
  EXPECT_TRUE(progress.nodeDifficultyIsUnlocked(Way(1, 2, 1)));
  EXPECT_THAT(OpenNodes(), ElementsAre(2, 3)) << "one star is too few";
  WinNode(progress, 1, 2, 1);
  EXPECT_THAT(OpenNodes(), ElementsAre(2, 3, 5));
  // The road of node 1 has 3.75, cut to 3; the cave's 9 belongs to a repeatable node.
  EXPECT_EQ(progress.getHighestMultFlagUnlocked(), 3) << "only flags count";

  EXPECT_FALSE(progress.nodeDifficultyIsUnlocked(Way(2, 1)));
  WinNode(progress, 1, 5);
  EXPECT_TRUE(progress.nodeDifficultyIsUnlocked(Way(2, 1)));
  WinNode(progress, 2, 1);
  EXPECT_EQ(progress.getTotalStars(), 3);
  EXPECT_EQ(progress.getHighestCompletedZoneID(), 1) << "no node completes the second";
  EXPECT_EQ(progress.getZoneCompleteCount(), 2) << "once for each mode";
}

TEST_F(ZonesTest, AHarderWinGivesAStarAndCompletesNothing) {
  // The counts are indexed by node id, so the 4 at index 2 belongs to node 2; four wins still give
  // one star.
  auto entry = [](int zone, int mode) {
    return ServerObject{
        {ZONE_ID, zone}, {ZONE_DIFFICULTY, mode}, {ZONE_NODE_COMPLETES, std::vector{0, 0, 4}}};
  };
  progress = Zones::fromServerObject({{CHARACTER_ZONES, std::vector{entry(1, 1), entry(7, 0), entry(1, 9)}}});
  EXPECT_EQ(progress.zones.size(), 1u) << "what the book lacks is left out";
  EXPECT_EQ(progress.getNodeStars(ZoneBook::LookupNode(1, 2)), 1);
  EXPECT_FALSE(progress.nodeIsCompleted(ZoneBook::LookupNode(1, 2)));
}

}  // namespace
