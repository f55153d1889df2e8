#pragma once
#include "net/link/LinkClient.h"
#include "startup/login/AccountLogin.h"

namespace stelmaran {

class PaymentUtilityBehaviour;
class ServerRef;

// Finds the game server and connects to it: first the network itself, then the version of this client, the
// logos, the list of servers, and the address of one of them.
class ServerConnection : public AccountLogin {
 public:
  void ContinueInitialization();  // the first step; the reconnect window calls it, too

  // What only some platforms need in the scene.
  void EnableSteamManager(bool enable);
  void CreatePurchaseBehaviourCallback();
  engine::Ref<PaymentUtilityBehaviour> paymentUtilityBehaviour;

  static inline const ServerRef* SELECTED_SERVER = nullptr;  // none without a list of servers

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
  engine::Ref<engine::Object> steamManager;    // in the start scene of a build for Steam

  COMPONENT(ServerConnection, AccountLogin, (steamManager, "steamManager?"))
};

}  // namespace stelmaran
