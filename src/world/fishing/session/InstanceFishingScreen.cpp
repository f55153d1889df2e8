/*
 * Gives the fishing screens their shared button, which a click and the forward key both turn into
 * the derived class's Act while the screen is ready.
 */
#include "world/fishing/session/InstanceFishingScreen.h"

#include "core/util/Interface.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/Tutorial.h"
#include "world/fishing/session/InstanceFishingInterface.h"

namespace stelmaran {

void InstanceFishingScreen::Begin(InstanceFishingInterface& owner, int tutorialStep) {
  fishingInterface = &owner;
  tutorialID = tutorialStep;
  WindowsMain::CheckAsianFont(object());
  // The delay lets the derived LoadDetails finish, so that CheckTutorial sees its final SetReady.
  CallLater("CheckTutorial", 0.1f);
}

void InstanceFishingScreen::SetReady(bool on) {
  isReady = on;
  Util::SetButton(button.get(), on);
}

void InstanceFishingScreen::OnButton() {
  if (!isReady) return;
  Act();
}

void InstanceFishingScreen::OnForward() {
  // The key is held back during a tutorial step, the click isn't: the step points at this very
  // button.
  if (isReady && !TutorialManager::IsShowing()) Act();
}

// Nothing is dimmed: the player must see the bar that the step speaks of.
void InstanceFishingScreen::CheckTutorial() {
  if (!isReady || !TutorialManager::CanShow()) return;
  TutorialManager::ShowStep(
      tutorialID, button->object(),
      {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_NONE,
                 .width = 250,
                 .position = {0, tutorialID == Tutorial::FISHING_START ? 170.f : 180.f}},
       .shadow = false,
       .save = true});
}

}  // namespace stelmaran
