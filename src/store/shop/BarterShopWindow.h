#pragma once
#include "engine/ui/list/List.h"
#include "items/actions/BarterOffer.h"
#include "items/icon/ItemIcon.h"
#include "store/widgets/PriceTag.h"
#include "store/widgets/QuantityField.h"
#include "store/widgets/TabBar.h"

namespace stelmaran {

// What one click buys in a shop that takes a material. The offer's quantity is the number of units.
struct BarterWare {
  bool soldOut() const { return limit > 0 && remaining <= 0; }

  std::shared_ptr<BarterOffer> offer;
  int stackSize = 1;             // of a unit
  int limit = 0, remaining = 0;  // in units; 0: as many as one likes
  int action = ItemActionBase::TYPE_BUY;
};

class BarterTile : public ItemIcon {
 public:
  void Show(const BarterWare& ware);

 private:
  Ref<Object> ribbon;
  Ref<Text> nameTxt, ribbonTxt;
  Ref<PriceTag> price;

  COMPONENT(BarterTile, ItemIcon, ribbon, nameTxt, ribbonTxt, price)
};

struct BarterCell : engine::ViewsHolder {
  Ref<BarterTile> tile;
  MEMBERS(BarterCell, tile)
};

class BarterList : public engine::List<BarterWare, BarterCell> {
  void UpdateViewsHolder(BarterCell& cell) override { cell.tile->Show(*Data[cell.itemIndex]); }
  COMPONENT(BarterList, List)
};

// A shop with tabs that takes a material. A derived one names its wares, and its set-up ends with OpenShop;
// its layout is <window base="ui/shop/BarterShop"/>.
class BarterShopWindow : public WindowsMain {
 public:
  void SetTab(int index);
  void DoUpdate();

 protected:
  void OpenShop(const std::string& title, const ItemRef* material, const std::vector<std::string>& tabLinks);
  virtual std::vector<BarterWare> Wares(int tab) const = 0;  // asked anew after every change
  virtual void OnCharacterInventoryChange() { DoUpdate(); }
  int UnitsOf(const ItemRef& item) const { return item.allowQty ? multiplierDropdown->qty() : 1; }

  Ref<Image> topper, background;

 private:
  Ref<Text> topperTxt, materialTxt;
  Ref<Image> materialIcon;
  Ref<TabBar> tabBar;
  Ref<QuantityField> multiplierDropdown;
  Ref<BarterList> wareList;
  const ItemRef* materialRef = nullptr;
  int currentTab = 0;

  COMPONENT(BarterShopWindow, WindowsMain, topper, background, topperTxt, materialTxt, materialIcon, tabBar,
            multiplierDropdown, wareList)
};

}  // namespace stelmaran
