#pragma once
#include "items/model/ItemCatalogue.h"
#include "items/model/goods/ConsumableRef.h"

namespace stelmaran {

class ConsumableBook : public ItemCatalogue<ConsumableRef> {
 public:
  using Consumables = std::vector<const ConsumableRef*>;

  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static Consumables GetConsumablesByTypes(const std::vector<int>& types);
  static const ConsumableRef* GetFirstConsumableByType(int type);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static Consumables GetAllPossiblesConsumables() { return GetAll(); }
  static Consumables GetConsumablesByType(int type) { return GetConsumablesByTypes({type}); }
  static std::vector<std::string> CheckAsset();  // what is missing of its icons
};

}  // namespace stelmaran
