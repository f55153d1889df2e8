#include "items/model/goods/CurrencyBook.h"

#include "core/Lookups.h"
#include "data/records/MaterialBookData.h"

namespace stelmaran {

namespace {

// Setting this constant at program start is what registers the name lookup; the comma makes its
// value true.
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
  items.clear();
  co_await Add(XMLBook::instance().currencyBook, &CurrencyBookData::lstCurrencies);
  // Runs after the document's records are in, so it fills only the gaps from 1 to 14. NONE, which
  // is 0, gets no record.
  for (int id = CurrencyRef::CURRENCY_GOLD; id <= CurrencyRef::CURRENCY_MATERIAL; ++id)
    if (!Lookup(id)) AddNameless(id);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

void CurrencyBook::AddNameless(int id) {
  D::LogWarning(D::ITEMS, fmt::format("CurrencyBook.xml has no currency {}", id));
  BaseBookItem raw;
  raw.name = raw.desc = "???";
  items.Add(id, id, raw);
}

}  // namespace stelmaran
