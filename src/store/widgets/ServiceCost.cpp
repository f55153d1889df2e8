#include "store/widgets/ServiceCost.h"

#include "character/model/Character.h"
#include "character/model/Purse.h"
#include "core/Util.h"
#include "engine/text/Text.h"
#include "items/model/goods/CurrencyBook.h"
#include "store/model/ShopBook.h"

namespace stelmaran {

namespace {

// Tokens are in the purse alone: among the hero's items there are none.
int OwnedOf(const ItemRef* paidIn) {
  const auto& hero = *Character::Playing();
  bool isCurrency = paidIn && paidIn->itemType() == ItemRef::ITEM_TYPE_CURRENCY;
  auto* purse = isCurrency ? Purse::Find(&Purse::currency, paidIn->id) : nullptr;
  return purse ? purse->CountOf(hero) : hero.getItemQty(paidIn);
}

}  // namespace

std::string PriceText(const Price& price) { return PriceText(price, OwnedOf(price.paidIn)); }

std::string PriceText(int currencyID, int64_t amount) {
  return PriceText({CurrencyBook::Lookup(currencyID), amount, Util::NumberFormat(amount)});
}

std::string PriceText(const Price& price, int64_t owned) {
  constexpr const char* SHORT = "#FF5C52";  // as the smithy marks an ingredient
  if (owned < price.amount) return Util::colorString(price.text, SHORT);
  return price.onSale ? Util::ParseString(Util::NumberColor(price.text)) : price.text;
}

void ShowServiceCost(const ItemRef& service, int currencyID, CostParts parts) {
  parts.goldIcon.SetActive(currencyID == CurrencyRef::CURRENCY_GOLD);
  parts.creditsIcon.SetActive(currencyID == CurrencyRef::CURRENCY_CREDITS);
  int price = service.getCost(currencyID, 1);
  bool onSale = ShopBook::GetItemSaleRef(&service, Character::Playing()->shopRotationID);
  parts.cost.SetText(PriceText({CurrencyBook::Lookup(currencyID), price, Util::NumberFormat(price), onSale}));
}

}  // namespace stelmaran
