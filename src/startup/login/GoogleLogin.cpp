/*
 * Signs the player in to Google Play Games through a chain of answers: Login checks availability
 * and dependencies, OnDependencies activates the services, and OnSignedIn judges the account.
 * Trouble on the way still ends in OnLoginCompleted, because the networks list holds other
 * identities to fall back on. The one case that fails the login is a signed-in account other than
 * the one stored for this device. GetUserID settles which network is in use, and GetUserToken
 * follows that choice, so ask for the id before the token.
 */
#include "startup/login/GoogleLogin.h"

#include "core/Const.h"
#include "core/CrashReportManager.h"
#include "core/D.h"
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "startup/Current.h"

namespace stelmaran {

namespace {

engine::PlatformAccount& PlayGames() { return engine::PlatformAccount::Get(); }

// The prefix goes to the crash log only; the error log gets the bare message.
void Complain(const std::string& message, std::string_view crashPrefix = "") {
  CrashReportManager::Log(fmt::format("{}{}", crashPrefix, message));
  D::LogError(message);
}

// An exception from the check counts as unavailable, so Login takes the same way on as for a bad
// code.
bool PlayServicesAvailable() try {
  int code = PlayGames().GetAvailability();
  if (code == engine::PlatformAccount::AVAILABLE) return true;
  D::LogError(fmt::format("GoogleLogin PlayServices Not Available - Code: {}", code));
  return false;
} catch (const std::exception& e) {
  D::LogException("GoogleLogin", e);
  return false;
}

// All of this is for the crash reports only: the login to the game server is under way by now.
void OnAuthenticated(const engine::PlatformAccount::Authenticated& answer) {
  if (answer.cancelled) return Complain("tasks was canceled.", "GoogleLogin:: ");
  if (!answer.problem.empty()) {
    D::LogError("OnGetServerAuthCode , tasks is faulted.");
    return CrashReportManager::LogException(std::runtime_error(answer.problem));
  }
  CrashReportManager::SetKeyValue(Const::CrashReportKeys::AUTH_ID, answer.userId);
  CrashReportManager::SetKeyValue(Const::CrashReportKeys::AUTH_USERNAME, answer.userName);
}

void OnGetServerAuthCode(const std::string& code) {
  if (code.empty())
    return Complain("Signed into Play Games Services but failed to get the server auth code.",
                    "GoogleLogin::");
  PlayGames().Authenticate(code, OnAuthenticated);
}

}  // namespace

// Without the platform's services the login goes on with the other identities.
void GoogleLogin::Login(Callback completed, Callback failed) {
  PlatformLogin::Login(std::move(completed), std::move(failed));
  // The base Login resets the list to this platform's network alone, so the full list has to be
  // set after it.
  networks = {NETWORK_PEMBROLT, NETWORK_GOOGLE, NETWORK_ANON};
  if (!PlayServicesAvailable()) {
    D::LogError("GoogleLogin - Google Play Services is not available - Continue with Guest Login");
    return OnLoginCompleted();
  }
  Attempt([this] { PlayGames().CheckDependencies(Then(&GoogleLogin::OnDependencies)); });
}

// The services may answer late, when this login is gone.
engine::PlatformAccount::Answer GoogleLogin::Then(void (GoogleLogin::*step)(const std::string&)) {
  // Each step gets an Attempt of its own, since the one in Login may have returned before the
  // answer comes and could no longer catch what the step throws.
  return [self = engine::Ref(this), step](const std::string& problem) {
    if (self) self->Attempt([&] { (self.get()->*step)(problem); });
  };
}

void GoogleLogin::OnDependencies(const std::string& problem) {
  if (!problem.empty()) {
    OnLoginCompleted();
    return D::LogError("GoogleLogin could not resolve its dependencies: " + problem);
  }
  PlayGames().Activate({.requestServerCode = true, .forceRefresh = false, .debugLog = true});
  // A user who is signed in already needs no SignIn, and no server code is requested for him.
  if (!PlayGames().GetUserId().empty()) return OnLoginCompleted();
  PlayGames().SignIn(Then(&GoogleLogin::OnSignedIn));
}

void GoogleLogin::OnSignedIn(const std::string& problem) {
  if (!problem.empty()) {
    SetStatus(false, "Failed to Sign into Play Games Services.");
    Complain(GetStatus());
    return OnLoginCompleted();
  }
  std::string known = Current::device().platformSpecificUserID;
  // With "g1" stored and "g2" signed in the login fails; with nothing stored, or with "g1" on both
  // sides, it goes on.
  if (!known.empty() && known != PlayGames().GetUserId()) {
    // This has to be set before OnLoginFailed, which runs the callback at once, within the call.
    errorMessage = "Your platform is already linked to another Google Play Games Account";
    Complain("Platform already linked.");
    return OnLoginFailed();
  }
  OnLoginCompleted();
  // The login has been reported by now. If this request throws, Attempt calls OnLoginCompleted
  // again, and Report drops the second call.
  PlayGames().RequestServerCode(OnGetServerAuthCode);
}

// The best identity there is. From then on the token is that of the same one.
std::string GoogleLogin::GetUserID() {
  // The order of the two tests matters, as the second looks at the network that the first may have
  // moved to. Without a pembID the index goes from 0 to 1, and without a Google id on to 2, which
  // is NETWORK_ANON, and the device's uid is returned. The move lasts: later calls start from the
  // network reached here.
  if (GetNetwork() == NETWORK_PEMBROLT && AppInfo::pembID().empty()) MoveToNextNetwork();
  if (GetNetwork() == NETWORK_GOOGLE && GetPlatformSpecificUserID().empty()) MoveToNextNetwork();
  if (GetNetwork() == NETWORK_PEMBROLT) return AppInfo::pembID();
  return GetNetwork() == NETWORK_GOOGLE ? GetPlatformSpecificUserID() : Current::device().uid();
}

std::string GoogleLogin::GetUserToken() {
  // NETWORK_ANON takes the second branch too and gets "000" as long as there is no Google id.
  return GetNetwork() == NETWORK_PEMBROLT ? AppInfo::pembToken() : GetPlatformSpecificUserToken();
}

std::string GoogleLogin::GetPlatformSpecificUserID() const {
  // The id of the running session wins; the one stored for the device serves while nobody is
  // signed in.
  std::string id = PlayGames().GetUserId();
  return id.empty() ? Current::device().platformSpecificUserID.get() : id;
}
std::string GoogleLogin::GetPlatformSpecificUserToken() {
  std::string id = GetPlatformSpecificUserID();
  // The id doubles as the token, and "000" keeps the token from being empty.
  return id.empty() ? "000" : id;
}
std::string GoogleLogin::GetPlatformSpecificUsername() const { return PlayGames().GetUserName(); }

}  // namespace stelmaran
