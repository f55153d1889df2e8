/*
 * Leads the player from the login windows to the creation of a character and keeps references to
 * the windows it opened. CreateLogin opens two windows side by side, and CreateUserCreation closes
 * both before it opens the third. Around a request, the attempt methods disable the buttons and
 * the error methods enable them again. A window may not have been opened yet or may be gone, so
 * the methods that close or switch test each reference first.
 */
#include "startup/login/LogInManager.h"

#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "startup/login/CharacterCreateWindow.h"
#include "startup/login/CharacterLoginEmailNewUserWindow.h"
#include "startup/login/CharacterLoginEmailWindow.h"
#include "ui/framework/LeadBackTo.h"

namespace stelmaran {

void LogInManager::OnCreated() { GameData::instance().logInManager = this; }

void LogInManager::SetMain(Main* start) { main = start; }

void LogInManager::CreateLogin() {
  auto& windows = Current::windows();
  newUserWindow = windows.NewUserWindow();
  loginWindow = windows.NewLogInWindow();
  loginWindow->SetMain(main.get());
}

void LogInManager::CloseLogin(bool toNextScene) {
  if (loginWindow) loginWindow->DoClose(toNextScene);
  if (newUserWindow) newUserWindow->DoClose();
}

std::string LogInManager::GetEmail() const { return loginWindow ? loginWindow->GetEmail() : ""; }

void LogInManager::CreateUserCreation() {
  // Has to be read before CloseLogin, because the address is taken from the login window's own
  // field.
  std::string email = GetEmail();
  CloseLogin(false);
  userCreationWindow = Current::windows().NewUserCreationWindow(email);
  userCreationWindow->SetMain(main.get());
}

void LogInManager::CloseUserCreation() {
  if (userCreationWindow) userCreationWindow->DoClose();
}

void LogInManager::OnLoginError() {
  SwitchLogin(true);
  // A failed login leads back to the password, a failed creation to the e-mail address.
  if (loginWindow) LeadBackTo(loginWindow->passwordTxt);
}

void LogInManager::OnCreationError() {
  SwitchCreation(true);
  if (userCreationWindow) LeadBackTo(userCreationWindow->emailTxt);
}

void LogInManager::SwitchLogin(bool on) {
  if (loginWindow) loginWindow->loginBtn->SetInteractable(on);
  if (newUserWindow) newUserWindow->createBtn->SetInteractable(on);
}

// Nor does the way back stay open: the login there would start by itself, beside the creation.
void LogInManager::SwitchCreation(bool on) {
  if (!userCreationWindow) return;
  userCreationWindow->createBtn->SetInteractable(on);
  userCreationWindow->closeBtn->SetInteractable(on);
}

}  // namespace stelmaran
