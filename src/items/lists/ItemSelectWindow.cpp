#include "items/lists/ItemSelectWindow.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/ConsumableRef.h"
#include "session/Project.h"
#include "store/TransactionManager.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

int OwnedOf(const ItemRef* item) { return Character::Playing() ? Character::Playing()->getItemQty(item) : 0; }

}  // namespace

void ItemSelectList::UpdateViewsHolder(ItemSelectRow& row) {
  const ItemRef* item = Data[row.itemIndex]->itemRef;
  auto* consumable = dynamic_cast<const ConsumableRef*>(item);
  int owned = std::max(0, OwnedOf(item));
  bool offered = owned > 0 || !consumable || consumable->displayUnlocked;
  row.nameTxt->SetText(item->coloredName());
  row.descTxt->SetText(Util::ParseString(item->desc()));
  row.itemIcon->SetItemData(ItemData(item, 0), {.qty = owned});
  row.itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  row.itemIcon->SetEnabled(false);
  row.disabledImage->SetActive(owned < 1);
  row.buyTag->SetActive(owned < 1 && offered);
  row.button->SetInteractable(offered);
}

void ItemSelectList::OnRowBtn(Object* row) {
  auto* holder = HolderOf(row);
  if (!holder) return;
  onItemSelected.Raise(Data[holder->itemIndex]->itemRef);
}

ItemSelectWindow* ItemSelectWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.OpenBare<ItemSelectWindow>(windows.ITEM, place);
}

void ItemSelectWindow::LoadDetails(ItemRef::Items items, std::string purchaseContext, std::string name) {
  context = std::move(purchaseContext);
  targetName = std::move(name);
  choosing = true;
  PauseDungeon();
  if (auto* hero = Character::Playing())
    hero->AddListener(CharacterEvent::INVENTORY_CHANGE, this, &ItemSelectWindow::OnInventoryChange);
  ItemSelectList::Rows rows;
  for (auto* item : items)
    if (item) rows.push_back(std::make_shared<ItemSelectItem>(item));
  itemSelectList->onItemSelected.Add(this, &ItemSelectWindow::OnTileClick);
  itemSelectList->Start();
  itemSelectList->SetItems(std::move(rows));
  CreateWindow();
}

void ItemSelectWindow::OnTileClick(const ItemRef* item) {
  if (OwnedOf(item) < 1) {
    TransactionManager::instance().ConfirmItemPurchase(*item, {.context = context});
    return;
  }
  if (item->itemType() != ItemRef::ITEM_TYPE_CONSUMABLE) return SelectItem(item);
  auto question = Language::GetString(
      targetName.empty() ? LanguageLink::UI_USE_ITEM_CONFIRM : LanguageLink::UI_USE_ITEM_TARGET_CONFIRM,
      {item->coloredName(), targetName});
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM), question, [this, item] { SelectItem(item); });
}

void ItemSelectWindow::SelectItem(const ItemRef* item) {
  selectedItem = item;
  OnClose();
  SELECT.Raise(this);
}

void ItemSelectWindow::DoDestroy() {
  if (std::exchange(choosing, false)) CLOSE.Raise(this);
  WindowsMain::DoDestroy();
}

}  // namespace stelmaran
