/*
 * Offers a button that has the login manager open the form for a new account; the window is
 * created without a way back of its own.
 */
#include "startup/login/CharacterLoginEmailNewUserWindow.h"

#include "startup/GameData.h"
#include "startup/login/LogInManager.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterLoginEmailNewUserWindow* CharacterLoginEmailNewUserWindow::New(WindowGenerator& windows) {
  return windows.OpenLoose<CharacterLoginEmailNewUserWindow>(windows.CHARACTER);
}

void CharacterLoginEmailNewUserWindow::LoadDetails() { CreateWindow({.back = false}); }

void CharacterLoginEmailNewUserWindow::GoToUserCreation() {
  GameData::instance().logInManager->CreateUserCreation();
}

}  // namespace stelmaran
