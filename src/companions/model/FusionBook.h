#pragma once
#include "data/records/FamiliarBookData.h"
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"
#include "items/model/ItemTradeRef.h"

namespace stelmaran {

// A recipe that makes a familiar of others. It is an item itself, the schematic.
class FusionRef : public ItemRef {
 public:
  FusionRef(int id, const FusionBookData::Fusion& raw);
  bool isLocked() const;  // until the hero has found it

  ItemTradeRef tradeRef;
  bool craftLocked;  // to be seen, but not used
};

// The schematics. Familiars know those that make them.
class FusionBook : public ItemCatalogue<FusionRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static int GetRarityCount(const RarityRef& rarity);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<const FusionRef*> GetAllFusionsRef() { return GetAll(); }
  static const FusionRef* GetResultFusion(const ItemRef* result);  // the first that makes it
};

}  // namespace stelmaran
