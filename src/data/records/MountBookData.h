#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "MountBook.xml": the mounts, the modifiers that they roll, and what each rarity gives by rank and tier.
struct MountBookData : BaseBook {
  struct Tier : BaseBookItem {
    int stats = 0;
    MEMBERS_OF(Tier, BaseBookItem, stats)
  };

  struct Rank : BaseBookItem {
    RawText upgrade;
    RawList<Tier> lstTier;
    MEMBERS_OF(Rank, BaseBookItem, upgrade, lstTier)
  };

  struct Rarity : BaseBookItem {
    int modsMin = 0, modsMax = 0;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    RawList<Rank> lstRank;
    MEMBERS_OF(Rarity, BaseBookItem, modsMin, modsMax, modifiers, lstModifier, lstRank)
  };

  struct Modifier : BaseBookItem {
    const GameModifierData* modifier = nullptr;
    MEMBERS_OF(Modifier, BaseBookItem, modifier)
  };

  struct Mount : BaseBookItem {
    int purchaseLimit = 0;
    RawText asset, abilities, rerollable, power, stamina, agility, hideFoot, exchangeLoot;
    const GameModifierData* modifier = nullptr;  // the first of its own
    RawList<GameModifierData> modifiers;         // the others: each "modifiers" element is one
    MEMBERS_OF(Mount, BaseBookItem, purchaseLimit, asset, abilities, rerollable, power, stamina, agility,
               hideFoot, exchangeLoot, modifier, modifiers)
  };

  RawList<Rarity> lstRarity;
  RawList<Modifier> lstModifier;
  RawList<Mount> lstMount;
  MEMBERS(MountBookData, (lstRarity, "rarities/rarity"), (lstModifier, "modifiers/modifier"),
          (lstMount, "mounts/mount"))
};

}  // namespace stelmaran
