#pragma once
#include "data/records/ProbabilityBookData.h"

namespace stelmaran {

// "AdBook.xml": what rewarded videos and the chests of dungeons give, by the hero's tier.
struct AdBookData : BaseBook {
  struct AdItem {
    RawText minTier, maxTier;
    RawList<ProbabilityBookData::Chance> lstItem;
    MEMBERS(AdItem, minTier, maxTier, lstItem)
  };

  RawList<AdItem> lstAdItem, lstAdChestItem;
  MEMBERS(AdBookData, lstAdItem, lstAdChestItem)
};

}  // namespace stelmaran
