#pragma once
#include "ui/framework/MainUIButton.h"

namespace stelmaran {

// Switches the hero's auto-pilot. Grey while a window has paused the dungeon.
class MenuInterfaceAutoPilotTile : public MainUIButton {
 public:
  void Create() override;
  void DoUpdate() override;
  void DoClick() override;
  static void ForceClick();  // by the game itself: for the pause, or when the player takes over
  void CheckTutorial();

 private:
  void OnLateFrame() override;

  float raisedDepth = 0;  // of its lower edge
  std::optional<float> usualHeight;
  engine::Ref<engine::Object> enabledMC, disabledMC;
  COMPONENT(MenuInterfaceAutoPilotTile, MainUIButton, enabledMC, disabledMC, raisedDepth)
};

}  // namespace stelmaran
