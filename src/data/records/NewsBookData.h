#pragma once
#include "data/records/ShopBookData.h"

namespace stelmaran {

// "NewsBook.xml": the news of the title screen and the notes of the release.
struct NewsBookData : BaseBook {
  RawText notes, version;
  RawList<ShopBookData::Promo> promos;
  MEMBERS(NewsBookData, (notes, "notes/"), version, (promos, "promos/promo"))
};

}  // namespace stelmaran
