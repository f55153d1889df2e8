/*
 * Shows or hides a tile by its requirement and turns a click into the window of its kind, followed
 * by DoClick. LoadDetails stores the requirement and lets DoUpdate decide. IsUnlocked only asks,
 * while a click goes through MetGameRequirement, which leaves the question to the windows.
 */
#include "ui/framework/MainUIButton.h"

#include "data/GameRequirement.h"
#include "engine/ui/Button.h"
#include "startup/Current.h"
#include "store/services/ServiceWindows.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/CurrencyBarFill.h"
#include "ui/framework/widgets/hover/HoverImages.h"

namespace stelmaran {

using namespace engine;

void MainUIButton::OnCreated() {
  if (auto* button = Get<Button>()) button->clicked.Add(this, &MainUIButton::onClicked);
}

void MainUIButton::LoadDetails(const std::string& text, const GameRequirement* requirement) {
  if (buttonTxt) buttonTxt->SetText(text);
  // Only the pointer is kept, so the requirement has to outlive the tile; null means not locked.
  locked = requirement;
  if (auto* images = Get<HoverImages>()) {
    images->ForceStart();
    images->GetOwnTexts();
  }
  DoUpdate();
}

void MainUIButton::DoUpdate() { SetAvailable(IsUnlocked()); }

bool MainUIButton::IsUnlocked() const {
  return !locked || hasRequirementException || locked->RequirementsMet();
}

void MainUIButton::SetAvailable(bool available) {
  // Without a change the object is left alone, even if something else has hidden it.
  if (open == available) return;
  open = available;
  object()->SetActive(available);
}

void MainUIButton::onClicked() {
  for (auto key : {"Space", "Return", "Keypad Enter"})
    if (Input::IsKeyHeld(key)) return;  // they confirm the window in front
  if (!MetGameRequirement() || !open) return;
  auto& windows = Current::windows();
  if (kind == SERVICE) windows.NewServiceWindow(ServiceWindow::TAB_CREDITS);
  // The four kinds follow each other in the enum, so SERVICE_CREDITS gives 0 and SERVICE_ENERGY
  // gives 2.
  if (kind >= SERVICE_CREDITS && kind <= SERVICE_TICKETS) windows.ShowServices(kind - SERVICE_CREDITS);
  DoClick();
}

bool MainUIButton::MetGameRequirement() const {
  return !locked || hasRequirementException || Current::windows().Unlocked(*locked);
}

void MainUIButton::ShowCurrency(bool focus) {
  bool isCurrency = kind == SERVICE || (kind >= SERVICE_CREDITS && kind <= SERVICE_TICKETS);
  auto* bar = isCurrency ? object()->GetBelow<CurrencyBarFill>() : nullptr;
  if (bar) focus ? bar->OnFocus() : bar->OnLostFocus();
}

void MainUIButton::AddGrayscale() {
  grey = true;
  if (auto* images = Get<HoverImages>()) images->AddGrayscale(0.5f);
}
void MainUIButton::ClearGrayscale() {
  grey = false;
  if (auto* images = Get<HoverImages>()) images->ClearGrayscale(1);
}
void MainUIButton::UpdateGrayscale() {
  if (!grey) return;
  // This also resets grey, so AddGrayscale has to follow to set it again.
  ClearGrayscale();
  AddGrayscale();
}

}  // namespace stelmaran
