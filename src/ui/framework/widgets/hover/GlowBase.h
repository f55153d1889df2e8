#pragma once
#include "ui/framework/widgets/hover/Glow.h"
#include "ui/framework/widgets/hover/HoverBase.h"

namespace stelmaran {

// A control that can also pulse, with its pictures and texts, to draw the player's eye.
class GlowBase : public HoverBase {
 public:
  bool canGlow = true;  // gone for good once the player has pointed at it; its owner may set it again
  bool isGlowing() const { return glowing; }
  void StopGlowing();

 protected:
  void StartGlow(float top, engine::Easing easing);  // unless it glows, or may not
  void CollectImages();
  void CollectTexts();

 private:
  bool glowing = false;
  Glow glow;
  COMPONENT(GlowBase, HoverBase, canGlow, StopGlowing)
};

}  // namespace stelmaran
