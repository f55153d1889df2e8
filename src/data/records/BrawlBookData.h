#pragma once
#include "data/records/GameModifierData.h"
#include "data/records/SummonedData.h"

namespace stelmaran {

// "BrawlBook.xml": the brawls, their tiers, and the difficulties that the tiers name.
struct BrawlBookData : BaseBook {
  struct Difficulty : BaseBookItem {
    int seals = 0;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Difficulty, BaseBookItem, seals, modifiers, lstModifier)
  };

  struct Tier : BaseBookItem {
    int zoneCompleteReq = 0;
    RawList<BaseBookItem> lstDifficulty;  // by their link, with texts of their own
    MEMBERS_OF(Tier, BaseBookItem, zoneCompleteReq, lstDifficulty)
  };

  struct Brawl : SummonedData {
    int slots = 0;
    RawText battleBGs, battleMusic;
    RawList<Tier> lstTier;
    MEMBERS_OF(Brawl, SummonedData, slots, battleBGs, battleMusic, lstTier)
  };

  RawList<Difficulty> lstDifficulty;
  RawList<Brawl> lstBrawl;
  MEMBERS(BrawlBookData, (lstDifficulty, "difficulties/difficulty"), (lstBrawl, "brawls/brawl"))
};

}  // namespace stelmaran
