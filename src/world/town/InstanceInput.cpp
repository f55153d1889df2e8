#include "world/town/InstanceInput.h"

#include "character/model/others/CharacterData.h"
#include "core/util/Random.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Clock.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "world/town/InstancePlayer.h"

namespace stelmaran {

using namespace engine;

namespace {

bool IsPier(const InstanceObject& object) {
  return object.objectRef && object.objectRef->type == InstanceObjectRef::OBJECT_TYPE_FISHING_MODE;
}

bool WindowIsOpen() {
  auto& windows = GameData::instance().windowGenerator;
  return windows && windows->hasPopup();
}

bool EditsGuildHall() {
  auto& project = GameData::instance().PROJECT;
  return project && project->guildHallEditMode();
}

}  // namespace

// ---- taps

void InstanceInput::OnPointerDown(const PointerEvent& event) {
  if (event.button == PointerButton::Right) return OnRightMouseDown();
  if (event.button != PointerButton::Left || !allowMovement || !focus) return;
  SetDirection({});
  auto* tapped = event.hit && !EditsGuildHall() ? event.hit->GetAbove<InstanceObject>() : nullptr;
  if (tapped) return TapObject(*tapped);
  target = nullptr;
  mouseDown = true;
  mouseTime = Clock::RealNow();
  moveToMouse();
}

void InstanceInput::TapObject(InstanceObject& object) {
  if (auto* player = dynamic_cast<InstancePlayer*>(&object)) {
    target = nullptr;
    if (!player->isMe()) Current::windows().ShowPlayer(player->characterData->charID);
  } else if (!target || target->identifier() != object.identifier() || !focus->moving()) {
    target = &object;
    object.tile ? moveToTile(object.tile,
                             {.distance = GetDistance(object), .showPoint = true, .executeIfThere = true})
                : moveToMouse();
  }
}

// The pier alone wants him on its own tile.
int InstanceInput::GetDistance(const InstanceObject& object) { return IsPier(object) ? 0 : OBJECT_DISTANCE; }

bool InstanceInput::IsOnWayToPier() const { return target && IsPier(*target) && focus && focus->moving(); }

void InstanceInput::moveToMouse() { moveToTile(getTileFromMouse(), {.showPoint = true}); }

void InstanceInput::moveToTile(Tile* tile, Walk how) {
  if (!tile || !allowMovement || !focus) return;
  if (tile == selectedTile) {
    if (how.executeIfThere) ExecuteTarget();
    return;
  }
  selectedTile = tile;
  if (!tile->walkable) tile = GetNearestWalkableTile(*tile);
  if (tile && !focus->tile) {  // the server had put him nowhere
    DoPlayerMovement(*tile, focus->speedMult);
    return focus->SetTile(tile, false);
  }
  auto path = GeneratePath(*focus, tile);
  path.resize(path.size() - std::min(path.size(), size_t(how.distance)));
  if (path.empty() && !how.distance && focus->GetTargetTile()) path = {focus->tile};  // he stops there
  if (path.empty()) return ExecuteTarget();
  if (path.back() == focus->GetTargetTile()) return;
  if (how.showPoint) ShowClickPoint(path.back()->GetPosition());
  DoPlayerMovement(*path.back(), focus->speedMult);
  focus->SetPath(std::move(path));
}

void InstanceInput::ExecuteTarget() {
  if (target) ExecuteObject(*target);
}

void InstanceInput::OnFocusMovementEnd() {
  if (target && (!WindowIsOpen() || GetDistance(*target) == 0)) ExecuteTarget();
}

// ---- to an object of a type

std::vector<Ref<InstanceObject>> InstanceInput::placedObjects(std::optional<int> type) const {
  std::vector<Ref<InstanceObject>> placed;
  for (auto& object : objects)
    if (auto* one = dynamic_cast<InstanceObject*>(object.get()); one && one->objectRef)
      if (!type || one->objectRef->type == type) placed.push_back(one);
  return placed;
}

InstanceObject* InstanceInput::GetObjectByRefType(int type, bool random) const {
  auto all = placedObjects(type);
  return all.empty() ? nullptr : all[random ? size_t(Util::randomInt(0, int(all.size()) - 1)) : 0].get();
}

InstanceObject* InstanceInput::GetNearestObjectByRefType(const GridObject& source, int type) const {
  auto all = placedObjects(type);
  auto distance = [&](auto& one) { return Vector2::Distance(one->position(), source.position()); };
  return all.empty() ? nullptr : std::ranges::min_element(all, {}, distance)->get();
}

bool InstanceInput::MoveToObjectRefType(int type, Journey how) {
  InstanceObject* chosen =
      how.closest && focus ? GetNearestObjectByRefType(*focus, type) : GetObjectByRefType(type, how.random);
  if (!chosen || !chosen->tile) return false;
  if (how.execute)
    ExecuteObject(*chosen);
  else
    target = chosen;
  moveToTile(chosen->tile,
             {.distance = GetDistance(*chosen), .showPoint = true, .executeIfThere = how.executeIfThere});
  return true;
}

// ---- keys, and the pointer that is held down

void InstanceInput::OnFrame() {
  SetDirection(KeyDirection::Held());
  if (!CheckDirectionMovement()) CheckMouseMovement();
}

// A hidden map hears no release, and nothing on it is to be used when the hero arrives meanwhile.
void InstanceInput::OnDisabled() {
  GridMap::OnDisabled();
  mouseDown = false;
  target = nullptr;
}

void InstanceInput::SetDirection(KeyDirection held) {
  if (std::exchange(direction, held) == held) return;
  directionTile = nullptr;
  if (direction) target = nullptr;
}

// One tile at a time: in the middle between two, the next one is asked for.
bool InstanceInput::CheckDirectionMovement() {
  if (!allowMovement || !direction || !focus || target || mouseDown || WindowIsOpen()) return false;
  Vector2 point = focus->position();
  if (focus->tile && focus->tile->offset) point += Vector2(-focus->tile->offset->x, focus->tile->offset->y);
  Tile* here = getTileFromPoint(point);
  Tile* next = here ? getTileByPosition(here->xPos + direction.x, here->yPos + direction.y) : nullptr;
  if (!next || !next->walkable || next == directionTile) return false;
  directionTile = next;
  moveToTile(next);
  return true;
}

void InstanceInput::CheckMouseMovement() {
  if (!allowMovement || !mouseDown || (Clock::RealNow() - mouseTime) * 1000 >= MOUSE_TIME_LIMIT) return;
  Tile* below = getTileFromMouse();
  if (below == mouseTile) return;
  mouseTile = below;
  moveToTile(below);
}

// ---- for those who make maps

void InstanceInput::OnRightMouseDown() {
  Tile* tile = getTileFromMouse();
  if (!tile || !Character::Playing() || !Character::Playing()->admin) return;
  bool& flag = Input::IsControlHeld() ? tile->spawn : tile->walkable;
  flag = !flag;
}

}  // namespace stelmaran
