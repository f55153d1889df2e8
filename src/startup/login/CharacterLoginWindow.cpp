/*
 * Sets up a window of login choices with three of its buttons switched off and the guest button on
 * only for mobile platforms.
 */
#include "startup/login/CharacterLoginWindow.h"

#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterLoginWindow* CharacterLoginWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<CharacterLoginWindow>(windows.CHARACTER, place);
}

void CharacterLoginWindow::LoadDetails() {
  for (const auto& button : {googleBtn, pembroltBtn, facebookBtn}) Util::SetButton(button.get(), false);
  Util::SetButton(guestBtn.get(), AppInfo::IsMobile());
  CreateWindow();
}

}  // namespace stelmaran
