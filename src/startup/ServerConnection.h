#pragma once
#include "engine/motion/Routine.h"
#include "net/link/LinkClient.h"

namespace stelmaran {

class ServerRef;

// Finds the game server and connects to it. The player is a guest there until he has logged in.
class ServerConnection : public engine::Mortal {
 public:
  static inline const ServerRef* SELECTED_SERVER = nullptr;  // none without a list of servers

  engine::Routine CheckConnection();  // to the network at all
  engine::Routine CheckVersion();     // whether this client may still play
  engine::RoutineOf<LinkClient::Configuration> DoLoadServers();
  engine::Routine DoConnectServer(LinkClient::Configuration configuration);
  engine::Routine DoServerLogin();

 private:
  engine::RoutineOf<LinkClient::Configuration> DoLoadServer(const ServerRef* server, bool selected);

  bool SERVER_SELECTED = false;  // by the player: a failure makes the device forget it
};

}  // namespace stelmaran
