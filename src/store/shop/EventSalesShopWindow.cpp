#include "store/shop/EventSalesShopWindow.h"

#include "assets/AssetLoader.h"
#include "character/model/Character.h"
#include "data/language/Language.h"
#include "net/areas/MerchantDALC.h"
#include "store/TransactionManager.h"
#include "store/model/EventSalesShopBook.h"
#include "store/shop/ShopItemTile.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

class EventSalesShopItemRefModelData : public BarterOffer {
 public:
  EventSalesShopItemRefModelData(const EventSalesShopEventRef& event, const EventSalesShopItemRef& offer,
                                 int units)
      : event(event), offer(offer), units(units) {}

  const ItemRef* itemRef() const override { return offer.itemData.itemRef(); }
  int qty() const override { return units; }
  int cost() const override { return offer.cost; }
  const ItemRef* priceItem() const override { return event.materialRef; }
  void Purchase(int quantity) const override {
    TransactionManager::instance().DoEventSalesItemPurchase(event, offer, quantity,
                                                            offer.purchaseRemainingQty);
  }

 private:
  const EventSalesShopEventRef& event;
  const EventSalesShopItemRef& offer;
  int units;
};

int RemainingUnits(const EventSalesShopItemRef& offer) {
  if (offer.purchaseRemainingQty >= 0) return offer.purchaseRemainingQty;
  auto* item = offer.itemData.itemRef();
  return item->unique && Character::Playing()->inventory.hasOwnedItem(item) ? 0 : offer.purchaseLimit;
}

void ShowEventArt(Image& image, const std::string& art) {
  if (!art.empty() && AssetLoader::HasAsset(AssetURL::CUSTOM_UI, art))
    image.sprite = AssetLoader::GetSpriteAsset(AssetURL::CUSTOM_UI, art);
}

}  // namespace

EventSalesShopWindow* EventSalesShopWindow::New(WindowGenerator& windows, WindowPlace place) {
  if (!EventSalesShopBook::HasEventActive()) return nullptr;
  return windows.Open<EventSalesShopWindow>(windows.EVENT_SALES, place);
}

void EventSalesShopWindow::LoadDetails() {
  eventRef = EventSalesShopBook::GetCurrentEvent();
  ShowEventArt(*topper, eventRef->topper);
  ShowEventArt(*background, eventRef->background);
  std::vector<std::string> tabs;
  for (const auto& tab : eventRef->tabs) tabs.push_back(tab.name);
  OpenShop(Language::GetString(eventRef->name), eventRef->materialRef, tabs);
  DoEventRemainingPurchases();
}

std::vector<BarterWare> EventSalesShopWindow::Wares(int tab) const {
  std::vector<BarterWare> wares;
  for (const auto& offer : eventRef->tabs[tab].items)
    wares.push_back({std::make_shared<EventSalesShopItemRefModelData>(*eventRef, offer,
                                                                      UnitsOf(*offer.itemData.itemRef())),
                     offer.itemData.qty(), offer.purchaseLimit, RemainingUnits(offer),
                     ShopItemTile::ActionFor(*offer.itemData.itemRef())});
  return wares;
}

void EventSalesShopWindow::OnCharacterInventoryChange() {
  DoUpdate();
  DoEventRemainingPurchases();
}

void EventSalesShopWindow::DoEventRemainingPurchases() {
  Ask(EventSalesDALC::instance().doEventRemainingPurchases(eventRef->id),
      [this](auto& reply) { OnEventRemainingPurchases(reply); });
}

void EventSalesShopWindow::OnEventRemainingPurchases(const ServerObject& reply) {
  auto bought = ItemData::listFromServerObject(reply.GetObject(Keys::PURCHASES_COUNT_LIST));
  for (auto* offer : eventRef->GetItems()) {
    auto* item = offer->itemData.itemRef();
    if (offer->purchaseLimit > 0 && ItemData::listHasItem(bought, item))
      offer->purchaseRemainingQty =
          std::max(0, offer->purchaseLimit - ItemData::getItemRefQuantity(bought, item));
  }
  DoUpdate();
}

}  // namespace stelmaran
