#pragma once
#include "engine/motion/Animator.h"
#include "engine/scene/Component.h"

namespace stelmaran {

// The bars above a fighter. Each is a node that its layout shows at full length. What a blow takes of the
// health stays for a moment in a paler colour, and then drains.
class BattleEntityOverlay : public engine::Component {
 public:
  static constexpr float SMALLEST_PERCEIVABLE_SCALE = 0.2f;

  void SetHealthPerc(float part);
  void SetShieldPerc(float part, float maxPerc) { SetScale(part, *shieldBar, maxPerc); }
  void SetMeterPerc(float part);  // beyond 1, a second bar covers the first
  void SetCooldownPerc(float part) { SetScale(part, *colddownBar); }

 protected:
  void OnEnabled() override { AnimateHealthBar(); }
  void OnFrame() override;

 private:
  void SetScale(float part, engine::Object& bar, float maxPerc = 1) const;
  void AnimateHealthBar();

  float health = 0, drained = 0;
  double drainFrom = 0;  // real seconds

  float fullScale = 1;  // of each bar
  engine::Ref<engine::Object> meterOverlay, overMeterOverlay, shieldBar, healthBar, drainBar, colddownBar;
  engine::Ref<engine::Animator> healthBarAnimator;
  COMPONENT(BattleEntityOverlay, Component, fullScale, meterOverlay, overMeterOverlay, shieldBar, healthBar,
            drainBar, colddownBar, healthBarAnimator)
};

}  // namespace stelmaran
