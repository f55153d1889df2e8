#pragma once
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// A kind of enchants; the hero owns enchants with modifiers of their own.
class EnchantRef : public ItemRef {
 public:
  EnchantRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_ENCHANT) { LoadDetails(raw); }
};

class EnchantBook : public ItemCatalogue<EnchantRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};

}  // namespace stelmaran
