#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class InstanceFishingInterface;

// One step of fishing: a single button, which the forward key presses too and the tutorial explains.
class InstanceFishingScreen : public engine::Component {
 public:
  void OnForward();

 protected:
  void Begin(InstanceFishingInterface& owner, int tutorialStep);
  void SetReady(bool on);  // the button
  bool ready() const { return isReady; }
  virtual void Act() = 0;

  Ref<InstanceFishingInterface> fishingInterface;
  Ref<Button> button;

 private:
  void OnButton();
  void CheckTutorial();

  int tutorialID = 0;
  bool isReady = true;

  COMPONENT(InstanceFishingScreen, engine::Component, OnButton, CheckTutorial)
};

}  // namespace stelmaran
