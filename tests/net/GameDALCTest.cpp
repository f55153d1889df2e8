#include "net/areas/GameDALC.h"

#include <gtest/gtest.h>

#include "events/model/RaidBook.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/support/SentRequests.h"
#include "tests/support/TinyCampaign.h"
#include "world/model/InstanceBook.h"

using namespace stelmaran;

namespace {

TEST(GameDALCTest, SendsTheKeysOfEachAction) {
  SentRequests sent;
  auto& game = GameDALC::instance();
  EXPECT_EQ(sent.By([&] {
    game.doEnterInstance({3, {}}, true).Forget();
  }),
            Sent(0, 2, {{"ins0", 3}, {"ins4", true}}));
  EXPECT_EQ(sent.By([&] {
    game.doEnterInstance({5, {}}, false, 12).Forget();
  }),
            Sent(0, 2, {{"ins0", 5}, {"cha1", 12}, {"ins4", false}}));
  EXPECT_EQ(sent.By([&] { game.doPlayersOnline(true).Forget(); }), Sent(0, 7, {{"act4", true}}));
  EXPECT_EQ(sent.By([&] { game.RefreshMyBounties().Forget(); }), Sent(0, 11));
  EXPECT_EQ(sent.By([&] { game.doIdleResponse().Forget(); }), Sent(0, 12));
  EXPECT_EQ(sent.By([&] { game.doReconnectDungeon(true).Forget(); }), Sent(0, 14, {{"act6", true}}));
}

TEST(GameDALCTest, EntersDungeonsWithATeamAndRemembersIt) {
  SentRequests sent;
  GameData::instance().Init();
  auto& project = Current::project();
  auto& hero = *(project.character = std::make_unique<Character>());
  SetPlainZones(4);
  WinNode(hero.zones, 4);
  const std::vector<TeammateData> team{{7, TeammateData::TYPE_PLAYER, 12},
                                       {101, TeammateData::TYPE_FAMILIAR}};
  const std::vector<ServerObject> teammates{{{"tmts1", 7}, {"tmts2", 1}, {"tmts3", 12.f}},
                                            {{"tmts1", 101}, {"tmts2", 2}, {"tmts3", -1.f}}};
  const ZoneDifficultyRef heroic{2};

  EXPECT_EQ(sent.By([&] {
    GameDALC::instance().doEnterZoneNode({5, 8, &heroic}, team).Forget();
  }),
            Sent(0, 5, {{"zon0", 5}, {"zon1", 8}, {"zon2", 2}, {"tmts0", teammates}}));
  EXPECT_EQ(project.character->lastZone, 4);
  EXPECT_EQ(hero.selectedTeammates.size(), 2);
  EXPECT_EQ(sent.By([&] {
    GameDALC::instance().doEnterRaid({3, &heroic}, team).Forget();
  }),
            Sent(0, 6, {{"rai0", 3}, {"zon1", 2}, {"tmts0", teammates}}));
  EXPECT_EQ(sent.By([&] { GameDALC::instance().doTestResponse(1, team, 40, 100).Forget(); }),
            Sent(0, 13, {{"team0", 1}, {"batr7", 40}, {"batr1", 100}, {"tmts0", teammates}}));
}

}  // namespace
