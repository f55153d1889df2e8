/*
 * Holds the window in which the player chooses how many of a single stack to melt down, confirms
 * the number and sees what it brought.
 */
#pragma once
#include "crafting/QuantityChooser.h"
#include "items/icon/ItemIcon.h"

namespace stelmaran {

// Melts down a part of one stack.
class ItemExchangeWindow : public WindowsMain {
 public:
  static ItemExchangeWindow* New(WindowGenerator& windows, const ItemData& stack, WindowPlace place = {});
  void LoadDetails(const ItemData& stack);

 private:
  void OnExchangeBtn();
  void DoItemExchange(int qty);

  Ref<Text> itemNameTxt;
  Ref<ItemIcon> itemIcon;
  Ref<QuantityChooser> quantity;
  // Not owned; null until LoadDetails.
  const ItemRef* item = nullptr;
  COMPONENT(ItemExchangeWindow, WindowsMain, itemNameTxt, itemIcon, quantity, OnExchangeBtn)
};

}  // namespace stelmaran
