#include "world/grid/GridObject.h"

#include "core/Tween.h"
#include "data/AppInfo.h"
#include "engine/draw/HitBox.h"
#include "engine/motion/Clock.h"
#include "startup/GameData.h"
#include "startup/assets/SWFAsset.h"
#include "startup/audio/AudioManager.h"
#include "startup/audio/SoundBook.h"
#include "ui/framework/widgets/HoverAndGlowEntity.h"
#include "world/grid/GridMap.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float footstepSeconds = 1 / 3.f, footstepVolume = 0.4f;
constexpr float earshot = 480;

}  // namespace

void GridObject::LoadDetails(GridMap& map, Tile* tile, float speed, bool clickable) {
  this->speed = speed;
  this->clickable = clickable;
  grid = &map;
  sortingGroup = object()->Add<SortingGroup>();
  SetTile(tile, false);
}

// ---- place

Vector2 GridObject::GetTargetPoint() const {
  return (tile ? tile->GetPosition() : Vector2()) + Vector2(offset.x, -offset.y);
}

void GridObject::SetOffset(Vector2 offset) {
  this->offset = offset;
  SetTile(tile, false);
}

void GridObject::SetTile(Tile* tile, bool walking) {
  this->tile = tile;
  if (!tile) return;
  Vector2 target = GetTargetPoint();
  if (!walking) return object()->SetPosition({target, object()->position().z});
  inStep = true;
  float seconds = Vector2::Distance(position(), target) / GetSpeed() / (AppInfo::TESTING ? 3 : 1);
  Tween::StartMovement(object(), target.x, target.y, seconds, 0, [this] { EndMovement(); });
}

void GridObject::StopTween() {
  Tween::StopMovement(object());
  inStep = false;
}

float GridObject::DistanceFromFocus() const {
  return grid && grid->focus ? Vector2::Distance(position(), grid->focus->position()) : 0;
}

// ---- walking

void GridObject::SetPath(std::vector<Tile*> tiles) {
  path.assign(tiles.begin(), tiles.end());
  StartMovement();
}

void GridObject::StartMovement() {
  if (inStep) return;
  while (!path.empty() && path.front() == tile) path.pop_front();
  if (path.empty()) {
    PlayAnimation("idle");
    return;
  }
  Tile* next = path.front();
  path.pop_front();
  Vector2 from = position();
  SetTile(next, true);
  if (from.x != float(next->x)) SetYRotation(from.x > float(next->x) ? 180 : 0);
  PlayAnimation("walk");
  MOVEMENT_START.Raise(this);
  PATH_UPDATE.Raise(this);
  POSITION_UPDATE.Raise(this);
}

void GridObject::EndMovement() {
  inStep = false;
  OnMovement();
  Tile* reached = tile;
  if (path.empty()) {
    sinceFootstep = 0;
    PlayAnimation("idle");
    MOVEMENT_END.Raise(this);
  }
  MOVEMENT_STOP.Raise(this);
  StartMovement();
  MOVEMENT_CHANGE.Raise(reached);
}

void GridObject::OnFrame() {
  if (inStep) OnMovement();
}

void GridObject::OnMovement() {
  CheckFootstep();
  MOVEMENT_UPDATE.Raise(this);
}

void GridObject::CheckFootstep() {
  sinceFootstep += Clock::Delta();
  if (sinceFootstep < footstepSeconds || !grid || !grid->focus) return;
  float distance = DistanceFromFocus();
  if (distance > grid->hearingDistance) return;
  Tile* below = grid->getTileFromPoint(position());
  auto* pool = below && below->soundPool ? below->soundPool : grid->footstepsDefault;
  auto* sound = below && pool ? pool->getRandomSound() : nullptr;
  auto& audio = GameData::instance().audioManager;
  if (!sound || !audio) return;
  audio->PlaySound(sound, grid->focus == this ? 1 : (1 - distance / earshot) * footstepVolume);
  sinceFootstep = 0;
}

// ---- picture

void GridObject::SetAsset(Object* picture) {
  if (asset) asset->Destroy();
  asset = picture;
  animation = picture ? picture->Get<SWFAsset>() : nullptr;
  hoverSprites.clear();
  if (!picture) return;
  SetYRotation(yRotation);
  AddCollidersAndHover();
  if (inStep) PlayAnimation("walk");
}

void GridObject::SetYRotation(float angle) {
  yRotation = angle;
  if (!asset) return;
  Vector3 turned = asset->localRotation();
  asset->SetLocalRotation({turned.x, angle, turned.z});
}

void GridObject::SetScale(float scale) {
  if (!asset) return;
  Vector3 scaled = asset->localScale();
  asset->SetLocalScale({std::abs(scaled.x) * scale, scaled.y, scaled.z});
}

bool GridObject::PlayAnimation(std::string_view label, bool loop, std::string_view endLabel) {
  if (!animation) return false;
  if (animation->label() == label) return true;
  animation->StopAnimation();
  animation->ANIMATION_END.RemoveAll(this);
  auto speedOf = [this](std::string_view label) { return label == "walk" ? GetSpeed() / DEFAULT_SPEED : 1; };
  auto again = [this, speedOf, label = std::string(endLabel.empty() ? label : endLabel)](SWFAsset* picture) {
    picture->PlayAnimation(label, speedOf(label));
  };
  if (loop)
    animation->ANIMATION_END.Add(this, again);
  else
    animation->ANIMATION_END.Once(this, &GridObject::OnAnimationEnd);
  return animation->PlayAnimation(label, speedOf(label), endLabel);
}

void GridObject::SetClickable(bool clickable) {
  this->clickable = clickable;
  for (auto& hover : hoverSprites)
    if (hover) hover->SetHover(clickable);
}

// Each box that the pointer can hit glows with the sprites below it, and hands its presses to the map.
void GridObject::AddCollidersAndHover() {
  for (HitBox* box : object()->GetAllBelow<HitBox>(true)) {
    auto* hover = box->object()->GetOrAdd<HoverAndGlowEntity>();
    hover->GetTargetAssets();
    hover->SetGrid(grid.get());
    hover->SetHover(clickable);
    hoverSprites.push_back(hover);
  }
}

void GridObject::ChangeColliders(bool enabled) {
  for (HitBox* box : object()->GetAllBelow<HitBox>(true)) box->SetEnabled(enabled);
}

void GridObject::setPosition(int layerPosition) {
  this->layerPosition = layerPosition;
  if (sortingGroup) sortingGroup->sortingOrder = layerPosition;
}

}  // namespace stelmaran
