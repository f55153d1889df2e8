#include "store/widgets/ServiceCost.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "engine/text/Text.h"
#include "items/model/goods/CurrencyBook.h"
#include "store/model/ShopBook.h"

namespace stelmaran {

std::string PriceText(const std::string& amount, bool onSale) {
  return onSale ? Util::ParseString(Util::NumberColor(amount)) : amount;
}

void ShowServiceCost(const ItemRef& service, int currencyID, CostParts parts) {
  parts.goldIcon.SetActive(currencyID == CurrencyRef::CURRENCY_GOLD);
  parts.creditsIcon.SetActive(currencyID == CurrencyRef::CURRENCY_CREDITS);
  bool onSale = ShopBook::GetItemSaleRef(&service, Character::Playing()->shopRotationID);
  parts.cost.SetText(PriceText(Util::NumberFormat(service.getCost(currencyID, 1)), onSale));
}

}  // namespace stelmaran
