#pragma once
#include <optional>

#include "core/Util.h"
#include "data/BaseRef.h"
#include "data/Catalogue.h"

namespace stelmaran {

// A kind of equipment beside its slot, such as fishing rods.
class EquipmentSubtypeRef : public BaseRef {
 public:
  using BaseRef::BaseRef;
};

// What heroes wear.
class EquipmentBook {
 public:
  static const EquipmentSubtypeRef* LookupSubtypeLink(std::optional<std::string_view> link) {
    return link ? subtypes.Find(Util::ToLower(*link)) : nullptr;
  }

 private:
  static inline Catalogue<EquipmentSubtypeRef, std::string> subtypes;  // by link in lower case
};

}  // namespace stelmaran
