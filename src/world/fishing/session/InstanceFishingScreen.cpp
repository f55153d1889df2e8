#include "world/fishing/session/InstanceFishingScreen.h"

#include "core/util/Interface.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "world/fishing/session/InstanceFishingInterface.h"

namespace stelmaran {

void InstanceFishingScreen::Begin(InstanceFishingInterface& owner, int tutorialStep) {
  fishingInterface = &owner;
  tutorialID = tutorialStep;
  WindowsMain::CheckAsianFont(object());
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
  if (isReady && !TutorialManager::IsShowing()) Act();
}

// Nothing is dimmed: the player must see the bar that the step speaks of.
void InstanceFishingScreen::CheckTutorial() {
  if (!isReady || !TutorialManager::CanShow()) return;
  TutorialManager::ShowStep(tutorialID, button->object(),
                            {.popup = {.width = 250}, .shadow = false, .save = true});
}

}  // namespace stelmaran
