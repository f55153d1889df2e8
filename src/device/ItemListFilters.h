#pragma once
#include <vector>

#include "items/model/AdvancedFilterSettings.h"

namespace stelmaran {

// What the filters look at. The type is the effective one: what the armory keeps counts as what it is a copy
// of.
struct FilterEntry {
  int type, rarity = 0;
  int subtype = 0;       // the slot of equipment, the kind of an augment
  bool fishing = false;  // equipment for fishing
};

// How each hero narrows the item lists, and what that leaves out.
class ItemListFilters {
 public:
  using Settings = AdvancedFilterSettings;
  Settings GetInventoryAdvancedFilter(int charID) const;
  Settings GetExchangeAdvancedFilter(int charID) const;
  Settings GetTradeAdvancedFilter(int charID) const;
  Settings GetAugmentAdvancedFilter(int charID) const;
  Settings GetUpgradeAdvancedFilter(int charID) const;
  Settings GetReforgeAdvancedFilter(int charID) const;
  void SetInventoryAdvancedFilter(int charID, const Settings& settings);
  void SetExchangeAdvancedFilter(int charID, const Settings& settings);
  void SetTradeAdvancedFilter(int charID, const Settings& settings);
  void SetAugmentAdvancedFilter(int charID, const Settings& settings);
  void SetUpgradeAdvancedFilter(int charID, const Settings& settings);
  void SetReforgeAdvancedFilter(int charID, const Settings& settings);

  // Whether a list leaves the entry out: by the advanced settings if they are enabled, else by the simple
  // filter's code. Code 0 shows what any of the codes on offer would.
  using Codes = std::vector<int>;
  static bool GetIsInventoryFiltered(FilterEntry item, int filter, const Settings& advanced,
                                     const Codes& available);
  static bool GetIsExchangeFiltered(FilterEntry item, int filter, const Settings& advanced,
                                    const Codes& available);
  static bool GetIsTradeFiltered(FilterEntry result, int filter, const Settings& advanced,
                                 const Codes& available);
  static bool GetIsAugmentFiltered(FilterEntry augment, int filter, const Settings& advanced,
                                   const Codes& available);
  static bool GetIsUpgradeFiltered(FilterEntry item, int filter, const Settings& advanced,
                                   const Codes& available);
  static bool GetIsReforgeFiltered(FilterEntry item, int filter, const Settings& advanced,
                                   const Codes& available) {
    return GetIsUpgradeFiltered(item, filter, advanced, available);
  }
};

}  // namespace stelmaran
