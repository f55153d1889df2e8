#pragma once
#include "data/records/GameModifierData.h"
#include "data/records/SummonedData.h"

namespace stelmaran {

// "BrawlBook.xml": the brawls, their tiers, and the difficulties that the tiers name.
struct BrawlBookData : BaseBook {
  struct Difficulty : BaseBookItem {
    int seals = 0;
    float statMult = 0;
    RawText loot;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Difficulty, BaseBookItem, seals, statMult, loot, modifiers, lstModifier)
  };

  struct Tier : BaseBookItem {
    int zoneCompleteReq = 0;
    RawList<BaseBookItem> lstDifficulty;  // by their link, with texts of their own
    MEMBERS_OF(Tier, BaseBookItem, zoneCompleteReq, lstDifficulty)
  };

  struct Brawl : SummonedData {
    int slots = 0;
    RawText battleBGs, battleMusic, allowSwitch, encounters;
    RawList<Tier> lstTier;
    MEMBERS_OF(Brawl, SummonedData, slots, battleBGs, battleMusic, allowSwitch, encounters, lstTier)
  };

  RawList<Difficulty> lstDifficulty;
  RawList<Brawl> lstBrawl;
  MEMBERS(BrawlBookData, (lstDifficulty, "difficulties/difficulty"), (lstBrawl, "brawls/brawl"))
};

}  // namespace stelmaran
