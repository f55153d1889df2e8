/*
 * Plays a figure's clips by label and leads from each one that ends to the next. PlayAnimation
 * finds the clip, starts it and schedules AnimationEnd, which begins the follow-up and raises
 * ANIMATION_END. The animator is looked up when needed and then kept.
 */
#include "assets/SWFAsset.h"

#include "core/Util.h"
#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

using namespace engine;

static std::string Plain(std::string_view label) { return Util::ToLower(Util::Trim(label)); }

bool SWFAsset::PlayAnimation(std::string_view label, float speed, std::string_view endLabel,
                             bool randomFrame) {
  ClipRef clip = GetAnimationClip(label == LABEL_ATTACK_STAFF ? LABEL_ATTACK_STAFF1 : label);
  if (!clip) return false;
  PlayAnimationClip(*clip, randomFrame);
  // The animator is there, because GetAnimationClip gives a clip only after FindAnimator has found
  // one.
  animator->speed = playingSpeed = speed;
  playing = clip->name;
  next = Util::Trim(endLabel);
  // A clip of 2 seconds at speed 0.5 ends after 4. The test for a positive speed also keeps the
  // division from zero.
  if (!IsIdle() && Plain(playing) != ANIMATION_WALK && speed > 0)
    CallLater("AnimationEnd", clip->length / speed);
  return true;
}

void SWFAsset::PlayAnimationClip(const Clip& clip, bool randomize) {
  if (FindAnimator()) animator->Play(clip.name, randomize ? Util::RandomNumber(0, 1) : 0);
}

void SWFAsset::AnimationEnd() {
  // The follow-up begins before the event is raised, so a listener that starts another animation
  // has the last word.
  PlayAnimation(endLabel());
  InvokeAnimationEnd();
}

void SWFAsset::StopAnimation() {
  playing.clear();
  playingSpeed = REGULAR_SPEED;
  if (FindAnimator()) animator->speed = REGULAR_SPEED;
}

bool SWFAsset::IsIdle() const { return Plain(label()) == ANIMATION_IDLE; }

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
  // Gives the component beside the animator its way back, so that an attack trigger in a clip
  // reaches this figure.
  if (animator) animator->object()->GetOrAdd<NPCAsset>()->swfasset = this;
  return animator.get();
}

}  // namespace stelmaran
