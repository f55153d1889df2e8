#pragma once
#include "engine/system/PlatformAccount.h"
#include "startup/login/PlatformLogin.h"

namespace stelmaran {

// Google Play Games. Whoever has no account there plays as the publisher's user, or as this device's.
class GoogleLogin : public PlatformLogin {
 public:
  void Login(Callback completed, Callback failed) override;

  std::string GetUserID() override;
  std::string GetUserToken() override;
  bool ForceCharacterCreation() const override { return GetNetwork() == NETWORK_ANON; }
  std::string GetPlatformSpecificUserID() const override;
  std::string GetPlatformSpecificUserToken() override;
  std::string GetPlatformSpecificUsername() const override;
  bool PlatformAllowGuestLogin() const override { return true; }
  int GetPlatformSpecificNetwork() const override { return NETWORK_GOOGLE; }

 private:
  engine::PlatformAccount::Answer Then(void (GoogleLogin::*step)(const std::string& problem));
  void OnDependencies(const std::string& problem);
  void OnSignedIn(const std::string& problem);
};

}  // namespace stelmaran
