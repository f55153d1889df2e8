#include "audio/PlaySoundLink.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/fighters/BattleFigure.h"
#include "battle/stage/BattleStage.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "companions/familiars/FamiliarWindow.h"
#include "companions/model/FamiliarBook.h"
#include "core/Tween.h"
#include "net/areas/BattleDALC.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/hover/HoverAndGlowEntity.h"

namespace stelmaran {

void BattleEntity::SetClickable(bool clickable, bool draggable) {
  EndDrag();
  this->clickable = clickable;
  this->draggable = draggable;
  figure->object()->GetOrAdd<HoverAndGlowEntity>()->SetHover(clickable || draggable);
}

void BattleEntity::OnPointerClick(const engine::PointerEvent&) {
  if (clickable) {
    PlaySoundLink("buttonclick");
    return SELECT.Raise(this);
  }
  auto* hero = Character::Playing();
  if (!hero || hero->autoPilot || draggable || isDead() || battle->GetLocked()) return;
  ShowDetails();
}

// The profile of another hero, or the card of a familiar: at the strength of its owner, where that is a
// player on the other side.
void BattleEntity::ShowDetails() {
  auto& windows = Current::windows();
  if (characterData) {
    if (isMe()) return;
    PlaySoundLink("buttonclick");
    return windows.ShowPlayer(characterData);
  }
  auto* familiar = familiarRef();
  if (!familiar) return;

  bool duel = battle->battleType == BattleStage::TYPE_PVP_DUEL;
  bool defends = battle->battleType == BattleStage::TYPE_PVP_EVENT && !attacker;
  std::shared_ptr<CharacterData> owner;
  if (entityType == TYPE_FAMILIAR)
    for (auto& mate : battle->GetTeam(attacker))
      if (!owner && (defends || (duel && mate->id == controller))) owner = mate->characterData;
  bool mine = attacker && (!owner || owner->charID == Character::Playing()->id);
  PlaySoundLink("buttonclick");
  windows.NewFamiliarWindow(familiar, mine, nullptr, owner);
}

// ---- changing places

void BattleEntity::OnBeginDrag(const engine::PointerEvent& event) {
  grip = point() - object()->parent()->ToLocal(event.world);
  Tween::StopMovement(object());
  ToggleBarsVisibility(false);
}

void BattleEntity::OnDrag(const engine::PointerEvent& event) {
  if (!grip) return;
  engine::Vector2 pointer = object()->parent()->ToLocal(event.world);
  UpdateGraphicalPosition(pointer + *grip);
  CheckDrop(pointer);
}

// The mate whose slot is under the pointer steps into this one's, and back when the pointer leaves.
void BattleEntity::CheckDrop(engine::Vector2 pointer) {
  constexpr float STEP_SECONDS = 0.12f;
  auto distance = [&](const BattleEntity& mate) { return std::abs(pointer.x - mate.position.x); };
  BattleEntity* under = nullptr;
  for (auto& mate : battle->GetTeam(attacker))
    if (mate->figure->hitArea().Contains(pointer - mate->position) &&
        (!under || distance(*mate) < distance(*under)))
      under = mate.get();
  if (under == this) under = nullptr;
  if (dragEntity == under) return;

  auto step = [](BattleEntity& mate, engine::Vector2 slot) {
    Tween::StopMovement(mate.object());
    Tween::StartLocalMovement(mate.object(), slot.x, slot.y, STEP_SECONDS);
  };
  if (dragEntity) step(*dragEntity, dragEntity->position);
  if (under) step(*under, position);
  dragEntity = under;
}

void BattleEntity::OnEndDrag(const engine::PointerEvent& event) {
  OnDrag(event);
  if (!dragEntity) return EndDrag();
  std::swap(position, dragEntity->position);
  EndDrag();

  auto team = battle->GetTeam(attacker);
  std::ranges::stable_sort(team, {}, [&](auto& mate) { return -Mirrored(mate->position).x; });
  std::vector<int> frontFirst;
  for (auto& mate : team) frontFirst.push_back(mate->index);
  BattleDALC::instance().doOrder(frontFirst);
}

// Both stand on their slots again.
void BattleEntity::EndDrag() {
  if (!std::exchange(grip, {})) return;
  if (auto mate = std::exchange(dragEntity, nullptr)) {
    Tween::StopMovement(mate->object());
    mate->SetPosition(mate->position);
  }
  SetPosition(position);
  ToggleBarsVisibility(isAlive());
}

}  // namespace stelmaran
