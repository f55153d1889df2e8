#pragma once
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
  static ItemSelectWindow* New(WindowGenerator& windows, WindowPlace place = {});
  // The context is that of a purchase; the name is that of whom the item is for.
  void LoadDetails(ItemRef::Items items, std::string context, std::string targetName = "");
  void DoDestroy() override;

  engine::Event<ItemSelectWindow*> SELECT, CLOSE;
  const ItemRef* selectedItem = nullptr;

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
