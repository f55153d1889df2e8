/*
 * Builds an event's currency bonuses from raw records and collects them in a catalogue by id.
 */
#include "items/model/goods/CurrencyBonusRef.h"

namespace stelmaran {

CurrencyBonusRef::CurrencyBonusRef(int id, const BaseEventBookData::Bonus& raw)
    : BaseRef(id),
      multiplier(raw.multiplier),
      rolls(raw.rolls),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {
  LoadDetails(raw);
}

Catalogue<CurrencyBonusRef> CurrencyBonusRef::FromXMLData(const RawList<BaseEventBookData::Bonus>& bonuses) {
  Catalogue<CurrencyBonusRef> found;
  // The id goes in twice: first as the catalogue's key, then as the constructor's own argument.
  for (const auto& raw : bonuses) found.Add(raw.id, raw.id, raw);
  return found;
}

}  // namespace stelmaran
