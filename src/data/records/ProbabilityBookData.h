#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "ProbabilityBook.xml": how likely each rarity is, in tables that items name.
struct ProbabilityBookData : BaseBook {
  struct Chance {
    RawText link;
    float perc = 0;  // 0.25 is a quarter
    MEMBERS(Chance, link, perc)
  };

  struct Probability : BaseBookItem {
    RawList<Chance> lstRarity, lstLine;
    MEMBERS_OF(Probability, BaseBookItem, lstRarity, lstLine)
  };

  RawList<Probability> lstProbability;
  MEMBERS(ProbabilityBookData, lstProbability)
};

}  // namespace stelmaran
