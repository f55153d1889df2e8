#pragma once
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// What the recipes ask for.
class MaterialRef : public ItemRef {
 public:
  MaterialRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_MATERIAL) { LoadDetails(raw); }
};

class MaterialBook : public ItemCatalogue<MaterialRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<const MaterialRef*> GetAllPossibleMaterials() { return GetAll(); }
};

}  // namespace stelmaran
