#pragma once
#include "data/records/ServiceBookData.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

class CurrencyRef;

// What the player buys for its effect instead of an object.
class ServiceRef : public ItemRef {
 public:
  enum : int {
    SERVICE_TYPE_GOLD = 1,
    SERVICE_TYPE_ENERGY,
    SERVICE_TYPE_TICKETS,
    SERVICE_TYPE_STAT_RESET,
    SERVICE_TYPE_CUSTOMIZE,
    SERVICE_TYPE_SHARDS,
    SERVICE_TYPE_GUILD_CREATE,
    SERVICE_TYPE_CAPTURE_FAMILIAR,
    SERVICE_TYPE_MERCHANT,
    SERVICE_TYPE_TOKENS,
    SERVICE_TYPE_BADGES,
    SERVICE_TYPE_CHANGENAME,
    SERVICE_TYPE_SEALS = 15,
  };

  ServiceRef(int id, const ServiceBookData::Service& raw);
  static int GetServiceType(std::optional<std::string_view> name);  // in any letter case; -1 for no such name

  static std::string GetServiceName(int type);

  int getCurrencyID() const;  // that it refills; -1 for none
  // It is paid in credits when it costs any, else in gold.
  int GetServiceCost() const { return costCredits() >= 1 ? costCredits() : costGold(); }
  const CurrencyRef* GetPurchaseCurrencyRef() const;

  int serviceType;
  std::string value;
  bool visible;
};

}  // namespace stelmaran
