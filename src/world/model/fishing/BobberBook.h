#pragma once
#include "data/GameModifier.h"
#include "data/records/FishingBookData.h"
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// What tells that a fish has bitten.
class BobberRef : public ItemRef {
 public:
  BobberRef(int id, const BobberBookData::Bobber& raw)
      : ItemRef(id, ITEM_TYPE_BOBBER),
        asset(raw.asset.value_or("")),
        modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {
    LoadDetails(raw);
  }

  std::string asset;  // its look on the water
  GameModifiers modifiers;
};

class BobberBook : public ItemCatalogue<BobberRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};

}  // namespace stelmaran
