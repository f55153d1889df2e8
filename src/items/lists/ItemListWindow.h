#pragma once
#include "items/ItemData.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Loot, rewards and what a bag holds. It is on the stack when it is set up.
class ItemListWindow : public WindowsMain {
 public:
  virtual void LoadDetails(const ItemData::List& items, bool compare = true, bool added = false,
                           const std::string& name = "", bool select = false,
                           const std::string& helpText = "", const std::string& closeWord = "",
                           bool forceItemEnabled = false);

  ItemData::List items;
  std::string name, helpText;
  bool compare = true, added = false, select = false, forceItemEnabled = false;

  COMPONENT(ItemListWindow, WindowsMain)
};

// For lists with equipment in them.
class ItemListWindowEquipment : public ItemListWindow {
  COMPONENT(ItemListWindowEquipment, ItemListWindow)
};

}  // namespace stelmaran
