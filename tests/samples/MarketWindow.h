#pragma once
#include "engine/ui/list/List.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct Ware {
  std::string name, icon;
  int price = 0;
};

struct WareRow : engine::ViewsHolder {
  Ref<Text> nameTxt, priceTxt;
  Ref<Image> icon;
  MEMBERS(WareRow, nameTxt, priceTxt, (icon, "slot/icon"))
};

class MarketList : public engine::List<Ware, WareRow> {
 public:
  ObjectEvent<const Ware&> BUY;

 private:
  void UpdateViewsHolder(WareRow& row) override;
  void OnBuyBtn(Object* button) { BUY.Raise(*Data[HolderOf(button)->itemIndex]); }

  COMPONENT(MarketList, List, OnBuyBtn)
};

// The example of a window with tabs and a list: one list for all tabs, filled anew for each.
class MarketWindow : public WindowsMain {
 public:
  enum : int { TAB_WEAPONS, TAB_ARMOUR, TAB_FOOD };

  static MarketWindow* New(WindowGenerator& windows, int tab = TAB_WEAPONS);  // what the catalogue calls
  void LoadDetails(int tab);
  void SetTab(int tab);

 private:
  void OnTabBtn(int tab);
  void OnBuy(const Ware& ware);

  std::vector<Ref<Button>> tabs;
  Ref<MarketList> marketList;

  COMPONENT(MarketWindow, WindowsMain, tabs, marketList, OnTabBtn)
};

}  // namespace stelmaran
