#include "startup/login/GoogleLogin.h"

#include "core/CrashReportManager.h"
#include "core/D.h"
#include "data/AppInfo.h"
#include "engine/system/PlatformAccount.h"
#include "net/store/PersistentPlayerData.h"
#include "startup/GameData.h"

namespace stelmaran {

namespace {

engine::PlatformAccount& PlayGames() { return engine::PlatformAccount::Get(); }

void Complain(const std::string& message) {
  CrashReportManager::Log(message);
  D::LogError(message);
}

void OnAuthenticated(const engine::PlatformAccount::Authenticated& answer) {
  if (answer.cancelled) return Complain("GoogleLogin: the authentication was cancelled.");
  if (!answer.problem.empty()) return Complain("GoogleLogin: the authentication failed: " + answer.problem);
  CrashReportManager::SetKeyValue("AuthID", answer.userId);
  CrashReportManager::SetKeyValue("AuthUsername", answer.userName);
}

}  // namespace

// Without the platform's services the login goes on with the other identities.
void GoogleLogin::Login(Callback completed, Callback failed) {
  PlatformLogin::Login(std::move(completed), std::move(failed));
  networks = {NETWORK_PEMBROLT, NETWORK_GOOGLE, NETWORK_ANON};
  try {
    if (!IsAvailable()) return OnLoginCompleted();
    PlayGames().CheckDependencies([self = engine::Ref(this)](const std::string& problem) {
      if (self) self->OnDependencies(problem);
    });
  } catch (const std::exception& e) {
    D::LogException("GoogleLogin", e);
    OnLoginCompleted();
  }
}

bool GoogleLogin::IsAvailable() const {
  int code = PlayGames().GetAvailability();
  if (code == engine::PlatformAccount::AVAILABLE) return true;
  D::LogError(fmt::format("GoogleLogin PlayServices Not Available - Code: {}", code));
  return false;
}

void GoogleLogin::OnDependencies(const std::string& problem) {
  if (!problem.empty()) {
    D::LogError("GoogleLogin could not resolve its dependencies: " + problem);
    return OnLoginCompleted();
  }
  if (!PlayGames().GetUserId().empty()) return OnLoginCompleted();
  PlayGames().SignIn([self = engine::Ref(this)](const std::string& refusal) {
    if (self) self->OnSignedIn(refusal);
  });
}

void GoogleLogin::OnSignedIn(const std::string& problem) {
  if (!problem.empty()) {
    SetStatus(false, "Failed to Sign into Play Games Services.");
    Complain(GetStatus());
    return OnLoginCompleted();
  }
  std::string known = GameData::instance().SAVE_STATE->platformSpecificUserID;
  if (!known.empty() && known != PlayGames().GetUserId()) {
    errorMessage = "Your platform is already linked to another Google Play Games Account";
    Complain("Platform already linked.");
    return OnLoginFailed();
  }
  OnLoginCompleted();
  PlayGames().RequestServerCode([self = engine::Ref(this)](const std::string& code) {
    if (self) self->OnServerCode(code);
  });
}

void GoogleLogin::OnServerCode(const std::string& code) {
  if (code.empty())
    return Complain("Signed into Play Games Services but failed to get the server auth code.");
  PlayGames().Authenticate(code, OnAuthenticated);
}

// The best identity there is. From then on the token is that of the same one.
std::string GoogleLogin::GetUserID() {
  if (GetNetwork() == NETWORK_PEMBROLT && AppInfo::pembID().empty()) MoveToNextNetwork();
  if (GetNetwork() == NETWORK_GOOGLE && GetPlatformSpecificUserID().empty()) MoveToNextNetwork();
  if (GetNetwork() == NETWORK_PEMBROLT) return AppInfo::pembID();
  return GetNetwork() == NETWORK_GOOGLE ? GetPlatformSpecificUserID()
                                        : GameData::instance().SAVE_STATE->uid();
}

std::string GoogleLogin::GetUserToken() {
  return GetNetwork() == NETWORK_PEMBROLT ? AppInfo::pembToken() : GetPlatformSpecificUserToken();
}

std::string GoogleLogin::GetPlatformSpecificUserID() const {
  std::string id = PlayGames().GetUserId();
  return id.empty() ? GameData::instance().SAVE_STATE->platformSpecificUserID.get() : id;
}
std::string GoogleLogin::GetPlatformSpecificUserToken() {
  std::string id = GetPlatformSpecificUserID();
  return id.empty() ? "000" : id;
}
std::string GoogleLogin::GetPlatformSpecificUsername() const { return PlayGames().GetUserName(); }

}  // namespace stelmaran
