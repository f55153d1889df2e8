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
  static std::vector<const ServiceRef*> GetAllPossibleServices() { return GetAll(); }
  // What the shop lists beside the refills, which have places of their own.
  static std::vector<const ServiceRef*> GetOtherServices();
};

}  // namespace stelmaran
