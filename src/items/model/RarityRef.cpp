#include "items/model/RarityRef.h"

#include "core/Util.h"
#include "data/ServiceBook.h"
#include "data/language/Language.h"

namespace stelmaran {

RarityRef::RarityRef(int id, const RarityBookData::Rarity& raw)
    : id(id),
      link(Util::ToLower(raw.link.value_or(""))),
      name(raw.name.value_or("")),
      textColor(raw.textColor.value_or("")),
      objectColor(raw.objectColorMorvane.value_or(textColor)),
      textColorUint(Util::colorUint(textColor)),
      objectColorUint(Util::colorUint(raw.objectColor.value_or(""))),
      overlayAlpha(raw.overlayAlpha),
      captureChancePerc(raw.captureChancePerc),
      captureSuccessPerc(raw.captureSuccessPerc),
      notifyDuration(Util::GetFloatFromStringProperty(raw.notifyDuration, 1)),
      augmentMax(raw.augmentMax),
      filtered(raw.filtered()),
      filterDefault(raw.filterDefault()),
      exchangeable(raw.exchangeable()),
      captureChanceServiceID(raw.captureChanceServiceID),
      captureGuaranteeServiceID(raw.captureGuaranteeServiceID),
      merchantServiceID(raw.merchantServiceID) {}

std::string RarityRef::coloredName() const { return ConvertString(Language::GetString(name)); }

std::string RarityRef::ConvertString(std::string_view text) const {
  return fmt::format("<color=#{}>{}</color>", textColor, text);
}

std::string RarityRef::getCaptureSuccessString() const {
  float chance = captureSuccessPerc;
  const char* color = chance == 100  ? "#00FF00"
                      : chance >= 30 ? "#FFFF00"
                      : chance >= 15 ? "#FF9900"
                                     : "#FF0000";
  return Util::colorString(fmt::to_string(chance), color);
}

const ServiceRef* RarityRef::captureChanceServiceRef() const {
  return ServiceBook::Lookup(captureChanceServiceID);
}
const ServiceRef* RarityRef::captureGuaranteeServiceRef() const {
  return ServiceBook::Lookup(captureGuaranteeServiceID);
}
const ServiceRef* RarityRef::merchantServiceRef() const { return ServiceBook::Lookup(merchantServiceID); }

}  // namespace stelmaran
