#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Where a guild's officers will choose the look of their hall. The hall tells it when its objects are new,
// and when the editing ends.
class InstanceGuildHallEditBar : public engine::Component {
 public:
  void UpdateSelectedType(bool /*glow*/) {}
  void UpdateSelectedCosmetic() {}
  void ClearGlowingObjects() {}
  COMPONENT(InstanceGuildHallEditBar, Component)
};

// The window around that bar. Its factory is among those still to come.
class InstanceGuildHallInterface : public WindowsMain {
 public:
  engine::Ref<InstanceGuildHallEditBar> editBar;
  COMPONENT(InstanceGuildHallInterface, WindowsMain)
};

}  // namespace stelmaran
