/*
 * Scales the bars above a fighter to the parts it is given. SetHealthPerc moves the health bar at
 * once, while OnFrame lets the drain bar follow in real time.
 */
#include "battle/fighters/BattleEntityOverlay.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Clock.h"

namespace stelmaran {

void BattleEntityOverlay::SetScale(float part, engine::Object& bar, float maxPerc) const {
  float scale = fullScale * std::clamp(part, 0.f, 1.f) * maxPerc;
  // Little is still shown: at a full scale of 1, a part of 0.05 becomes 0.2, and only 0 hides the
  // bar.
  bar.SetLocalScale({scale == 0 ? 0 : std::max(scale, SMALLEST_PERCEIVABLE_SCALE), bar.localScale().y, 1});
}

void BattleEntityOverlay::SetHealthPerc(float part) {
  constexpr double SECONDS_BEFORE_DRAINING = 0.35;
  // Compared before health is overwritten; a further blow postpones the draining.
  if (part < health) drainFrom = engine::Clock::RealNow() + SECONDS_BEFORE_DRAINING;
  health = std::clamp(part, 0.f, 1.f);
  drained = std::max(drained, health);
  SetScale(health, *healthBar);
  SetScale(drained, *drainBar);
  AnimateHealthBar();
}

void BattleEntityOverlay::OnFrame() {
  constexpr float PART_A_SECOND = 0.8f;
  if (drained <= health || engine::Clock::RealNow() < drainFrom) return;
  drained = std::max(health, drained - PART_A_SECOND * engine::Clock::RealDelta());
  SetScale(drained, *drainBar);
}

// The clip runs from full health to none, and is held where the fighter's is.
void BattleEntityOverlay::AnimateHealthBar() {
  healthBarAnimator->speed = 0;
  healthBarAnimator->Play("HealthBarSprite", 1 - health);
}

void BattleEntityOverlay::SetMeterPerc(float part) {
  SetScale(part, *meterOverlay);
  // At 1.3 the first bar is clamped to full and this one shows 0.3.
  SetScale(part - 1, *overMeterOverlay);
}

}  // namespace stelmaran
