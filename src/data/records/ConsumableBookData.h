/*
 * One flat list of consumables, each with its display switches, conditions of use and modifiers.
 * The item's effect is spread over value, currencyID and the modifiers, and consumers pick what
 * applies.
 */
#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "ConsumableBook.xml": whatever is used up.
struct ConsumableBookData : BaseBook {
  struct Consumable : BaseBookItem {
    int currencyID = 0, purchaseLimit = 0;
    RawText value, viewable, summary, displayQty, displayUnlocked, displayCompare, forceConsume, hidden,
        consumableItemType, requiredZone, eventRequired, autoConsume, infinite, notify;
    // Null when the record has no such block; the single modifiers in the list below are separate
    // from it and may be there regardless.
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Consumable, BaseBookItem, currencyID, purchaseLimit, value, viewable, summary, displayQty,
               displayUnlocked, displayCompare, forceConsume, hidden, consumableItemType, requiredZone,
               eventRequired, autoConsume, infinite, notify, modifiers, lstModifier)
  };

  RawList<Consumable> lstConsumable;
  MEMBERS(ConsumableBookData, lstConsumable)
};

}  // namespace stelmaran
