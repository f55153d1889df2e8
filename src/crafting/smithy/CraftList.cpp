/*
 * Holds stacks with the action their icon offers, and keeps the selection in that action: an icon
 * offering to deselect is a selected one. Toggle and SelectAll change the action, redraw and raise
 * SELECTION_CHANGE; SetStacks replaces the rows without raising it.
 */
#include "crafting/smithy/CraftList.h"

namespace stelmaran {

void CraftList::SetStacks(const ItemData::List& stacks, int action) {
  Rows rows;
  for (const auto& stack : stacks)
    rows.push_back(std::make_shared<CraftItemModel>(CraftItemModel{stack, action}));
  StartList();
  SetItems(std::move(rows));
}

void CraftList::SelectAll(bool selected) {
  // Overwrites whatever action a row had, so it suits only lists made for selecting.
  for (auto& row : Data.rows)
    row->action = selected ? ItemActionBase::TYPE_DESELECT : ItemActionBase::TYPE_SELECT;
  Refresh();
  SELECTION_CHANGE.Raise();
}

ItemData::List CraftList::Selection() const {
  ItemData::List stacks;
  for (const auto& row : Data.rows)
    if (row->selected()) stacks.push_back(row->itemData);
  return stacks;
}

ItemData::List CraftList::SelectionInView() {
  ItemData::List stacks;
  // Rows without a visible cell are skipped: 5 selected with 2 in view gives 2.
  for (ItemCell* cell : VisibleHolders())
    if (auto row = Data[cell->itemIndex]; row->selected()) stacks.push_back(row->itemData);
  return stacks;
}

void CraftList::Toggle(CraftItemModel& cell) {
  cell.action = cell.selected() ? ItemActionBase::TYPE_SELECT : ItemActionBase::TYPE_DESELECT;
  Refresh();
  SELECTION_CHANGE.Raise();
}

void CraftList::Bind(ItemIcon& icon, const Row& row) {
  icon.SetItemData(row->itemData);
  if (row->selected() || row->action == ItemActionBase::TYPE_SELECT) {
    if (row->selected()) icon.SetSelected(true);
    // The callback copies the row's shared pointer, so the model outlives a SetStacks.
    icon.SetItemActionType(row->action,
                           engine::WhileAlive(this, [this, row](const ItemIcon::Model&) { Toggle(*row); }));
    return;
  }
  icon.SetupItemComparision(true);
  icon.SetItemActionType(row->action);
  if (row->action == ItemActionBase::TYPE_UPGRADE && row->itemData.itemRef()->canUpgrade())
    icon.SetNotify(true);
}

}  // namespace stelmaran
