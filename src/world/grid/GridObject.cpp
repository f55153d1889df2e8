/*
 * Walks an object over a map's tiles step by step, sounds its footsteps and keeps its picture
 * animated, turned and glowing. SetPath fills the queue, StartMovement takes tiles from its front
 * until one needs a step, and SetTile starts the tween for it. The tween's end calls EndMovement,
 * which begins the next step or ends the walk. While inStep is set, OnFrame reports the movement.
 * Facing and scale are kept apart from the picture, so that a new one can take them over.
 */
#include "world/grid/GridObject.h"

#include "assets/SWFAsset.h"
#include "audio/AudioManager.h"
#include "audio/SoundBook.h"
#include "core/Tween.h"
#include "data/AppInfo.h"
#include "engine/draw/HitBox.h"
#include "engine/motion/Clock.h"
#include "startup/GameData.h"
#include "ui/framework/widgets/hover/HoverAndGlowEntity.h"
#include "world/grid/GridMap.h"

namespace stelmaran {

using namespace engine;

namespace {

// Ten frames at thirty a second make a third of a second.
constexpr float footstepSeconds = GridObject::FOOTSTEP_FRAMES / 30.f;
// In pixels: where the volume of another's footsteps would have fallen to nothing.
constexpr float earshot = 480;
constexpr float leeway = 150;  // by which animations and particles may leave their picture

}  // namespace

void GridObject::LoadDetails(GridMap& map, Tile* tile, float speed, bool clickable) {
  this->speed = speed;
  this->clickable = clickable;
  grid = &map;
  sortingGroup = object()->Add<SortingGroup>();
  // The sorting group has to exist by now, or the drawing order would not be passed on to it.
  setPosition(DEFAULT_POSITION);
  SetTile(tile, false);
}

// ---- place

Vector2 GridObject::GetTargetPoint() const { return PointOn(tile); }

// The offset counts downwards but the world's y grows upwards, hence the minus: (5, 10) lies 5
// pixels to the right of the tile's point and 10 below it. Without a tile the origin takes its
// place.
Vector2 GridObject::PointOn(const Tile* place) const {
  return (place ? place->GetPosition() : Vector2()) + Vector2(offset.x, -offset.y);
}

void GridObject::SetOffset(Vector2 offset) {
  this->offset = offset;
  object()->SetPosition({GetTargetPoint(), object()->position().z});
}

void GridObject::SetTile(Tile* tile, bool walking) {
  this->tile = tile;
  if (!tile) return;
  Vector2 target = GetTargetPoint();
  if (!walking) {
    StopTween();
    ClearPath();
    PlayAnimation("idle");
    return object()->SetPosition({target, object()->position().z});
  }
  // Leaving inStep unset tells StartMovement that this tile took no step and the next one is due.
  if (position() == target) return;
  inStep = true;
  // 100 pixels at a speed of 250 take 0.4 seconds, or a third of that when testing.
  float seconds = Vector2::Distance(position(), target) / GetSpeed() / (AppInfo::TESTING ? 3 : 1);
  Tween::StartMovement(object(), {target, seconds, [this] { EndMovement(); }});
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

// Without `finish`, a step under way still runs to its tile, where EndMovement finds the path
// empty and ends the walk.
void GridObject::ClearPath(bool finish) {
  path.clear();
  if (finish) EndMovement();
}

void GridObject::StartMovement() {
  if (inStep) return;
  float from = position().x;
  // The tile that begins a step is taken off the queue too, so `path` holds only what comes after
  // `tile`.
  for (; !inStep && !path.empty(); path.pop_front())
    SetTile(path.front(), true);  // a step may have no length
  if (!inStep) {
    PlayAnimation("idle");
    return;
  }
  // Where both are equal, as on a step straight up without offsets, the object keeps its facing.
  if (from != float(tile->x)) SetYRotation(from > float(tile->x) ? 180 : 0);
  PlayAnimation("walk");
  MOVEMENT_START.Raise(this);
  PATH_UPDATE.Raise(this);
  POSITION_UPDATE.Raise(this);
}

// inStep must be cleared before StartMovement is called, which otherwise returns at once and
// leaves the rest of the path unwalked.
void GridObject::EndMovement() {
  inStep = false;
  OnMovement();
  // Steps without length are behind it already; the last of a way must not keep it from ending.
  for (; !path.empty() && PointOn(path.front()) == position(); path.pop_front()) tile = path.front();
  // Kept here because StartMovement may already set `tile` to the next one before MOVEMENT_CHANGE
  // is raised.
  Tile* reached = tile;
  if (path.empty()) {
    // The next walk then has its first footstep a full interval after it begins.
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
  // None of these early returns resets the timer, so a walker who comes within hearing is heard at
  // once and not after another interval.
  if (sinceFootstep < footstepSeconds || !running() || !grid || !grid->focus) return;
  float distance = DistanceFromFocus();
  if (distance > grid->hearingDistance) return;
  Tile* below = grid->getTileFromPoint(position());
  auto* pool = below && below->soundPoolRef ? below->soundPoolRef : grid->footstepsDefault;
  auto* sound = below && pool ? pool->getRandomSound() : nullptr;
  auto& audio = GameData::instance().audioManager;
  if (!sound || !audio) return;
  // Another walker 240 pixels away sounds at (1 - 0.5) * 0.4 = 0.2; the focus hears itself at full
  // volume.
  audio->PlaySound(sound, grid->focus == this ? 1 : (1 - distance / earshot) * FOOTSTEP_VOLUME);
  sinceFootstep = 0;
}

// ---- picture

void GridObject::SetAsset(Object* picture) {
  if (asset) asset->Destroy();
  asset = picture;
  animation = picture ? picture->Get<SWFAsset>() : nullptr;
  // References that have become empty go first, before the new picture's glows join the list.
  std::erase_if(hoverSprites, [](auto& hover) { return !hover; });
  if (!picture) return;
  SetYRotation(lastYRotation);
  // SetScale drops the sign of the picture's own x scale, so applying 1 here would undo a
  // mirroring that the picture came with.
  if (lastScale != 1) SetScale(lastScale);
  AddCollidersAndHover();
  // StartMovement plays "walk" only as a step begins; a picture changed in mid-step would stand
  // still until the next one.
  if (inStep) PlayAnimation("walk");

  Rect drawn{position().x, position().y, 0, 0};
  for (auto* sprite : picture->GetAllBelow<SpriteRenderer>(true)) drawn = drawn.Union(sprite->bounds());
  // A turn swaps left and right, so both sides get the wider one: 30 pixels to the left and 50 to
  // the right give 50 + 150 = 200 each way.
  float side = std::max(position().x - drawn.x, drawn.Right() - position().x) + leeway;  // it may turn
  extent = {-side, drawn.y - position().y - leeway, 2 * side, drawn.height + 2 * leeway};
}

Rect GridObject::reach() const {
  Vector2 at = position();
  return {at.x + extent.x, at.y + extent.y, extent.width, extent.height};
}

void GridObject::SetYRotation(float angle) {
  lastYRotation = angle;
  if (!asset) return;
  Vector3 turned = asset->localRotation();
  asset->SetLocalRotation({turned.x, angle, turned.z});
}

// The sign comes from `scale` alone, so asking for -1 twice leaves the picture mirrored and
// doesn't turn it back.
void GridObject::SetScale(float scale) {
  lastScale = scale;
  if (!asset) return;
  Vector3 scaled = asset->localScale();
  asset->SetLocalScale({std::abs(scaled.x) * scale, scaled.y, scaled.z});
}

SWFAsset* GridObject::ActorOf(std::string_view) const { return animation.get(); }

bool GridObject::PlayAnimation(std::string_view label, bool loop, std::string_view endLabel) {
  SWFAsset* actor = ActorOf(label);
  if (!actor) return false;
  // Each step asks for "walk" again; without this the legs would start over at every tile.
  if (loop && actor->label() == label) return true;
  actor->StopAnimation();
  // The listener of an earlier loop would otherwise start its own clip again when this one ends.
  actor->ANIMATION_END.RemoveAll(this);
  // Legs keep pace with the ground: at a speed of 500, "walk" plays twice as fast.
  auto speedOf = [this](std::string_view label) { return label == "walk" ? GetSpeed() / DEFAULT_SPEED : 1; };
  // The speed is worked out anew for each round, so a change during a walk shows from the next
  // round on. With an end label, that is the clip which repeats.
  auto again = [speedOf, label = std::string(endLabel.empty() ? label : endLabel)](SWFAsset* picture) {
    picture->PlayAnimation(label, speedOf(label));
  };
  if (!actor->PlayAnimation(label, speedOf(label), endLabel)) return false;
  if (loop)
    actor->ANIMATION_END.Add(this, again);
  else  // also of "idle" and "walk", whose end the picture never tells
    CallLater("OnAnimationEnd", actor->GetAnimationClip(actor->label())->length / speedOf(label));
  return true;
}

// The choice is also remembered for hit boxes that AddCollidersAndHover finds later.
void GridObject::SetClickable(bool clickable) {
  this->clickable = clickable;
  for (auto& hover : hoverSprites)
    if (hover) hover->SetHover(clickable);
}

// Each box that the pointer can hit glows, and hands its presses to the map.
void GridObject::AddCollidersAndHover() {
  for (HitBox* box : object()->GetAllBelow<HitBox>(true)) {
    auto* hover = box->object()->GetOrAdd<HoverAndGlowEntity>();
    // Boxes that already glow are passed over, which lets this run again whenever the picture has
    // grown.
    if (std::ranges::count(hoverSprites, Ref<HoverAndGlowEntity>(hover))) continue;
    hover->GetTargetAssets((glowsAsOne() ? object() : box->object())->GetAllBelow<SpriteRenderer>(true));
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
