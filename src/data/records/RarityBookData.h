#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "RarityBook.xml": the rarities, from generic to cosmetic. Their place is their number.
struct RarityBookData : BaseBook {
  struct Rarity : BaseBookItem {
    int augmentMax = 0, captureChanceServiceID = 0, captureGuaranteeServiceID = 0, merchantServiceID = 0;
    float magidFindMult = 0, familiarChanceMult = 0, captureChancePerc = 0, captureSuccessPerc = 0,
          overlayAlpha = 0;
    RawText textColor, objectColor, objectColorMorvane, filteredText, filterDefaultText, notifyDuration,
        notifyGlobal, exchangeLoot;

    bool filtered() const;  // any text that holds "true" will do, and none at all
    bool filterDefault() const;

    MEMBERS_OF(Rarity, BaseBookItem, augmentMax, captureChanceServiceID, captureGuaranteeServiceID,
               merchantServiceID, magidFindMult, familiarChanceMult, captureChancePerc, captureSuccessPerc,
               overlayAlpha, textColor, objectColor, objectColorMorvane, (filteredText, "filtered"),
               (filterDefaultText, "filterDefault"), notifyDuration, notifyGlobal, exchangeLoot)
  };

  RawList<Rarity> lstRarity;
  MEMBERS(RarityBookData, lstRarity)
};

}  // namespace stelmaran
