/*
 * Decides the login within the call itself: the identity is either present in AppInfo or the login
 * fails, and no answer is waited for.
 */
#include "startup/login/PembroltLogin.h"

#include "core/D.h"
#include "data/AppInfo.h"
#include "engine/system/PublisherSdk.h"

namespace stelmaran {

void PembroltLogin::Login(Callback completed, Callback failed) {
  // The callbacks have to be stored first, since one of them is called before this method returns.
  PlatformLogin::Login(std::move(completed), std::move(failed));
  if (AppInfo::pembApiAvailable() && !AppInfo::pembID().empty()) return OnLoginCompleted();
  D::LogError(AppInfo::pembApiAvailable()
                  ? fmt::format("PembroltLogin - Invalid User ID {}", engine::PublisherSdk::Get().GetUserId())
                  : "PembroltLogin - pembApiAvailable: False");
  OnLoginFailed();
}

void PembroltLogin::Link() {
  // The login check is made only when the publisher's interface is available, and the window opens
  // only when that check returns false.
  if (AppInfo::pembApiAvailable() && !AppInfo::DoPembroltLoginCheck())
    engine::PublisherSdk::Get().OpenPembroltWindow();
}

std::string PembroltLogin::GetPlatformSpecificUserID() const { return AppInfo::pembID(); }
std::string PembroltLogin::GetPlatformSpecificUserToken() { return AppInfo::pembToken(); }
std::string PembroltLogin::GetPlatformSpecificUsername() const { return AppInfo::pembUsername(); }

}  // namespace stelmaran
