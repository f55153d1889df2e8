#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

// The one connection to the game server.
class ServerExtension {
 public:
  enum Area {
    GAME_DALC,
    CHARACTER_DALC,
    ADMIN_DALC,
    FRIEND_DALC,
    USER_DALC,
    PVP_DALC,
    LEADERBOARD_DALC,
    MERCHANT_DALC,
    CHAT_DALC,
    GUILD_DALC,
    BATTLE_DALC,
    RIFT_DALC,
    GAUNTLET_DALC,
    GVG_DALC,
    INVASION_DALC,
    BRAWL_DALC,
    FISHING_DALC,
    GVE_DALC,
    PLAYER_VOTING_DALC,
    EVENT_SALES_DALC,
    PLAYER_DALC = 21,
  };

  static ServerExtension& instance();
  void Send(const ServerObject& params, bool idleTimer = true);
};

}  // namespace stelmaran
