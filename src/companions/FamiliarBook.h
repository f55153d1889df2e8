#pragma once
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// A companion that fights beside the hero.
class FamiliarRef : public ItemRef {
 public:
  FamiliarRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_FAMILIAR) { LoadDetails(raw); }
};

class FamiliarBook : public ItemCatalogue<FamiliarRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static std::vector<const FamiliarRef*> GetCompleteFamiliarList() { return GetAll(); }
};

}  // namespace stelmaran
