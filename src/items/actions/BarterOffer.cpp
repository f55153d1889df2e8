#include "items/actions/BarterOffer.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "items/model/ItemRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void BarterOffer::ConfirmPurchase(int quantity, std::function<void()> onBought) const {
  Language::Values values{itemRef()->coloredName(),
                          Util::NumberFormat(int64_t(cost()) * std::max(1, quantity)),
                          priceItem() ? priceItem()->name() : ""};
  if (quantity > 1)
    values.insert(values.begin(),
                  Language::GetString("ui_number_multiplier", {Util::NumberFormat(quantity)}));
  auto question =
      Language::GetString(quantity > 1 ? "purchase_quantity_confirm" : "purchase_confirm", values);
  Current::windows().NewPromptMessageWindow({.title = Language::GetString("ui_confirm"),
                                             .description = question,
                                             .onConfirm = [offer = shared_from_this(), quantity, onBought] {
                                               offer->Purchase(quantity);
                                               if (onBought) onBought();
                                             }});
}

}  // namespace stelmaran
