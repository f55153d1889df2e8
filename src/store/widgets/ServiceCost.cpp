#include "store/widgets/ServiceCost.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "engine/text/Text.h"
#include "items/model/goods/CurrencyBook.h"
#include "store/model/ShopBook.h"

namespace stelmaran {

void ShowServiceCost(const ItemRef& service, int currencyID, CostParts parts) {
  parts.goldIcon.SetActive(currencyID == CurrencyRef::CURRENCY_GOLD);
  parts.creditsIcon.SetActive(currencyID == CurrencyRef::CURRENCY_CREDITS);
  constexpr const char* SHORT = "#FF5C52";  // as the smithy marks an ingredient
  int price = service.getCost(currencyID, 1);
  std::string amount = Util::NumberFormat(price);
  if (Character::Playing()->getItemQty(CurrencyBook::Lookup(currencyID)) < price)
    return parts.cost.SetText(Util::colorString(amount, SHORT));
  bool onSale = ShopBook::GetItemSaleRef(&service, Character::Playing()->shopRotationID);
  parts.cost.SetText(onSale ? Util::ParseString(Util::NumberColor(amount)) : amount);
}

}  // namespace stelmaran
