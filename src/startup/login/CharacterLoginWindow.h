#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The ways to log in, side by side. The way in doesn't offer this choice, since each platform has its one
// login: nothing opens the window, and its buttons lead nowhere.
class CharacterLoginWindow : public WindowsMain {
 public:
  static CharacterLoginWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  Ref<Button> guestBtn, googleBtn, pembroltBtn, facebookBtn;
  COMPONENT(CharacterLoginWindow, WindowsMain, guestBtn, googleBtn, pembroltBtn, facebookBtn)
};

}  // namespace stelmaran
