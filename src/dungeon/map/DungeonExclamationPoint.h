#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace stelmaran {

// The mark over whoever is startled: an enemy and the party that meet, a bobber with a fish on it. It lies on
// a sprite.
class DungeonExclamationPoint : public engine::Component {
 public:
  // It flashes, pops in, stays a moment and fades; or it is gone at once.
  void Show(bool shown);

  void DoFlash();
  void ZoomIn(std::function<void()> then);
  struct Fade {
    std::optional<float> from = {};  // else where it is
    float to = 0, seconds = 1, delay = 0;
    engine::Easing ease = engine::Easing::Linear;
  };
  void ChangeAlpha(const Fade& how, std::function<void()> then = {});  // in place of a fade that runs

 private:
  engine::Routine Flash();
  void FadeOut();

  engine::Tween zoom, fade;
  engine::RoutineHandle flash;
  std::optional<engine::Vector3> restScale;

  COMPONENT(DungeonExclamationPoint, engine::Component)
};

}  // namespace stelmaran
