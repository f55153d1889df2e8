#pragma once
#include "startup/login/PlatformLogin.h"

namespace stelmaran {

// Game Center. The login goes on whether the player is signed in there or not.
class IOSLogin : public PlatformLogin {
 public:
  void Login(Callback completed, Callback failed) override;

  std::string GetUserID() override { return {}; }  // the server knows these players by their device
  bool ForceCharacterCreation() const override { return GetNetwork() == NETWORK_ANON; }
  std::string GetPlatformSpecificUserID() const override;
  std::string GetPlatformSpecificUserToken() override { return GetUserID(); }
  std::string GetPlatformSpecificUsername() const override;
  bool PlatformAllowGuestLogin() const override { return true; }
  int GetPlatformSpecificNetwork() const override { return NETWORK_GAME_CENTER; }
};

}  // namespace stelmaran
