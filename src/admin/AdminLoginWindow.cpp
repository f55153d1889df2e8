#include "admin/AdminLoginWindow.h"

#include "admin/AdminWindow.h"
#include "character/model/Character.h"
#include "core/util/Names.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/LeadBackTo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

AdminLoginWindow* AdminLoginWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<AdminLoginWindow>(windows.ADMIN, place);
}

void AdminLoginWindow::LoadDetails() { CreateWindow(); }

void AdminLoginWindow::Enable() {
  WindowsMain::Enable();
  passwordTxt->Activate();
  if (std::exchange(firstTime, false)) StartRoutine(CheckAutoLogin());
}

engine::Routine AdminLoginWindow::CheckAutoLogin() {
  co_await engine::FrameEnd();
  if (std::string stored = Current::device().adminPassword; !stored.empty()) LogInWith(stored);
}

void AdminLoginWindow::OnValueChanged() { passwordTxt->KeepOnly(Util::CharacterNameAllowed); }

void AdminLoginWindow::OnLoginBtn() { DoLogin(); }

void AdminLoginWindow::DoLogin() {
  if (!passwordTxt->text().empty()) return LogInWith(ServerExtension::GenerateHash(passwordTxt->text()));
  windows().ShowError(Language::GetString(LanguageLink::ERROR_BLANK_PASSWORD));
  LeadBackTo(passwordTxt);
}

void AdminLoginWindow::LogInWith(const std::string& digest) {
  Disable();
  auto onLogin = [this, digest](auto&) {
    Current::device().adminPassword = digest;
    Character::Playing()->adminLoggedIn = true;
    windows().NewAdminWindow();
    OnClose();
  };
  Ask(AdminDALC::instance().doLogin(digest), onLogin);
  if (auto& main = GameData::instance().main)
    main->UpdateLoading(Language::GetString(LanguageLink::UI_LOGGING_IN));
}

}  // namespace stelmaran
