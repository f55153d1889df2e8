#include "items/use/ItemUseWindow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "items/model/ItemRef.h"
#include "items/model/equipment/Worn.h"
#include "items/use/ConsumableManager.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ItemUseWindow* ItemUseWindow::New(WindowGenerator& windows, const ItemData& stack) {
  return windows.Open<ItemUseWindow>(windows.ITEM, {}, stack);
}

void ItemUseWindow::LoadDetails(const ItemData& stack) {
  itemData = stack;
  itemNameTxt->SetText(stack.itemRef()->coloredName());
  itemIcon->SetItemData(stack);
  itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  if (Worn::IsEquipped(*stack.itemRef())) itemIcon->SetupItemComparision(true);
  minBtn->object()->GetBelow<Text>()->SetText(Util::NumberFormat(QTY_MIN));
  maxBtn->object()->GetBelow<Text>()->SetText(Util::NumberFormat(stack.qty()));
  SetQty(QTY_MIN);
  CreateWindow();
}

void ItemUseWindow::SetQty(int wanted) {
  chosen = std::min(std::max(wanted, QTY_MIN), itemData.qty());
  qtyTxt->SetText(Util::NumberFormat(chosen));
  for (auto& less : {minBtn, minusBtn}) Util::SetButton(less.get(), chosen > QTY_MIN);
  for (auto& more : {maxBtn, plusBtn}) Util::SetButton(more.get(), chosen < itemData.qty());
}

void ItemUseWindow::Choose(int wanted) { SetQty(wanted); }

void ItemUseWindow::OnUseBtn() {
  ConsumableManager::instance().SetupConsumable({itemData.itemRef(), chosen});
  ConsumableManager::instance().DoUseConsumableConfirm();
}

}  // namespace stelmaran
