#pragma once
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// What the hero catches.
class FishRef : public ItemRef {
 public:
  FishRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_FISH) { LoadDetails(raw); }
};

class FishBook : public ItemCatalogue<FishRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};

}  // namespace stelmaran
