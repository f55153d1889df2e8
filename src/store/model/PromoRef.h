#pragma once
#include "assets/AssetDisplayRef.h"
#include "data/DateRef.h"
#include "data/records/ShopBookData.h"
#include "ui/model/GameTextRef.h"

namespace stelmaran {

// A figure or an item on a promotion. Its display's position counts in the picture's pixels, downwards.
struct PromoObjectRef {
  explicit PromoObjectRef(const AssetDisplayData& raw)
      : displayRef(raw), animation(raw.animation.value_or("")) {}
  bool hasAnimation() const { return !animation.empty(); }

  AssetDisplayRef displayRef;
  std::string animation;  // a layout that moves it
};

// A banner that the game data composes of a picture, figures and texts: for the shop, the news, raids and
// brawls.
struct PromoRef {
  PromoRef(int id, const ShopBookData::Promo& raw);
  bool getActive(DateRef::Date at = DateRef::Now()) const { return !dateRef || dateRef->getActive(at); }

  int id;
  std::string asset;
  std::vector<PromoObjectRef> objects;
  std::vector<GameTextRef> texts;
  std::optional<DateRef> dateRef;  // none for always
};

}  // namespace stelmaran
