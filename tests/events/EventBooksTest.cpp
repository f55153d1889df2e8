/*
 * Loads small XML documents into the event books and checks what lookups in those books then
 * answer, from event dates and rewards to difficulty ranges and node unlocking. Where a book is
 * needed, the test converts its document first, since the static lookups that follow read the
 * converted book. The fixture loads two materials before that, because the reward items in the
 * documents refer to them by id. The books and the server clock are shared by the whole process,
 * and the fixture restores only the clock.
 */
#include <gmock/gmock.h>

#include "data/RarityBook.h"
#include "data/records/MaterialBookData.h"
#include "data/records/RarityBookData.h"
#include "data/records/RewardBookData.h"
#include "events/model/Difficulties.h"
#include "events/model/EventBooks.h"
#include "events/model/GvEEventZoneData.h"
#include "events/model/RewardBooks.h"
#include "items/model/goods/MaterialBook.h"
#include "tests/support/ConvertBook.h"

using namespace stelmaran;

namespace {

struct EventBooksTest : testing::Test {
  EventBooksTest() {
    // The rewards further down name materials 1 and 2, so both have to exist before any test body
    // converts its own book.
    Convert<&Books::materialBook>(MaterialBook::Init, R"(<data><material id="1"/><material id="2"/></data>)");
  }
  ~EventBooksTest() override { DateRef::serverDate = clock; }

  // "id×quantity" of each stack.
  static std::string Told(const ItemData::List& stacks) {
    // Each stack leaves a blank behind it, so two stacks read "1x2 2x1 " and an empty list reads
    // "". The expected strings must keep that last blank.
    std::string told;
    for (auto& stack : stacks) told += fmt::format("{}x{} ", stack.id(), stack.qty());
    return told;
  }
  // Copied while the fixture is built, before a test can replace the clock; the destructor writes
  // it back.
  std::function<DateRef::Date()> clock = DateRef::serverDate;
};

TEST_F(EventBooksTest, TheCalendarKnowsWhatRunsWhatComesAndWhatBeganLast) {
  Convert<&Books::PVPEventBook>(PvPEventBook::Init, R"(<data><events>
      <event id="1" startDate="2026-01-01 00:00:00" endDate="2026-01-10 00:00:00"/>
      <event id="2" startDate="2026-01-05 00:00:00" endDate="2026-01-15 00:00:00"/>
      <event id="3" startDate="2026-01-20 00:00:00" endDate="2026-01-25 00:00:00"/>
      <event id="4" startDate="2026-01-20 00:00:00" endDate="2026-01-22 00:00:00"/></events></data>)");
  // An id of 0 stands for no event. Both ends are exclusive: at its very start event 1 isn't
  // current yet, and on the 10th event 2 has taken over. On the 6th both run and the first listed
  // is current, while the previous one is 2, because that goes by the latest start and not by the
  // end. Events 3 and 4 start together, and the first listed wins both as next and as previous.
  struct {
    const char* now;
    int current, next, previous;
  } cases[] = {{"2026-01-01 00:00:00", 0, 2, 0},
               {"2026-01-06 00:00:00", 1, 3, 2},
               {"2026-01-10 00:00:00", 2, 3, 2},
               {"2026-01-17 00:00:00", 0, 3, 2},
               {"2026-02-01 00:00:00", 0, 0, 3}};
  auto id = [](const EventRef* event) { return event ? event->id : 0; };
  for (auto& c : cases) {
    // The lambda refers to a row of the local table, so it must not be called after this test
    // body; the fixture's destructor replaces it.
    DateRef::serverDate = [&] { return *Util::GetDateFromString(c.now); };
    EXPECT_EQ(id(PvPEventBook::GetCurrentEventRef()), c.current) << c.now;
    EXPECT_EQ(id(PvPEventBook::GetNextEventRef()), c.next) << c.now;
    EXPECT_EQ(id(PvPEventBook::GetPreviousEventRef()), c.previous) << c.now;
  }
}

TEST_F(EventBooksTest, ATeamHasRoomForAllWhomAHeroKnowsButNotForAMillion) {
  Convert<&Books::PVPEventBook>(
      PvPEventBook::Init,
      R"(<data><events><event id="1" slots="700"/><event id="2" slots="999999"/></events></data>)");
  // A size below the limit is taken as written, while 999999 is cut down to MOST_SLOTS instead of
  // being refused.
  EXPECT_EQ(PvPEventBook::Lookup(1)->teamRules.slots, 700);
  EXPECT_EQ(PvPEventBook::Lookup(2)->teamRules.slots, TeamRules::MOST_SLOTS);
}

TEST_F(EventBooksTest, AnEndOfARangeIsANumberOrLeftOut) {
  // A bound that is left out leaves its side open, so -7 lies within a range that only ends at 5.
  EXPECT_TRUE(EventRange::Read({}, "5").Holds(-7));
  // An empty string is not the same as a bound left out: it throws. So does "1st", which begins
  // with a digit, because the whole text must be a number.
  for (auto* bad : {"", "first", "1st"}) {
    EXPECT_THROW(EventRange::Read(bad, "5"), std::invalid_argument) << bad;
    EXPECT_THROW(EventRange::Read({}, bad), std::invalid_argument) << bad;
  }
}

TEST_F(EventBooksTest, RewardsComeFromTheEventOrFromEitherBook) {
  // The links are written "One" and "two" here but "one" and "TWO" where they are used, so the
  // lookup has to ignore case.
  std::string pools = R"(<pools><pool link="One"><item id="1" type="material"/></pool>
                                <pool link="two"><item id="2" type="material"/></pool></pools>)";
  Convert<&Books::rewardBook>(RewardBook::Init, ("<data>" + pools + R"(<rewards>
      <reward link="a"><ranks><rank min="1" max="5"><zonecomplete min="1" max="3"><pool link="one" qty="2"/></zonecomplete>
        <zonecomplete min="4" max="9"><pool link="one" qty="7"/></zonecomplete></rank></ranks></reward>
      <reward link="b"><ranks><rank min="1" max="5"><zonecomplete min="1" max="9"><pool link="two" qty="1"/></zonecomplete>
        </rank></ranks></reward></rewards></data>)")
                                                    .c_str());
  // This book sorts by tier first. Its rank has no lower bound and its pool no quantity, which
  // then counts as 1.
  Convert<&Books::eventRewardBook>(EventRewardBook::Init, ("<data>" + pools + R"(<rewards>
      <reward link="a"><tier min="2"><rank max="10"><pool link="TWO"/></rank></tier></reward></rewards></data>)")
                                                              .c_str());
  // The four events cover the sources of a reward: items written in the event itself, links into
  // RewardBook when no book is named, links into EventRewardBook, and an unknown book, which
  // yields nothing. A link such as "none" that matches no reward adds nothing either.
  Convert<&Books::riftEventBook>(RiftEventBook::Init, R"(<data><events>
      <event id="1"><rewards><ranks><reward min="1"><item id="1" type="material" qty="2"/></reward></ranks>
        <points><reward min="50"><item id="1" type="material" qty="3"/></reward></points></rewards></event>
      <event id="2"><segmented><ranksReward pool="A,b"/><pointsReward pool="none"/></segmented></event>
      <event id="3" book="EventRewardBook"><segmented><ranksReward pool="a"/><pointsReward pool="none"/></segmented></event>
      <event id="4" book="Other"><segmented><ranksReward pool="a"/><pointsReward pool="a"/></segmented></event>
      </events></data>)");
  // Event 1 with rank 1 and 50 points earns 2 and 3 of the same material, merged into one stack of
  // 5; rank 0 and 49 points miss both. Event 2 adds up "a" and "b": segment 3 gives 2 of material
  // 1, segment 4 gives 7, and segment 10 lies outside both. Event 3 needs segment 2, the lowest
  // tier of its book.
  struct {
    int event, segment, rank, points;
    const char* earned;
  } cases[] = {{1, 0, 1, 50, "1x5 "},    {1, 0, 0, 49, ""}, {2, 3, 5, 0, "1x2 2x1 "},
               {2, 4, 1, 0, "1x7 2x1 "}, {2, 10, 1, 0, ""}, {3, 2, 10, 0, "2x1 "},
               {3, 1, 10, 0, ""},        {4, 2, 1, 1, ""}};
  for (auto& c : cases)
    EXPECT_EQ(Told(RiftEventBook::Lookup(c.event)->getRewardItems(c.segment, c.rank, c.points)), c.earned)
        << "event " << c.event << ", segment " << c.segment;

  // Segments 2 and 3 fall into the same zone range and so give equal tables. Segment 4 has the
  // same ranks but 7 items instead of 2, so the comparison has to include the quantities.
  auto table = [](int zone) { return *RiftEventBook::Lookup(2)->getRankRewards(zone); };
  EXPECT_EQ(table(3), table(2));
  EXPECT_NE(table(3), table(4)) << "the same ranks earn more";
}

TEST_F(EventBooksTest, WhatIsNoNumberIsForgivenOnlyWhereABookAllowsIt) {
  // The text stops inside an open reward element; each document below adds its own rows and the
  // closing tags.
  const std::string pools =
      R"(<data><pools><pool link="p"><item id="1" type="material"/></pool></pools><rewards><reward link="a">)";
  Convert<&Books::rewardBook>(RewardBook::Init, (pools + R"(<ranks><rank min="" max="5">
      <zonecomplete min="1" max="9"><pool link="p" qty="2"/></zonecomplete></rank></ranks></reward></rewards></data>)")
                                                    .c_str());
  EventRewards table;
  // Adds the rows that hold for segment 1 to the table, which starts out empty.
  RewardBook::GetSegmentedRewardByLink("a")->AddRows(1, table);
  EXPECT_TRUE(table.getRewardRef(-3)) << "an empty bound is none";

  // Unlike the empty rank bound above, a quantity that is present must be a number; otherwise the
  // conversion never reports that it is done.
  for (auto [qty, sound] : {std::pair{"2", true}, {"", false}, {"two", false}}) {
    auto document = fmt::format(R"({}<tier><rank><pool link="p" qty="{}"/></rank></tier></reward></rewards></data>)",
                                pools, qty);
    // The steps of a conversion are taken one by one here, because the test has to see whether the
    // callback is reached.
    XMLBook::instance().eventRewardBook = RecordReader::Read<EventRewardBookData>(document);
    bool converted = false;
    auto convert = EventRewardBook::Init([&](float) { converted = true; });
    auto routine = engine::Routines::Start(&XMLBook::instance(), std::move(convert));
    // The conversion runs as a routine, so it needs frames to get on. A false flag says something
    // only after it has had time to finish.
    for (int frame = 0; frame < 5; ++frame) engine::Loop::Frame(1 / 60.);
    EXPECT_EQ(converted, sound) << qty;
  }
  XMLBook::Clear();
}

TEST_F(EventBooksTest, ADifficultyBelongsToTheHighestTierBelowIt) {
  Convert<&Books::gauntletEventBook>(GauntletEventBook::Init, R"(<data><tiers><tier id="1" difficulty="1"/>
      <tier id="2" difficulty="10"/><tier id="3" difficulty="20"/></tiers></data>)");
  // A tier begins at its own difficulty, so 9 still belongs to tier 1 and 10 to tier 2. Below the
  // first threshold the first tier is used, and the last tier has no upper end.
  for (auto [difficulty, tier] : {std::pair{0, 1}, {9, 1}, {10, 2}, {25, 3}})
    EXPECT_EQ(GauntletEventBook::GetDifficultyTier(difficulty)->id, tier);
}

TEST_F(EventBooksTest, DifficultiesAreOfferedInRangesOfOneRarity) {
  Convert<&Books::rarityBook>(RarityBook::Init, R"(<data><rarity id="1" link="a"/><rarity id="2" link="b"/>
      <rarity id="3" link="c"/></data>)");
  Convert<&Books::riftEventBook>(RiftEventBook::Init, R"(<data><tiers>
      <tier id="1" name="1" difficulty="1" rarity="a"/><tier id="2" name="1" difficulty="6" rarity="a"/>
      <tier id="3" name="2" difficulty="11" rarity="b"/><tier id="4" name="3" difficulty="21" rarity="c"/>
      </tiers></data>)");
  using Ranges = std::vector<EventRange>;
  auto ranges = [](int highest, int heroTier) {
    return Difficulties::Ranges(highest, heroTier, RiftEventBook::GetDifficultyTier);
  };
  // The ranges run from the hardest down, and the top one is cut at the highest open difficulty,
  // 25. The tiers from 1 and from 6 share rarity "a" and become one range, 1 to 10. For hero tier
  // 2 the range from 21 is joined to the one from 11. With nothing open there are no ranges.
  EXPECT_EQ(ranges(25, 3), (Ranges{{21, 25}, {11, 20}, {1, 10}}));
  EXPECT_EQ(ranges(25, 2), (Ranges{{11, 25}, {1, 10}}));
  EXPECT_EQ(ranges(0, 3), Ranges());
}

TEST_F(EventBooksTest, AnInvasionClimbsTiersOrWithSegmentedRewardsLevels) {
  Convert<&Books::invasionEventBook>(InvasionEventBook::Init, R"(<data>
      <levelPools><pool link="Steps"><level id="1" points="0"/><level id="2" points="16777217"/></pool></levelPools>
      <events><event id="1"><tier id="1" points="100"/><tier id="2" points="200"/><levels pool="steps"/></event>
      <event id="2"><segmented/><tier id="1"/><levels pool="STEPS"/></event></events></data>)");
  // Both events have tiers and a level pool, and the segmented element decides which of the two
  // counts: the plain event knows no levels and the segmented one no tiers.
  const InvasionEventRef &plain = *InvasionEventBook::Lookup(1), &segmented = *InvasionEventBook::Lookup(2);
  EXPECT_FALSE(plain.GetFirstTierRef());
  EXPECT_EQ(plain.GetTierRef(199)->id, 1);
  EXPECT_EQ(plain.GetLastTierRef()->id, 2);
  EXPECT_FALSE(plain.GetLastLevelRef());
  EXPECT_FALSE(segmented.GetLastTierRef());
  // 16777217 is the first whole number that a 32-bit float can't hold; it would round to 16777216.
  // Points kept as floats would therefore reach level 2 one point too early.
  EXPECT_EQ(segmented.GetLevelRef(16'777'216)->id, 1);
  EXPECT_EQ(segmented.GetLevelRef(16'777'217)->id, 2);
}

TEST_F(EventBooksTest, ANodeNeedsAllItsRequiredNodesAndOneOfItsOpeners) {
  Convert<&Books::GVEEventBook>(GvEEventBook::Init, R"(<data><zones><zone id="1"><nodes>
      <node id="0" points="10"/><node id="1" points="10"/><node id="2" points="10"/>
      <node id="3" requiredNodes="0,9" unlockNodes="1,2"/><node id="4" unlockNodes="9"/></nodes></zone></zones></data>)");
  // The points are listed by node id, and a node beyond the end of the list has none.
  auto open = [](int node, std::vector<int> points) {
    return GvEEventZoneData{nullptr, points}.nodeIsUnlocked(GvEEventBook::LookupZone(1)->getNodeRef(node));
  };
  EXPECT_TRUE(open(0, {}));
  // Node 3 needs node 0 complete and also node 1 or node 2. Here node 1 is one point short; in the
  // next case node 0 is, and the openers don't make up for it.
  EXPECT_FALSE(open(3, {10, 9}));
  EXPECT_FALSE(open(3, {9, 10, 10}));
  // Node 9 isn't on the map. As a required node it is passed over, but as the only opener of node
  // 4 it never opens it, so that node stays locked.
  EXPECT_TRUE(open(3, {10, 0, 10}));
  EXPECT_FALSE(open(4, {10, 10, 10}));

  const GvEZoneRef& map = *GvEEventBook::LookupZone(1);
  // This goes the other way round, from an opener to the nodes that name it. The pointers are
  // compared, so the result must refer to the book's own nodes.
  EXPECT_THAT(map.getUnlockNodes(*map.getNodeRef(2)), testing::ElementsAre(map.getNodeRef(3)));
  GvEEventZoneData progress;
  // Setting node 2 in an empty list fills the places before it with 0.
  progress.setNodePoints(2, 10);
  EXPECT_THAT(progress.nodePoints, testing::ElementsAre(0, 0, 10));
}

}  // namespace
