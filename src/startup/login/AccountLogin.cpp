#include "startup/login/AccountLogin.h"

#include "core/CrashReportManager.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/platform/SystemInfoHelper.h"
#include "core/settings/SettingsImport.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "engine/system/Application.h"
#include "net/areas/PlayerDALC.h"
#include "net/store/PersistentPlayerData.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/login/LogInManager.h"
#include "startup/login/PlatformLoginHandler.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

void ImportFormerSettings() {
  std::string application(SystemInfoHelper::bundleIdentifier());
  Current::device().ImportSharedObjects(
      Util::SharedObjectsFolder(AppInfo::platform, application, engine::Application::DataFolder()));
}

}  // namespace

// Phones first take over what the former client left there, once.
void AccountLogin::InitLoginProcess() {
  if (!AppInfo::IsMobile() || Current::device().sharedObjectsObtained) return DoPlatformLogin();
  Current::device().sharedObjectsObtained = true;
  try {
    ImportFormerSettings();
  } catch (const std::exception& e) {
    firstTimeInitSharedObjectsObtained = false;
    CrashReportManager::LogException(e);
    D::LogException("Failed to Get SharedObjects Info", e);
    HideLoading();
    return Confirm(
        "Ops", "We were not able to get your original game settings, Game will start with a fresh character.",
        "OK", [this] {
          ShowLoading();
          DoPlatformLogin();
        });
  }
  DoPlatformLogin();
}

// ---- the account of the platform

void AccountLogin::DoPlatformLogin() {
  constexpr float PATIENCE = 30;
  AddBreadcrumb("DoPlatformLogin");
  platformLogin = PlatformLoginHandler::instance().GetPlatformLogin();
  if (!platformLogin) return OpenEmailLogin();
  cancelLogin = coroutineTimer->AddTimer(this, PATIENCE, CoroutineTimer::SECONDS, [this] {
    AddBreadcrumb("Specific Platform Login Canceled due to Timeout");
    platformLogin->CancelLogin();
    StartRoutine(OnLoginFailed(0));
  });
  platformLogin->Login(
      [self = engine::Ref(this)](float) {
        if (self) self->OnLoginCompleted();
      },
      [self = engine::Ref(this)](float delay) {
        if (self) self->StartRoutine(self->OnLoginFailed(delay));
      });
}

void AccountLogin::OnLoginCompleted() {
  D::Log("onLoginCompleted");
  AddBreadcrumb("Specific Platform Login Complete");
  coroutineTimer->StopTimer(cancelLogin);
  DoLoginAttempt();
}

engine::Routine AccountLogin::OnLoginFailed(float delay) {
  D::Log("onLoginFailed");
  AddBreadcrumb("Specific Platform Login Failed");
  coroutineTimer->StopTimer(cancelLogin);
  if (delay > 0) co_await engine::RealSeconds(delay);
  if (!AppInfo::live()) {
    OpenEmailLogin();
    co_return;
  }
  HideLoading();
  std::string message = std::exchange(platformLogin->errorMessage, {});
  if (message.empty()) message = Language::GetString("ui_logging_in_error");
  Confirm(windows().GetErrorName(), message, "", [this] {  // there is no other way in
    ShowLoading();
    DoPlatformLogin();
  });
}

void AccountLogin::DoLoginAttempt() {
  AppInfo::userName = platformLogin->GetUserName();
  AppInfo::userID = platformLogin->GetUserID();
  D::Log(fmt::format("userName: {} - userID: {}", AppInfo::userName, AppInfo::userID));
  ShowProgress(Way::ACCOUNT, Language::GetString("ui_logging_in"));
  PlayerDALC::instance().Once(PlayerDALC::LOGIN_PLATFORM, this, &AccountLogin::OnLoginPlatform);
  PlayerDALC::instance().doLoginPlatform();
  ServerExtension::instance().startTimeoutTimer();
}

// A busy server is asked again.
void AccountLogin::OnLoginPlatform(const DALCEvent& event) {
  int error = event.serverObject.GetInt(ERROR_CODE);
  if (!event.serverObject.Has(ERROR_CODE)) return OnRemoteLoginSuccess(event.serverObject);
  if (error == ErrorCode::LOGIN_ERROR && --platformLogin->serverErrorLoginAttempt > 0)
    return DoLoginAttempt();
  D::LogError(D::ALL, fmt::format("[ServerConnectivityIssue] OnPlatformLoginError - Code: {}", error), true);
  ServerExtension::instance().Disconnect(ErrorCode::getErrorMessage(error));
}

// ---- an e-mail address and a password

void AccountLogin::OpenEmailLogin() {
  HideLoading();
  auto& manager = GameData::instance().logInManager;
  manager->SetMain(this);
  manager->CreateLogin();
}

void AccountLogin::DoLoginEmail(const std::string& email, const std::string& digest) {
  Current::device().email = email;
  Current::device().password = digest;
  PlayerDALC::instance().Once(PlayerDALC::LOGIN_EMAIL, this, &AccountLogin::OnLoginEmail);
  PlayerDALC::instance().doLoginEmail(email, digest);
  ServerExtension::instance().startTimeoutTimer();
}

void AccountLogin::OnLoginEmail(const DALCEvent& event) {
  auto& manager = GameData::instance().logInManager;
  if (event.serverObject.Has(ERROR_CODE)) {
    Current::device().password = "";
    manager->OnLoginError();
    return windows().ShowErrorCode(event.serverObject.GetInt(ERROR_CODE));
  }
  manager->CloseLogin(true);
  OnRemoteLoginSuccess(event.serverObject);
}

void AccountLogin::DoCreateEmailUser(const std::string& email, const std::string& password) {
  PlayerDALC::instance().Once(PlayerDALC::CREATE_EMAIL, this, &AccountLogin::OnCreateEmailUser);
  PlayerDALC::instance().doCreateEmail(email, password);
  ServerExtension::instance().startTimeoutTimer();
}

void AccountLogin::OnCreateEmailUser(const DALCEvent& event) {
  auto& manager = GameData::instance().logInManager;
  if (event.serverObject.Has(ERROR_CODE)) {
    Current::device().password = "";
    Current::device().email = "";
    manager->OnCreationError();
    return windows().ShowErrorCode(event.serverObject.GetInt(ERROR_CODE));
  }
  std::string email = Current::device().email;
  AppInfo::userName = email.substr(0, email.find('@'));
  manager->CloseUserCreation();
  OnRemoteLoginSuccess(event.serverObject);
}

// ---- logged in

void AccountLogin::OnRemoteLoginSuccess(const ServerObject& reply) {
  D::Log("=========== OnRemoteLoginSuccess() ============");
  AddBreadcrumb("OnRemoteLoginSuccess");
  AddBreadcrumb("Login Success - Character Obtained");
  SendLoadingEnds("logged_in");
  characterLoginServerObject = reply;
  DoLoadXMLs();
}

}  // namespace stelmaran
