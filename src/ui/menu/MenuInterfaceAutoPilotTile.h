#pragma once
#include "ui/framework/MainUIButton.h"

namespace stelmaran {

// Switches the hero's auto-pilot. Grey while a window has paused the dungeon.
class MenuInterfaceAutoPilotTile : public MainUIButton {
 public:
  void Create() override;
  void DoClick() override;
  void ForceClick() { DoClick(); }
  void CheckTutorial() {}

  COMPONENT(MenuInterfaceAutoPilotTile, MainUIButton)
};

}  // namespace stelmaran
