/*
 * Drives raid, zone, leaderboard, news and voting windows on a MenuStage, with the tests playing
 * the server. A test fills the books from inline XML, opens a window, lets it settle, and presses
 * buttons by object name. Replies are dispatched by hand through the DALC singletons, so their
 * order, their absence or their errors can be chosen freely. The checks then read the window's
 * objects, the hero, or the request caught by SentRequests.
 */
#include <gmock/gmock.h>

#include "companions/familiars/FamiliarPlaces.h"
#include "core/analytics/AnalyticsSources.h"
#include "events/boards/LeaderboardWindow.h"
#include "events/model/PlayerVotingBook.h"
#include "events/model/RaidBook.h"
#include "events/raid/RaidDifficultyWindow.h"
#include "events/voting/PlayerVotingWindow.h"
#include "net/areas/GameDALC.h"
#include "net/areas/LeaderboardDALC.h"
#include "store/model/NewsBook.h"
#include "store/promo/NewsWindow.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/MenuStage.h"
#include "tests/support/SentRequests.h"
#include "tests/support/TinyCampaign.h"
#include "world/zones/node/ZoneNodeWindows.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using enum ServerExtension::Area;

namespace {

struct RaidsAndBoardsTest : MenuStage {
  // Raid 1 is locked, and 5 lies beyond the size of the book.
  static void SetRaids() {
    SetPlainZones(1);
    // Raid 2 has two difficulties: HARD costs 2 shards and names no slots, while the second one
    // has a type that matches no mode.
    Convert<&Books::raidBook>(RaidBook::Init, R"(<data><raid id="1" name="Locked" requiredZone="1"/>
        <raid id="5" name="Beyond"/><raid id="3" name="Third" textColor="ff8800"/>
        <raid id="2" name="Second" requiredZone="9"><difficulties>
          <difficulty type="HARD" shards="2"/><difficulty type="unheard-of" slots="4"/></difficulties></raid></data>)");
  }
  static void Press(std::string_view button) { Named(button)->Get<Button>()->Click(); }
  static std::string TextOf(std::string_view name) { return Named(name)->Get<Text>()->text; }
  // Tests compare this with an earlier reading, so they don't depend on where the counter starts.
  static auto played() { return hero().analytics().getValue(AnalyticsHero::DUNGEONS_PLAYED); }
};

TEST_F(RaidsAndBoardsTest, TheCarouselOffersWhatIsUnlockedAndRemembersTheLastSummoned) {
  SetRaids();
  // The stored choice has to be set before the window is made, because it decides which page is in
  // front.
  Device().SetRaidSelected(3);
  auto* pager = windows->NewRaidWindow()->object()->GetBelow<PromoPager>();
  Settle();
  // Raid 1 is held back by zone 1 and raid 5 is dropped, which leaves 3 and 2. That raid 2 asks
  // for zone 9 doesn't keep it off the carousel.
  EXPECT_EQ(pager->pageCount(), 2);
  EXPECT_EQ(TextOf("titleTxt"), "<color=#ff8800>Third</color>");
  pager->ScrollChangePage(1);
  Press("summonBtn");
  EXPECT_EQ(Device().GetRaidSelected(), 2);
  EXPECT_TRUE(windows->HasDialogByClass("RaidDifficultyWindow"));
}

TEST_F(RaidsAndBoardsTest, ARaidForOneIsEnteredAtOnceAndARefusalStillTellsTheShards) {
  SetRaids();
  SentRequests sent;
  const RaidRef* raid = RaidBook::LookUp(2);
  // Pointers are compared, so the difficulty must lead back to the very raid that the book holds;
  // a link to a copy made while reading would fail here.
  EXPECT_EQ(raid->getLastDifficultyRef()->getRaidRef(), raid);
  windows->NewRaidDifficultyWindow(2);
  Settle();
  EXPECT_FALSE(Named("secondTile")->activeSelf()) << "its mode is unknown";
  EXPECT_FALSE(Named("thirdTile")->activeSelf());

  auto before = played();
  // With no slots named, the team is the hero alone, and the request goes out on the first press
  // without a step for choosing teammates.
  std::vector<ServerObject> alone{{{TEAMMATE_ID, hero().id}, {TEAMMATE_TYPE, 1}, {TEAMMATE_ARMORY_ID, -1.f}}};
  EXPECT_EQ(sent.By([] { Press("playBtn"); }),
            Sent(GAME_DALC, GameDALC::ENTER_RAID, {{RAID_ID, 2}, {RAID_DIFFICULTY, 1}, {TEAMMATES, alone}}));
  // The error comes with the shards that are left, and these must be taken over although the run
  // itself isn't counted.
  GameDALC::instance().dispatch(GameDALC::ENTER_RAID, {{ERROR_CODE, 1}, {CHARACTER_SHARDS, 3}});
  EXPECT_EQ(hero().shards, 3);
  EXPECT_EQ(played(), before);
  Press("playBtn");
  GameDALC::instance().dispatch(GameDALC::ENTER_RAID, {{CHARACTER_SHARDS, 1}});
  EXPECT_EQ(hero().shards, 1);
  EXPECT_EQ(TextOf("txtShards"), "2") << "not enough for another one, but a price has one colour";
  EXPECT_EQ(played(), before + 1);
}

TEST_F(RaidsAndBoardsTest, ARunCountsAlsoWhenItIsPushedBeforeTheReply) {
  windows->NewZoneNodeWindow(*ZoneBook::LookupNode(1, 1));
  Settle();
  // Read before the press, so the check holds whether the press or the reply does the counting, as
  // long as just one of them does.
  auto before = played();
  Press("enterBtn");
  // The window that asked is gone when the reply arrives, so the count can't depend on that window
  // being alive.
  windows->ClearAllWindows();
  Settle();
  GameDALC::instance().dispatch(GameDALC::ENTER_ZONE_NODE, {});
  EXPECT_EQ(played(), before + 1);
}

TEST_F(RaidsAndBoardsTest, AFamiliarsRaidOpensOnceItsZoneIsCompleted) {
  SetRaids();
  auto places = FamiliarPlace::listFromServerObject(
      {{FAMILIAR_ZONES, std::vector{ServerObject{{BATTLE_TYPE, 4}, {ZONE_ID, 1}}}}});
  places.at(0).Visit();
  EXPECT_THAT(Told(), testing::HasSubstr("first complete"));
  // The same place is visited again without being rebuilt, so it has to look at the hero's zones
  // on each visit and not keep its first answer.
  WinNode(hero().zones, 1);
  places[0].Visit();
  EXPECT_TRUE(windows->HasDialogByClass("RaidDifficultyWindow"));
}

TEST_F(RaidsAndBoardsTest, ABoardShowsOnlyTheLastReplyThatNamesIt) {
  auto* window = windows->NewLeaderboardWindow();
  auto* list = window->object()->GetBelow<RankList>();
  auto reply = [](int board, size_t rows) {
    LeaderboardDALC::instance().dispatch(
        LeaderboardDALC::GET_LIST,
        {{LEADERBOARD_ID, board},
         {LEADERBOARD_LIST, std::vector(rows, ServerObject{{LEADERBOARD_RANK, 9}})}});
  };
  window->ShowBoard(1);
  window->ShowBoard(0);
  // Rows replace the earlier ones and don't add up: 2 and then 3 rows for board 0 end as 3, not 5,
  // and the 5 rows of board 1 in between leave no trace.
  reply(0, 2), reply(1, 5), reply(0, 3);
  EXPECT_EQ(list->Data.Count(), 3);

  window->ShowBoard(2);
  reply(0, 3);
  EXPECT_TRUE(Named("loadingIcon")->activeSelf());
  // This error names no board, which reads as board 0 while board 2 is awaited. It is therefore
  // passed over: the loading goes on and the player is told nothing.
  LeaderboardDALC::instance().dispatch(LeaderboardDALC::GET_LIST, {{ERROR_CODE, 210}});
  EXPECT_TRUE(Named("loadingIcon")->activeSelf());
  EXPECT_EQ(Told(), "");

  window->ShowBoard(0);
  LeaderboardDALC::instance().dispatch(LeaderboardDALC::GET_LIST, {});  // a server may leave out zeros
  EXPECT_FALSE(Named("loadingIcon")->activeSelf());
}

// The promo has its page although no vote is active, so it is the click that must find this out
// and answer with a message.
TEST_F(RaidsAndBoardsTest, TheNewsOfAVoteSaysThatNoneIsRunning) {
  hero().level = 10;
  Convert<&Books::newsBook>(NewsBook::Init,
                            R"(<data><promos><promo id="1" type="playervoting"/></promos></data>)");
  auto* pager = windows->NewNewsWindow()->object()->GetBelow<PromoPager>();
  Settle();
  pager->object()->GetBelow<Button>()->Click();
  EXPECT_EQ(Told(), Language::GetString("voting_no_active_voting"));
  EXPECT_FALSE(windows->HasDialogByClass("PlayerVotingWindow"));
}

TEST_F(RaidsAndBoardsTest, ABallotKeepsTheLastVoteForEachPosition) {
  PlayerVotingBook::activeVoting = true;
  PlayerVotingWindow::OpenIfActive(*windows);
  // The flag is static and would outlive this test. It matters for opening only, so it can be
  // cleared once the window is there.
  PlayerVotingBook::activeVoting = false;
  auto* window = engine::Scene::FindComponent<PlayerVotingWindow>();
  Settle();
  // Until the votes have arrived the window refuses to go back; the reply below is what releases
  // it.
  EXPECT_FALSE(window->DoBack());
  auto vote = [](int position, int hero) {
    return ServerObject{{PV_POSITION_ID, position}, {PV_CANDIDATE_ID, hero}};
  };
  PlayerVotingDALC::instance().dispatch(
      PlayerVotingDALC::GET_VOTES, {{PV_GETCHARVOTES_ID, std::vector{vote(4, 7), vote(2, 7), vote(4, 8)}}});
  // Position 4 comes twice, and the later candidate 8 replaces 7. Candidate 7 stays at position 2,
  // since entries are told apart by position and not by candidate.
  EXPECT_EQ(window->votesCasted, (std::map<int, int>{{2, 7}, {4, 8}}));
  EXPECT_TRUE(window->DoBack());
}

}  // namespace
