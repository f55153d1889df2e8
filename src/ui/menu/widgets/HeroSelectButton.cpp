#include "ui/menu/widgets/HeroSelectButton.h"

#include "startup/heroes/HeroSelectWindow.h"
#include "ui/framework/widgets/UIUtil.h"

namespace stelmaran {

void HeroSelectButton::OnCreated() {
  Get<Button>()->clicked.Add(this, [] {
    UIUtil::PlaySound();
    HeroSelectWindow::OpenWindow();
  });
}

}  // namespace stelmaran
