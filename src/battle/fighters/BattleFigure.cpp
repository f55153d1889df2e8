/*
 * Holds the figure that shows a fighter and plays its movements and effects. SetAsset mounts a
 * figure below the facing node, finds its players and has Measure fit the hit box to it. Later
 * calls go to those players, one for the fighter and a second for a mount, or to the burst, which
 * is a node of its own. Without a figure, movements are refused and the fighter counts as idle.
 */
#include "battle/fighters/BattleFigure.h"

#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "core/util/Parse.h"
#include "engine/draw/HitBox.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "ui/framework/widgets/effects/SpritesFlash.h"
#include "ui/framework/widgets/hover/HoverAndGlowEntity.h"

namespace stelmaran {

void BattleFigure::SetAsset(engine::Object* figure, bool mirrored) {
  if (look) look->Destroy();
  look = figure;
  // Both belonged to the former figure, so they may not outlast it.
  swfAsset = swfMountAsset = nullptr;
  if (!look) return;

  look->SetParent(facing.get());
  look->SetLocalPosition({});
  facing->SetLocalScale({mirrored ? -1.f : 1.f, 1, 1});
  for (auto* own : look->GetAllBelow<engine::HitBox>(true)) own->Destroy();  // ours takes the pointer
  // A rider and the mount move separately: swfAsset is then the rider's player, and only a mounted
  // hero has a swfMountAsset.
  if (auto* display = hero(); display && display->hasMountEquipped()) {
    swfMountAsset = look->GetBelow<SWFAsset>(true);
    swfAsset = display->characterPuppet()->object()->GetOrAdd<SWFAsset>();
  } else {
    swfAsset = look->GetOrAdd<SWFAsset>();
  }
  // Measured after the figure has its parent, place and facing, since the bounds are read from the
  // world.
  Measure();
  object()->GetOrAdd<HoverAndGlowEntity>()->GetTargetAssets(look->GetAllBelow<engine::SpriteRenderer>(true));
  swfAsset->PlayAnimation(SWFAsset::ANIMATION_IDLE, SWFAsset::REGULAR_SPEED, "", true);
}

CharacterDisplay* BattleFigure::hero() const { return look ? look->Get<CharacterDisplay>() : nullptr; }

// A frog and a giant share the layout. The hit box is narrower than the figure, for its neighbours' sake.
void BattleFigure::Measure() {
  constexpr float LEAST_SIDE = 60, BELOW_THE_FEET = 14;
  engine::Rect drawn;
  for (auto* sprite : look->GetAllBelow<engine::SpriteRenderer>())
    if (sprite->sprite && sprite->enabled())
      drawn = drawn.Union(object()->toWorld().Inverse().Bounds(sprite->bounds()));
  top = std::max(drawn.Top(), LEAST_SIDE);
  // A figure 200 wide and 150 high gets a box of 120 by 164, centred at 68, so that it reaches
  // from 14 below the feet to the top.
  hitbox->size = {std::max(drawn.width * 0.6f, LEAST_SIDE), top + BELOW_THE_FEET};
  hitbox->offset = {0, (top - BELOW_THE_FEET) / 2};
  burst->object()->SetLocalPosition({0, top / 2});
}

engine::Rect BattleFigure::hitArea() const { return hitbox->localBounds(); }

// ---- movements

bool BattleFigure::PlayAnimation(std::string_view name, float speed) {
  if (!swfAsset || Util::IsEmptyString(name)) return false;
  StopAnimation();
  if (swfMountAsset) {
    // The mount shares only hits and walking; during other movements of its rider it idles at
    // normal speed.
    bool joins = name == SWFAsset::ANIMATION_HIT || name == SWFAsset::ANIMATION_WALK;
    swfMountAsset->PlayAnimation(joins ? name : SWFAsset::ANIMATION_IDLE, joins ? speed : 1);
  }
  return swfAsset->PlayAnimation(name, name == SWFAsset::ANIMATION_IDLE ? SWFAsset::REGULAR_SPEED : speed);
}

void BattleFigure::StopAnimation() {
  for (auto& player : {swfAsset, swfMountAsset}) {
    if (!player) continue;
    player->StopAnimation();
    // A pending end of the former movement would otherwise arrive during the new one.
    player->CancelCalls("AnimationEnd");
  }
}

// With no figure there is nothing to wait for, so UntilBlow returns instead of hanging.
bool BattleFigure::IsIdle() const { return !swfAsset || swfAsset->IsIdle(); }

engine::Routine BattleFigure::UntilBlow() {
  engine::Ref<BattleFigure> self = this;
  engine::Mortal listener;
  bool fell = false;
  if (swfAsset) swfAsset->ANIMATION_TRIGGER.Add(&listener, [&fell](SWFAsset*) { fell = true; });
  // The figure may be destroyed during the wait, so self is tested before IsIdle is called on it.
  engine::Until over{[&] { return fell || !self || self->IsIdle(); }};
  co_await over;
}

// ---- changes of health

void BattleFigure::Flash(float speed) { facing->GetOrAdd<SpritesFlash>()->DoFlash(speed); }

void BattleFigure::Burst(std::string_view clip, engine::Color color, float speed) {
  for (auto* sprite : burst->object()->GetAllBelow<engine::SpriteRenderer>(true)) sprite->color = color;
  for (auto* sparks : burst->object()->GetAllBelow<engine::ParticleSystem>(true)) {
    // The particle systems are chosen by their node's name, which has to equal the clip's.
    if (sparks->object()->name != clip) continue;
    sparks->startColor = color;
    sparks->Play();
  }
  // The root softens the battle's speed: 4 becomes 2.
  burst->speed = std::sqrt(speed);  // at full speed it would be gone before it is seen
  burst->Play(clip);
}

void BattleFigure::SetOpacity(float opacity) {
  // Replaces the alpha of each sprite rather than multiplying it, so differences between them are
  // lost.
  for (auto* sprite : facing->GetAllBelow<engine::SpriteRenderer>()) sprite->color.a = opacity;
}

void BattleFigure::Freeze() {
  StopAnimation();
  for (auto* animator : facing->GetAllBelow<engine::Animator>()) animator->speed = 0;
  for (auto* particles : facing->GetAllBelow<engine::ParticleSystem>()) particles->emission = false;
}

}  // namespace stelmaran
