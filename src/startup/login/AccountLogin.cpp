/*
 * Runs the login as a chain of coroutines that ends with the server's reply for the player. On a
 * phone it first takes over older settings, then it tries the login of the platform, and turns to
 * the e-mail windows if there is none or if signing in fails outside a live build. The e-mail way
 * has two halves: OpenEmailLogin waits for emailLogin, and DoLoginEmail or DoCreateEmailUser
 * fulfils it once the server accepts. A refusal leaves it waiting, so that the player can try
 * again.
 */
#include "startup/login/AccountLogin.h"

#include "core/CrashReportManager.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/LogManager.h"
#include "core/settings/SettingsImport.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "data/platform/SystemInfoHelper.h"
#include "device/PersistentPlayerData.h"
#include "engine/motion/Clock.h"
#include "engine/system/Application.h"
#include "net/areas/PlayerDALC.h"
#include "net/areas/Reply.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "startup/Way.h"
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

AccountLogin::AccountLogin(Main& main) : main(main) { main.accountLogin = this; }

engine::RoutineOf<ServerObject> AccountLogin::InitLoginProcess() {
  if (AppInfo::IsMobile() && !Current::device().sharedObjectsObtained) co_await TakeFormerSettings();
  ServerObject reply = co_await DoPlatformLogin();
  D::Log("=========== OnRemoteLoginSuccess() ============");
  LogManager::AddStep("OnRemoteLoginSuccess");
  LogManager::AddStep("Login Success - Character Obtained");
  Way::SendLoadingEnds("logged_in");
  co_return reply;
}

// What the former client has left on a phone, once.
engine::Routine AccountLogin::TakeFormerSettings() {
  // Set before the attempt, so that an import that fails isn't tried again either.
  Current::device().sharedObjectsObtained = true;
  try {
    ImportFormerSettings();
    co_return;
  } catch (const std::exception& e) {
    firstTimeInitSharedObjectsObtained = false;
    CrashReportManager::LogException(e);
    D::LogException("Failed to Get SharedObjects Info", e);
  }
  // Reached only after a failure, since success has returned above. The message waits until here
  // because a coroutine can't co_await inside a catch block.
  HideLoading();
  co_await Way::Confirm(
      "Ops", "We were not able to get your original game settings, Game will start with a fresh character.",
      "OK");
  ShowLoading();
}

// ---- the account of the platform

engine::RoutineOf<ServerObject> AccountLogin::DoPlatformLogin() {
  while (true) {
    LogManager::AddStep("DoPlatformLogin");
    auto* platform = PlatformLoginHandler::instance().GetPlatformLogin();
    // Once the platform has signed the player in, the loop is over: DoLoginAttempt either returns
    // a reply or throws.
    if (platform && co_await SignIn(platform)) co_return co_await DoLoginAttempt(platform);
    // Only a live build with a platform login goes on to the message below and then tries again,
    // for as long as signing in fails.
    if (!platform || !AppInfo::live()) co_return co_await OpenEmailLogin();
    HideLoading();
    // Taking the message out leaves it empty, so the next failure can't show this one again.
    std::string message = std::exchange(platform->errorMessage, {});
    if (message.empty()) message = Language::GetString(LanguageLink::UI_LOGGING_IN_ERROR);
    co_await Way::Confirm(Current::windows().GetErrorName(), message, "");  // there is no other way in
    ShowLoading();
  }
}

engine::RoutineOf<bool> AccountLogin::SignIn(PlatformLogin* platform) {
  constexpr double PATIENCE = 30;
  // The copies in the two callbacks share their result with this one, so the wait below sees what
  // they report.
  engine::Later<std::pair<bool, float>> answer;  // whether it succeeded, and after which delay to go on
  platform->Login(
      [answer](float delay) {
        D::Log("onLoginCompleted");
        answer(true, delay);
      },
      [answer](float delay) {
        D::Log("onLoginFailed");
        answer(false, delay);
      });
  // The platform may never call back, so the wait also ends after 30 seconds of real time.
  double end = engine::Clock::RealNow() + PATIENCE;
  engine::Until answered{[answer, end] { return answer.IsHere() || engine::Clock::RealNow() > end; }};
  co_await std::move(answered);
  if (!answer.IsHere()) {
    LogManager::AddStep("Specific Platform Login Canceled due to Timeout");
    platform->CancelLogin();
    // A timeout is entered as a failure without delay, so that the code below finds an answer in
    // every case.
    answer(false, 0);
  }
  auto [success, delay] = *answer;
  LogManager::AddStep(success ? "Specific Platform Login Complete" : "Specific Platform Login Failed");
  // Only a failure waits out its delay here; after a success the login goes on at once.
  if (!success && delay > 0) co_await engine::RealSeconds(delay);
  co_return success;
}

// A busy server is asked again.
engine::RoutineOf<ServerObject> AccountLogin::DoLoginAttempt(PlatformLogin* platform) {
  AppInfo::userName = platform->GetUserName();
  AppInfo::userID = platform->GetUserID();
  D::Log(fmt::format("userName: {} - userID: {}", AppInfo::userName, AppInfo::userID));
  Way::ShowProgress(Way::ACCOUNT, Language::GetString(LanguageLink::UI_LOGGING_IN));
  while (true) {
    ServerObject reply = co_await Reply(PlayerDALC::instance().doLoginPlatform());
    if (!reply.Has(ERROR_CODE)) co_return reply;
    int error = reply.GetInt(ERROR_CODE);
    // The counter goes down only for LOGIN_ERROR, as any other code ends the test before it.
    // Starting from 3, the server is asked three times: the first two errors leave 2 and 1 and go
    // round again, the third leaves 0 and throws.
    if (error == ErrorCode::LOGIN_ERROR && --platform->serverErrorLoginAttempt > 0) continue;
    D::LogError(D::ALL, fmt::format("[ServerConnectivityIssue] OnPlatformLoginError - Code: {}", error),
                true);
    // Nothing in this class catches it, so it ends InitLoginProcess as well.
    throw Way::Barred(ErrorCode::getErrorMessage(error));
  }
}

// ---- an e-mail address and a password

engine::RoutineOf<ServerObject> AccountLogin::OpenEmailLogin() {
  HideLoading();
  auto& manager = GameData::instance().logInManager;
  manager->SetMain(&main);
  manager->CreateLogin();
  // Suspends until one of the two routines below hands over an accepted reply.
  co_return co_await emailLogin;
}

// The strings are taken by value because the routine outlives the call, and the caller may pass
// references to the text of its fields.
engine::Routine AccountLogin::DoLoginEmail(std::string email, std::string digest) {
  auto& device = Current::device();
  device.email = email;
  device.password = digest;
  ServerObject reply = co_await Reply(PlayerDALC::instance().doLoginEmail(email, digest));
  auto& manager = GameData::instance().logInManager;
  if (!reply.Has(ERROR_CODE)) {
    manager->CloseLogin(true);
    co_return emailLogin(reply);
  }
  // Without a digest the login window doesn't log in by itself the next time, which would only
  // repeat the refused attempt. The address stays, to fill in the field.
  device.password = "";
  Current::windows().ShowErrorCode(reply.GetInt(ERROR_CODE));
  manager->OnLoginError();
}

engine::Routine AccountLogin::DoCreateEmailUser(std::string email, std::string password) {
  ServerObject reply = co_await Reply(PlayerDALC::instance().doCreateEmail(email, password));
  auto& device = Current::device();
  auto& manager = GameData::instance().logInManager;
  if (!reply.Has(ERROR_CODE)) {
    // The name is what stands before the @; the form lets no address through without one.
    AppInfo::userName = email.substr(0, email.find('@'));
    manager->CloseUserCreation();
    co_return emailLogin(reply);
  }
  // The form has stored both before sending. An account that wasn't made must not be remembered
  // for the next login.
  device.password = "";
  device.email = "";
  Current::windows().ShowErrorCode(reply.GetInt(ERROR_CODE));
  manager->OnCreationError();
}

}  // namespace stelmaran
