/*
 * Turns the wares of the FishingShopBook into offers for the barter shop, which asks for them tab
 * by tab. Each offer carries price, price item and amount, and passes a purchase on to the
 * TransactionManager by the ware's id.
 */
#include "world/fishing/windows/FishingShopWindow.h"

#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "store/TransactionManager.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/fishing/FishingShopBook.h"

namespace stelmaran {

namespace {

class FishingShopItemRefModelData : public BarterOffer {
 public:
  FishingShopItemRefModelData(const FishingShopItemRef& ware, int units) : ware(ware), units(units) {}

  const ItemRef* itemRef() const override { return ware.itemData.itemRef(); }
  int qty() const override { return units; }
  int cost() const override { return ware.cost; }
  const ItemRef* priceItem() const override { return VariableBook::Get().fishingShopItem; }
  void Purchase(int quantity) const override {
    TransactionManager::instance().DoFishingItemPurchase(ware.id, quantity);
  }

 private:
  // A reference, so the ware in the book must stay in place as long as the offer lives.
  const FishingShopItemRef& ware;
  // Fixed when the offer is made; it doesn't follow later changes.
  int units;
};

}  // namespace

FishingShopWindow* FishingShopWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FishingShopWindow>(windows.FISHING, place);
}

void FishingShopWindow::LoadDetails() {
  std::vector<std::string> tabs;
  // Wares takes its tab as an index into the same list, so the names must keep that order.
  for (const auto& tab : FishingShopBook::tabs()) tabs.push_back(tab.name);
  OpenShop(Language::GetString(LanguageLink::UI_SHOP), VariableBook::Get().fishingShopItem, tabs);
}

std::vector<BarterWare> FishingShopWindow::Wares(int tab) const {
  std::vector<BarterWare> wares;
  for (const auto& ware : FishingShopBook::tabs().at(tab).items)
    wares.push_back({std::make_shared<FishingShopItemRefModelData>(ware, UnitsOf(*ware.itemData.itemRef())),
                     ware.itemData.qty()});
  return wares;
}

}  // namespace stelmaran
