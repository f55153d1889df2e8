/*
 * Four lists of recipes share one base, Recipe, which holds what must be paid. Reforges, rerolls
 * and trades each add their own fields, and upgrades need nothing more than the base.
 */
#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "CraftBook.xml": the recipes.
struct CraftBookData : BaseBook {
  struct Recipe : BaseBookItem {
    // Quantities here are text, so one that is no number doesn't reject the document as it would
    // in a RawCountedItem.
    RawList<RawItem> requirements;
    MEMBERS_OF(Recipe, BaseBookItem, (requirements, "requirements/item"))
  };

  struct Reforge : Recipe {
    RawText rank;  // an element, not an attribute
    MEMBERS_OF(Reforge, Recipe, (rank, "rank/"))
  };

  struct Reroll : Recipe {
    RawText itemType, itemSubtype;
    MEMBERS_OF(Reroll, Recipe, itemType, itemSubtype)
  };

  struct Trade : Recipe {
    RawText requirement, crafter, version;
    // Null until a result is read, so check it before use.
    const RawItem* result = nullptr;
    RawList<RawItem> lstReveal;
    MEMBERS_OF(Trade, Recipe, requirement, crafter, version, (result, "result/item"), lstReveal)
  };

  RawList<Recipe> lstUpgrade;
  RawList<Reforge> lstReforge;
  RawList<Reroll> lstReroll;
  RawList<Trade> lstTrade;
  MEMBERS(CraftBookData, (lstUpgrade, "upgrades/upgrade"), (lstReforge, "reforges/reforge"),
          (lstReroll, "rerolls/reroll"), (lstTrade, "trades/trade"))
};

}  // namespace stelmaran
