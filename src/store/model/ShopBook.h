#pragma once
#include "data/OfSession.h"
#include "data/XMLBook.h"
#include "store/model/PromoRef.h"

namespace stelmaran {

class ItemRef;

// Another price of an item, for a while or for as long as the server names it.
struct ShopSaleRef {
  ShopSaleRef(int id, const ShopBookData::Item& raw);
  bool getActive(DateRef::Date at = DateRef::Now()) const { return !dateRef || dateRef->getActive(at); }

  int id;  // its place in its list
  const ItemRef* itemRef;
  std::optional<DateRef> dateRef;  // none for always
  float mult;                      // 0 when the record names none
};

struct ShopTabRef {
  ShopTabRef(int id, const ShopBookData::Tab& raw);
  const ItemRef* getTutorialShopItem() const;  // if it has that

  int id;
  std::string name;  // a language link
  mutable OfSession<std::vector<const ItemRef*>>
      items;  // what the hero has earned the right to buy joins them
};

struct ShopPromoRef : PromoRef {
  ShopPromoRef(int id, const ShopBookData::Promo& raw);

  const ItemRef* itemRef;  // that a click buys or shows
  int serviceTab;
};

class ShopBook {
 public:
  using Sales = std::deque<ShopSaleRef>;

  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  // What changes the price of an item; the rotation that the server has chosen for the hero goes first.
  static const ShopSaleRef* GetItemSaleRef(const ItemRef* item, int rotation);
  static int64_t GetSaleChangeMilliseconds();  // until a sale begins or ends; 0 when none will
  static const ShopSaleRef* LookupRotation(int id);
  static const ShopSaleRef* FindVipgor(const ItemRef* item);

  static const std::deque<ShopPromoRef>& promos();
  static const std::deque<ShopTabRef>& tabs();
  static const Sales& sales();
  static const Sales& progressionOffers();
  static const Sales& vipgor();
};

}  // namespace stelmaran
