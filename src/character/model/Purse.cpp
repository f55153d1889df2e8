#include "character/model/Purse.h"

#include "character/model/CharacterRecord.h"
#include "core/ErrorCode.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/ServiceRef.h"

namespace stelmaran {

namespace {

template <auto counter>
constexpr Purse In(int currency, int shortage, int service) {
  return {currency, shortage, service,
          [](CharacterRecord& hero) -> Property<int>& { return std::invoke(counter, hero); },
          [](CharacterRecord& hero) -> Refill* {
            if constexpr (requires(Refill* refill) { refill = &std::invoke(counter, hero); })
              return &std::invoke(counter, hero);
            else
              return nullptr;
          }};
}
constexpr auto seals = [](CharacterRecord& hero) -> Refill& { return hero.extraInfo.seals; };

using Hero = CharacterRecord;
using Money = CurrencyRef;
using Service = ServiceRef;
using Error = ErrorCode;

constexpr Purse purses[] = {
    In<&Hero::gold>(Money::CURRENCY_GOLD, Error::NOT_ENOUGH_GOLD, Service::SERVICE_TYPE_GOLD),
    In<&Hero::credits>(Money::CURRENCY_CREDITS, Error::NOT_ENOUGH_CREDITS, 0),
    In<&Hero::points>(Money::CURRENCY_POINTS, 0, 0),
    In<&Hero::changename>(Money::CURRENCY_CHANGENAME, Error::NOT_ENOUGH_CHANGENAME,
                          Service::SERVICE_TYPE_CHANGENAME),
    In<&Hero::energy>(Money::CURRENCY_ENERGY, Error::NOT_ENOUGH_ENERGY, Service::SERVICE_TYPE_ENERGY),
    In<&Hero::tickets>(Money::CURRENCY_TICKETS, Error::NOT_ENOUGH_TICKETS, Service::SERVICE_TYPE_TICKETS),
    In<&Hero::shards>(Money::CURRENCY_SHARDS, Error::NOT_ENOUGH_SHARDS, Service::SERVICE_TYPE_SHARDS),
    In<&Hero::tokens>(Money::CURRENCY_TOKENS, Error::NOT_ENOUGH_TOKENS, Service::SERVICE_TYPE_TOKENS),
    In<&Hero::badges>(Money::CURRENCY_BADGES, Error::NOT_ENOUGH_BADGES, Service::SERVICE_TYPE_BADGES),
    In<seals>(Money::CURRENCY_SEALS, Error::NOT_ENOUGH_SEALS, Service::SERVICE_TYPE_SEALS),
};

}  // namespace

std::span<const Purse> Purse::All() { return purses; }

const Purse* Purse::Find(int Purse::* column, int value) {
  auto found = std::ranges::find(purses, value, column);
  return value != 0 && found != std::end(purses) ? found : nullptr;
}

}  // namespace stelmaran
