/*
 * Edits a list of items with signed quantities and sends it as one adjustment of a hero's items.
 * The search window decides which items have a row, and each row's input field writes its quantity
 * straight into the list's data. Sending splits the rows by sign into items to add and items to
 * remove. After the reply the hero's inspector is refreshed and the window closes.
 */
#include "admin/hero/AdminCharacterItemsWindow.h"

#include <climits>
#include "core/Util.h"
#include "core/util/Interface.h"
#include "items/lists/ItemSearchWindow.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// Takes out the first minus, reads the rest and negates it. "5-" gives -5 and "-" gives 0, while
// in "--5" the second minus survives and the two cancel out to 5.
int AdminItemsList::ParseQty(std::string text) {
  size_t minus = text.find('-');
  if (minus != text.npos) text.erase(minus, 1);
  int qty = Util::ToNumber<int>(text).value_or(0);
  if (qty == INT_MIN) return 0;  // it has no opposite
  return minus == text.npos ? qty : -qty;
}

std::unique_ptr<AdminItemsRow> AdminItemsList::CreateViewsHolder(int itemIndex) {
  auto row = List::CreateViewsHolder(itemIndex);
  // Added once per row holder. It looks up itemIndex when the text changes, so it writes to the
  // item the holder shows at that time. The raw pointer stays valid when the unique_ptr is moved
  // out.
  row->qtyTxt->changed.Add(this, [this, views = row.get()] { OnQtyChange(*views); });
  return row;
}

void AdminItemsList::UpdateViewsHolder(AdminItemsRow& row) {
  auto [item, qty] = *Data[row.itemIndex];
  row.icon->SetItemData(ItemData(item, 0));
  row.icon->setQty(qty, true);
  row.nameTxt->SetText(item->coloredName());
  row.qtyTxt->SetText(std::to_string(qty));
}

void AdminItemsList::OnQtyChange(AdminItemsRow& row) {
  auto item = Data[row.itemIndex];
  if (!item) return;
  item->qty = ParseQty(row.qtyTxt->text());
  row.icon->setQty(item->qty, true);
}

void AdminItemsList::OnRemoveClick(Object* button) {
  // The row must be gone before the event, because DoUpdate counts what is left.
  Data.Remove(HolderOf(button)->itemIndex);
  REMOVED.Raise();
}

AdminCharacterItemsWindow* AdminCharacterItemsWindow::New(WindowGenerator& windows, int charID,
                                                          WindowPlace place) {
  return windows.Open<AdminCharacterItemsWindow>(windows.ADMIN, place, charID);
}

void AdminCharacterItemsWindow::LoadDetails(int id) {
  charID = id;
  adminItemsList->REMOVED.Add(this, &AdminCharacterItemsWindow::DoUpdate);
  adminItemsList->Start();
  DoUpdate();
  CreateWindow();
}

void AdminCharacterItemsWindow::DoUpdate() {
  bool hasRows = adminItemsList->Data.Count() > 0;
  Util::SetButton(sendBtn.get(), hasRows);
  emptyTxt->SetActive(!hasRows);
}

void AdminCharacterItemsWindow::OnAddBtn() {
  ItemSearch marks;
  // Rows already present are marked in advance, since OnItemSelect drops each one that is missing
  // from the returned selection.
  for (const auto& row : adminItemsList->Data.rows) marks.selectedItems.push_back(row->itemRef);
  if (auto* search = windows().NewItemSearchWindow(AllItems(), marks, object()))
    search->DESTROYED.Add(this, [this, search](WindowsMain*) { OnItemSelect(search->GetSelectedItems()); });
}

void AdminCharacterItemsWindow::OnItemSelect(const ItemRef::Items& marked) {
  // Copies the pointers and not the items, so a kept row brings its quantity along. Rows A 3 and B
  // -1, with B and C marked, end as B -1 and C 1.
  auto rows = adminItemsList->Data.rows;
  std::erase_if(rows, [&](auto& row) { return !ItemRef::listHasItem(marked, row->itemRef); });
  for (auto* item : marked)
    if (std::ranges::none_of(rows, [item](auto& row) { return row->itemRef->Equals(item); }))
      rows.push_back(std::make_shared<AdminItemsItem>(item));
  adminItemsList->SetItems(std::move(rows));
  DoUpdate();
}

void AdminCharacterItemsWindow::OnSendBtn() {
  ItemData::List added, removed;
  // A quantity of -2 goes into removed as 2. ParseQty lets no INT_MIN through, so std::abs cannot
  // overflow.
  for (const auto& row : adminItemsList->Data.rows)
    (row->qty < 0 ? removed : added).emplace_back(row->itemRef, std::abs(row->qty));
  auto onAdjusted = [this](auto&) {
    AdminInspectorWindow::Refresh("AdminCharacterWindow");
    OnClose();
  };
  Ask(AdminDALC::instance().doCharacterAdjustItems(charID, added, removed), onAdjusted);
}

}  // namespace stelmaran
