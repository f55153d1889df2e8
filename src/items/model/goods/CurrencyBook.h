#pragma once
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// What the hero pays with. The game knows each by its number.
class CurrencyRef : public ItemRef {
 public:
  enum CURRENCY_TYPE : int {
    NONE,
    CURRENCY_GOLD,
    CURRENCY_CREDITS,
    CURRENCY_EXP,
    CURRENCY_ENERGY,
    CURRENCY_TICKETS,
    CURRENCY_POINTS,
    CURRENCY_HONOR,
    CURRENCY_SHARDS,
    CURRENCY_TOKENS,
    CURRENCY_BADGES,
    CURRENCY_GUILD_POINTS,
    CURRENCY_CHANGENAME,
    CURRENCY_SEALS,
    CURRENCY_MATERIAL,
  };

  CurrencyRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_CURRENCY) { LoadDetails(raw); }

  static std::string GetCurrencyName(int id);  // "???" for no such currency
  static std::string GetCurrencyDesc(int id);
};

// A number of the game's own always has a record, whatever the document says: what is paid in it has a price.
class CurrencyBook : public ItemCatalogue<CurrencyRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<const CurrencyRef*> GetAllPossibleCurrencies() { return GetAll(); }

 private:
  static void AddNameless(int id);
};

}  // namespace stelmaran
