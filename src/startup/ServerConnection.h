#pragma once
#include "net/LinkClient.h"
#include "startup/login/AccountLogin.h"

namespace engine {
class HttpRequest;
}

namespace stelmaran {

class ServerRef;

// Finds the game server and connects to it: first the network itself, then the version of this client, the
// logos, the list of servers, and the address of one of them.
class ServerConnection : public AccountLogin {
 public:
  void ContinueInitialization();  // the first step; the reconnect window calls it, too

 private:
  engine::Routine CheckConnection();
  engine::Routine CheckVersion();
  engine::Routine InitLibraries();
  void ShowPembroltLogo();
  void ShowGameLogo();
  engine::Routine DoLoadServers();
  void DoLoadServer(const ServerRef* server, bool selected);
  engine::Routine LoadConfiguration(std::string url);
  void ShowMaintenance();  // and there the way ends
  void DoConnectServer(const LinkClient::Configuration& configuration);
  void OnConnectionResult(bool success);
  void DoServerLogin();
  void OnServerLogin(const ServerObject& data);
  void OnServerLoginError(const std::string& error);

  static inline bool SERVER_SELECTED = false;  // by the player: a failure makes the device forget it

  COMPONENT(ServerConnection, AccountLogin, ContinueInitialization)
};

}  // namespace stelmaran
