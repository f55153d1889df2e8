#pragma once
#include "items/icon/ItemGrid.h"
#include "items/lists/ItemSearchField.h"
#include "items/model/ItemRef.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct ItemSearchItem {
  ItemData itemData;
  bool locked = false, selected = false;
  bool adminWindow = false;  // every quantity shows, also 0 and 1
};

class ItemSearchList : public ItemGrid<ItemSearchItem> {
 public:
  engine::Event<const ItemRef*> CLICKED;

 private:
  void Bind(ItemIcon& icon, const Row& row) override;

  bool tooltipSuggested = false;  // items offer their own actions
  COMPONENT(ItemSearchList, ItemGrid, tooltipSuggested)
};

// What a search is for.
struct ItemSearch {
  bool adminWindow = false;
  std::string name;
  bool closeOnSelect = false;    // one item is picked: SELECT tells of it, and its listener closes the window
  ItemRef::Items selectedItems;  // otherwise items are marked, these from the start
  bool showLock = false;         // the mark is a lock
  std::string hint;              // below the items
};

// Many stacks, the last one first, to be narrowed by kind and by name. Its opener reads the marks when it
// ends.
class ItemSearchWindow : public WindowsMain {
 public:
  static ItemSearchWindow* New(WindowGenerator& windows, const ItemData::List& items,
                               const ItemSearch& search = {}, WindowPlace place = {});
  void LoadDetails(const ItemData::List& items, const ItemSearch& search);
  ItemRef::Items GetSelectedItems() const;

  engine::Event<ItemSearchWindow*> SELECT;
  const ItemRef* selectedItem = nullptr;
  bool changed = false;

 private:
  struct Kind {
    int type = ItemRef::ITEM_TYPE_NONE, subtype = -1;
  };
  static constexpr int FIRST_EQUIPMENT_ID = 10001;  // of the drop-down's rows; then a row for each slot
  static Kind KindOf(int id);
  std::vector<MyDropdownItemModel> Kinds() const;
  void CreateTiles();
  void Mark(ItemSearchItem& cell) const;
  void OnItemSelect(const ItemRef* item);
  void OnItemsDropdown();

  Ref<Text> topperTxt, dropTxt, hintTxt;
  Ref<ItemSearchField> searchTxt;
  Ref<ItemSearchList> itemSearchList;
  ItemData::List stacks;  // in the order of the grid
  ItemSearch purpose;     // with the marks as they are now
  Kind selectedType;
  int currentType = 0;  // the id of that in the drop-down

  COMPONENT(ItemSearchWindow, WindowsMain, topperTxt, dropTxt, hintTxt, searchTxt, itemSearchList,
            OnItemsDropdown)
};

}  // namespace stelmaran
