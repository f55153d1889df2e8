/*
 * Holds what raids and brawls share when they are presented: promo, text colour and the link of an
 * opening dialog, which is looked up at each call.
 */
#include "events/model/SummonedRef.h"

#include "ui/model/DialogBook.h"

namespace stelmaran {

// A record without a promo gets an empty one with id 0, so promoRef can be read without a check.
// The colour is kept without its hash sign, which ConvertString adds.
SummonedRef::SummonedRef(const SummonedData& raw)
    : BaseRef(raw.id),
      promoRef(raw.promo ? PromoRef(raw.promo->id, *raw.promo) : PromoRef(0, {})),
      textColor(raw.textColor.value_or("FFFFFF")),
      dialogEnter(raw.dialogEnter.value_or("")) {
  LoadDetails(raw);
}

const DialogRef* SummonedRef::getDialogEnter() const { return DialogBook::Lookup(dialogEnter); }

std::string SummonedRef::ConvertString(std::string_view text) const {
  return fmt::format("<color=#{}>{}</color>", textColor, text);
}

}  // namespace stelmaran
