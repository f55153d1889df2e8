/*
 * Loads and saves the advanced settings of six item lists for each hero, and decides whether a
 * list hides an entry. A Place says where a list keeps its settings; LoadFilter and Save walk the
 * same table of kinds, so what one writes the other finds. The deciding methods read no storage:
 * the caller loads the settings and hands them in with the entry. Enabled advanced settings decide
 * alone, and the simple code then goes unread.
 */
#include "device/ItemListFilters.h"

#include <algorithm>
#include <string>

#include "device/HeroRecords.h"

namespace stelmaran {

namespace {

// FISH, BAIT and BOBBER must stay in a row: the inventory's fish code tests the range from FISH to
// BOBBER.
enum { EQUIPMENT = 1, MOUNT = 8, FISH = 12, BAIT = 13, BOBBER = 14 };  // item types

// Where a list keeps its advanced settings: the key of its switch, and those switches that it has.
struct Place {
  // A prefix to which the hero's id is added. The switch has a key of its own, outside the hero's
  // record.
  const char* enabled;
  Switches ArrayData::* rarities;
  // Null where the list has no such switches; loading and saving then pass over that kind.
  Switches ArrayData::* equipment = nullptr;
  Switches ArrayData::* augments = nullptr;
  Switches ArrayData::* types = nullptr;
};
using A = ArrayData;
constexpr Place inventory{"INVENTORY_ADVANCED_FILTER_", &A::inventoryFilterRarities,
                          &A::inventoryFilterEquipment, nullptr, &A::inventoryFilterTypes};
constexpr Place exchange{"EXCHANGE_ADVANCED_FILTER_", &A::exchangeFilterRarities, &A::exchangeFilterEquipment,
                         nullptr, &A::exchangeFilterTypes};
constexpr Place trade{"TRADE_ADVANCED_FILTER_", &A::tradeFilterRarities, nullptr, nullptr,
                      &A::tradeFilterTypes};
constexpr Place augments{"AUGMENT_ADVANCED_FILTER_", &A::augmentsFilterRarities, nullptr,
                         &A::augmentsFilterAugment};
constexpr Place upgrade{"UPGRADE_ADVANCED_FILTER_", &A::upgradeFilterRarities, &A::upgradeFilterEquipment};
constexpr Place reforge{"REFORGE_ADVANCED_FILTER_", &A::reforgeFilterRarities, &A::reforgeFilterEquipment};

// A kind of switch without a row here would be neither loaded nor saved.
constexpr std::pair<Switches ArrayData::* Place::*, Switches AdvancedFilterSettings::*> kinds[] = {
    {&Place::rarities, &AdvancedFilterSettings::rarityFilters},
    {&Place::equipment, &AdvancedFilterSettings::equipmentFilters},
    {&Place::augments, &AdvancedFilterSettings::augmentFilters},
    {&Place::types, &AdvancedFilterSettings::typeFilters},
};

AdvancedFilterSettings LoadFilter(const Place& place, int charID) {
  AdvancedFilterSettings settings;
  settings.enabled = Setting<bool>(place.enabled + std::to_string(charID), false);
  settings.hasEquipment = place.equipment;
  settings.hasAugments = place.augments;
  settings.hasTypes = place.types;
  // The record is a copy of our own, so its switches can be moved out. No Place names the same
  // member twice, hence nothing is read after its move.
  ArrayData record = HeroRecords::RetrieveArrayData(HeroRecords::GetArrayDataString(charID));
  for (auto [stored, used] : kinds)
    if (place.*stored) settings.*used = std::move(record.*(place.*stored));
  return settings;
}

void Save(const Place& place, int charID, const AdvancedFilterSettings& settings) {
  // Alive until the return, so the record and the switch's own key are written within one burst.
  DeviceStore::Burst together;
  // Assigns only this list's members in the record that Change hands in; the switches of other
  // lists stay as they were.
  HeroRecords::Change(charID, [&](ArrayData& record) {
    for (auto [stored, used] : kinds)
      if (place.*stored) record.*(place.*stored) = settings.*used;
  });
  Setting<bool>(place.enabled + std::to_string(charID), false) = settings.enabled;
}

// Code 0 leaves out an entry that no nonzero code on offer would show, so with nothing on offer it
// leaves out everything. Any other code is asked alone, on offer or not. With {0, 1, 2} on offer,
// code 0 keeps a mount in the inventory, because code 1 shows mounts.
template <class Shows>
bool IsFiltered(int filter, const std::vector<int>& available, Shows shows) {
  if (filter != 0) return !shows(filter);
  return std::none_of(available.begin(), available.end(), [&](int code) { return code != 0 && shows(code); });
}

}  // namespace

AdvancedFilterSettings ItemListFilters::GetInventoryAdvancedFilter(int id) const {
  return LoadFilter(inventory, id);
}
AdvancedFilterSettings ItemListFilters::GetExchangeAdvancedFilter(int id) const {
  return LoadFilter(exchange, id);
}
AdvancedFilterSettings ItemListFilters::GetTradeAdvancedFilter(int id) const { return LoadFilter(trade, id); }
AdvancedFilterSettings ItemListFilters::GetAugmentAdvancedFilter(int id) const {
  return LoadFilter(augments, id);
}
AdvancedFilterSettings ItemListFilters::GetUpgradeAdvancedFilter(int id) const {
  return LoadFilter(upgrade, id);
}
AdvancedFilterSettings ItemListFilters::GetReforgeAdvancedFilter(int id) const {
  return LoadFilter(reforge, id);
}
void ItemListFilters::SetInventoryAdvancedFilter(int id, const Settings& s) { Save(inventory, id, s); }
void ItemListFilters::SetExchangeAdvancedFilter(int id, const Settings& s) { Save(exchange, id, s); }
void ItemListFilters::SetTradeAdvancedFilter(int id, const Settings& s) { Save(trade, id, s); }
void ItemListFilters::SetAugmentAdvancedFilter(int id, const Settings& s) { Save(augments, id, s); }
void ItemListFilters::SetUpgradeAdvancedFilter(int id, const Settings& s) { Save(upgrade, id, s); }
void ItemListFilters::SetReforgeAdvancedFilter(int id, const Settings& s) { Save(reforge, id, s); }

bool ItemListFilters::GetIsInventoryFiltered(FilterEntry item, int filter, const Settings& advanced,
                                             const Codes& available) {
  if (advanced.enabled) {
    if (!advanced.IsRarityFilterOn(item.rarity)) return true;
    if (item.fishing) return !advanced.IsTypeFilterOn(FISH);
    if (item.type == EQUIPMENT && !advanced.IsEquipmentFilterOn(item.subtype)) return true;
    bool alsoFish = item.type == BAIT || item.type == BOBBER;
    // Bait and bobbers stay if either their own switch or the fish switch is on: with 13 off and
    // 12 on, bait is still shown.
    return !advanced.IsTypeFilterOn(item.type) && !(alsoFish && advanced.IsTypeFilterOn(FISH));
  }
  return IsFiltered(filter, available, [&](int code) {
    switch (code) {
      case EQUIPMENT:
        return (item.type == EQUIPMENT && !item.fishing) || item.type == MOUNT;
      case 2:
      case 4:
        return item.type == code;
      case FISH:
        // Besides types 12 to 14 this takes in fishing equipment of subtype 1, which code 1 turned
        // away above.
        return (item.type >= FISH && item.type <= BOBBER) || (item.fishing && item.subtype == 1);
      default:
        return false;
    }
  });
}

// Exchange and trade offer other codes but show by the same rule.
static bool HidesType(const AdvancedFilterSettings& advanced, FilterEntry item) {
  return !advanced.IsTypeFilterOn(item.type) || !advanced.IsRarityFilterOn(item.rarity);
}
// The result outlives this call, so it holds its own copies of the entry and the codes. Code 1 is
// answered before the codes are searched and needn't be among them. A code missing from them shows
// nothing: code 2 shows type 2 in trade, but not in exchange.
static auto ShowsType(FilterEntry item, std::vector<int> known) {
  return [item, known = std::move(known)](int code) {
    if (code == EQUIPMENT) return item.type == EQUIPMENT || item.type == MOUNT;
    return item.type == code && std::ranges::count(known, code) > 0;
  };
}
bool ItemListFilters::GetIsExchangeFiltered(FilterEntry item, int filter, const Settings& advanced,
                                            const Codes& available) {
  if (advanced.enabled)
    return HidesType(advanced, item) ||
           (item.type == EQUIPMENT && !advanced.IsEquipmentFilterOn(item.subtype));
  return IsFiltered(filter, available, ShowsType(item, {9, 11, 15}));
}
bool ItemListFilters::GetIsTradeFiltered(FilterEntry result, int filter, const Settings& advanced,
                                         const Codes& available) {
  if (advanced.enabled) return HidesType(advanced, result);
  return IsFiltered(filter, available, ShowsType(result, {2, 3, 4, 9, 15}));
}

bool ItemListFilters::GetIsAugmentFiltered(FilterEntry augment, int filter, const Settings& advanced,
                                           const Codes& available) {
  if (advanced.enabled)
    return !advanced.IsRarityFilterOn(augment.rarity) || !advanced.IsAugmentFilterOn(augment.subtype);
  // Codes run one ahead of the subtype, as 0 is taken: code 3 shows subtype 2.
  if (filter != 0) return filter != augment.subtype + 1;
  return std::find(available.begin(), available.end(), augment.subtype) == available.end();
}

bool ItemListFilters::GetIsUpgradeFiltered(FilterEntry item, int filter, const Settings& advanced,
                                           const Codes& available) {
  if (advanced.enabled)
    return !advanced.IsRarityFilterOn(item.rarity) || !advanced.IsEquipmentFilterOn(item.subtype);
  if (filter != 0) return filter != item.subtype;
  // Subtype 0 stays under code 0 whatever is on offer, though any other code hides it. With {1, 2}
  // on offer, subtype 3 is left out.
  return item.subtype != 0 && std::find(available.begin(), available.end(), item.subtype) == available.end();
}

}  // namespace stelmaran
