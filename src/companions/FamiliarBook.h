#pragma once
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"
#include "startup/assets/AssetDisplayRef.h"

namespace stelmaran {

class FusionRef;

// A companion that fights beside the hero.
class FamiliarRef : public ItemRef {
 public:
  FamiliarRef(int id, const AssetDisplayData& raw);
  const AssetDisplayRef* displayRef() const { return look.IsEmpty() ? nullptr : &look; }
  bool isFusion() const { return !fusionResults.empty(); }  // a recipe makes it

  mutable std::vector<const FusionRef*> fusionResults;

 private:
  AssetDisplayRef look;
};

class FamiliarBook : public ItemCatalogue<FamiliarRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  // Remembers the figures that walk across the title of the next start; while the raw records are there.
  static void preloadFamiliarAssets();
  static std::vector<const FamiliarRef*> GetCompleteFamiliarList() { return GetAll(); }
};

}  // namespace stelmaran
