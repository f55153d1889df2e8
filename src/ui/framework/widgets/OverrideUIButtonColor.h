#pragma once
#include "engine/ui/Button.h"

namespace stelmaran {

// Gives the button on its object one of the game's button colours.
class OverrideUIButtonColor : public engine::Component {
 public:
  enum Color { Default = -1, Green = 0, Red = 3, Orange = 6, Blue = 9, DarkBlue = 12, Purple = 15 };

  void SetCustom(int code);  // the default changes nothing

 protected:
  void OnEnabled() override { Apply(); }

 private:
  void Apply();
  int color = Default;
  COMPONENT(OverrideUIButtonColor, Component, color)
};

}  // namespace stelmaran
