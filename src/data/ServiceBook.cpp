#include "data/ServiceBook.h"

#include "data/HeroFacts.h"

namespace stelmaran {

engine::Routine ServiceBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().serviceBook, &ServiceBookData::lstService, std::move(onUpdatedProgress));
}

const ServiceRef* ServiceBook::GetFirstServiceByType(int serviceType) {
  auto found = std::ranges::find(items, serviceType, &ServiceRef::serviceType);
  return found == items.end() ? nullptr : &*found;
}

std::vector<const ServiceRef*> ServiceBook::GetServicesByType(int serviceType) {
  return Select([&](const ServiceRef& service) { return service.serviceType == serviceType; });
}

std::vector<const ServiceRef*> ServiceBook::GetOtherServices() {
  return Select([nft = HeroFacts::Get().isNFT()](const ServiceRef& service) {
    switch (service.serviceType) {
      case ServiceRef::SERVICE_TYPE_GOLD:
      case ServiceRef::SERVICE_TYPE_ENERGY:
      case ServiceRef::SERVICE_TYPE_TICKETS:
      case ServiceRef::SERVICE_TYPE_SHARDS:
      case ServiceRef::SERVICE_TYPE_TOKENS:
      case ServiceRef::SERVICE_TYPE_BADGES:
      case ServiceRef::SERVICE_TYPE_SEALS:
        return false;
      case ServiceRef::SERVICE_TYPE_CUSTOMIZE:
        return service.visible && !nft;
      default:
        return service.visible;
    }
  });
}

}  // namespace stelmaran
