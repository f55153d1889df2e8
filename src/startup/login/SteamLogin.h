#pragma once
#include "startup/login/PlatformLogin.h"

namespace stelmaran {

// There is no sign-in with this platform's account yet.
class SteamLogin : public PlatformLogin {
 public:
  void Login(Callback completed, Callback failed) override {
    PlatformLogin::Login(std::move(completed), std::move(failed));
    OnLoginFailed();
  }
  std::string GetPlatformSpecificUserID() const override { return {}; }
  std::string GetPlatformSpecificUserToken() override { return {}; }
  std::string GetPlatformSpecificUsername() const override { return {}; }
  bool PlatformAllowGuestLogin() const override { return false; }
  int GetPlatformSpecificNetwork() const override { return NETWORK_STEAM; }
};

}  // namespace stelmaran
