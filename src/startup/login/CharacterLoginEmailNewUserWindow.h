#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Below the login: the way to a new account.
class CharacterLoginEmailNewUserWindow : public WindowsMain {
 public:
  static CharacterLoginEmailNewUserWindow* New(WindowGenerator& windows);
  void LoadDetails();
  void DoClose() { OnClose(); }

  Ref<Button> createBtn;

 private:
  void GoToUserCreation();

  COMPONENT(CharacterLoginEmailNewUserWindow, WindowsMain, createBtn, GoToUserCreation)
};

}  // namespace stelmaran
