#pragma once
#include "store/shop/BarterShopWindow.h"

namespace stelmaran {

struct EventSalesShopEventRef;

// The shop of the sales event that runs now. The server counts what the hero has bought of each limited ware.
class EventSalesShopWindow : public BarterShopWindow {
 public:
  static EventSalesShopWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  std::vector<BarterWare> Wares(int tab) const override;
  void OnCharacterInventoryChange() override;
  void DoEventRemainingPurchases();
  void OnEventRemainingPurchases(const ServerObject& reply);

  const EventSalesShopEventRef* eventRef = nullptr;

  COMPONENT(EventSalesShopWindow, BarterShopWindow)
};

}  // namespace stelmaran
