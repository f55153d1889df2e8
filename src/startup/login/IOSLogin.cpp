/*
 * Asks Game Center to sign the player in and completes the login on success, on failure and on an
 * exception alike; the answer's problem text only changes what is logged.
 */
#include "startup/login/IOSLogin.h"

#include "core/D.h"
#include "engine/system/PlatformAccount.h"

namespace stelmaran {

void IOSLogin::Login(Callback completed, Callback failed) {
  PlatformLogin::Login(std::move(completed), std::move(failed));
  // Has to follow the base Login, which sets the list to Game Center alone.
  networks = {NETWORK_PEMBROLT, NETWORK_GAME_CENTER, NETWORK_ANON};
  D::Log("Starting Auth with GameCenter");
  Attempt([this] {
    engine::PlatformAccount::Get().SignIn([self = engine::Ref(this)](const std::string& problem) {
      auto& account = engine::PlatformAccount::Get();
      D::Log(problem.empty() ? fmt::format("Auth with GameCenter Succeed: {} -> {}", account.GetUserId(),
                                           account.GetUserName())
                             : "Auth with GameCenter Failed: " + problem);
      // The login may be gone when the answer comes; then the result is logged and nobody is
      // called.
      if (self) self->OnLoginCompleted();
    });
  });
}

std::string IOSLogin::GetPlatformSpecificUserID() const {
  std::string id = engine::PlatformAccount::Get().GetUserId();
  // Both texts count as no id, so callers need to test for an empty string only.
  return id == "Unavailable Player Identification" || id == "UnknownID" ? "" : id;
}

std::string IOSLogin::GetPlatformSpecificUsername() const {
  auto& account = engine::PlatformAccount::Get();
  return account.GetUserId().empty() ? "" : account.GetUserName();
}

}  // namespace stelmaran
