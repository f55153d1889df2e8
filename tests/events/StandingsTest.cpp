/*
 * Checks the calculations behind event standings without a window or a hero: which values of a
 * reply each event type takes, which difficulty is chosen first, and how dots are spread along a
 * path.
 */
#include <gtest/gtest.h>

#include "events/model/EventMode.h"
#include "events/model/GvEEventZoneData.h"

using namespace stelmaran;
using namespace ServerConstants;

TEST(StandingsTest, AModeReadsOnlyItsOwnValues) {
  // The reply holds values for several modes at once, so one that a mode wrongly reads shows up in
  // place of the -1 for unread fields.
  ServerObject reply{{EVENT_RANK, 12},
                     {EVENT_POINTS, 340},
                     {EVENT_HIGHEST, 7},
                     {EVENT_GUILD_RANK, 2},
                     {INVASION_EVENT_COMMUNITY_POINTS, int64_t{1} << 40}};
  auto of = [&](int type) { return EventCharacterData::fromServerObject(reply.Put(EVENT_TYPE, type)); };
  EXPECT_EQ(of(EventRef::EVENT_TYPE_PVP).highest, -1);
  EXPECT_EQ(of(EventRef::EVENT_TYPE_GAUNTLET).highest, 7);
  EXPECT_EQ(of(EventRef::EVENT_TYPE_GAUNTLET).guildRank, -1);
  EXPECT_EQ(of(EventRef::EVENT_TYPE_GVE).guildRank, 2);
  // 2^40 doesn't fit into 32 bits, so a narrower type anywhere on the way would show here.
  EXPECT_EQ(of(EventRef::EVENT_TYPE_INVASION).communityPoints, int64_t{1} << 40);
  reply.Put(EVENT_DIFFICULTY, 9);
  for (const EventMode& mode : EventMode::All())
    EXPECT_EQ(of(mode.eventType).difficulty, mode.difficulty.getter ? 9 : -1) << mode.name;
}

TEST(StandingsTest, TheDifficultyToBeginWith) {
  constexpr int rift = EventRef::EVENT_TYPE_RIFT, gauntlet = EventRef::EVENT_TYPE_GAUNTLET,
                invasion = EventRef::EVENT_TYPE_INVASION;
  struct Case {
    int type, points, open, stored, preferred;
  };
  // With 5 points the rift stays at its stored 3, and the invasion, with nothing stored, takes the
  // open 7. Without points the types part ways: from the same open 25 and stored 30 the rift gets
  // 23 and the gauntlet 28.
  for (auto [type, points, open, stored, preferred] : {Case{rift, 0, 40, 0, 10},
                                                       {gauntlet, 0, 40, 0, 10},
                                                       {rift, 0, 25, 30, 23},
                                                       {gauntlet, 0, 25, 30, 28},
                                                       {rift, 5, 25, 3, 3},
                                                       {invasion, 0, 7, 3, 5},
                                                       {invasion, 5, 7, 0, 7}})
    EXPECT_EQ(EventMode::Of(type).preferredDifficulty({.points = points, .difficulty = open}, stored, 12),
              preferred);
  // The steps go down from 60 in tens; 40 would already lie below the lower end, 41.
  EXPECT_EQ(Difficulties::Steps({41, 60}, 13), (std::vector{60, 50}));
}

TEST(StandingsTest, DotsKeepTheirDistanceAroundCorners) {
  EXPECT_EQ(DotsAlong({{0, 0}, {10, 0}}).size(), 1u);
  EXPECT_EQ(DotsAlong({{0, 0}, {100, 0}}).size(), 6u);
  auto dots = DotsAlong({{0, 0}, {30, 0}, {30, 30}});
  ASSERT_EQ(dots.size(), 3u);
  // The third dot lies 44 along the path: 30 to the corner and 14 beyond it. The distance is
  // carried round the corner and doesn't start anew there.
  EXPECT_NEAR(dots[2].y, 14, 0.01);
}
