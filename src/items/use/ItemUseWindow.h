#pragma once
#include "items/icon/ItemIcon.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// How many of a stack to open at once. It stays until the server has answered their use.
class ItemUseWindow : public WindowsMain {
 public:
  static ItemUseWindow* New(WindowGenerator& windows, const ItemData& stack);
  void LoadDetails(const ItemData& stack);
  void SetQty(int wanted);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int qty() const { return chosen; }

 private:
  static constexpr int QTY_MIN = 1;
  void Choose(int wanted);
  void OnMinBtn() { Choose(QTY_MIN); }
  void OnMinusBtn() { Choose(chosen - 1); }
  void OnPlusBtn() { Choose(chosen + 1); }
  void OnMaxBtn() { Choose(itemData.qty()); }
  void OnUseBtn();

  Ref<Text> itemNameTxt, qtyTxt;
  Ref<Button> minBtn, minusBtn, plusBtn, maxBtn;
  Ref<ItemIcon> itemIcon;
  ItemData itemData{nullptr, QTY_MIN};
  int chosen = QTY_MIN;

  COMPONENT(ItemUseWindow, WindowsMain, itemNameTxt, qtyTxt, minBtn, minusBtn, plusBtn, maxBtn, itemIcon,
            OnMinBtn, OnMinusBtn, OnPlusBtn, OnMaxBtn, OnUseBtn)
};

}  // namespace stelmaran
