#include "startup/login/PlatformLogin.h"

namespace stelmaran {

void PlatformLogin::Login(Callback completed, Callback failed) {
  constexpr int LOGIN_ATTEMPTS = 15;
  onLoginCompleted = std::move(completed);
  onLoginFailed = std::move(failed);
  networks = {GetPlatformSpecificNetwork()};
  network = 0;
  loginCancelled = false;
  serverErrorLoginAttempt = LOGIN_ATTEMPTS;
}

int PlatformLogin::MoveToNextNetwork() {
  network = std::min(network + 1, int(networks.size()) - 1);
  return GetNetwork();
}

void PlatformLogin::SetStatus(bool success, std::string status) {
  _success = success;
  _status = std::move(status);
}

}  // namespace stelmaran
