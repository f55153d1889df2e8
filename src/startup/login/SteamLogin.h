#pragma once
#include "engine/scene/Component.h"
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

// Where that platform's library would live in the start scene, and what it would raise.
class SteamManager : public engine::Component {
 public:
  // ---- The game's own interface names these too, but nobody in the game calls them.
  static bool Initialized() { return false; }

  COMPONENT(SteamManager, Component)
};
using SteamEvent = engine::Event<>;

}  // namespace stelmaran
