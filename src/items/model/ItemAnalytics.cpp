#include "items/model/ItemAnalytics.h"

#include "items/model/goods/CurrencyBook.h"

namespace stelmaran {

TradedStacks Traded(const ItemData::List& removed, const ItemData::List& added) {
  auto among = [](const ItemData::List& stacks, int currencyID) {
    auto* currency = CurrencyBook::Lookup(currencyID);
    return currency ? ItemData::getItemRefQuantity(stacks, currency) : 0;
  };
  return {.summary = ItemData::parseSummary(removed, added),
          .goldRemoved = among(removed, CurrencyRef::CURRENCY_GOLD),
          .goldAdded = among(added, CurrencyRef::CURRENCY_GOLD),
          .creditsRemoved = among(removed, CurrencyRef::CURRENCY_CREDITS),
          .creditsAdded = among(added, CurrencyRef::CURRENCY_CREDITS)};
}

OriginItem AsOrigin(const ItemRef* item) {
  return item ? OriginItem{item->statName(), item->id, item->itemType()} : OriginItem();
}

}  // namespace stelmaran
