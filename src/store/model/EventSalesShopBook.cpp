/*
 * Reads the event shops and answers questions about the one running now. Init numbers the offers
 * across the whole book. The lookups go through GetCurrentEvent, which checks the dates anew at
 * each call, so answers change as events begin and end. The refs they return lead into salesEvents
 * and hold until Clear or another Init.
 */
#include "store/model/EventSalesShopBook.h"

#include "items/model/ItemBook.h"
#include "items/model/goods/MaterialBook.h"

namespace stelmaran {

namespace {

std::deque<EventSalesShopEventRef> salesEvents;

// An item that the game doesn't have takes no number.
EventSalesShopTabRef ReadSalesTab(const EventSalesShopBookData::Tab& raw, int& number) {
  EventSalesShopTabRef tab{.name{raw.name.value_or("")}};
  // number is the caller's and runs on: three offers in one tab take 0 to 2, and the next tab
  // starts at 3, even in another event. A unique item gets a limit of 1, whatever the record says.
  for (const auto& offer : raw.lstItem)
    if (auto* item = ItemBook::Lookup(offer.id, offer.type))
      tab.items.push_back({number++, {item, offer.qty}, offer.cost, item->unique ? 1 : offer.purchaseLimit});
  return tab;
}

std::vector<const EventSalesShopItemRef*> OffersNow() {
  // An empty list stands for no event, so callers need no null check.
  auto* event = EventSalesShopBook::GetCurrentEvent();
  return event ? event->GetItems() : std::vector<const EventSalesShopItemRef*>();
}

}  // namespace

const EventSalesShopItemRef* EventSalesShopTabRef::getItem(int id) const {
  auto found = std::ranges::find(items, id, &EventSalesShopItemRef::id);
  return found == items.end() ? nullptr : &*found;
}

std::vector<const EventSalesShopItemRef*> EventSalesShopEventRef::GetItems() const {
  std::vector<const EventSalesShopItemRef*> all;
  for (const auto& tab : tabs)
    for (const auto& offer : tab.items) all.push_back(&offer);
  return all;
}

void EventSalesShopBook::Clear() { salesEvents.clear(); }

engine::Routine EventSalesShopBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  int number = 0;
  for (const auto& raw : XMLBook::instance().eventSalesShopBook->lstEvents) {
    salesEvents.push_back({.id = raw.id,
                           .name{raw.name.value_or("")},
                           .hudSprite{raw.hudSprite.value_or("")},
                           .hudLabel{raw.hudLabel.value_or("")},
                           .topper{raw.topper.value_or("")},
                           .background{raw.background.value_or("")},
                           .materialRef = MaterialBook::Lookup(raw.material),
                           .dateRef{raw.startDate, raw.endDate}});
    // Tabs are read in the record's order, which the numbers of their offers depend on.
    for (const auto& tab : raw.lstTab) salesEvents.back().tabs.push_back(ReadSalesTab(tab, number));
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const std::deque<EventSalesShopEventRef>& EventSalesShopBook::events() { return salesEvents; }

const EventSalesShopEventRef* EventSalesShopBook::GetCurrentEvent() {
  auto found = std::ranges::find_if(salesEvents, &EventSalesShopEventRef::IsActive);
  return found == salesEvents.end() ? nullptr : &*found;
}

const EventSalesShopTabRef* EventSalesShopBook::LookupTab(int index) {
  // Without an event tabsSize is 0, so no index passes.
  return index >= 0 && index < tabsSize() ? &GetCurrentEvent()->tabs[index] : nullptr;
}

const EventSalesShopItemRef* EventSalesShopBook::LookupItem(int id) {
  // Finds only offers of the running event; the number of another event's offer gives null.
  for (auto* offer : OffersNow())
    if (offer->id == id) return offer;
  return nullptr;
}

bool EventSalesShopBook::hasItem(const ItemRef* item) {
  return std::ranges::any_of(OffersNow(),
                             [item](auto* offer) { return offer->itemData.itemRef()->Equals(item); });
}

int EventSalesShopBook::tabsSize() {
  auto* event = GetCurrentEvent();
  return event ? int(event->tabs.size()) : 0;
}
int EventSalesShopBook::itemsSize() { return int(OffersNow().size()); }

}  // namespace stelmaran
