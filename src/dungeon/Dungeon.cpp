/*
 * Builds a run from the server's entry message, ties it to its extension, party and HUD, and looks
 * after showing, hiding, keys and removal. FromServerObject subscribes the new run: from then on a
 * CHANGE of the extension leads to CheckObjects, and the party's movement leads to ExecuteTarget
 * and OnFocusMovementChange. The HUD and the focus node are set here only if there is a party, so
 * later methods test for them before use.
 */
#include "dungeon/Dungeon.h"

#include "core/LogManager.h"
#include "dungeon/hud/DungeonUI.h"
#include "dungeon/map/DungeonPlayer.h"
#include "engine/scene/Scene.h"
#include "net/ServerConstants.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/Stage.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/MenuInterfaceAutoPilotTile.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using namespace engine;

namespace {

// A zone or node that is not found gives null, and the run then has no difficulty data.
const ZoneNodeDifficultyRef* NodeDifficultyOf(const ServerObject& push) {
  auto* zone = ZoneBook::Lookup(push.GetInt(ZONE_ID));
  auto* node = zone ? zone->getNodeRef(push.GetInt(ZONE_NODE_ID)) : nullptr;
  return node ? node->getDifficultyRef(push.GetInt(ZONE_DIFFICULTY)) : nullptr;
}

}  // namespace

// ---- coming

const DungeonRef* Dungeon::DungeonRefFromServerObject(const ServerObject& push) {
  LogManager::Instance().AddBreadcrumb(
      fmt::format("Dungeon::onEnterDungeon::ID:{}", push.GetInt(DUNGEON_ID)));
  return DungeonBook::Lookup(push.GetInt(DUNGEON_ID));
}

Dungeon* Dungeon::FromServerObject(const ServerObject& push) {
  auto* dungeon = Object::New("Dungeon")->Add<Dungeon>();
  dungeon->dungeonType = push.GetInt(DUNGEON_TYPE);
  if (dungeon->dungeonType == TYPE_ZONE) dungeon->data = NodeDifficultyOf(push);
  // The ID must be known to the book, since the result is dereferenced; DungeonRefFromServerObject
  // lets a caller ask first.
  dungeon->Build(*DungeonBook::Lookup(push.GetInt(DUNGEON_ID)), push);
  dungeon->extension.SetDungeon(*dungeon, push.GetInt(ROOM_ID));
  dungeon->extension.AddListener(DungeonExtension::CHANGE, dungeon, &Dungeon::CheckObjects);
  if (Character* hero = Character::Playing())
    hero->AddListener(CharacterEvent::AUTO_PILOT_CHANGE, dungeon, &Dungeon::OnAutoPilotChange);
  if (DungeonPlayer* party = dungeon->party()) {
    dungeon->dungeonUI = Current::windows().NewDungeonUI(*dungeon);
    party->MOVEMENT_END.Add(dungeon, &Dungeon::ExecuteTarget);
    party->MOVEMENT_STOP.Add(dungeon, &Dungeon::OnFocusMovementChange);
    // The node under the party becomes the focus and a footstep before visibility is refreshed.
    dungeon->focusNode = dungeon->GetObjectNode(*party);
    party->AddFootstep(*dungeon->focusNode);
    dungeon->UpdateVisibility();
  }
  // Comes last, because it reports the type, the dungeon and the party's members.
  dungeon->analytics.TrackStart();
  return dungeon;
}

void Dungeon::AddedToStage(const std::string& scene) {
  PutOnStage(object(), scene);
  Current::project().UpdateTransitionScreenProgress(100);
}

// Who comes back to a run may stand before an enemy.
void Dungeon::CheckTutorial() {
  if (!focusNode) return;
  // On a forced node CheckPlayerNode takes over, and no tutorial step is tried.
  if (focusNode->forced()) return CheckPlayerNode();
  // CheckAutoPilot gets its turn only when ShowFirstMove had nothing to show.
  if (TutorialManager::CanShow() && !ShowFirstMove()) CheckAutoPilot();
}

bool Dungeon::ShowFirstMove() {
  DungeonNode* next = focusNode->GetRandomConnectedNode();
  if (!next) return false;
  // 65 percent of the way to the next node: from x 100 to x 300 the target is x 230.
  Vector2 goal =
      focusNode->point() + (next->point() - focusNode->point()) * 0.65f;  // its middle may be out of sight
  // A smaller row counts as above: from row 3 to row 2 the arrow is UP, while within the same row
  // it is DOWN.
  bool above = next->row < focusNode->row;
  return TutorialManager::ShowStep(Tutorial::DUNGEON_NODE, nullptr,
                                   {.popup = {.arrowPosition = above ? TutorialPopup::ARROW_POSITION_UP
                                                                     : TutorialPopup::ARROW_POSITION_DOWN,
                                              .target = goal,
                                              .indicator = true},
                                    .stageTrigger = true,
                                    .stageEventType = TutorialEvent::PointerDown});
}

// ---- during battles

void Dungeon::ShowDungeon(bool show) {
  object()->SetActive(show);
  if (dungeonUI) dungeonUI->object()->SetActive(show);
  if (!show) return;
  CheckObjects();
  Character* hero = Character::Playing();
  // A completion that waited in the queue during the battle also keeps the auto-pilot from
  // starting again.
  if (!hero || !hero->autoPilot || extension.QueueContains(DungeonExtension::DUNGEON_COMPLETE) || IsCleared())
    return;
  StartRoutine(EnableAutoPilot());
}

// ---- the HUD and its keys

void Dungeon::CheckObjects() {
  if (dungeonUI) dungeonUI->SetObjects(!extension.busy());
}

void Dungeon::CancelDrag() {
  if (dungeonUI) dungeonUI->CancelTeamListDrag();
}

bool Dungeon::TakesKeys() const {
  return dungeonUI && !dungeonUI->disabled() && !TutorialManager::IsShowing();
}

bool Dungeon::DoBack() {
  if (!TakesKeys()) return false;
  dungeonUI->DoExitConfirm();
  return true;
}

bool Dungeon::DoForward() {
  auto& windows = Current::windows();
  if (!TakesKeys() || windows.HasDialogByClass("VictoryWindow") ||
      windows.HasDialogByClass("CharacterWindow"))
    return false;
  auto* tile = windows.GetBattleUI<MenuInterfaceAutoPilotTile>();
  Character* hero = Character::Playing();
  // The key obeys the tile's own limits. Where it may not switch, it still counts as used.
  if (hero && tile && tile->available() && !tile->grayscale()) hero->autoPilot = !hero->autoPilot;
  return true;
}

// ---- going

void Dungeon::AvoidDestruction() {
  Scene::KeepAcrossLoads(object());
  if (dungeonUI) dungeonUI->DoDestroy();
}

void Dungeon::OnDestroyed() {
  // First the extension stops listening and drops its queue, so no message is handled for a run
  // that is going. The HUD is an object of its own and has to be destroyed separately.
  extension.Clear();
  if (dungeonUI) dungeonUI->object()->Destroy();
}

}  // namespace stelmaran
