/*
 * Familiars and the fusions that make them, in two books. A familiar holds multipliers instead of
 * stats of its own, and a fusion lists the items it needs and the one it yields.
 */
#pragma once
#include "data/records/AssetDisplayData.h"

namespace stelmaran {

// "FamiliarBook.xml": the companions, whose stats follow the hero's.
struct FamiliarBookData : BaseBook {
  struct Familiar : AssetDisplayData {
    // An unset multiplier is 0, not 1, so multiplying by it blindly gives 0 for a missing
    // attribute.
    float powerMult = 0, staminaMult = 0, agilityMult = 0, selectScale = 0;
    RawText npc, abilities, selectOffset, disabledAugmentSlots, intro, obtainable;
    MEMBERS_OF(Familiar, AssetDisplayData, powerMult, staminaMult, agilityMult, selectScale, npc, abilities,
               selectOffset, disabledAugmentSlots, intro, obtainable)
  };

  RawList<Familiar> lstFamiliar;
  MEMBERS(FamiliarBookData, lstFamiliar)
};

// "FusionBook.xml": familiars made of familiars.
struct FusionBookData : BaseBook {
  struct Fusion : BaseBookItem {
    RawText craftlocked;
    RawList<RawItem> requirements;
    // Null when no result was read.
    const RawItem* result = nullptr;
    MEMBERS_OF(Fusion, BaseBookItem, craftlocked, (requirements, "requirements/item"),
               (result, "result/item"))
  };

  RawList<Fusion> lstFusion;
  MEMBERS(FusionBookData, lstFusion)
};

}  // namespace stelmaran
