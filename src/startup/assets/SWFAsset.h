#pragma once
#include "engine/motion/Animator.h"
#include "ui/framework/ObjectEvent.h"

namespace stelmaran {

// Plays the animations of a figure by their names, in any letter case. All but "idle" and "walk" end and lead
// to the next one. Each that was begun ends at its own time, also when another began since: battles count on
// it.
class SWFAsset : public engine::Component {
 public:
  ObjectEvent<SWFAsset*> ANIMATION_END;
  ObjectEvent<SWFAsset*> ANIMATION_TRIGGER;  // the blow falls

  // False when the figure has no such animation.
  bool PlayAnimation(std::string_view label, float speed = 1, std::string_view endLabel = "",
                     bool randomFrame = false);
  void StopAnimation();  // it goes on at regular speed, and counts as idle
  std::string label() const { return playing.empty() ? "idle" : playing; }
  bool IsIdle() const;
  void ChangeLayer(std::string_view sortingLayer);
  engine::ClipRef GetAnimationClip(std::string_view label);

 private:
  engine::Animator* FindAnimator();
  void AnimationEnd();

  engine::Ref<engine::Animator> animator;
  std::string playing, next;

  COMPONENT(SWFAsset, engine::Component, AnimationEnd)
};

// Stands beside the figure's animator, whose clips call it.
class NPCAsset : public engine::Component {
 public:
  engine::Ref<SWFAsset> swfasset;

 private:
  void OnTriggerAttack() {
    if (swfasset) swfasset->ANIMATION_TRIGGER.Raise(swfasset.get());
  }
  COMPONENT(NPCAsset, engine::Component, OnTriggerAttack)
};

}  // namespace stelmaran
