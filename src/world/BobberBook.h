#pragma once
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// What tells that a fish has bitten.
class BobberRef : public ItemRef {
 public:
  BobberRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_BOBBER) { LoadDetails(raw); }
};

class BobberBook : public ItemCatalogue<BobberRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};

}  // namespace stelmaran
