/*
 * Plays a figure's clips by name and starts the next one when their time is up. PlayAnimation
 * finds the clip, notes what follows it and schedules AnimationEnd, which plays the follow-up and
 * then tells the listeners.
 */
#include "startup/assets/SWFAsset.h"

#include "core/Util.h"
#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

using namespace engine;

static std::string Plain(std::string_view label) { return Util::ToLower(Util::Trim(label)); }

bool SWFAsset::PlayAnimation(std::string_view label, float speed, std::string_view endLabel,
                             bool randomFrame) {
  ClipRef clip = GetAnimationClip(label == "attackStaff" ? "attackStaff1" : label);
  if (!clip) return false;
  animator->Play(clip->name, randomFrame ? Util::RandomNumber(0, 1) : 0);
  animator->speed = speed;
  playing = clip->name;
  next = Util::Trim(endLabel);
  // The guard on speed also prevents a division by zero. A clip of 1.2 seconds at speed 2 ends
  // after 0.6.
  if (!IsIdle() && Plain(playing) != "walk" && speed > 0) CallLater("AnimationEnd", clip->length / speed);
  return true;
}

void SWFAsset::AnimationEnd() {
  // This call has no end label and so empties `next`: a follow-up that ends leads to idle.
  PlayAnimation(next.empty() ? "idle" : std::string(next));
  ANIMATION_END.Raise(this);
}

void SWFAsset::StopAnimation() {
  playing.clear();
  if (FindAnimator()) animator->speed = 1;
}

bool SWFAsset::IsIdle() const { return Plain(label()) == "idle"; }

void SWFAsset::ChangeLayer(std::string_view sortingLayer) {
  for (auto* sprite : object()->GetAllBelow<SpriteRenderer>(true)) sprite->sortingLayer = sortingLayer;
}

ClipRef SWFAsset::GetAnimationClip(std::string_view label) {
  if (!FindAnimator() || !animator->controller()) return nullptr;
  for (auto& clip : animator->controller()->clips)
    if (Plain(clip->name) == Plain(label)) return clip;
  return nullptr;
}

Animator* SWFAsset::FindAnimator() {
  if (animator) return animator.get();
  animator = object()->GetBelow<Animator>(true);
  // Clips call methods beside their animator, so the link back to this component must stand there.
  if (animator) animator->object()->GetOrAdd<NPCAsset>()->swfasset = this;
  return animator.get();
}

}  // namespace stelmaran
