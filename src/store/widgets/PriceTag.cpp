#include "store/widgets/PriceTag.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "items/model/goods/CurrencyBook.h"
#include "store/model/PaymentBook.h"

namespace stelmaran {

void PriceTag::OnCreated() {
  if (auto* hero = Character::Playing())
    for (auto change : {CharacterEvent::CURRENCY_CHANGE, CharacterEvent::INVENTORY_CHANGE})
      hero->AddListener(change, this, &PriceTag::OnPurseChange);
}

void PriceTag::OnPurseChange() {
  if (price) costTxt->SetText(PriceText(*price));
}

void PriceTag::ShowItem(const ItemRef& item, int qty, bool highlighted) {
  if (auto* payment = item.getPaymentData()) return ShowMoney(payment->price);
  bool inCredits = item.costCreditsRaw > 0;
  int64_t amount = int64_t(qty) * (inCredits ? item.costCredits() : item.costGold());
  int currencyID = inCredits ? CurrencyRef::CURRENCY_CREDITS : CurrencyRef::CURRENCY_GOLD;
  ShowPrice({CurrencyBook::Lookup(currencyID), amount, Util::NumberFormat(amount), highlighted});
}

void PriceTag::ShowCurrency(int currencyID, int amount) {
  ShowPrice({CurrencyBook::Lookup(currencyID), amount, std::to_string(amount)});
}

void PriceTag::ShowMaterial(const ItemRef* material, int64_t amount) {
  ShowPrice("blue", material ? material->GetSpriteIcon() : nullptr,
            {material, amount, Util::NumberFormat(amount)});
}

void PriceTag::ShowPrice(Price asked) {
  bool inCredits = asked.paidIn && asked.paidIn->id == CurrencyRef::CURRENCY_CREDITS;
  ShowPrice(inCredits ? "purple" : "",
            engine::FindSprite(inCredits ? "assets/currency_icon/credits" : "assets/currency_icon/gold"),
            std::move(asked));
}

void PriceTag::ShowPrice(std::string_view plate, engine::SpriteRef picture, Price asked) {
  Show(plate, std::move(picture), PriceText(asked));
  price = std::move(asked);
}

void PriceTag::Show(std::string_view plate, engine::SpriteRef picture, const std::string& text) {
  price.reset();
  Get<Image>()->sprite =
      engine::FindSprite(fmt::format("ui/art/button{}{}:6", plate.empty() ? "" : "_", plate));
  icon->sprite = picture;
  icon->object()->SetActive(bool(picture));
  costTxt->object()->SetAnchoredPosition({picture ? 10.f : 0.f, 1});
  costTxt->SetText(text);
}

}  // namespace stelmaran
