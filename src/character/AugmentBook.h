#pragma once
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// A kind of augments, which make familiars stronger.
class AugmentRef : public ItemRef {
 public:
  AugmentRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_AUGMENT) { LoadDetails(raw); }
};

class AugmentBook : public ItemCatalogue<AugmentRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};

}  // namespace stelmaran
