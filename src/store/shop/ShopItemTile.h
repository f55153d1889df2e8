#pragma once
#include "engine/ui/list/List.h"
#include "items/icon/ItemIcon.h"
#include "store/widgets/PriceTag.h"

namespace stelmaran {

// The card of something on sale. All of it is the item's button: it buys, or shows what a chest holds.
class ShopItemTile : public ItemIcon {
 public:
  static int ActionFor(const ItemRef& item);
  static void BuyOrView(const ItemRef& item);  // one, as a click on its card does

  void Show(const ItemRef& item, int qty);  // one, of an item that allows no more
  void setShine(bool on) { shine->SetActive(on); }

 protected:
  Ref<Text> ribbonTxt;

 private:
  Ref<Object> sale, shine;
  Ref<Text> nameTxt, percentageTxt, costRawTxt;
  Ref<PriceTag> price;

  COMPONENT(ShopItemTile, ItemIcon, sale, shine, nameTxt, percentageTxt, costRawTxt, ribbonTxt, price)
};

// The flash sale that the server has chosen for the hero, and how long it lasts. Without one it is hidden.
class ShopRotationTile : public ShopItemTile {
 public:
  void DoUpdate(int qty);

 protected:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  engine::Routine AlternateRibbon();
  void ShowTime();

  Ref<Text> timeTxt;

  COMPONENT(ShopRotationTile, ShopItemTile, timeTxt)
};

struct ShopCell : engine::ViewsHolder {
  Ref<ShopItemTile> tile;
  MEMBERS(ShopCell, tile)
};

// The cards of a tab.
class ShopList : public engine::List<const ItemRef*, ShopCell> {
 public:
  void Show(const std::vector<const ItemRef*>& items);  // those that can be bought
  void SetQty(int newQty);
  ShopItemTile* Reveal(const ItemRef* item);  // scrolls to it; none when it isn't listed

 private:
  void UpdateViewsHolder(ShopCell& cell) override { cell.tile->Show(**Data[cell.itemIndex], qty); }

  int qty = 1;

  COMPONENT(ShopList, List)
};

}  // namespace stelmaran
