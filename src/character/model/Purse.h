#pragma once
#include <span>

#include "character/model/Refill.h"

namespace stelmaran {

// A currency that the hero has: a row each. What the server alone counts, like the points of a guild, has
// none.
struct Purse {
  static std::span<const Purse> All();
  static const Purse* Find(int Purse::* column, int value);  // none without such a row

  int CountOf(const CharacterRecord& hero) const { return amount(const_cast<CharacterRecord&>(hero)); }

  int currency;  // CurrencyRef::CURRENCY_…
  int shortage;  // the ErrorCode for who has too little; 0 for none
  int service;   // ServiceRef::SERVICE_TYPE_…, which sells more; 0 for none
  Property<int>& (*amount)(CharacterRecord& hero);
  Refill* (*refill)(CharacterRecord& hero);  // the same, if it comes back by itself; else null
};

}  // namespace stelmaran
