#pragma once
#include "data/XMLBook.h"
#include "data/records/NewsBookData.h"
#include "store/model/PromoRef.h"

namespace stelmaran {

// A page of the news, and where a click on it leads.
struct NewsRef : PromoRef {
  enum : int {
    TYPE_NONE,
    TYPE_URL,
    TYPE_ITEM,
    TYPE_SHOP,
    TYPE_PVP,
    TYPE_ZONE,
    TYPE_RAID,
    TYPE_FUSION,
    TYPE_RIFT,
    TYPE_GAUNTLET,
    TYPE_GVG,
    TYPE_GUILD,
    TYPE_FAMILIAR_STABLE,
    TYPE_INVASION,
    TYPE_ENCHANT,
    TYPE_BRAWL,
    TYPE_OFFERWALL,
    TYPE_FISHING,
    TYPE_GVE,
    TYPE_AUGMENT,
    TYPE_PLAYER_VOTING
  };

  explicit NewsRef(const ShopBookData::Promo& raw);
  static int getType(std::string_view name);  // exactly as it is written

  int type;
  std::string value;  // an address, or "id,type" of an item
};

class NewsBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const NewsRef* Lookup(int index);
  static int size();

  static const std::string& VERSION() { return version; }
  static std::string NOTES();
  // The version that has popped up since the program started, whoever was logged in.
  static const std::string& VIEWED() { return viewed; }
  static void SetViewed(std::string shown) { viewed = std::move(shown); }

 private:
  static inline std::string version, notesLink, viewed;
};

}  // namespace stelmaran
