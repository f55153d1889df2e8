#pragma once
#include <map>
#include <optional>
#include <vector>

namespace stelmaran {

using Switches = std::map<int, bool>;  // by id; what is missing was never switched

// What an item list shows when its player picks by rarity, slot and kind at once. A switch never touched is
// on.
class AdvancedFilterSettings {
 public:
  bool enabled = false;
  Switches rarityFilters, equipmentFilters, augmentFilters, typeFilters;
  bool hasEquipment = true, hasAugments = true, hasTypes = true;  // a list keeps only some of the tables

  bool IsRarityFilterOn(int rarity) const { return IsOn(rarityFilters, rarity); }
  bool IsEquipmentFilterOn(int slot) const { return IsOn(equipmentFilters, slot); }
  bool IsAugmentFilterOn(int augmentType) const { return IsOn(augmentFilters, augmentType); }
  bool IsTypeFilterOn(int itemType) const { return IsOn(typeFilters, itemType); }

  bool Equals(const AdvancedFilterSettings& other) const;  // it has each of these switches, and alike

  // The one choice of the simple filter that shows the same, if there is one.
  struct BaseFilter {
    int type, surtype;
    friend bool operator==(BaseFilter, BaseFilter) = default;
  };
  std::optional<BaseFilter> TryConvertToBaseFilter(const std::vector<int>& availableTypes,
                                                   const std::vector<int>& availableSubtypes) const;

 private:
  static bool IsOn(const Switches& switches, int id) {
    auto found = switches.find(id);
    return found == switches.end() || found->second;
  }
};

}  // namespace stelmaran
