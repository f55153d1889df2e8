/*
 * Checks which area, action and keys each GameDALC call puts on the wire. SentRequests catches
 * what leaves while a lambda runs, and Forget sends the request without waiting for its reply. The
 * dungeon test also needs a character in the global project, because entering a node with a team
 * is remembered there.
 */
#include "net/areas/GameDALC.h"

#include <gtest/gtest.h>

#include "events/model/RaidBook.h"
#include "net/ServerExtension.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/support/SentRequests.h"
#include "tests/support/TinyCampaign.h"
#include "world/model/InstanceBook.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;

namespace {

TEST(GameDALCTest, SendsTheKeysOfEachAction) {
  SentRequests sent;
  auto& game = GameDALC::instance();
  EXPECT_EQ(sent.By([&] {
    game.doEnterInstance({3, {}}, true).Forget();
  }),
            Sent(GAME_DALC, GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 3}, {INSTANCE_TRANSITION, true}}));
  // The character id travels only when one is given: the call above has none and sends no such
  // key.
  EXPECT_EQ(sent.By([&] {
    game.doEnterInstance({5, {}}, false, 12).Forget();
  }),
            Sent(GAME_DALC, GameDALC::ENTER_INSTANCE,
                 {{INSTANCE_ID, 5}, {CHARACTER_ID, 12}, {INSTANCE_TRANSITION, false}}));
  EXPECT_EQ(sent.By([&] { game.doPlayersOnline(true).Forget(); }),
            Sent(GAME_DALC, GameDALC::PLAYERS_ONLINE, {{ACTION_UPDATE, true}}));
  EXPECT_EQ(sent.By([&] { game.RefreshMyBounties().Forget(); }),
            Sent(GAME_DALC, GameDALC::DAILY_QUESTS_UPDATE));
  EXPECT_EQ(sent.By([&] { game.doIdleResponse().Forget(); }), Sent(GAME_DALC, GameDALC::IDLE_RESPONSE));
  EXPECT_EQ(sent.By([&] { game.doReconnectDungeon(true).Forget(); }),
            Sent(GAME_DALC, GameDALC::RECONNECT_DUNGEON, {{ACTION_CANCEL, true}}));
}

TEST(GameDALCTest, EntersDungeonsWithATeamAndRemembersIt) {
  SentRequests sent;
  GameData::instance().Init();
  auto& project = Current::project();
  // The project owns the character and hero only refers to it, so it mustn't be replaced while the
  // test runs.
  auto& hero = *(project.character = std::make_unique<Character>());
  SetPlainZones(4);
  WinNode(hero.zones, 4);
  const std::vector<TeammateData> team{{7, TeammateData::TYPE_PLAYER, 12},
                                       {101, TeammateData::TYPE_FAMILIAR}};
  // The armory id travels as a float, and a teammate without one sends -1. Types go as numbers, 1
  // for the player and 2 for the familiar.
  const std::vector<ServerObject> teammates{
      {{TEAMMATE_ID, 7}, {TEAMMATE_TYPE, 1}, {TEAMMATE_ARMORY_ID, 12.f}},
      {{TEAMMATE_ID, 101}, {TEAMMATE_TYPE, 2}, {TEAMMATE_ARMORY_ID, -1.f}}};
  const ZoneDifficultyRef heroic{2};

  EXPECT_EQ(sent.By([&] {
    GameDALC::instance().doEnterZoneNode({5, 8, &heroic}, team).Forget();
  }),
            Sent(GAME_DALC, GameDALC::ENTER_ZONE_NODE,
                 {{ZONE_ID, 5}, {ZONE_NODE_ID, 8}, {ZONE_DIFFICULTY, 2}, {TEAMMATES, teammates}}));
  // The request names zone 5, while the zone remembered in this campaign is 4.
  EXPECT_EQ(project.character->lastZone, 4);
  // The team is kept on the character as a side effect of the call, not by its reply, since none
  // arrives here.
  EXPECT_EQ(hero.selectedTeammates.size(), 2);
  EXPECT_EQ(
      sent.By([&] {
        GameDALC::instance().doEnterRaid({3, &heroic}, team).Forget();
      }),
      Sent(GAME_DALC, GameDALC::ENTER_RAID, {{RAID_ID, 3}, {RAID_DIFFICULTY, 2}, {TEAMMATES, teammates}}));
  EXPECT_EQ(sent.By([&] { GameDALC::instance().doTestResponse(1, team, 40, 100).Forget(); }),
            Sent(GAME_DALC, GameDALC::TEST_RESPONSE,
                 {{TEAM_TYPE, 1},
                  {BATTLE_RESULTS_DIFFICULTY, 40},
                  {BATTLE_RESULTS_BATTLES, 100},
                  {TEAMMATES, teammates}}));
}

}  // namespace
