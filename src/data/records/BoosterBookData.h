#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "BoosterBook.xml": what booster packs hold.
struct BoosterBookData : BaseBook {
  struct Booster {
    int id = 0;
    RawList<RawCountedItem> lstItem, lstCosmetic;
    MEMBERS(Booster, id, lstItem, lstCosmetic)
  };

  RawList<Booster> lstBooster;
  MEMBERS(BoosterBookData, (lstBooster, "boosters/booster"))
};

// "WalletBook.xml": the items that belong to NFT collections, each once.
struct WalletBookData : BaseBook {
  struct Item {
    int id = 0, qty = 0;
    RawText type;
    MEMBERS(Item, id, (qty, "qty/"), type)
  };

  struct NFT {
    RawText identifier, source;
    RawList<Item> lstItem;
    MEMBERS(NFT, identifier, source, lstItem)
  };

  RawList<NFT> lstNFT;
  MEMBERS(WalletBookData, (lstNFT, "nftitems/nft"))
};

}  // namespace stelmaran
