/*
 * Four books around fishing: the catches with their bars, the baits, the bobbers and a shop. A
 * catch describes its motion and names its bar as text, while the bar's colored chances lie in a
 * list of their own. Baits and bobbers share their modifier fields.
 */
#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "FishingBook.xml": how what can be caught moves, and the bars on which it is fought.
struct FishingBookData : BaseBook {
  struct Chance {
    // A bar is made of such stretches, each with its own size and chance, so the two numbers are
    // independent of each other.
    float size = 0, chance = 0;
    RawText color;
    MEMBERS(Chance, size, chance, color)
  };

  struct Bar : BaseBookItem {
    RawList<Chance> lstChance;
    MEMBERS_OF(Bar, BaseBookItem, lstChance)
  };

  struct Weight : BaseBookItem {
    float perc = 0;
    MEMBERS_OF(Weight, BaseBookItem, perc)
  };

  struct Item : BaseBookItem {
    float perc = 0, mult = 0, time = 0, width = 0;
    // Speed, distance and ease are text, unlike the floats above, and need parsing before use.
    RawText loot, speed, distance, ease, bar;
    RawList<Weight> lstWeight;
    MEMBERS_OF(Item, BaseBookItem, perc, mult, time, width, loot, speed, distance, ease, bar, lstWeight)
  };

  RawList<Bar> lstBar;
  RawList<Item> lstItems;
  MEMBERS(FishingBookData, (lstBar, "bars/bar"), (lstItems, "items/item"))
};

// "BaitBook.xml" and "BobberBook.xml": what goes on the rod.
struct BaitBookData : BaseBook {
  struct Bait : BaseBookItem {
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Bait, BaseBookItem, modifiers, lstModifier)
  };

  RawList<Bait> lstBait;
  MEMBERS(BaitBookData, lstBait)
};

struct BobberBookData : BaseBook {
  // A bobber is a bait with an asset, so whatever is added to Bait appears in the bobber's records
  // as well.
  struct Bobber : BaitBookData::Bait {
    RawText asset;
    MEMBERS_OF(Bobber, BaitBookData::Bait, asset)
  };

  RawList<Bobber> lstBobber;
  MEMBERS(BobberBookData, lstBobber)
};

// "FishingShopBook.xml".
struct FishingShopBookData : BaseBook {
  struct Item : BaseBookItem {
    // There is no currency field here, so the cost is a bare number.
    int qty = 0, cost = 0;
    MEMBERS_OF(Item, BaseBookItem, qty, cost)
  };

  struct Tab : BaseBookItem {
    RawList<Item> lstItem;
    MEMBERS_OF(Tab, BaseBookItem, lstItem)
  };

  RawList<Tab> lstTab;
  MEMBERS(FishingShopBookData, (lstTab, "tabs/tab"))
};

}  // namespace stelmaran
