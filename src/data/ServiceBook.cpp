/*
 * Fills the catalogue of services from the raw book and picks services out of it by type or for
 * the shop's list. The picks are pointers to the catalogue's own entries, so the caller doesn't
 * own them.
 */
#include "data/ServiceBook.h"

#include "character/model/Purse.h"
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

// A type that Purse knows as a service is left out, except the change of name, which is listed
// regardless. Customizing is hidden from an NFT hero even if the service is visible.
std::vector<const ServiceRef*> ServiceBook::GetOtherServices() {
  return Select([nft = HeroFacts::Get().isNFT()](const ServiceRef& service) {
    const int type = service.serviceType;
    if (type == ServiceRef::SERVICE_TYPE_CUSTOMIZE && nft) return false;
    return service.visible &&
           (type == ServiceRef::SERVICE_TYPE_CHANGENAME || !Purse::Find(&Purse::service, type));
  });
}

}  // namespace stelmaran
