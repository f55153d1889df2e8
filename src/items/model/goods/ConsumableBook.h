#pragma once
#include "items/model/ItemCatalogue.h"
#include "items/model/goods/ConsumableRef.h"

namespace stelmaran {

class ConsumableBook : public ItemCatalogue<ConsumableRef> {
 public:
  using Consumables = std::vector<const ConsumableRef*>;

  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static Consumables GetAllPossiblesConsumables() { return GetAll(); }
  static Consumables GetConsumablesByTypes(const std::vector<int>& types);
  static Consumables GetConsumablesByType(int type) { return GetConsumablesByTypes({type}); }
  static const ConsumableRef* GetFirstConsumableByType(int type);
  static std::vector<std::string> CheckAsset();  // what is missing of its icons
};

}  // namespace stelmaran
