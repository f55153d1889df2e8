/*
 * Builds a promotion from its record; dates count only as a pair, so one alone leaves it always
 * active.
 */
#include "store/model/PromoRef.h"

namespace stelmaran {

PromoRef::PromoRef(int id, const ShopBookData::Promo& raw) : id(id), asset(raw.asset.value_or("")) {
  for (const auto& object : raw.lstObject) objects.emplace_back(object);
  for (const auto& text : raw.lstText) texts.emplace_back(text);
  if (raw.startDate && raw.endDate) dateRef.emplace(raw.startDate, raw.endDate);
}

}  // namespace stelmaran
