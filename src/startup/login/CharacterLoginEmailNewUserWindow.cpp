#include "startup/login/CharacterLoginEmailNewUserWindow.h"

#include "data/Language.h"
#include "startup/GameData.h"
#include "startup/login/LogInManager.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterLoginEmailNewUserWindow* WindowGenerator::NewUserWindow() {
  return OpenLoose<CharacterLoginEmailNewUserWindow>(CHARACTER);
}

void CharacterLoginEmailNewUserWindow::LoadDetails() {
  createBtn->object()->GetBelow<Text>(true)->SetText(Language::GetString("ui_create"));
  newUserTxt->SetText(Language::GetString("ui_new_user"));
  CreateWindow();
}

void CharacterLoginEmailNewUserWindow::GoToUserCreation() {
  PlaySound("buttonclick");
  GameData::instance().logInManager->CreateUserCreation();
}

}  // namespace stelmaran
