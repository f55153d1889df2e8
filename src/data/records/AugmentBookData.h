#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "AugmentBook.xml": the augments of familiars, the types that decide their modifiers, and the slots they go
// into.
struct AugmentBookData : BaseBook {
  struct Rank : BaseBookItem {
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Rank, BaseBookItem, modifiers, lstModifier)
  };

  struct Modifier : BaseBookItem {
    RawList<Rank> lstRank;
    MEMBERS_OF(Modifier, BaseBookItem, lstRank)
  };

  struct Type : BaseBookItem {
    RawList<Modifier> lstModifier;
    MEMBERS_OF(Type, BaseBookItem, lstModifier)
  };

  struct Slot : BaseBookItem {
    int levelReq = 0;
    MEMBERS_OF(Slot, BaseBookItem, levelReq)
  };

  struct Augment : BaseBookItem {
    RawText exchangeLoot;
    MEMBERS_OF(Augment, BaseBookItem, exchangeLoot)
  };

  RawList<Type> lstType;
  RawList<Slot> lstSlot;
  RawList<Augment> lstAugment;
  MEMBERS(AugmentBookData, (lstType, "types/type"), (lstSlot, "slots/slot"), (lstAugment, "augments/augment"))
};

}  // namespace stelmaran
