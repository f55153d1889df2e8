/*
 * Two books of hero upgrades. Enchants give a range for how many modifiers they get, and the
 * root's modifier groups are what these are drawn from; slots state the level they need. Runes
 * stand apart and carry their own modifier.
 */
#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "EnchantBook.xml": the enchants, the groups of modifiers that they roll, and the hero's slots for them.
struct EnchantBookData : BaseBook {
  struct Slot : BaseBookItem {
    int levelReq = 0;
    MEMBERS_OF(Slot, BaseBookItem, levelReq)
  };

  struct Modifier : BaseBookItem {
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Modifier, BaseBookItem, lstModifier)
  };

  struct Enchant : BaseBookItem {
    // modsMin and modsMax bound the number of modifiers, not their values: 1 and 3 allow one, two
    // or three.
    int stats = 0, modsMin = 0, modsMax = 0;
    RawText allowReroll;
    MEMBERS_OF(Enchant, BaseBookItem, stats, modsMin, modsMax, allowReroll)
  };

  RawList<Slot> lstSlot;
  // Same name as the list inside Modifier but another type: these are the groups, and the single
  // modifiers lie one level further down.
  RawList<Modifier> lstModifier;
  RawList<Enchant> lstEnchant;
  MEMBERS(EnchantBookData, (lstSlot, "slots/slot"), (lstModifier, "modifiers/modifier"),
          (lstEnchant, "enchants/enchant"))
};

// "RuneBook.xml".
struct RuneBookData : BaseBook {
  struct Rune : BaseBookItem {
    RawText abilities, values, exchangeLoot;
    // A rune has at most this one modifier, null if it has none.
    const GameModifierData* modifier = nullptr;
    MEMBERS_OF(Rune, BaseBookItem, abilities, values, exchangeLoot, modifier)
  };

  RawList<Rune> lstRune;
  MEMBERS(RuneBookData, lstRune)
};

}  // namespace stelmaran
