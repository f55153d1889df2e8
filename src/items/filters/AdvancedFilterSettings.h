#pragma once
#include <map>

namespace stelmaran {

using Switches = std::map<int, bool>;  // by id; what is missing was never switched

// What an item list shows when its player picks by rarity, slot and kind at once. A switch never touched is
// on.
class AdvancedFilterSettings {
 public:
  bool enabled = false;
  Switches rarityFilters, equipmentFilters, augmentFilters, typeFilters;  // a list uses only some of them

  bool IsRarityFilterOn(int rarity) const { return IsOn(rarityFilters, rarity); }
  bool IsEquipmentFilterOn(int slot) const { return IsOn(equipmentFilters, slot); }
  bool IsAugmentFilterOn(int augmentType) const { return IsOn(augmentFilters, augmentType); }
  bool IsTypeFilterOn(int itemType) const { return IsOn(typeFilters, itemType); }

 private:
  static bool IsOn(const Switches& switches, int id) {
    auto found = switches.find(id);
    return found == switches.end() || found->second;
  }
};

}  // namespace stelmaran
