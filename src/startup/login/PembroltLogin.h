#pragma once
#include "startup/login/PlatformLogin.h"

namespace stelmaran {

// The publisher's account, to which its web pages have already signed the player in.
class PembroltLogin : public PlatformLogin {
 public:
  void Login(Callback completed, Callback failed) override;
  static void Link();  // an account to the hero who plays; opens the publisher's window to sign in

  std::string GetPlatformSpecificUserID() const override;
  std::string GetPlatformSpecificUserToken() override;
  std::string GetPlatformSpecificUsername() const override;
  bool PlatformAllowGuestLogin() const override { return false; }
  int GetPlatformSpecificNetwork() const override { return NETWORK_PEMBROLT; }
};

}  // namespace stelmaran
