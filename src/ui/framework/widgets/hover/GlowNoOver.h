#pragma once
#include "ui/framework/widgets/hover/GlowBase.h"

namespace stelmaran {

// Glows until the player finds it, and tells when the pointer comes and goes. Its owner starts it.
class GlowNoOver : public GlowBase {
 public:
  static constexpr float GLOW_VALUE_MAX = 1.8f;
  engine::Event<> ON_ENTER, ON_EXIT;

  void ForceStart(bool forceTextsComponents = false);  // the texts under it shall glow, too
  void ForceTextsComponents();
  void StartGlow() { GlowBase::StartGlow(GLOW_VALUE_MAX, engine::Easing::OutCubic); }
  void OnEnter() override;
  void OnExit() override {
    if (active) ON_EXIT.Raise();
  }

 private:
  COMPONENT(GlowNoOver, GlowBase, StartGlow)
};

}  // namespace stelmaran
