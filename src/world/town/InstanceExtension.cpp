#include "world/town/InstanceExtension.h"

#include "net/ServerConstants.h"
#include "net/ServerExtension.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

enum : int { PLAYER_ENTER, PLAYER_EXIT, PLAYER_MOVEMENT };

}  // namespace

void InstanceExtension::DoPlayerExit() { Send(PLAYER_EXIT); }
void InstanceExtension::DoPlayerMovement(int tileID, float speedMult) {
  Send(PLAYER_MOVEMENT, {{INSTANCE_TILE_ID, tileID}, {INSTANCE_SPEED_MULT, speedMult}});
}

void InstanceExtension::Send(int action, ServerObject params) {
  if (!roomID) return;
  auto& server = ServerExtension::instance();
  server.Send(params.Put(ACTION_TYPE, action), true, server.GetRoom(roomID),
              ServerExtension::INSTANCE_EXTENSION);
}

}  // namespace stelmaran
