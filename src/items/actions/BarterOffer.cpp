/*
 * Asks the player about a barter purchase, with item, total price and price item in the question,
 * and on a yes runs Purchase and then the caller's callback.
 */
#include "items/actions/BarterOffer.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/ItemRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void BarterOffer::ConfirmPurchase(int quantity, std::function<void()> onBought) const {
  // The cost is widened before it is multiplied: 50,000 times 50,000 is 2,500,000,000, too much
  // for a 32-bit int. A quantity below 1 is priced as one.
  Language::Values values{itemRef()->coloredName(),
                          Util::NumberFormat(int64_t(cost()) * std::max(1, quantity)),
                          priceItem() ? priceItem()->name() : ""};
  // The multiplier goes in front and moves the other values back by one, so the two questions
  // number their placeholders differently.
  if (quantity > 1)
    values.insert(values.begin(),
                  Language::GetString(LanguageLink::UI_NUMBER_MULTIPLIER, {Util::NumberFormat(quantity)}));
  auto question = Language::GetString(
      quantity > 1 ? LanguageLink::PURCHASE_QUANTITY_CONFIRM : LanguageLink::PURCHASE_CONFIRM, values);
  // The prompt holds a shared pointer, which keeps the offer alive until the answer. The offer
  // must therefore already be owned by a shared_ptr.
  Current::windows().NewPromptMessageWindow({.title = Language::GetString(LanguageLink::UI_CONFIRM),
                                             .description = question,
                                             .onConfirm = [offer = shared_from_this(), quantity, onBought] {
                                               offer->Purchase(quantity);
                                               if (onBought) onBought();
                                             }});
}

}  // namespace stelmaran
