#pragma once
#include "data/GameModifier.h"
#include "data/records/FishingBookData.h"
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// What the fish bite on.
class BaitRef : public ItemRef {
 public:
  BaitRef(int id, const BaitBookData::Bait& raw)
      : ItemRef(id, ITEM_TYPE_BAIT),
        modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {
    LoadDetails(raw);
  }

  GameModifiers modifiers;
};

class BaitBook : public ItemCatalogue<BaitRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};

}  // namespace stelmaran
