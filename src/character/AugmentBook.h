#pragma once
#include "data/BaseBookItem.h"
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// Decides which slots of a familiar an augment fits.
class AugmentTypeRef : public BaseRef {
 public:
  explicit AugmentTypeRef(const BaseBookItem& raw) : BaseRef(raw.id) { LoadDetails(raw); }
};

// A kind of augments, which make familiars stronger.
class AugmentRef : public ItemRef {
 public:
  AugmentRef(int id, const BaseBookItem& raw);
  int subtype() const override { return typeRef ? typeRef->id : 0; }

  const AugmentTypeRef* typeRef;
};

class AugmentBook : public ItemCatalogue<AugmentRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const AugmentTypeRef* LookupTypeLink(std::optional<std::string_view> link);
};

}  // namespace stelmaran
