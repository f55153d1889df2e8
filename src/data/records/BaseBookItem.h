#pragma once
#include "data/records/RawRecord.h"

namespace stelmaran {

// The root of a document, one per book.
struct BaseBook {};

// Every element of every document may carry these attributes. Raw records set no defaults: what a missing
// value means is up to the book that is built from them. Their tables are the format of the documents, so
// they also name what only the server uses.
struct BaseBookItem {
  int id = 0, costGold = 0, costCredits = 0, sellGold = 0, sellCredits = 0, tier = 0, assetsSourceID = 0,
      setSourceID = 0;
  RawText name, link, desc, box, statname, thumbnail, icon, type, rarity, probability;
  RawText loadLocalText, exchangeableText, unique, allowQty, lootDisplay, cosmetic, assetsOverride,
      attachSource, tutorial, gacha, itemOwner;

  bool loadLocal() const;
  bool exchangeable() const;  // unlike loadLocal, blanks around the word don't count

  MEMBERS(BaseBookItem, id, costGold, costCredits, sellGold, sellCredits, tier, assetsSourceID, setSourceID,
          name, link, desc, box, statname, thumbnail, icon, type, rarity, probability,
          (loadLocalText, "loadLocal"), (exchangeableText, "exchangeable"), unique, allowQty, lootDisplay,
          cosmetic, assetsOverride, attachSource, tutorial, gacha, itemOwner)
};

// Names another record, by whichever of the two that record is kept under.
struct RawLink {
  int id = 0;
  RawText link;
  MEMBERS(RawLink, id, link)
};

// An item and how many of it, as rewards, costs and offers name them.
template <class Quantity>
struct RawItemOf {
  int id = 0;
  RawText type;
  Quantity qty{};
  MEMBERS(RawItemOf, id, type, qty)
};
using RawItem = RawItemOf<RawText>;
using RawCountedItem = RawItemOf<int>;  // a quantity that is no number rejects the document

}  // namespace stelmaran
