#pragma once
#include "engine/motion/Animator.h"
#include "ui/framework/ObjectEvent.h"

namespace stelmaran {

// Plays the named animations of a figure. Those other than "idle" and "walk" end and lead to the next one.
class SWFAsset : public engine::Component {
 public:
  ObjectEvent<SWFAsset*> ANIMATION_END;

  // False when the figure has no such animation.
  bool PlayAnimation(std::string_view label, float speed = 1, std::string_view endLabel = "",
                     bool randomFrame = false);
  void StopAnimation();
  std::string label() const { return playing.empty() ? "idle" : playing; }

 protected:
  void OnCreated() override { animator = object()->GetBelow<engine::Animator>(true); }

 private:
  engine::Routine EndAfter(float seconds);
  engine::Ref<engine::Animator> animator;
  engine::RoutineHandle end;
  std::string playing, next;

  COMPONENT(SWFAsset, engine::Component)
};

}  // namespace stelmaran
