#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

class InstanceRef;
struct RaidDifficultyRef;
class ZoneNodeDifficultyRef;
class TeammateData;

// Moves the player between the places of the world, keeps the connection alive and tells who is online. Its
// pushes start battles and dungeons.
class GameDALC : public Area<GameDALC, ServerExtension::GAME_DALC> {
 public:
  enum {
    ENTER_BATTLE = 0,
    ENTER_DUNGEON = 1,
    ENTER_INSTANCE = 2,
    NOTIFICATION = 3,
    GAME_UPDATE = 4,
    ENTER_ZONE_NODE = 5,
    ENTER_RAID = 6,
    PLAYERS_ONLINE = 7,
    PLAYER_LOGIN = 8,
    PLAYER_LOGOUT = 9,
    PLAYER_UPDATE = 10,
    DAILY_QUESTS_UPDATE = 11,
    IDLE_RESPONSE = 12,
    TEST_RESPONSE = 13,
    RECONNECT_DUNGEON = 14,
    CUSTOMCONSUM_UPDATE = 15,
    CHARACTER_ACHIEVEMENTS_UPDATE = 16,
  };

  // Another player's armory is entered with that player's character id.
  Request doEnterInstance(const InstanceRef& instanceRef, bool transition, std::optional<int> charID = {});
  Request doEnterZoneNode(const ZoneNodeDifficultyRef& difficulty,
                          const std::vector<TeammateData>& teammates);
  Request doEnterRaid(const RaidDifficultyRef& difficulty, const std::vector<TeammateData>& teammates);
  Request doPlayersOnline(bool update);
  Request RefreshMyBounties();
  Request doIdleResponse();
  Request doReconnectDungeon(bool cancel);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // Has the server try a team in that many battles.
  Request doTestResponse(int teamType, const std::vector<TeammateData>& teammates, int difficulty,
                         int battles);

 private:
  Request SendWithTeam(int action, ServerObject params, const std::vector<TeammateData>& teammates);
};

}  // namespace stelmaran
