#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// Switches the hero's auto-pilot. Grey while a window has paused the dungeon.
class MenuInterfaceAutoPilotTile : public engine::Component {
 public:
  void ForceClick();
  void AddGrayscale() { grey = true; }
  void ClearGrayscale() { grey = false; }
  void CheckTutorial() {}
  void DoUpdate() {}
  bool grey = false;

  COMPONENT(MenuInterfaceAutoPilotTile, engine::Component)
};

}  // namespace stelmaran
