// How a hero looks who fishes.
#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "data/VariableBook.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Layout.h"
#include "items/model/equipment/EquipmentRef.h"
#include "world/fishing/InstanceFishingBobber.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float pixelsPerDistance = 10;
constexpr int longestCast = 1000;  // that another player is believed

}  // namespace

// Replaces the data as a whole; an empty value ends the fishing. The pose is taken up without its
// opening movement, and a bobber that is made here lies in the water at once.
void InstancePlayer::SetFishingData(std::optional<InstanceFishingData> data) {
  fishingData = data;
  outdated = true;
  UpdateAnimation(false);
}

// Brings pose, bobber and line in step with the stored state. With a transition the opening
// animation plays and leads into the held one; without it the held one starts directly.
void InstancePlayer::UpdateAnimation(bool transition) {
  using Bobber = InstanceFishingBobber;
  auto pose = [&](std::string_view start, std::string_view held) {
    PlayAnimation(transition ? start : held, true, held);
  };
  // No data counts as idle, which only removes the bobber and sets no pose.
  switch (fishingData ? fishingData->state : InstanceFishingData::STATE_IDLE) {
    case InstanceFishingData::STATE_IDLE:
      return ClearBobber();
    case InstanceFishingData::STATE_CASTING:
      ClearBobber();
      return pose(SWFAsset::ANIMTION_FISHING_CASTING_START, SWFAsset::ANIMTION_FISHING_CASTING_IDLE);
    case InstanceFishingData::STATE_CAST:
      // A cast line hangs slack at 0.5. Once a fish is being caught the same bobber stays and its
      // line is pulled to 1, at four times the speed.
      LoadBobber(transition, Bobber::SLOPE_TARGET_MIN, 1);
      return pose(SWFAsset::ANIMTION_FISHING_CAST, SWFAsset::ANIMATION_IDLE);
    case InstanceFishingData::STATE_CATCHING:
      pose(SWFAsset::ANIMTION_FISHING_CATCHING_START, SWFAsset::ANIMTION_FISHING_CATCHING_IDLE);
      return LoadBobber(transition, Bobber::SLOPE_TARGET_MAX, Bobber::SLOPE_TIGHT_SPEED);
  }
}

// A rider fishes while his mount stands.
SWFAsset* InstancePlayer::ActorOf(std::string_view label) const {
  // Only labels that begin with "fishing" go to the rider's own figure. Other labels, and heroes
  // without a mount, take the usual way.
  auto* figure = asset ? asset->Get<CharacterDisplay>() : nullptr;
  if (figure && figure->hasMountEquipped() && label.starts_with("fishing"))
    return figure->characterPuppet()->object()->GetOrAdd<SWFAsset>();
  return InstanceObject::ActorOf(label);
}

int InstancePlayer::GetFishingDistanceMin() const { return VariableBook::Get().fishingDistanceMin; }

int InstancePlayer::GetFishingDistanceMax() const {
  auto tackle = fishingData ? fishingData->getModifiers() : GameModifiers();
  float bonus = GameModifier::getTypeTotal(tackle, GameModifier::TYPE_FISHING_MAX_DISTANCE);
  // The bonus is a fraction of the maximum: 100 with a bonus of 0.25 gives 125. Without fishing
  // data no tackle counts.
  return int(std::nearbyint(float(VariableBook::Get().fishingDistanceMax) * (1 + bonus)));
}

// ---- the line

void InstancePlayer::LoadBobber(bool transition, float slope, float slopeSpeed) {
  // An existing bobber is kept and only its slope changes, so moving from cast to catching does
  // not throw it again.
  if (!bobber) {
    // A distance of 50 reaches 500 in the hero's space. A negative one lands at his feet.
    float reach = float(std::clamp(fishingData->distance, 0, longestCast)) * pixelsPerDistance;
    Vector2 tip = GetRodPosition(), landing(flipped() ? -reach : reach, 0);
    // The height of the throw: two thirds of the way out and a quarter higher than the rod's tip.
    // Used for both inner points of the curve.
    Vector2 top(landing.x / 1.5f, tip.y * 1.25f);
    bobber =
        Layout::Open("ui/instance/fishing/InstanceFishingBobber", object())->Get<InstanceFishingBobber>();
    // Set before the bobber is created, since without a path it stays here.
    bobber->object()->SetLocalPosition(landing);
    bobber->CreateInstanceFishingBobber(
        *this,
        transition ? BezierLineRenderer::CalculateCurve(tip, top, top, landing) : std::vector<Vector2>());
    // The view follows the bobber only when the own hero is seen casting.
    if (transition && isMe()) grid->SetFocus(bobber.get());
  }
  bobber->SetSlopeTarget(slope, slopeSpeed, transition);
}

void InstancePlayer::ClearBobber() {
  if (!bobber) return;
  // The focus goes back to the hero before the bobber it rests on is destroyed.
  if (grid->focus == bobber.get()) grid->SetFocus(this);
  bobber->object()->Destroy();
}

// Gives the rod's tip in the hero's own space, where the line is drawn. It is worked out from the
// held rod at each call, so the line follows the rod as it moves. Without a figure, a held rod or
// its data, the hero's origin serves instead.
Vector2 InstancePlayer::GetRodPosition() const {
  auto* figure = asset ? asset->Get<CharacterDisplay>() : nullptr;
  Object* held = figure ? figure->mainhandAsset() : nullptr;
  if (!held || !fishingData || !fishingData->rodRef) return {};
  Vector2 offset = fishingData->rodRef->projectileOffset();
  // The vertical offset is turned round, as the rod's data counts it the other way.
  Vector2 tip(offset.x, -offset.y);
  if (fishingData->rodRef->projectileCenter())  // measured from the middle of its picture
    if (auto* picture = held->GetBelow<SpriteRenderer>(true))
      tip += held->ToLocal(picture->bounds().Center());
  // From the rod's space through the world into the hero's, which takes in the rod's own position
  // and turn.
  return object()->ToLocal(held->ToWorld(tip));
}

// ---- the catch

void InstancePlayer::ShowItemObtained(const ItemRef* item) {
  // The icon rises for 3 seconds and fades during the last one, so the fade is delayed by 2. It is
  // removed when both end.
  constexpr float seconds = 3, rise = 30, fade = 1;
  if (!item) return;
  Object* icon = Object::New("catch", object());
  auto* picture = icon->Add<SpriteRenderer>();
  picture->sprite = item->GetSpriteIcon();
  Vector3 start(0, GetNameYPosition() + 15, 0);
  icon->SetLocalPosition(start);
  // Starts large and shrinks to the usual object scale in half a second.
  icon->SetLocalScale(6);
  engine::Tween::Scale(icon, {Instance::OBJECT_SCALE, Instance::OBJECT_SCALE, 1}, 0.5f).Ease(Easing::OutBack);
  engine::Tween::LocalPosition(icon, start + Vector3(0, rise, 0), seconds).Ease(Easing::Linear);
  engine::Tween::Alpha(picture, 0, fade).Ease(Easing::OutBack).Delay(seconds - fade);
  icon->DestroyAfter(seconds);
}

}  // namespace stelmaran
