/*
 * A sale is a tree: an event holds tabs and a tab holds items. The event names one material for
 * the whole sale, so an item's cost is just an amount of it.
 */
#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "EventSalesShopBook.xml": dated sales, paid in a material.
struct EventSalesShopBookData : BaseBook {
  struct Item : BaseBookItem {
    int qty = 0, cost = 0, purchaseLimit = 0;
    MEMBERS_OF(Item, BaseBookItem, qty, cost, purchaseLimit)
  };

  struct Tab : BaseBookItem {
    RawList<Item> lstItem;
    MEMBERS_OF(Tab, BaseBookItem, lstItem)
  };

  struct Event : BaseBookItem {
    int material = 0;
    RawText hudSprite, hudLabel, background, topper, startDate, endDate;
    RawList<Tab> lstTab;
    MEMBERS_OF(Event, BaseBookItem, material, hudSprite, hudLabel, background, topper, startDate, endDate,
               (lstTab, "tabs/tab"))
  };

  // The element is "event", in the singular, unlike the field's name.
  RawList<Event> lstEvents;
  MEMBERS(EventSalesShopBookData, (lstEvents, "event"))
};

}  // namespace stelmaran
