#pragma once
#include "data/XMLBook.h"
#include "items/ItemData.h"

namespace stelmaran {

// The items that the player may own outside of the game, too.
struct NFTItemRef {
  std::string identifier, source;
  std::vector<ItemData> items;
};

class WalletBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static bool isNFT(const ItemRef& item);

  static inline std::vector<NFTItemRef> nftItems;
};

}  // namespace stelmaran
