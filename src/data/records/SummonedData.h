#pragma once
#include "data/records/ShopBookData.h"

namespace stelmaran {

// What the records of a raid and of a brawl have in common.
struct SummonedData : BaseBookItem {
  RawText textColor, dialogEnter;
  const ShopBookData::Promo* promo = nullptr;
  MEMBERS_OF(SummonedData, BaseBookItem, textColor, dialogEnter, promo)
};

}  // namespace stelmaran
