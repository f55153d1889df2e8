/*
 * Puts the requests of the timed events, the arena's above all, straight to Answers::To and checks
 * offers, prices, refusals, loot and votes. Give shapes the hero with the lines that SetUp reads,
 * and Ask sends the hero alone, at the plain cost if no other is named. An arena round goes in a
 * fixed order: enter for an offer, then battle one of its targets or flee, and ask for the results
 * before the history.
 */
#include <gmock/gmock.h>

#include "character/model/teams/TeammateData.h"
#include "core/ErrorCode.h"
#include "events/model/EventRef.h"
#include "net/areas/BattleDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/LeaderboardDALC.h"
#include "practice/Answers.h"
#include "practice/Hero.h"
#include "practice/SampleAccounts.h"
#include "practice/SetUp.h"
#include "practice/battle/Fight.h"
#include "practice/events/Event.h"

using namespace practice;
using namespace stelmaran::ServerConstants;

namespace {

struct EventAnswersTest : testing::Test {
  using Areas = stelmaran::ServerExtension;
  using PvP = stelmaran::PvPDALC;
  using Error = stelmaran::ErrorCode;
  // The last two count on from 230, so they are 231 and 232.
  enum { NOT_ON_OFFER = 230, NOT_OPEN_YET, NO_LOOT_DUE };

  EventAnswersTest() {
    s.hero = NewHero(world, 1, {{CHARACTER_NAME, "Nela"}});
    world.sessions.push_back(&s);
    Give({"level", "3"});
    Give({"stats", "4", "3", "2"});
  }
  void Give(const std::vector<std::string>& line) { SetUp::Apply(world, s.hero, line); }
  int hero() const { return s.hero.GetInt(CHARACTER_ID); }
  // The hero goes alone, at the plain cost unless the keys say otherwise.
  ServerObject Ask(int area, int action, ServerObject keys = {}) {
    if (!keys.Has(CURRENCY_BONUS_ID)) keys.Put(CURRENCY_BONUS_ID, -1);
    keys =
        stelmaran::TeammateData::listToServerObject(keys, {{hero(), stelmaran::TeammateData::TYPE_PLAYER}});
    // No answer becomes an empty object, which the tests read like any other.
    return Answers::To(s, area, action, keys).value_or(ServerObject());
  }

  World world{"", "practice/world", 1};
  Session s{world};
};

TEST_F(EventAnswersTest, ANewcomerAloneCanWinInTheArenaButNotAgainstEverybody) {
  Give({"wears", "2", "20", "30", "40", "0", "0", "0", "0"});
  // Plays one round against the target at that place in the offer and tells whether it was won,
  // judged by the points in the first row of the history. The ticket is given anew each time, as
  // an entry has its price.
  auto fight = [&](size_t opponent) {
    Give({"tickets", "1"});
    auto target = Ask(Areas::PVP_DALC, PvP::EVENT_ENTER).GetObjects(EVENT_TARGETS).at(opponent);
    Ask(Areas::PVP_DALC, PvP::EVENT_BATTLE, {{CHARACTER_ID, target.GetInt(CHARACTER_ID)}});
    while (Fight::Of(world, hero())->combat.turn()) Ask(Areas::BATTLE_DALC, stelmaran::BattleDALC::AUTO);
    Ask(Areas::BATTLE_DALC, stelmaran::BattleDALC::RESULTS);
    auto history = Ask(Areas::PVP_DALC, PvP::EVENT_HISTORY, {{EVENT_ID, 2}}).GetObjects(EVENT_HISTORY);
    return history.at(0).GetInt(EVENT_POINTS) > 0;
  };
  int againstItsMatch = 0, againstTheLast = 0;
  for (int round = 0; round < 10; ++round) {
    againstItsMatch += fight(0);
    againstTheLast += fight(3);
  }
  // Of ten rounds each, two wins are enough to show that the first target can be beaten, and more
  // than two against the last would make it too easy.
  EXPECT_GE(againstItsMatch, 2);
  EXPECT_LE(againstTheLast, 2);
}

TEST_F(EventAnswersTest, InTheArenaFriendsAreAsStrongAsTheHero) {
  constexpr int NEAREST = 0;
  Give({"tickets", "1"});
  auto opponent = Ask(Areas::PVP_DALC, PvP::EVENT_ENTER).GetObjects(EVENT_TARGETS).at(NEAREST);
  ServerObject request{{CHARACTER_ID, opponent.GetInt(CHARACTER_ID)}};
  // Ask would put the hero alone in the team, so this request is built and sent by hand.
  stelmaran::TeammateData::listToServerObject(
      request, {{hero(), stelmaran::TeammateData::TYPE_PLAYER},
                {HeroNamed(world, "Mara"), stelmaran::TeammateData::TYPE_PLAYER}});
  Answers::To(s, Areas::PVP_DALC, PvP::EVENT_BATTLE, request);
  auto& fighters = Fight::Of(world, hero())->combat.all();
  EXPECT_NEAR(fighters[1].total(), fighters[0].total(), 2);
}

TEST_F(EventAnswersTest, WhoMayStandBesideTheHeroIsNoOpponent) {
  auto nearest = [&] {
    Give({"tickets", "1"});
    auto offer = Ask(Areas::PVP_DALC, PvP::EVENT_ENTER).GetObjects(EVENT_TARGETS);
    // Without fleeing, the next entry would give the same offer again, and the new friend would
    // still be in it.
    Ask(Areas::PVP_DALC, PvP::EVENT_FLEE);
    return offer.at(0);
  };
  auto befriended = nearest();
  s.hero.Put(CHARACTER_FRIENDS, std::vector{befriended});
  EXPECT_NE(nearest().GetInt(CHARACTER_ID), befriended.GetInt(CHARACTER_ID));
}

TEST_F(EventAnswersTest, AnOfferIsPaidOnceAndLostByFleeing) {
  Give({"tickets", "4"});
  // With this bonus an entry costs 3 of the 4 tickets. The second entry gives the same offer for
  // nothing; after the flight a new one would need 3 again, and the 1 left isn't enough.
  auto enter = [&] { return Ask(Areas::PVP_DALC, PvP::EVENT_ENTER, {{CURRENCY_BONUS_ID, 1}}); };
  auto offer = enter();
  EXPECT_EQ(offer.GetInt(CHARACTER_TICKETS), 1);
  EXPECT_EQ(offer.GetObjects(EVENT_TARGETS).size(), 4u);
  EXPECT_EQ(enter().GetObjects(EVENT_TARGETS), offer.GetObjects(EVENT_TARGETS));
  EXPECT_EQ(Ask(Areas::PVP_DALC, PvP::EVENT_BATTLE, {{CHARACTER_ID, hero()}}).GetInt(ERROR_CODE),
            NOT_ON_OFFER);

  Ask(Areas::PVP_DALC, PvP::EVENT_FLEE);
  auto refusal = enter();
  EXPECT_EQ(refusal.GetInt(ERROR_CODE), Error::NOT_ENOUGH_TICKETS);
  EXPECT_EQ(refusal.GetInt(CHARACTER_TICKETS), 1);
}

TEST_F(EventAnswersTest, ARefusedEntryCostsNothing) {
  Give({"tokens", "1"});
  Give({"badges", "1"});
  auto error = [&](int area, const ServerObject& keys) { return Ask(area, 0, keys).GetInt(ERROR_CODE); };
  // The bonus set here keeps Ask from filling in the plain cost, and one token or badge is too
  // little for it.
  ServerObject dear{{EVENT_DIFFICULTY, 1}, {CURRENCY_BONUS_ID, 0}};
  EXPECT_EQ(error(Areas::RIFT_DALC, dear), Error::NOT_ENOUGH_TOKENS);
  EXPECT_EQ(error(Areas::INVASION_DALC, dear), Error::NOT_ENOUGH_BADGES);
  EXPECT_EQ(error(Areas::GAUNTLET_DALC, {{EVENT_DIFFICULTY, 2}}), NOT_OPEN_YET);
  EXPECT_EQ(error(Areas::GVG_DALC, {}), Error::NOT_IN_A_GUILD);
  Give({"guild", "902", "3"});
  EXPECT_EQ(error(Areas::GVG_DALC, {}), Error::ENTER_GUILD_EVENT_CONFIRM);
  // The confirmation is there, so the refusal is for node 4; node 2 at the same difficulty gets as
  // far as asking for it.
  EXPECT_EQ(error(Areas::GVE_DALC, {{EVENT_DIFFICULTY, 5}, {ZONE_NODE_ID, 4}, {ACTION_CONFIRM, true}}),
            NOT_OPEN_YET);
  ServerObject expedition{{EVENT_DIFFICULTY, 5}, {ZONE_NODE_ID, 2}};
  EXPECT_EQ(error(Areas::GVE_DALC, expedition), Error::ENTER_GUILD_EVENT_CONFIRM);
  Give({"guild", "0"});
  EXPECT_EQ(error(Areas::GVE_DALC, expedition), Error::NOT_IN_A_GUILD) << "expelled before he had his team";
  Give({"guild", "902", "3"});
  EXPECT_EQ(s.hero.GetInt(CHARACTER_TOKENS), 1);
  EXPECT_EQ(s.hero.GetInt(CHARACTER_BADGES), 1);

  auto offer = Ask(Areas::GVG_DALC, 0, {{ACTION_CONFIRM, true}}).GetObjects(EVENT_TARGETS);
  EXPECT_EQ(offer.size(), 4u);
  for (const auto& rival : offer) EXPECT_EQ(rival.GetInt(GUILD_ID), 901);
}

TEST_F(EventAnswersTest, OnlyGuildsFightInTheirWarAndOnExpeditions) {
  for (int type : {stelmaran::EventRef::EVENT_TYPE_GVG, stelmaran::EventRef::EVENT_TYPE_GVE}) {
    auto ranks = Event::Current(world, type)->Ranking(stelmaran::LeaderboardDALC::TYPE_PLAYERS).Rows();
    // An empty ranking would let the loop pass without looking at anyone.
    EXPECT_FALSE(ranks.empty());
    for (const auto& hero : ranks) EXPECT_TRUE(hero.Has(GUILD_ID)) << hero.GetText(CHARACTER_NAME);
  }
}

TEST_F(EventAnswersTest, LootIsPaidOnceAndOnlyForAnEventThatIsOver) {
  auto due = [&] { return Ask(Areas::PVP_DALC, PvP::EVENT_LOOT_CHECK).GetInt(EVENT_ID); };
  auto collect = [&](int event) { return Ask(Areas::PVP_DALC, PvP::EVENT_LOOT_ITEMS, {{EVENT_ID, event}}); };
  Give({"standing", "pvp", "2", "640"});
  // Event 2 is still running, so its points bring nothing yet; event 1 is over and pays once. -1
  // stands for no loot due, also in the answer that pays.
  EXPECT_EQ(due(), -1);
  EXPECT_EQ(collect(2).GetInt(ERROR_CODE), NO_LOOT_DUE);
  Give({"standing", "pvp", "1", "640"});
  EXPECT_EQ(due(), 1);
  auto paid = collect(1);
  EXPECT_FALSE(paid.GetObjects(ITEM_LIST).empty());
  EXPECT_EQ(paid.GetInt(EVENT_ID), -1);
  EXPECT_EQ(collect(1).GetInt(ERROR_CODE), NO_LOOT_DUE);
}

TEST_F(EventAnswersTest, AHeroHasOneVoteForEachPosition) {
  using Voting = stelmaran::PlayerVotingDALC;
  auto vote = [&](int action, int position, int candidate) {
    Ask(Areas::PLAYER_VOTING_DALC, action, {{PV_POSITION_ID, position}, {PV_CANDIDATE_ID, candidate}});
  };
  // The second vote for position 4 replaces 7 by 8, candidate 7 may stand for two positions, and
  // the removal clears position 2: one pair is left.
  vote(Voting::DO_VOTE, 4, 7);
  vote(Voting::DO_VOTE, 2, 7);
  vote(Voting::DO_VOTE, 4, 8);
  vote(Voting::REMOVE_VOTE, 2, 7);
  auto votes = Ask(Areas::PLAYER_VOTING_DALC, Voting::GET_VOTES).GetObjects(PV_GETCHARVOTES_ID);
  EXPECT_THAT(votes, testing::ElementsAre(ServerObject{{PV_POSITION_ID, 4}, {PV_CANDIDATE_ID, 8}}));
}

}  // namespace
