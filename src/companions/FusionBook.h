#pragma once
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// A recipe that makes a familiar of others.
class FusionRef : public ItemRef {
 public:
  FusionRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_FUSION) { LoadDetails(raw); }
};

class FusionBook : public ItemCatalogue<FusionRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static std::vector<const FusionRef*> GetAllFusionsRef() { return GetAll(); }
};

}  // namespace stelmaran
