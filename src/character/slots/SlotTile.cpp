#include "character/slots/SlotTile.h"

#include "core/Util.h"
#include "data/Language.h"
#include "items/ItemScreens.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

void SlotTile::Offer(int actionType) {
  if (!std::exchange(listening, true)) clicked.Add(this, &SlotTile::OnClicked);
  offered = actionType != ItemActionBase::TYPE_NONE;
  if (!item()) return;
  if (!offered) return SetItemActionType(ItemActionBase::TYPE_NONE);
  SetItemActionType(ItemActionBase::TYPE_SELECT, WhileAlive(this, [this](const Model&) { Select(); }));
  itemActionBase()->SetTooltipType(actionType);
}

void SlotTile::OnClicked() {
  if (offered && !item()) Select();
}

// The second half of a double click mustn't open again what the first has opened.
void SlotTile::Select() {
  auto* last = ItemScreens::windows().GetLastDialog();
  if (!last || !last->disabled() || last->scrollingOut) DoSelected();
}

void SlotTile::ShowLock(std::optional<int> level) {
  lock->SetActive(level.has_value());
  if (level) levelTxt->SetText(Util::NumberFormat(*level));
}

void SlotTile::RefuseBelow(int level) {
  ItemScreens::windows().ShowError(
      Language::GetString("error_requirement_level", {Util::NumberFormat(level)}));
}

}  // namespace stelmaran
