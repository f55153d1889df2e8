/*
 * Takes an address and a password typed twice, checks them and asks for a new account through
 * Main. The address and the digest of the password are stored in the device before the request
 * goes out, and AccountLogin clears them again if the server refuses. The window can be left in
 * two ways: OnClose brings the login back, DoClose just closes.
 */
#include "startup/login/CharacterCreateWindow.h"

#include "core/util/Names.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "engine/input/Input.h"
#include "net/ServerExtension.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "startup/login/LogInManager.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterCreateWindow* CharacterCreateWindow::New(WindowGenerator& windows, const std::string& email) {
  return windows.OpenLoose<CharacterCreateWindow>(windows.CHARACTER, email);
}

void CharacterCreateWindow::LoadDetails(const std::string& email) {
  emailTxt->SetText(email);
  // The back key follows the close button and does nothing while that one is disabled.
  ListenForBack([this] {
    if (closeBtn->interactable()) OnClose();
  });
  CreateWindow();
}

// The back key goes to the windows of the stack, and this one is on none.
void CharacterCreateWindow::OnFrame() {
  EmailForm::OnFrame();
  bool types = std::ranges::any_of(fields, [](auto& field) { return field->hasFocus(); });
  // Escape is left alone while a field has the focus or a popup is open.
  if (engine::Input::IsKeyReleased("Escape") && !types && !windows().hasPopup()) DoBack();
}

void CharacterCreateWindow::OnCreateBtn() { DoCreation(); }

void CharacterCreateWindow::DoCreation() {
  if (!createBtn->usable()) return;
  const std::string &email = emailTxt->text(), &password = passwordTxt->text();
  bool isEmail = email.find('@') != email.npos && email.find('.') != email.npos && Util::emailIsValid(email);
  // The first broken rule is the one reported, so the order matters: an empty address breaks the
  // second rule too, but is reported as blank.
  if (Refuses({{email.empty(), LanguageLink::ERROR_BLANK_EMAIL, emailTxt},
               {!isEmail, LanguageLink::ERROR_INVALID_EMAIL, emailTxt},
               {password.empty(), LanguageLink::ERROR_BLANK_PASSWORD, passwordTxt},
               {passwordReTxt->text().empty(), LanguageLink::ERROR_RE_ENTER_PASSWORD, passwordReTxt},
               {password != passwordReTxt->text(), LanguageLink::ERROR_MISMATCH_PASSWORD, passwordReTxt}}))
    return;
  GameData::instance().logInManager->OnCreationAttempt();
  auto& remembered = Current::device();
  remembered.email = email;
  remembered.password = ServerExtension::GenerateHash(password);
  main->DoCreateEmailUser(email, password);
}

void CharacterCreateWindow::OnClose() {
  Disable();
  GameData::instance().logInManager->CreateLogin();
  // The login has just been opened, so this window is moved behind it in the order of siblings to
  // stay on top while it closes.
  object()->SetLast();
  WindowsMain::OnClose();
}

void CharacterCreateWindow::DoClose() {
  // Calls the base directly, as this class's own OnClose would open the login again.
  Disable();
  WindowsMain::OnClose();
}

}  // namespace stelmaran
