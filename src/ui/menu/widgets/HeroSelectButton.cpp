/*
 * Links the click of its object's button to HeroSelectWindow::OpenWindow, once at creation.
 */
#include "ui/menu/widgets/HeroSelectButton.h"

#include "startup/heroes/HeroSelectWindow.h"

namespace stelmaran {

void HeroSelectButton::OnCreated() {
  Get<Button>()->clicked.Add(this, [] { HeroSelectWindow::OpenWindow(); });
}

}  // namespace stelmaran
