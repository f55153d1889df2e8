#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The tiles of the main menu.
class MenuInterface : public engine::Component {
 public:
  void LoadDetails() { UpdateRestrictions(); }
  void Clear() { object()->Destroy(); }
  virtual bool CheckTutorial() { return false; }  // whether it shows a step
  virtual void UpdateRestrictions() {}            // of its tiles
  COMPONENT(MenuInterface, Component)
};

}  // namespace stelmaran
