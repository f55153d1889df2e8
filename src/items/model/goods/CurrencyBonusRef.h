#pragma once
#include "data/BaseRef.h"
#include "data/Catalogue.h"
#include "data/GameModifier.h"
#include "data/records/BaseEventBookData.h"

namespace stelmaran {

// A dearer way into an event, which pays more: the currency that it takes is multiplied.
class CurrencyBonusRef : public BaseRef {
 public:
  CurrencyBonusRef(int id, const BaseEventBookData::Bonus& raw);
  static Catalogue<CurrencyBonusRef> FromXMLData(const RawList<BaseEventBookData::Bonus>& bonuses);

  int multiplier, rolls;
  GameModifiers modifiers;
};

}  // namespace stelmaran
