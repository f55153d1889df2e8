/*
 * Turns a service record into an item whose type number is looked up from the record's text. That
 * number leads through Purse to the currency the service refills, while the costs alone decide
 * which currency it is paid in.
 */
#include "items/model/goods/ServiceRef.h"

#include "character/model/Purse.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "items/model/goods/CurrencyBook.h"

namespace stelmaran {

ServiceRef::ServiceRef(int id, const ServiceBookData::Service& raw)
    : ItemRef(id, ITEM_TYPE_SERVICE),
      serviceType(GetServiceType(raw.type)),
      value(fmt::to_string(raw.value)),
      visible(Util::GetBoolFromStringProperty(raw.visible, true)) {
  LoadDetails(raw);
}

std::string ServiceRef::GetServiceName(int type) {
  return Language::GetString(fmt::format("service_type_{}_name", type));
}

int ServiceRef::GetServiceType(std::optional<std::string_view> name) {
  static const std::unordered_map<std::string_view, int> types = {
      {"gold", SERVICE_TYPE_GOLD},
      {"energy", SERVICE_TYPE_ENERGY},
      {"tickets", SERVICE_TYPE_TICKETS},
      {"statreset", SERVICE_TYPE_STAT_RESET},
      {"customize", SERVICE_TYPE_CUSTOMIZE},
      {"shards", SERVICE_TYPE_SHARDS},
      {"guildcreate", SERVICE_TYPE_GUILD_CREATE},
      {"capturefamiliar", SERVICE_TYPE_CAPTURE_FAMILIAR},
      {"merchant", SERVICE_TYPE_MERCHANT},
      {"tokens", SERVICE_TYPE_TOKENS},
      {"badges", SERVICE_TYPE_BADGES},
      {"changename", SERVICE_TYPE_CHANGENAME},
      {"seals", SERVICE_TYPE_SEALS},
  };
  // A missing name becomes an empty text, which is no key of the table and so ends at -1. The keys
  // must stay in lower case: "Gold" is lowered first, then found as 1.
  auto found = types.find(Util::ToLower(name.value_or("")));
  return found == types.end() ? -1 : found->second;
}

int ServiceRef::getCurrencyID() const {
  auto* purse = Purse::Find(&Purse::service, serviceType);
  return purse && serviceType != SERVICE_TYPE_GOLD ? purse->currency : -1;
}

const CurrencyRef* ServiceRef::GetPurchaseCurrencyRef() const {
  // The same test as in GetServiceCost, so that amount and currency agree: a cost of 1 credit or
  // more means credits, 0 means gold.
  return CurrencyBook::Lookup(costCredits() >= 1 ? CurrencyRef::CURRENCY_CREDITS
                                                 : CurrencyRef::CURRENCY_GOLD);
}

}  // namespace stelmaran
