/*
 * Holds the state that platform logins share: the callbacks, the networks with the index of the
 * current one, and the flags that let at most one report through per Login.
 */
#include "startup/login/PlatformLogin.h"

#include "core/Const.h"
#include "core/D.h"

namespace stelmaran {

void PlatformLogin::Login(Callback completed, Callback failed) {
  onLoginCompleted = std::move(completed);
  onLoginFailed = std::move(failed);
  // Subclasses with more identities replace this list after calling here; index 0 then means their
  // first.
  networks = {GetPlatformSpecificNetwork()};
  network = 0;
  loginCancelled = reported = false;
  serverErrorLoginAttempt = Const::Values::LOGIN_ATTEMPS;
}

void PlatformLogin::Report(const Callback& callback, float delay) {
  // The exchange comes last, so a missing callback or a cancelled login doesn't use up the one
  // report.
  if (callback && !loginCancelled && !std::exchange(reported, true)) callback(delay);
}

void PlatformLogin::Attempt(const std::function<void()>& step) try {
  step();
} catch (const std::exception& e) {
  D::LogException("PlatformLogin", e);
  OnLoginCompleted();
}

// With three networks, 3 becomes 2 and -1 becomes 0. The list must not be empty, or the upper
// bound would lie below the lower one.
void PlatformLogin::SetNetwork(int index) { network = std::clamp(index, 0, int(networks.size()) - 1); }

int PlatformLogin::MoveToNextNetwork() {
  SetNetwork(network + 1);
  return GetNetwork();
}

void PlatformLogin::SetStatus(bool success, std::string status) {
  _success = success;
  _status = std::move(status);
}

}  // namespace stelmaran
