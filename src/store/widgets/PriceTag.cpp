#include "store/widgets/PriceTag.h"

#include "core/Util.h"
#include "items/model/goods/CurrencyBook.h"
#include "store/model/PaymentBook.h"
#include "store/widgets/ServiceCost.h"

namespace stelmaran {

void PriceTag::ShowItem(const ItemRef& item, int qty, bool onSale) {
  if (auto* payment = item.getPaymentData()) return ShowMoney(payment->price);
  bool inCredits = item.costCreditsRaw > 0;
  int64_t amount = int64_t(qty) * (inCredits ? item.costCredits() : item.costGold());
  ShowCurrency(inCredits ? CurrencyRef::CURRENCY_CREDITS : CurrencyRef::CURRENCY_GOLD,
               PriceText(Util::NumberFormat(amount), onSale));
}

void PriceTag::ShowCurrency(int currencyID, const std::string& amount) {
  bool inCredits = currencyID == CurrencyRef::CURRENCY_CREDITS;
  Show(inCredits ? "purple" : "",
       engine::FindSprite(inCredits ? "assets/currency_icon/credits" : "assets/currency_icon/gold"), amount);
}

void PriceTag::ShowMaterial(const ItemRef* material, int64_t amount) {
  Show("blue", material ? material->GetSpriteIcon() : nullptr, Util::NumberFormat(amount));
}

void PriceTag::Show(std::string_view plate, engine::SpriteRef picture, const std::string& text) {
  Get<Image>()->sprite =
      engine::FindSprite(fmt::format("ui/art/button{}{}:6", plate.empty() ? "" : "_", plate));
  icon->sprite = picture;
  icon->object()->SetActive(bool(picture));
  costTxt->object()->SetAnchoredPosition({picture ? 10.f : 0.f, 1});
  costTxt->SetText(text);
}

}  // namespace stelmaran
