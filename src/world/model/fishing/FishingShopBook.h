#pragma once
#include "data/XMLBook.h"
#include "items/model/ItemData.h"

namespace stelmaran {

struct FishingShopItemRef {
  int id;             // its place in the whole shop, by which the server knows it
  ItemData itemData;  // what one purchase gives
  int cost;
};

struct FishingShopTabRef {
  int id;
  std::string name;  // a language link
  std::vector<FishingShopItemRef> items;
};

// What seashells buy.
class FishingShopBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const std::vector<FishingShopTabRef>& tabs() { return allTabs; }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static bool hasItem(const ItemRef* item);

 private:
  static inline std::vector<FishingShopTabRef> allTabs;
};

}  // namespace stelmaran
