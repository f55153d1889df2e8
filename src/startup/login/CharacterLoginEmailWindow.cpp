/*
 * Logs in with an address and a password digest, either typed in or remembered by the device. Both
 * ways meet in Send, which tells the login manager of the attempt and hands the pair to Main. A
 * typed password is hashed first, while the remembered one is a digest already and goes out
 * unchanged.
 */
#include "startup/login/CharacterLoginEmailWindow.h"

#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "engine/input/Pointers.h"
#include "net/ServerExtension.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "startup/login/LogInManager.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterLoginEmailWindow* CharacterLoginEmailWindow::New(WindowGenerator& windows) {
  return windows.OpenLoose<CharacterLoginEmailWindow>(windows.CHARACTER);
}

void CharacterLoginEmailWindow::LoadDetails() {
  emailTxt->SetText(Current::device().email);
  CreateWindow();
}

void CharacterLoginEmailWindow::DoStartWindow() {
  auto& remembered = Current::device();
  // Copies, since the login that follows writes to these same fields of the device.
  std::string email = remembered.email, digest = remembered.password;
  // With either one missing the player has to type, and the base puts the cursor into the first
  // empty field.
  if (email.empty() || digest.empty()) return EmailForm::DoStartWindow();
  Send(email, digest);
}

void CharacterLoginEmailWindow::DoLogin() {
  if (!loginBtn->usable()) return;
  if (Refuses({{emailTxt->text().empty(), LanguageLink::ERROR_BLANK_EMAIL, emailTxt},
               {passwordTxt->text().empty(), LanguageLink::ERROR_BLANK_PASSWORD, passwordTxt}}))
    return;
  Send(emailTxt->text(), ServerExtension::GenerateHash(passwordTxt->text()));
}

void CharacterLoginEmailWindow::Send(const std::string& email, const std::string& digest) {
  engine::Pointers::Select(nullptr);  // and with it the keyboard of a phone goes
  GameData::instance().logInManager->OnLoginAttempt();
  main->DoLoginEmail(email, digest);
}

void CharacterLoginEmailWindow::DoClose(bool) {
  Disable();
  OnClose();
}

}  // namespace stelmaran
