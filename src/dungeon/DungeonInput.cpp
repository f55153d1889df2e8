#include "dungeon/DungeonInput.h"

#include "dungeon/map/DungeonObject.h"
#include "dungeon/map/DungeonPlayer.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/MenuInterfaceAutoPilotTile.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

using namespace engine;

namespace {

void CheckTutorialChanges() {
  if (auto& project = GameData::instance().PROJECT) project->CheckTutorialChanges();
}

}  // namespace

// ---- taps

void DungeonInput::OnPointerDown(const PointerEvent& event) {
  if (event.button != PointerButton::Left || !focus || extension.busy()) return;
  CheckTutorialChanges();
  auto* tapped = event.hit ? event.hit->GetAbove<DungeonObject>() : nullptr;
  target = tapped && tapped->clickable() ? tapped : nullptr;
  mouseDown = !target;
  if (target) return MoveToTile(target->tile, target->pathDistance(), true);
  mouseTile = getTileFromMouse();
  MoveToTile(mouseTile, 0, true);
}

void DungeonInput::EndMouseDown() {
  mouseDown = false;
  mouseTile = nullptr;
}

void DungeonInput::MoveToTile(Tile* tile, int distance, bool showPoint) {
  if (!tile || !focus) return;
  if (!tile->walkable) tile = GetNearestWalkableTile(*tile);
  auto path = GeneratePath(*focus, tile);
  path.resize(path.size() - std::min(path.size(), size_t(distance)));
  if (path.empty()) {
    if (target) focus->ClearPath();  // it may have been on its way elsewhere
    return ExecuteTarget();
  }
  if (path.back() == focus->GetTargetTile()) return;
  if (showPoint) ShowClickPoint(path.back()->GetPosition());
  if (Character* hero = Character::Playing(); hero && hero->autoPilot) {
    Ref<DungeonObject> wanted = target;
    MenuInterfaceAutoPilotTile::ForceClick();  // which halts the party
    target = wanted;
    if (extension.busy()) return;  // and may find the dungeon cleared
  }
  focus->SetPath(std::move(path));
}

void DungeonInput::Halt() {
  target = nullptr;
  if (focus) focus->ClearPath();
}

void DungeonInput::ExecuteTarget() {
  if (!target) return;
  late |= extension.waiting;
  if (extension.busy()) return;
  if (target->instant()) return CheckPlayerTile();
  ExecuteObject(*std::exchange(target, nullptr), true);
}

// ---- keys, and the pointer that is held down

void DungeonInput::OnFrame() {
  CheckDirection();
  if (!focus || extension.busy()) return;
  if (std::exchange(late, false)) GoOn();
  if (!CheckDirectionMovement()) CheckMouseMovement();
}

void DungeonInput::GoOn() {
  if (target && !focus->moving())
    ExecuteTarget();
  else if (Character* hero = Character::Playing(); hero && hero->autoPilot)
    OnAutoPilotChange();
}

// A hidden map hears no release.
void DungeonInput::OnDisabled() {
  DungeonMap::OnDisabled();
  EndMouseDown();
}

// Below a window no key steers. That one was let go there counts once the window has gone, even if it is down
// again by then.
void DungeonInput::CheckDirection() {
  KeyDirection held = KeyDirection::Held();
  auto& windows = GameData::instance().windowGenerator;
  if (windows && windows->GetDialogLayerCount(GameContainer::LAYER_DIALOG) > 0) {
    letGoBelow |= direction && !held;
    return;
  }
  if (!std::exchange(letGoBelow, false) && held == direction) return;
  direction = held;
  directionTile = nullptr;
  if (direction)
    target = nullptr;
  else if (Character* hero = Character::Playing(); hero && hero->autoPilot)
    OnAutoPilotChange();  // no step has followed
}

// One tile at a time: in the middle between two, the next one is asked for.
bool DungeonInput::CheckDirectionMovement() {
  auto& windows = GameData::instance().windowGenerator;
  if (!direction || target || mouseDown || TutorialManager::IsShowing()) return false;
  if (windows && windows->GetDialogCountWithout({"DungeonUI"}) > 0) return false;
  Tile* here = getTileFromPoint(focus->position());
  Tile* next = here ? getTileByPosition(here->xPos + direction.x, here->yPos + direction.y) : nullptr;
  DungeonNode* node = next && next != directionTile ? GetNodeByPoint(next->GetPosition()) : nullptr;
  if (!node) return false;
  bool meets = !node->empty() && !node->obj->instant() && node->obj->tile == next;
  if (!meets && !next->walkable) return false;
  directionTile = next;
  if (meets)
    ExecuteObject(*node->obj, true);
  else
    MoveToTile(next);
  return true;
}

void DungeonInput::CheckMouseMovement() {
  Tile* below = mouseDown ? getTileFromMouse() : mouseTile;
  if (std::exchange(mouseTile, below) != below) MoveToTile(below);
}

// ---- the auto-pilot

void DungeonInput::CheckAutoPilot() {
  late |= extension.waiting;
  if (!focus || extension.busy() || extension.defeated || extension.resolvingAd || IsDead()) return;
  Halt();
  if (IsCleared()) return extension.ShowCleared();
  Character* hero = Character::Playing();
  DungeonNode* nearest = hero && hero->autoPilot ? GetNearestObjectNode() : nullptr;
  if (!nearest) return;
  if (nearest->obj->clickable()) target = nearest->obj;
  auto path = GeneratePath(*focus, nearest->obj->tile);
  if (path.empty()) return ExecuteTarget();
  focus->SetPath(std::move(path));
  CheckTutorialChanges();
}

DungeonNode* DungeonInput::GetNearestObjectNode() const {
  if (!focus || !focusNode) return nullptr;
  auto distances = GetRoomDistances(*focusNode);
  DungeonNode* nearest = nullptr;
  for (DungeonNode* node : objectNodes) {
    if (node == focusNode || node->empty() || !distances.contains(node)) continue;
    if (node->obj->refused || node->obj->ignorePath()) continue;
    if (!nearest || distances[node] < distances[nearest]) nearest = node;
  }
  return nearest;
}

bool DungeonInput::IsCleared() const {
  if (!focus || extension.defeated) return false;
  return std::ranges::all_of(objectNodes, [this](const DungeonNode* node) {
    return node->empty() || (node == focusNode && !node->obj->refused) || node->obj->ignoreClear();
  });
}

bool DungeonInput::IsDead() const { return party() && party()->IsDead(); }

// Most windows that are open have the word; these only pause the run, or stand beside it.
void DungeonInput::OnAutoPilotChange() {
  static const WindowGenerator::Classes beside{
      "DungeonUI",          "CharacterWindow", "ItemSelectWindow",
      "DailyQuestsWindow",  "DialogWindow",    "FamiliarsWindow",
      "ShopWindow",         "FriendWindow",    "GameModifierTimeWindow",
      "GameSettingsWindow", "GuildlessWindow", "GuildWindow",
      "VipGorWindow",       "DungeonAdWindow"};
  auto& root = GameData::instance();
  if ((root.PROJECT && root.PROJECT->battle) || !root.windowGenerator) return;
  if (root.windowGenerator->GetDialogLayerCount(GameContainer::LAYER_DIALOG, beside) == 0) CheckAutoPilot();
}

// Not under a window that has paused the run meanwhile.
Routine DungeonInput::EnableAutoPilot() {
  struct Rest {  // however it ends, also with the run: the player wants it on
    Rest() { Character::Playing()->autoPilot = false; }
    ~Rest() {
      if (Character* hero = Character::Playing()) hero->autoPilot = true;
    }
  };
  {
    Rest rest;
    co_await Seconds(1);
    co_await Until([] { return !Current::project().gameIsPaused(); });
  }
  CheckAutoPilot();
}

}  // namespace stelmaran
