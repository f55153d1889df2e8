#include "items/lists/ItemSearchWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/equipment/EquipmentRef.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

void ItemSearchList::Bind(ItemIcon& icon, const Row& row) {
  const ItemData& stack = row->itemData;
  icon.SetItemData(row->adminWindow ? ItemData(stack.itemRef(), -1) : stack);
  icon.SetItemActionType(tooltipSuggested ? ItemActionBase::TYPE_DEFAULT : ItemActionBase::TYPE_SELECT,
                         [list = Ref<ItemSearchList>(this)](const auto& clicked) {
                           if (list) list->CLICKED.Raise(clicked->itemRef());
                         });
  if (row->adminWindow) icon.setQty(stack.qty(), true);
  if (row->locked) icon.SetLocked(true);
  if (row->selected) icon.SetSelected(true);
}

ItemSearchWindow* ItemSearchWindow::New(WindowGenerator& windows, const ItemData::List& items,
                                        const ItemSearch& search, WindowPlace place) {
  return windows.Open<ItemSearchWindow>(windows.ITEM, place, items, search);
}

void ItemSearchWindow::LoadDetails(const ItemData::List& items, const ItemSearch& search) {
  stacks.assign(items.rbegin(), items.rend());
  std::erase_if(stacks, [](const ItemData& stack) { return !stack.itemRef(); });
  purpose = search;
  topperTxt->SetText(search.name.empty() ? Language::GetString(LanguageLink::UI_ITEMS) : search.name);
  dropTxt->SetText(Language::GetString(LanguageLink::UI_ALL_ITEMS));
  hintTxt->SetText(search.hint);
  searchTxt->SEARCH.Add(this, &ItemSearchWindow::CreateTiles);
  itemSearchList->CLICKED.Add(this, &ItemSearchWindow::OnItemSelect);
  itemSearchList->StartList();
  CreateTiles();
  forceAnimation = true;
  CreateWindow();
}

void ItemSearchWindow::CreateTiles() {
  std::vector<ItemSearchItem> cells;
  for (const auto& stack : stacks) {
    const ItemRef& item = *stack.itemRef();
    bool ofKind = selectedType.type == ItemRef::ITEM_TYPE_NONE ||
                  (item.itemType() == selectedType.type && item.MatchesSubtype(selectedType.subtype));
    if (!ofKind || !searchTxt->Matches(item)) continue;
    cells.push_back({.itemData = stack, .adminWindow = purpose.adminWindow});
    Mark(cells.back());
  }
  itemSearchList->SetModels(std::move(cells));
  itemSearchList->SetOffset({});
}

void ItemSearchWindow::Mark(ItemSearchItem& cell) const {
  (purpose.showLock ? cell.locked : cell.selected) =
      ItemRef::listHasItem(purpose.selectedItems, cell.itemData.itemRef());
}

void ItemSearchWindow::OnItemSelect(const ItemRef* item) {
  changed = true;
  if (purpose.closeOnSelect) {
    selectedItem = item;
    return SELECT.Raise(this);
  }
  auto& marked = purpose.selectedItems;
  if (!std::erase_if(marked, [&](auto* other) { return item->Equals(other); })) marked.push_back(item);
  for (auto& row : itemSearchList->Data.rows)
    if (item->Equals(row->itemData.itemRef())) Mark(*row);
  itemSearchList->Refresh();
}

ItemRef::Items ItemSearchWindow::GetSelectedItems() const {
  ItemRef::Items marked;
  for (const auto& stack : stacks)
    if (ItemRef::listHasItem(purpose.selectedItems, stack.itemRef()) &&
        !ItemRef::listHasItem(marked, stack.itemRef()))
      marked.push_back(stack.itemRef());
  return marked;
}

ItemSearchWindow::Kind ItemSearchWindow::KindOf(int id) {
  if (id < FIRST_EQUIPMENT_ID) return {id};
  return {ItemRef::ITEM_TYPE_EQUIPMENT, id > FIRST_EQUIPMENT_ID ? id - FIRST_EQUIPMENT_ID : -1};
}

// Those that there are, and of equipment all slots.
std::vector<MyDropdownItemModel> ItemSearchWindow::Kinds() const {
  std::vector<MyDropdownItemModel> kinds{
      {ItemRef::ITEM_TYPE_NONE, Language::GetString(LanguageLink::UI_ALL_ITEMS)}};
  auto add = [&](int id) {
    auto [type, subtype] = KindOf(id);
    kinds.push_back({id, ItemRef::GetItemNamePlural(type, subtype)});
  };
  for (int type = 1; type < ItemRef::ITEM_TYPE_COUNT; ++type) {
    if (type == ItemRef::ITEM_TYPE_SERVICE || !std::ranges::count(stacks, type, &ItemData::type)) continue;
    add(type == ItemRef::ITEM_TYPE_EQUIPMENT ? FIRST_EQUIPMENT_ID : type);
    if (type != ItemRef::ITEM_TYPE_EQUIPMENT) continue;
    for (int slot = 1; slot <= EquipmentRef::EQUIPMENT_TYPE_COUNT; ++slot) add(FIRST_EQUIPMENT_ID + slot);
  }
  return kinds;
}

void ItemSearchWindow::OnItemsDropdown() {
  Choose(Language::GetString(LanguageLink::UI_ITEMS), Kinds(), currentType,
         [this](const MyDropdownItemModel& choice) {
           currentType = choice.id;
           selectedType = KindOf(choice.id);
           dropTxt->SetText(choice.title);
           CreateTiles();
         });
}

}  // namespace stelmaran
