/*
 * Creates the login object that fits a platform, keeps it as the current one and lets AppInfo read
 * the platform user's id and token from it. The two readers are installed while the program's
 * globals are initialised, but they look for a login only when called. The first such call creates
 * it if there is none yet. On a platform without a login class they return empty strings.
 */
#include "startup/login/PlatformLoginHandler.h"

#include "core/util/Format.h"
#include "data/AppInfo.h"
#include "engine/system/PlatformAccount.h"
#include "startup/login/GoogleLogin.h"
#include "startup/login/IOSLogin.h"
#include "startup/login/PembroltLogin.h"
#include "startup/login/SteamLogin.h"

namespace stelmaran {

namespace {

std::unique_ptr<PlatformLogin> NewPlatformLogin(int platform) {
  switch (platform) {
    case AppInfo::PLATFORM_ANDROID:
      return std::make_unique<GoogleLogin>();
    case AppInfo::PLATFORM_IOS:
      return std::make_unique<IOSLogin>();
    case AppInfo::PLATFORM_PEMBROLT:
      return std::make_unique<PembroltLogin>();
    case AppInfo::PLATFORM_STEAM:
      return std::make_unique<SteamLogin>();
    default:
      return nullptr;
  }
}

// What each request of the account tells of the platform's user.
template <class Read>
auto OfPlatformLogin(Read read) {
  // The login is looked up at each call rather than captured, because GetPlatformLogin can replace
  // the object in between.
  return [read] {
    auto* login = PlatformLoginHandler::instance().GetPlatformLogin();
    return login ? read(*login) : std::string();
  };
}
// The constant exists for its initialiser, which installs both readers without anyone having to
// call it.
const bool platformUserKnown = [] {
  AppInfo::deviceID = OfPlatformLogin([](auto& login) { return login.GetPlatformSpecificUserID(); });
  AppInfo::deviceToken = OfPlatformLogin([](auto& login) { return login.GetUserToken(); });
  return true;
}();

}  // namespace

PlatformLoginHandler& PlatformLoginHandler::instance() {
  static PlatformLoginHandler _instance;
  return _instance;
}

void PlatformLoginHandler::Init() {
  engine::PlatformAccount::Get().RequestAdvertisingIdentifier([this](const std::string& id, bool tracking) {
    // An empty or blank identifier leaves both fields as they were.
    if (id.find_first_not_of(" \t\r\n") == id.npos) return;
    _advertisingID = id;
    _trackingEnabled = tracking;
  });
}

PlatformLogin* PlatformLoginHandler::GetPlatformLogin(int platform) {
  if (platform == -1 && _currentLogin) return _currentLogin.get();
  // The assignment destroys the former login, so pointers from earlier calls must not be kept
  // across a call with a platform. For an unknown platform the result is null, and the next call
  // without one tries again.
  _currentLogin = NewPlatformLogin(platform == -1 ? AppInfo::platform : platform);
  return _currentLogin.get();
}

}  // namespace stelmaran
