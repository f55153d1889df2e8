#pragma once
#include "startup/login/PlatformLogin.h"

namespace stelmaran {

// Which platform's account this program signs in to.
class PlatformLoginHandler {
 public:
  static PlatformLoginHandler& instance();

  void Init();  // asks for the device's advertising identifier, which comes later

  // The current one, or a new one for the platform that runs. With a platform always a new one. None where
  // players log in by e-mail.
  PlatformLogin* GetPlatformLogin(int platform = -1);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const std::string& adIdentifier() const { return _advertisingID; }
  bool trackingEnabled() const { return _trackingEnabled; }

 private:
  std::unique_ptr<PlatformLogin> _currentLogin;
  std::string _advertisingID;
  bool _trackingEnabled = false;
};

}  // namespace stelmaran
