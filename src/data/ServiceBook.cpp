#include "data/ServiceBook.h"

#include "data/Catalogue.h"
#include "data/HeroFacts.h"
#include "items/ServiceRef.h"

namespace stelmaran {

namespace {

Catalogue<ServiceRef> services;

std::vector<const ServiceRef*> Select(auto condition) {
  std::vector<const ServiceRef*> found;
  for (const auto& service : services)
    if (condition(service)) found.push_back(&service);
  return found;
}

}  // namespace

engine::Routine ServiceBook::Init(XMLBook::Progress onUpdatedProgress) {
  services.clear();
  for (const auto& raw : XMLBook::instance().serviceBook->lstService) services.Add(raw.id, raw.id, raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const ServiceRef* ServiceBook::Lookup(int id) { return services.Find(id); }

const ServiceRef* ServiceBook::GetFirstServiceByType(int serviceType) {
  auto found = std::ranges::find(services, serviceType, &ServiceRef::serviceType);
  return found == services.end() ? nullptr : &*found;
}

std::vector<const ServiceRef*> ServiceBook::GetServicesByType(int serviceType) {
  return Select([&](const ServiceRef& service) { return service.serviceType == serviceType; });
}

std::vector<const ServiceRef*> ServiceBook::GetAllPossibleServices() {
  return Select([](auto&) { return true; });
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

int ServiceBook::size() { return services.size(); }

}  // namespace stelmaran
