/*
 * Turns pointer events on a fighter into a click or a change of places. The flags from
 * SetClickable decide whether a click raises SELECT or the battle's lookedAt. A drag lives in grip
 * and dragEntity: its start sets the grip, each move may change which mate gives way, and its end
 * swaps the two or puts the fighter back.
 */
#include "audio/PlaySoundLink.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/fighters/BattleFigure.h"
#include "battle/stage/BattleStage.h"
#include "core/Tween.h"
#include "net/areas/BattleDALC.h"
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
  if (!draggable && isAlive()) battle->lookedAt.Raise(this);
}

// ---- changing places

void BattleEntity::OnBeginDrag(const engine::PointerEvent& event) {
  // Kept in the parent's space, so the figure doesn't jump to the pointer: feet at x 100 and a
  // pointer at 130 give -30, which OnDrag adds again.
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
  // Neighbouring hit areas can overlap, so the nearest slot wins. Slots are tested rather than
  // figures, so a mate who has stepped aside is still found at its own.
  for (auto& mate : battle->GetTeam(attacker))
    if (mate->figure->hitArea().Contains(pointer - mate->position) &&
        (!under || distance(*mate) < distance(*under)))
      under = mate.get();
  if (under == this) under = nullptr;
  // Without this, each small move of the pointer would start the step anew.
  if (dragEntity == under) return;

  auto step = [](BattleEntity& mate, engine::Vector2 slot) {
    Tween::StopMovement(mate.object());
    Tween::StartLocalMovement(mate.object(), {slot, STEP_SECONDS});
  };
  if (dragEntity) step(*dragEntity, dragEntity->position);
  if (under) step(*under, position);
  dragEntity = under;
}

void BattleEntity::OnEndDrag(const engine::PointerEvent& event) {
  OnDrag(event);
  if (!dragEntity) return EndDrag();
  // The swap comes before EndDrag, which puts both on whatever slots they hold by then.
  battle->SwapPlaces(*this, *dragEntity);
  EndDrag();

  auto team = battle->GetTeam(attacker);
  std::ranges::stable_sort(team, {}, [&](auto& mate) { return -Mirrored(mate->position).x; });
  std::vector<int> frontFirst;
  for (auto& mate : team) frontFirst.push_back(mate->index);
  BattleDALC::instance().doOrder(frontFirst).Forget();
}

// Both stand on their slots again.
void BattleEntity::EndDrag() {
  // An empty grip means that no drag is under way, so a second call changes nothing.
  if (!std::exchange(grip, {})) return;
  if (auto mate = std::exchange(dragEntity, nullptr)) {
    Tween::StopMovement(mate->object());
    mate->SetPosition(mate->position);
  }
  SetPosition(position);
  ToggleBarsVisibility(isAlive());
}

}  // namespace stelmaran
