#pragma once
#include <any>

#include "engine/ui/list/List.h"
#include "items/icon/ItemIcon.h"
#include "items/model/ItemRef.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct ItemSelectItem {
  const ItemRef* itemRef = nullptr;
};

struct ItemSelectRow : engine::ViewsHolder {
  Ref<Button> button;
  Ref<Text> nameTxt, descTxt;
  Ref<ItemIcon> itemIcon;
  Ref<Object> disabledImage, buyTag;
  MEMBERS(ItemSelectRow, (button, ""), (nameTxt, "NameTxt"), (descTxt, "DescTxt"), (itemIcon, "ItemIcon"),
          (disabledImage, "DisabledImage"), (buyTag, "BuyTag"))
};

// Items with their descriptions, and how many the hero has of each.
class ItemSelectList : public engine::List<ItemSelectItem, ItemSelectRow> {
 public:
  engine::Event<const ItemRef*> onItemSelected;

 private:
  void UpdateViewsHolder(ItemSelectRow& row) override;
  void OnRowBtn(Object* row);
  COMPONENT(ItemSelectList, List, OnRowBtn)
};

// Which potion to give, in a battle or between two rooms; what the hero lacks can be bought here. The dungeon
// waits while it is open. Its opener sets it up.
class ItemSelectWindow : public WindowsMain {
 public:
  static ItemSelectWindow* New(WindowGenerator& windows, int layer = -1);
  // The context is that of a purchase. The data is the opener's own: whom the item is for, who has that name.
  void LoadDetails(ItemRef::Items items, std::string context, std::any data = {},
                   std::string targetName = "");
  void DoDestroy() override;

  engine::Event<ItemSelectWindow*> SELECT, CLOSE;
  const ItemRef* selectedItem = nullptr;
  std::any data;

 private:
  void OnInventoryChange() { itemSelectList->Refresh(); }
  void OnTileClick(const ItemRef* item);
  void SelectItem(const ItemRef* item);

  Ref<ItemSelectList> itemSelectList;
  std::string context, targetName;
  bool choosing = false;
  COMPONENT(ItemSelectWindow, WindowsMain, itemSelectList)
};

}  // namespace stelmaran
