#pragma once
#include "crafting/CostRow.h"
#include "crafting/QuantityChooser.h"

namespace stelmaran {

class CraftTradeRef;

// Crafts one recipe as often as the player wants and can pay.
class ItemTradeWindow : public WindowsMain {
 public:
  static ItemTradeWindow* New(WindowGenerator& windows, const CraftTradeRef& trade, WindowPlace place = {});
  static int CalcMaxAmount(const ItemData::List& required);
  void LoadDetails(const CraftTradeRef& trade);

 private:
  void ShowQty();
  void CheckTutorial();
  void OnTradeBtn();
  void DoItemTrade(int qty);
  void OnTraded(const ServerObject& reply);

  Ref<Text> itemNameTxt;
  Ref<Button> tradeBtn;
  Ref<ItemIcon> itemIcon;
  Ref<CostRow> requiredPlaceholder;
  Ref<QuantityChooser> quantity;
  const CraftTradeRef* recipe = nullptr;
  bool tutorial = false;  // the button crafts one, and asks nothing
  COMPONENT(ItemTradeWindow, WindowsMain, itemNameTxt, tradeBtn, itemIcon, requiredPlaceholder, quantity,
            OnTradeBtn)
};

}  // namespace stelmaran
