#include "items/model/goods/CurrencyBook.h"

#include "core/Lookups.h"
#include "data/records/MaterialBookData.h"

namespace stelmaran {

namespace {

const bool currenciesKnown = (Lookups::Get().currencyName = CurrencyRef::GetCurrencyName, true);

}  // namespace

std::string CurrencyRef::GetCurrencyName(int id) {
  auto* currency = CurrencyBook::Lookup(id);
  return currency ? currency->name() : "???";
}

std::string CurrencyRef::GetCurrencyDesc(int id) {
  auto* currency = CurrencyBook::Lookup(id);
  return currency ? currency->desc() : "???";
}

engine::Routine CurrencyBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().currencyBook, &CurrencyBookData::lstCurrencies,
                 std::move(onUpdatedProgress));
}

}  // namespace stelmaran
