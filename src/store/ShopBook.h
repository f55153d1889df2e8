#pragma once
#include "data/Catalogue.h"
#include "data/DateRef.h"
#include "data/ShopBookData.h"
#include "data/XMLBook.h"

namespace stelmaran {

class ItemRef;

// Another price of an item, for a while or for as long as the server names it.
struct ShopSaleRef {
  ShopSaleRef(int id, const ShopBookData::Item& raw);
  bool getActive() const { return !dateRef || dateRef->getActive(); }

  int id;  // its place in its list
  const ItemRef* itemRef;
  std::optional<DateRef> dateRef;  // none for always
  float mult;
};

class ShopBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  // What changes the price of an item; the rotation that the server has chosen for the hero goes first.
  static const ShopSaleRef* GetItemSaleRef(const ItemRef* item, int rotation);
};

}  // namespace stelmaran
