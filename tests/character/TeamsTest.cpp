/*
 * Checks how a hero's team is put together from the hero, its friends and its familiars, whose
 * stats are shares of the hero's own. The hero is set as the current project's character, because
 * lineups and the familiar book read it from there instead of being handed it. Teams are compared
 * as text, with id and kind for each member: 7:1 is hero 7 and 1:2 is familiar 1. Most tests fill
 * the inventory or the friend list first and then ask for an automatic, a saved or a joinable team
 * under the rules of the fixture.
 */
#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "character/model/HeroStatistics.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FamiliarStable.h"
#include "device/DeviceStore.h"
#include "dungeon/model/TeamLineup.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameVariables.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

// The hero is 7, of player 70, and has 1000 in all.
struct TeamsTest : testing::Test {
  void SetUp() override {
    DeviceStore::Open("");
    GameData::instance().Init();
    SetGameVariables("<familiarStableBonus>0.0625</familiarStableBonus>");
    Convert<&XMLBook::familiarBook>(FamiliarBook::Init, R"(<data>
        <familiar id="1" powerMult="0.25" staminaMult="0.25" agilityMult="0.5"/>
        <familiar id="2" powerMult="0.2059" obtainable=""/> <familiar id="3"/></data>)");
    hero = (Current::project().character = std::make_unique<Character>(7, 70)).get();
    // Power makes up whatever is missing to 1000, so that shares can be read off easily: a
    // powerMult of 0.25 is 250.
    hero->power = 1000 - hero->getTotalStats();
  }
  void TearDown() override { GameData::instance().Init(); }

  void Befriend(int id, int player, int power, int stamina) {
    auto other = CharacterData::fromServerObject({{CHARACTER_ID, id},
                                                  {CHARACTER_LEVEL, 1},
                                                  {PLAYER_ID, player},
                                                  {CHARACTER_POWER, power},
                                                  {CHARACTER_STAMINA, stamina}});
    hero->addFriendData(std::make_shared<FriendData>(other, true));
  }
  // Sets the number of copies outright instead of adding to it. A quantity of 0 is of use too, as
  // it stands for a familiar the hero once had.
  void Own(int familiar, int copies) { hero->inventory.setQty(FamiliarBook::Lookup(familiar), copies); }
  void Save(std::string_view team) {
    auto members = TeammateData::listFromString(team);
    hero->teams.setTeam(TeamData::TYPE_PVE, rules, {members.begin(), members.end()});
  }
  static std::string Text(const TeammateData::List& members) { return TeammateData::listToString(members); }

  Character* hero = nullptr;
  TeamRules rules{.slots = 6, .size = 3, .allowFamiliars = true, .allowFriends = true};
};

TEST_F(TeamsTest, FamiliarsHaveSharesOfTheHerosStats) {
  EXPECT_EQ(FamiliarBook::Lookup(2)->getStats(), (CharacterStats{205, 0, 0})) << "cut off, not rounded";
  auto boarded = [](int id, int copies) { return ServerObject{{FAMILIAR_ID, id}, {FAMILIAR_QTY, copies}}; };
  // Familiar 1 is boarded twice and the row with 3 copies counts. getStats(1) reckons with one
  // copy more, so the bonus is 4 * 0.0625 = 0.25: 250 becomes 312.5, cut off to 312, and 500
  // becomes 625.
  hero->familiarStable = FamiliarStable::fromServerObject(
      {{FAMILIARS, std::vector{boarded(1, 3), boarded(1, 9), boarded(3, 1), boarded(99, 1)}}});
  EXPECT_EQ(FamiliarBook::Lookup(1)->getStats(1), (CharacterStats{312, 312, 625})) << "the first row counts";
  EXPECT_EQ(FamiliarBook::Lookup(3)->getStats(), CharacterStats());

  // Familiar 2 has an empty obtainable attribute and is left out of both counts. That leaves
  // familiar 1 for the first, and for the second also familiar 3 with its 0 copies.
  Own(1, 3), Own(2, 1), Own(3, 0);
  EXPECT_EQ(hero->getFamiliarCount(), 1);
  EXPECT_EQ(FamiliarBook::GetOwnedCount(), 2) << "to have had it is enough";
  EXPECT_EQ(HeroStatistics(*hero, nullptr, {})[0].values.back().value, "1 / 3") << "of all in the book";
}

TEST_F(TeamsTest, TheAutomaticTeamHasTheBestHeroOfEachPlayerAndThenFamiliars) {
  // Heroes 11 and 12 both total 900, and 12, who has more power, comes first. Hero 13 is the
  // weaker one of player 2, and 14 belongs to the hero's own player, so its 9000 power doesn't
  // help. The familiars fill up the six slots, the stronger kind first.
  Befriend(11, 1, 500, 400), Befriend(12, 2, 600, 300), Befriend(13, 2, 100, 100), Befriend(14, 70, 9000, 1);
  Own(1, 2), Own(2, 5);
  EXPECT_EQ(Text(hero->getAutoAssignedTeam(rules)), "7:1,12:1,11:1,1:2,1:2,2:2");
  rules = {.slots = 3, .size = 3, .familiarsAdded = {FamiliarBook::Lookup(3)}};
  EXPECT_EQ(Text(hero->getAutoAssignedTeam(rules)), "7:1,3:2") << "a lent one comes in any case";
  // The 1000 are split as 1 : 0 : 999, and a share of zero is still raised to 1.
  EXPECT_EQ(hero->getStatBalance(1, 0, 999), (CharacterStats{1, 1, 999}));
}

TEST_F(TeamsTest, MoreOfAKindThanATeamHoldsIsNoMoreToChooseFrom) {
  Own(1, 100'000), Own(2, 6);
  rules = {.slots = 5, .size = 2, .allowFamiliars = true};
  // Five slots can't hold more than five of a kind, so 100'000 copies are listed as five and 6
  // copies as five too. Without that limit the list would grow with the inventory.
  EXPECT_EQ(Text(hero->getTeammates(rules)), "1:2,1:2,1:2,1:2,1:2,2:2,2:2,2:2,2:2,2:2");
}

TEST_F(TeamsTest, ASavedTeamKeepsItsGapsButDoesNotSendThem) {
  // setTeam returns the stored team itself, and getTeam must find that same object again, although
  // familiarMult has changed in the meantime. The middle teammate is an empty place, which counts
  // in the stored size of 3 but is gone after the trip through the message, as is armory 12.
  const TeamData& saved =
      hero->teams.setTeam(TeamData::TYPE_PVE, rules, {TeammateData(7, 1, 12), {}, TeammateData(1, 2)});
  rules.familiarMult = 2;
  EXPECT_EQ(hero->teams.getTeam(TeamData::TYPE_PVE, rules), &saved) << "whatever an event adds to the rules";
  EXPECT_EQ(saved.teammates.size(), 3u);
  auto echo = TeamData::fromServerObject(saved.toServerObject());
  EXPECT_TRUE(echo.matches(TeamData::TYPE_PVE, rules));
  EXPECT_EQ(Text(echo.members()), "7:1,1:2");
  EXPECT_EQ(echo.members()[0].armoryID, -1);
}

TEST_F(TeamsTest, ALineupDropsThoseWhoCanNoLongerCome) {
  // With no team saved, the lineup starts with the hero alone.
  EXPECT_EQ(Text(TeamLineup(TeamData::TYPE_PVE, rules).members()), "7:1");
  Befriend(11, 1, 5, 5);
  Own(1, 1);
  rules.familiarsAdded = {FamiliarBook::Lookup(3)};
  // Only one copy of familiar 1 is owned, so the second goes. Hero 12 is no friend, familiar 99
  // isn't in the book, and of the three lent 3:2 two remain. Those left keep their order, even
  // with the hero in the last place.
  Save("1:2,1:2,12:1,3:2,3:2,3:2,99:2,11:1,7:1");
  EXPECT_EQ(Text(TeamLineup(TeamData::TYPE_PVE, rules).members()), "1:2,3:2,3:2,11:1,7:1");
}

TEST_F(TeamsTest, ALineupClosesItsGapsInOrder) {
  Own(1, 1), Own(2, 1);
  TeamLineup lineup(TeamData::TYPE_PVE, rules);
  // The hero is in slot 0 from the start, so these two leave slots 2 and 3 open in front of slot
  // 4. Swapping with -1, which is no slot, has to change nothing.
  lineup.Put(4, {1, 2});
  lineup.Put(1, {2, 2});
  lineup.Swap(0, -1);
  EXPECT_TRUE(lineup.hasGaps());
  lineup.CloseGaps();
  EXPECT_FALSE(lineup.hasGaps() || lineup.isFull());
  EXPECT_EQ(Text(lineup.members()), "7:1,2:2,1:2");
  // The shares of familiar 1 add up to the whole of the hero's 1000, and familiar 2 brings its
  // 205.
  EXPECT_EQ(lineup.total(), 1000 + 205 + 1000);
}

TEST_F(TeamsTest, EachKindIsOfferedOnceWhileACopyIsLeft) {
  Befriend(14, 70, 1, 1);  // another hero of the same player
  Own(1, 3), Own(2, 1);
  auto offered = [&](std::string_view used) {
    return Text(TeamLineup::Joinable(hero->getTeammates(rules), TeammateData::listFromString(used), rules));
  };
  // Three copies of familiar 1 less the two in use leave one, so the kind is offered, and once
  // however many are left. Hero 14 stays out while 7 holds the place of their player, until the
  // rules allow more than one hero of a player.
  EXPECT_EQ(offered("7:1,1:2,1:2"), "1:2,2:2");
  EXPECT_EQ(offered("7:1,1:2,1:2,1:2"), "2:2");
  rules.allowPlayerMultiHero = true;
  EXPECT_EQ(offered("7:1,2:2"), "1:2,14:1");
}

}  // namespace
