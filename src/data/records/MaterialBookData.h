/*
 * Three roots that add no fields to the common item, so they differ only in the element they
 * collect.
 */
#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "MaterialBook.xml", "CurrencyBook.xml" and "FishBook.xml" hold plain items.
struct MaterialBookData : BaseBook {
  RawList<BaseBookItem> lstMaterial;
  MEMBERS(MaterialBookData, lstMaterial)
};

struct CurrencyBookData : BaseBook {
  // The element is "currency", while the field's name is plural.
  RawList<BaseBookItem> lstCurrencies;
  MEMBERS(CurrencyBookData, (lstCurrencies, "currency"))
};

struct FishBookData : BaseBook {
  RawList<BaseBookItem> lstFish;
  MEMBERS(FishBookData, lstFish)
};

}  // namespace stelmaran
