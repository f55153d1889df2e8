/*
 * Stamps each bait with its item type before the details of its raw book entry are loaded, and
 * gives baits a catalogue with its own Init routine.
 */
#pragma once
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// What the fish bite on.
class BaitRef : public ItemRef {
 public:
  BaitRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_BAIT) { LoadDetails(raw); }
};

class BaitBook : public ItemCatalogue<BaitRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};

}  // namespace stelmaran
