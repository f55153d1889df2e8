#pragma once
#include "items/model/ItemCatalogue.h"
#include "items/model/goods/ServiceRef.h"

namespace stelmaran {

// What can be bought besides items.
class ServiceBook : public ItemCatalogue<ServiceRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);

  static const ServiceRef* GetFirstServiceByType(int serviceType);
  static std::vector<const ServiceRef*> GetServicesByType(int serviceType);
  // What the shop lists beside the refills, which have places of their own.
  static std::vector<const ServiceRef*> GetOtherServices();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<const ServiceRef*> GetAllPossibleServices() { return GetAll(); }
};

}  // namespace stelmaran
