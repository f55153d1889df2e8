/*
 * Sends the requests that move the playing hero to an instance, zone node or raid, along with a
 * few small status calls. Entering a node or raid also changes the hero locally before the request
 * goes out: the team is remembered, and for a node the last zone as well. These changes do not
 * wait for the answer.
 */
#include "net/areas/GameDALC.h"

#include "core/D.h"
#include "events/model/RaidBook.h"
#include "net/ServerConstants.h"
#include "world/model/InstanceBook.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// charID goes into the list even when the caller leaves it out, so ServerObject has to accept an
// empty optional.
Request GameDALC::doEnterInstance(const InstanceRef& instanceRef, bool transition,
                                  std::optional<int> charID) {
  return Send(ENTER_INSTANCE,
              {{INSTANCE_ID, instanceRef.id}, {CHARACTER_ID, charID}, {INSTANCE_TRANSITION, transition}});
}

Request GameDALC::doEnterZoneNode(const ZoneNodeDifficultyRef& difficulty,
                                  const std::vector<TeammateData>& teammates) {
  // Playing() is dereferenced unchecked, so a hero must be in play by now.
  auto& hero = *Character::Playing();
  // lastZone takes the highest completed zone, not the zone being entered: entering zone 2 with
  // zone 5 as the highest completed stores 5.
  hero.lastZone = hero.zones.getHighestCompletedZoneID();
  D::Log(fmt::format("doEnterZoneNode zoneID {}", difficulty.zoneID));
  D::Log(fmt::format("doEnterZoneNode ZONE_DIFFICULTY {}", difficulty.difficultyRef->id));
  return SendWithTeam(ENTER_ZONE_NODE,
                      {{ZONE_ID, difficulty.zoneID},
                       {ZONE_NODE_ID, difficulty.nodeID},
                       {ZONE_DIFFICULTY, difficulty.difficultyRef->id}},
                      teammates);
}

// difficultyRef must point to something, as its id is both logged and sent.
Request GameDALC::doEnterRaid(const RaidDifficultyRef& difficulty,
                              const std::vector<TeammateData>& teammates) {
  D::Log(fmt::format("doEnterZoneNode RAID_ID {}", difficulty.raidID));
  D::Log(fmt::format("doEnterZoneNode RAID_DIFFICULTY {}", difficulty.difficultyRef->id));
  return SendWithTeam(
      ENTER_RAID, {{RAID_ID, difficulty.raidID}, {RAID_DIFFICULTY, difficulty.difficultyRef->id}}, teammates);
}

// Both the zone node and the raid path come through here, so each replaces the remembered team,
// even with an empty list.
Request GameDALC::SendWithTeam(int action, ServerObject params, const std::vector<TeammateData>& teammates) {
  Character::Playing()->selectedTeammates = teammates;  // for running the same dungeon again
  return Send(action, TeammateData::listToServerObject(params, teammates));
}

Request GameDALC::doTestResponse(int teamType, const std::vector<TeammateData>& teammates, int difficulty,
                                 int battles) {
  ServerObject params{
      {TEAM_TYPE, teamType}, {BATTLE_RESULTS_DIFFICULTY, difficulty}, {BATTLE_RESULTS_BATTLES, battles}};
  // Goes straight to Send instead of SendWithTeam, which leaves the hero's remembered team
  // untouched.
  return Send(TEST_RESPONSE, TeammateData::listToServerObject(params, teammates));
}

Request GameDALC::doPlayersOnline(bool update) { return Send(PLAYERS_ONLINE, {{ACTION_UPDATE, update}}); }
Request GameDALC::RefreshMyBounties() { return Send(DAILY_QUESTS_UPDATE); }
Request GameDALC::doIdleResponse() { return Send(IDLE_RESPONSE); }
Request GameDALC::doReconnectDungeon(bool cancel) {
  return Send(RECONNECT_DUNGEON, {{ACTION_CANCEL, cancel}});
}

}  // namespace stelmaran
