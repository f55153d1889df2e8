#pragma once
#include "assets/Asset.h"
#include "core/ObjectEvent.h"
#include "engine/motion/Animator.h"

namespace stelmaran {

// Plays the animations of a figure by their names, in any letter case. All but "idle" and "walk" end and lead
// to the next one. Each that was begun ends at its own time, also when another began since: battles count on
// it.
class SWFAsset : public Asset {
 public:
  static constexpr std::string_view ANIMATION_IDLE = "idle", ANIMATION_WALK = "walk", ANIMATION_HIT = "hit",
                                    ANIMATION_JUMP = "jump", ANIMATION_ATTACK_1 = "attack1",
                                    ANIMATION_ATTACK_2 = "attack2";
  static constexpr std::string_view ANIMTION_FISHING_CASTING_START = "fishingCastingStart",
                                    ANIMTION_FISHING_CASTING_IDLE = "fishingCastingIdle",
                                    ANIMTION_FISHING_CAST = "fishingCast",
                                    ANIMTION_FISHING_CATCHING_START = "fishingCatchingStart",
                                    ANIMTION_FISHING_CATCHING_IDLE = "fishingCatchingIdle";
  static constexpr std::string_view LABEL_ACTIVE = "active", LABEL_INACTIVE = "inactive",
                                    LABEL_TRIGGER = "trigger", LABEL_ATTACK = "attack",
                                    LABEL_ATTACK_STAFF = "attackStaff", LABEL_ATTACK_STAFF1 = "attackStaff1",
                                    LABEL_ATTACK_STAFF2 = "attackStaff2";
  static constexpr float REGULAR_SPEED = 1;

  ObjectEvent<SWFAsset*> ANIMATION_END;
  ObjectEvent<SWFAsset*> ANIMATION_TRIGGER;  // the blow falls
  int entityID = 0;                          // of the fighter that it shows in a battle

  // False when the figure has no such animation.
  bool PlayAnimation(std::string_view label, float speed = REGULAR_SPEED, std::string_view endLabel = "",
                     bool randomFrame = false);
  void StopAnimation();  // it goes on at regular speed, and counts as idle
  std::string label() const { return playing.empty() ? std::string(ANIMATION_IDLE) : playing; }
  std::string endLabel() const { return next.empty() ? std::string(ANIMATION_IDLE) : next; }
  bool IsIdle() const;

  engine::ClipRef GetAnimationClip(std::string_view label);
  void PlayAnimationClip(const engine::Clip& clip, bool randomize);  // the movement alone: it has no end
  void AnimationEnd();
  void InvokeAnimationEnd() { ANIMATION_END.Raise(this); }
  void OnTriggerAttack() { ANIMATION_TRIGGER.Raise(this); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  float speed() const { return playingSpeed; }
  void ChangeLayer(std::string_view sortingLayer);

 protected:
  void OnCreated() override { FindAnimator(); }

 private:
  engine::Animator* FindAnimator();  // again, once a figure is built anew

  engine::Ref<engine::Animator> animator;
  std::string playing, next;
  float playingSpeed = REGULAR_SPEED;

  COMPONENT(SWFAsset, Asset, AnimationEnd)
};

// Stands beside the figure's animator, whose clips call it.
class NPCAsset : public engine::Component {
 public:
  engine::Ref<SWFAsset> swfasset;

 private:
  void OnTriggerAttack() {
    if (swfasset) swfasset->OnTriggerAttack();
  }
  COMPONENT(NPCAsset, engine::Component, OnTriggerAttack)
};

}  // namespace stelmaran
