/*
 * Holds the shop's promotions, tabs and lists of changed prices, and finds the change that applies
 * to an item. Init rebuilds each list from the XML book, and items are resolved through ItemBook
 * on the way, so that book has to be filled before. The lookups return pointers into the lists,
 * which end with Clear or another Init.
 */
#include "store/model/ShopBook.h"

#include "core/Util.h"
#include "data/VariableBook.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

namespace {

struct {
  std::deque<ShopPromoRef> promos;
  std::deque<ShopTabRef> tabs;
  ShopBook::Sales sales, rotations, progressionOffers, vipgor;
} shopLists;

// The size before each insertion becomes the id, so an id equals the index. LookupRotation relies
// on that.
void ReadNumbered(auto& list, const auto& records) {
  list.clear();
  for (const auto& raw : records) list.emplace_back(list.size(), raw);
}

// Records whose item is unknown are dropped, so a tab's list holds no null. A ShopSaleRef, by
// contrast, keeps a null itemRef.
std::vector<const ItemRef*> ItemsOf(const auto& records) {
  std::vector<const ItemRef*> items;
  for (const auto& raw : records)
    if (auto* item = ItemBook::Lookup(raw.id, raw.type)) items.push_back(item);
  return items;
}

}  // namespace

ShopSaleRef::ShopSaleRef(int id, const ShopBookData::Item& raw)
    : id(id), itemRef(ItemBook::Lookup(raw.id, raw.type)), mult(Util::GetFloatFromStringProperty(raw.mult)) {
  if (raw.startDate && raw.endDate) dateRef.emplace(raw.startDate, raw.endDate);
}

ShopTabRef::ShopTabRef(int id, const ShopBookData::Tab& raw)
    : id(id), name(raw.name.value_or("")), items(ItemsOf(raw.lstItem)) {}

// Null both when no tutorial item is set and when this tab doesn't have it.
const ItemRef* ShopTabRef::getTutorialShopItem() const {
  auto* item = VariableBook::Get().tutorialShopItem;
  return item && ItemRef::listHasItem(items, item) ? item : nullptr;
}

// Without a type there is no item to look up, and without a service tab the number is -1, as 0
// could be a tab.
ShopPromoRef::ShopPromoRef(int id, const ShopBookData::Promo& raw)
    : PromoRef(id, raw),
      itemRef(raw.type ? ItemBook::Lookup(raw.id, raw.type) : nullptr),
      serviceTab(raw.promoServiceTab ? Util::GetIntFromStringProperty(raw.promoServiceTab) : -1) {}

void ShopBook::Clear() { shopLists = {}; }

engine::Routine ShopBook::Init(XMLBook::Progress onUpdatedProgress) {
  const auto& raw = *XMLBook::instance().shopBook;
  ReadNumbered(shopLists.promos, raw.promos);
  ReadNumbered(shopLists.sales, raw.sales);
  ReadNumbered(shopLists.rotations, raw.rotations);
  ReadNumbered(shopLists.progressionOffers, raw.progressions);
  ReadNumbered(shopLists.vipgor, raw.vipgor);
  ReadNumbered(shopLists.tabs, raw.tabs);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const std::deque<ShopPromoRef>& ShopBook::promos() { return shopLists.promos; }
const std::deque<ShopTabRef>& ShopBook::tabs() { return shopLists.tabs; }
const ShopBook::Sales& ShopBook::sales() { return shopLists.sales; }
const ShopBook::Sales& ShopBook::progressionOffers() { return shopLists.progressionOffers; }
const ShopBook::Sales& ShopBook::vipgor() { return shopLists.vipgor; }

// An id outside the list, such as -1, gives null.
const ShopSaleRef* ShopBook::LookupRotation(int id) {
  return id >= 0 && id < int(shopLists.rotations.size()) ? &shopLists.rotations[id] : nullptr;
}

// Compares pointers, where GetItemSaleRef uses Equals, so the item must be the very record that
// ItemBook returned.
const ShopSaleRef* ShopBook::FindVipgor(const ItemRef* item) {
  auto found = std::ranges::find(vipgor(), item, &ShopSaleRef::itemRef);
  return found == vipgor().end() ? nullptr : &*found;
}

const ShopSaleRef* ShopBook::GetItemSaleRef(const ItemRef* item, int rotation) {
  if (!item) return nullptr;
  // The rotation applies whatever its dates are; the sales below must be active, and the first in
  // list order wins.
  if (auto* offer = LookupRotation(rotation); offer && item->Equals(offer->itemRef)) return offer;
  for (const auto& sale : sales())
    if (item->Equals(sale.itemRef) && sale.getActive()) return &sale;
  return nullptr;
}

// Times that have passed are skipped. If one sale starts in 5000 ms and ends in 9000, and another
// began 2000 ms ago and ends in 3000, the result is 3000.
int64_t ShopBook::GetSaleChangeMilliseconds() {
  int64_t soonest = 0;
  for (const auto& sale : sales()) {
    if (!sale.dateRef) continue;
    for (int64_t until : {sale.dateRef->getMillisecondsUntilStart(), sale.dateRef->getMillisecondsUntilEnd()})
      if (until > 0 && (soonest == 0 || until < soonest)) soonest = until;
  }
  return soonest;
}

}  // namespace stelmaran
