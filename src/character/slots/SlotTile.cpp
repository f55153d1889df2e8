#include "character/slots/SlotTile.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void SlotTile::Animate() {
  if (!item()) return;
  asset->color.a = 0;
  auto fadeIn = [this](float alpha) {
    if (asset->sprite) asset->color.a = alpha;  // or it would be a white square, once it is emptied again
  };
  engine::Tween::Value(this, {.seconds = 0.5f}, fadeIn).Ease(engine::Easing::OutCubic).Delay(0.25f);
}

void SlotTile::Offer(int actionType) {
  if (!std::exchange(listening, true)) clicked.Add(this, &SlotTile::OnClicked);
  offered = actionType != ItemActionBase::TYPE_NONE;
  if (!item()) return;
  if (!offered) return SetItemActionType(ItemActionBase::TYPE_NONE);
  SetItemActionType(ItemActionBase::TYPE_SELECT, WhileAlive(this, [this](const Model&) { DoSelected(); }));
  itemActionBase()->SetTooltipType(actionType);
}

void SlotTile::OnClicked() {
  if (offered && !item()) DoSelected();
}

void SlotTile::ShowLock(std::optional<int> level) {
  lock->SetActive(level.has_value());
  if (level) levelTxt->SetText(Util::NumberFormat(*level));
}

void SlotTile::RefuseBelow(int level) {
  Current::windows().ShowError(
      Language::GetString(LanguageLink::ERROR_REQUIREMENT_LEVEL, {Util::NumberFormat(level)}));
}

}  // namespace stelmaran
