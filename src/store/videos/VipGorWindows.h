#pragma once
#include "engine/ui/list/List.h"
#include "items/icon/ItemIcon.h"
#include "store/widgets/PriceTag.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

class ConsumableRef;
class ItemRef;
struct ShopSaleRef;

struct VipGorRow : engine::ViewsHolder {
  Ref<Object> ribbon;
  Ref<Text> ribbonTxt, nameTxt, descTxt;
  Ref<Image> asset;
  Ref<PriceTag> price;
  MEMBERS(VipGorRow, ribbon, (ribbonTxt, "ribbon/ribbonTxt"), nameTxt, descTxt, asset, price)
};

class VipGorList : public engine::List<const ShopSaleRef*, VipGorRow> {
  void UpdateViewsHolder(VipGorRow& row) override;

  void OnRowClick(Object* row);

  COMPONENT(VipGorList, List, OnRowClick)
};

// The VIP boosters on offer. A dungeon pauses while it is open.
class VipGorWindow : public WindowsMain {
 public:
  static VipGorWindow* New(WindowGenerator& windows, const ItemRef* highlighted = nullptr,
                           WindowPlace place = {});
  void LoadDetails();

 private:
  void OnHelpBtn();

  Ref<Text> topperTxt;
  Ref<VipGorList> vipGorList;

  COMPONENT(VipGorWindow, WindowsMain, topperTxt, vipGorList, OnHelpBtn)
};

// The thanks for a VIP booster. It fades, where other windows slide.
class VipGorSuccessWindow : public WindowsMain {
 public:
  static VipGorSuccessWindow* New(WindowGenerator& windows, const ConsumableRef* item,
                                  WindowPlace place = {});
  void LoadDetails(const ConsumableRef* item);
  void OnClose() override;

 private:
  Ref<Text> itemTxt;
  Ref<ItemIcon> icon;
  bool fading = false;

  COMPONENT(VipGorSuccessWindow, WindowsMain, itemTxt, icon)
};

}  // namespace stelmaran
