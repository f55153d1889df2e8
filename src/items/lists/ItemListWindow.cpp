#include "items/lists/ItemListWindow.h"

#include "character/model/Character.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/lists/ItemList.h"
#include "items/lists/ItemListWindowEquipment.h"
#include "items/model/ItemRef.h"
#include "items/model/equipment/Equipment.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// For the button that closes the window with a word.
void MakeRoomBelow(Object& panel, Object& list) {
  constexpr float ROOM = 38;
  engine::Vector2 listSize = list.size();
  panel.SetSize(panel.size() + engine::Vector2(0, ROOM));
  list.SetSize(listSize);
  list.SetAnchoredPosition(list.box().anchoredPosition + engine::Vector2(0, ROOM / 2));
}

}  // namespace

ItemListWindow* ItemListWindow::New(WindowGenerator& windows, const ItemData::List& items,
                                    const ItemListing& how) {
  bool equipment = !how.forceNonEquipment && Character::Playing() &&
                   std::ranges::count(items, ItemRef::ITEM_TYPE_EQUIPMENT, &ItemData::type);
  bool big = how.large || items.size() >= RESIZE_LIMIT;
  auto* window =
      windows.Make<ItemListWindow>(windows.ITEM, equipment ? ItemListWindowEquipment::StaticClass().name
                                                 : big     ? "ItemListWindowBig"
                                                           : "ItemListWindow");
  if (!window) return nullptr;
  windows.Push(window, {how.dialogParent, how.layer});
  window->LoadDetails(items, how);
  return window;
}

void ItemListWindow::LoadDetails(const ItemData::List& stacks, const ItemListing& how) {
  constexpr float NEARLY_DOWN = 0.3f;
  items = stacks;
  name = how.name.empty() ? Language::GetString(LanguageLink::UI_ITEMS) : how.name;
  helpText = how.helpText;
  compare = how.compare;
  added = how.added;
  select = how.select;
  forceItemEnabled = how.forceItemEnabled;

  topperTxt->SetText(name);
  helpBtn->object()->SetActive(!helpText.empty());
  closeBtn->object()->SetActive(how.closeWord.empty());
  altCloseBtn->object()->SetActive(!how.closeWord.empty());
  altCloseBtn->object()->GetBelow<Text>(true)->SetText(how.closeWord);
  itemList = listBox->Get<ItemList>();
  itemList->PICKED.Add(this, &ItemListWindow::OnItemClicked);
  CreateTiles();
  if (!how.closeWord.empty()) MakeRoomBelow(*panel, *listBox);
  if (added) itemList->Reveal(NEARLY_DOWN);

  SCROLL_IN_COMPLETE.Add(this, &ItemListWindow::CheckTutorial);
  if (auto* hero = Character::Playing(); compare && hero && hero->equipment)
    hero->equipment->OnChange.Add(this, &ItemListWindow::UpdateTiles);
  ListenForForward([this] { OnClose(); });
  forceAnimation = true;
  CreateWindow();
}

void ItemListWindow::CreateTiles() {
  auto shown = items;
  std::erase_if(shown,
                [](const ItemData& stack) { return !stack.itemRef() || !stack.itemRef()->lootDisplay; });
  ItemList::Rows rows;
  for (const auto& stack : ItemData::SortLoot(std::move(shown)))
    rows.push_back(std::make_shared<ItemListModel>(ItemListModel{.itemData = stack,
                                                                 .compare = compare,
                                                                 .added = added,
                                                                 .select = select,
                                                                 .inserted = stack.qty() > 0,
                                                                 .forceItemEnabled = forceItemEnabled}));
  if (shrinks) FitTo(int(rows.size()));
  itemList->StartList();
  itemList->SetItems(std::move(rows));
}

// A few stand in the middle, and the window is no higher than they are.
void ItemListWindow::FitTo(int cells) {
  constexpr float LIST_FRAME = 12;
  cells = std::max(cells, 1);
  int lines = (cells + itemList->columns - 1) / itemList->columns;
  itemList->columns = (cells + lines - 1) / lines;
  float spare = listBox->size().y - LIST_FRAME - float(lines) * itemList->defaultRowSize();
  if (spare > 0) SetSize(panel->size().x, panel->size().y - spare);
}

void ItemListWindow::UpdateTiles() { itemList->Refresh(); }

void ItemListWindow::RemoveItem(const ItemData& stack) {
  if (!added) return;
  for (auto& row : itemList->Data.rows) {
    if (!ItemRef::Same(row->itemData.itemRef(), stack.itemRef())) continue;
    row->itemData.setQty(row->itemData.qty() - stack.qty());
    return UpdateTiles();
  }
}

void ItemListWindow::RemoveItems(const ItemData::List& stacks) {
  for (const auto& stack : stacks) RemoveItem(stack);
}

void ItemListWindow::OnItemClicked(const ItemListModel& row) { SELECT.Raise(this, row.itemData.itemRef()); }

void ItemListWindow::OnHelpBtn() { windows().NewTextWindow(name, helpText); }

void ItemListWindow::OnAltCloseBtn() { OnClose(); }

}  // namespace stelmaran
