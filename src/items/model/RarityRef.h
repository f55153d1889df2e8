#pragma once
#include <string>

#include "data/OrderedByID.h"
#include "data/records/RarityBookData.h"

namespace stelmaran {

class ServiceRef;

// How rare an item, a familiar or an achievement is, and what that means for its colours and for captures.
class RarityRef : public OrderedByID<RarityRef> {
 public:
  enum : int {
    RARITY_TYPE_GENERIC,
    RARITY_TYPE_COMMON,
    RARITY_TYPE_RARE,
    RARITY_TYPE_EPIC,
    RARITY_TYPE_LEGENDARY,
    RARITY_TYPE_SET,
    RARITY_TYPE_MYTHIC,
    RARITY_TYPE_ANCIENT,
    RARITY_TYPE_COSMETIC,
    RARITY_TYPE_COUNT,
  };

  RarityRef(int id, const RarityBookData::Rarity& raw);

  std::string coloredName() const;
  std::string ConvertString(std::string_view text) const;  // in the colour of the rarity
  std::string getCaptureSuccessString() const;

  const ServiceRef* captureChanceServiceRef() const;
  const ServiceRef* captureGuaranteeServiceRef() const;
  const ServiceRef* merchantServiceRef() const;

  int id;
  std::string link, name;              // language links
  std::string textColor, objectColor;  // hexadecimal, without "#"
  unsigned textColorUint, objectColorUint;
  float overlayAlpha, captureChancePerc, captureSuccessPerc, notifyDuration;
  int augmentMax;
  bool filtered, filterDefault, exchangeable;

 private:
  int captureChanceServiceID, captureGuaranteeServiceID, merchantServiceID;
};

}  // namespace stelmaran
