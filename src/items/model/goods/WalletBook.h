#pragma once
#include "data/XMLBook.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// The items that the player may own outside of the game, too.
struct NFTItemRef {
  std::string identifier, source;
  std::vector<ItemData> items;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  std::string name() const;  // of its first item, and how many more there are
  bool Equals(const NFTItemRef* other) const { return other && identifier == other->identifier; }
  int CompareTo(const NFTItemRef* other) const { return other ? identifier.compare(other->identifier) : -1; }
};

class WalletBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static bool isNFT(const ItemRef& item);

  static inline std::vector<NFTItemRef> nftItems;
};

}  // namespace stelmaran
