#pragma once
#include "assets/AssetLoader.h"
#include "engine/ui/Button.h"

namespace stelmaran {

// Gives the button on its object one of the game's button colours.
class OverrideUIButtonColor : public engine::Component {
 public:
  void SetCustom(int code);  // a ButtonSquareColor; the default changes nothing

 protected:
  void OnEnabled() override { Apply(); }

 private:
  void Apply();
  int color = int(ButtonSquareColor::Default);
  COMPONENT(OverrideUIButtonColor, Component, color)
};

}  // namespace stelmaran
