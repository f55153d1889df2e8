#pragma once
#include "engine/ui/list/List.h"
#include "items/model/ItemData.h"
#include "store/widgets/PriceTag.h"
#include "ui/framework/widgets/hover/HoverImages.h"

namespace stelmaran {

class ServiceRef;

struct ServiceListItemModel {
  const ServiceRef* service = nullptr;
  bool highlighted = false;  // until the player has pointed at it
};

struct ServiceRow : engine::ViewsHolder {
  Ref<Text> nameTxt, descTxt;
  Ref<Image> asset;
  Ref<PriceTag> price;
  Ref<HoverImages> hover;
  std::shared_ptr<ServiceListItemModel> model;
  MEMBERS(ServiceRow, nameTxt, descTxt, asset, price, (hover, ""))
};

// Sells some services. Where the hero has consumables that refill the same, a button leads to those.
class ServicePanel : public engine::List<ServiceListItemModel, ServiceRow> {
 public:
  static Rows RowsOf(const std::vector<const ServiceRef*>& services,
                     const ServiceRef* highlightedRef = nullptr);
  void LoadDetails(const Rows& rows);  // scrolls to the highlighted one

 private:
  void UpdateViewsHolder(ServiceRow& row) override;
  void OnBeforeRecycleOrDisableViewsHolder(ServiceRow& row, int) override;
  void OnItemClick(Object* row);
  void OnConsumablesBtn();
  void UpdateButtons();
  int GetServiceCurrency() const;  // 0: they refill none

  Ref<Object> consumablesBtn;

  COMPONENT(ServicePanel, List, consumablesBtn, OnItemClick, OnConsumablesBtn)
};

}  // namespace stelmaran
