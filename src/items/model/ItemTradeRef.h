#pragma once
#include "items/model/ItemData.h"

namespace stelmaran {

// What a recipe takes and what it makes. Ingredients that don't exist are left out; a result that doesn't is
// a stack of nothing.
struct ItemTradeRef {
  ItemTradeRef(ItemData::List required, ItemData result)
      : requiredItems(std::move(required)), resultItem(std::move(result)) {}
  ItemTradeRef(const RawList<RawItem>& required, const RawItem* result);

  bool requirementsMet() const { return HeroOwns(requiredItems); }
  static bool HeroOwns(const ItemData::List& stacks, int times = 1);

  ItemData::List requiredItems;
  ItemData resultItem;
};

}  // namespace stelmaran
