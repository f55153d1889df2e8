#pragma once
#include <vector>

#include "data/XMLBook.h"

namespace stelmaran {

class ServiceRef;

// What can be bought besides items.
class ServiceBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);

  static const ServiceRef* Lookup(int id);
  static const ServiceRef* GetFirstServiceByType(int serviceType);
  static std::vector<const ServiceRef*> GetServicesByType(int serviceType);
  static std::vector<const ServiceRef*> GetAllPossibleServices();
  // What the shop lists beside the refills, which have places of their own.
  static std::vector<const ServiceRef*> GetOtherServices();
  static int size();
};

}  // namespace stelmaran
