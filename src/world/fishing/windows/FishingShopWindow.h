/*
 * A barter shop that leaves the trade to its base class and supplies just the tabs and the wares
 * in them.
 */
#pragma once
#include "store/shop/BarterShopWindow.h"

namespace stelmaran {

// Tackle and finds, for seashells.
class FishingShopWindow : public BarterShopWindow {
 public:
  static FishingShopWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  std::vector<BarterWare> Wares(int tab) const override;

  COMPONENT(FishingShopWindow, BarterShopWindow)
};

}  // namespace stelmaran
