#include "world/fishing/session/InstanceFishingScreen.h"

#include "core/util/Interface.h"
#include "startup/audio/PlaySoundLink.h"
#include "ui/menu/TutorialManager.h"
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
  PlaySoundLink("buttonclick");
  Act();
}

void InstanceFishingScreen::OnForward() {
  if (isReady && !TutorialManager::IsShowing()) Act();
}

void InstanceFishingScreen::CheckTutorial() {
  if (!isReady || !TutorialManager::CanShow()) return;
  TutorialManager::ShowStep(
      tutorialID, button->object(),
      {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_NONE, .width = 250, .position = {0, 180}},
       .save = true});
}

}  // namespace stelmaran
