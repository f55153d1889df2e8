#pragma once
#include "data/DateRef.h"
#include "data/OfSession.h"
#include "data/XMLBook.h"
#include "data/records/EventSalesShopBookData.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// A stack that an event sells for its material.
struct EventSalesShopItemRef {
  int id;  // its number in the whole book, by which the server knows it
  ItemData itemData;
  int cost;
  int purchaseLimit;                                // 0 or less: none
  mutable OfSession<int> purchaseRemainingQty{-1};  // until the server has told it

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const std::string& name() const { return itemData.itemRef()->name(); }
};

struct EventSalesShopTabRef {
  std::string name;  // a language link
  std::vector<EventSalesShopItemRef> items;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const EventSalesShopItemRef* getItem(int id) const;
};

// A sale between two dates. Its texts are language links, its pictures the names of custom interface art.
struct EventSalesShopEventRef {
  bool IsActive() const { return dateRef.getActive(); }
  std::vector<const EventSalesShopItemRef*> GetItems() const;  // of all tabs

  int id;
  std::string name, hudSprite, hudLabel, topper, background;
  const ItemRef* materialRef;  // what pays; none when there is no such material
  DateRef dateRef;
  std::vector<EventSalesShopTabRef> tabs;
};

// Every question is about the first event that runs now.
class EventSalesShopBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const EventSalesShopEventRef* GetCurrentEvent();
  static const std::deque<EventSalesShopEventRef>& events();  // also those to come
  static bool HasEventActive() { return GetCurrentEvent(); }

  static int tabsSize();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static const EventSalesShopTabRef* LookupTab(int index);
  static const EventSalesShopItemRef* LookupItem(int id);
  static bool hasItem(const ItemRef* item);
  static int itemsSize();
};

}  // namespace stelmaran
