#include "items/model/AdvancedFilterSettings.h"

#include "items/model/ItemRef.h"

namespace stelmaran {

namespace {

// The switches of a table that a window offers.
struct SwitchTally {
  SwitchTally(const Switches& switches, const std::vector<int>& offered, bool withZero) {
    for (auto [id, isOn] : switches) {
      if ((id == 0 && !withZero) || !std::ranges::count(offered, id)) continue;
      if (isOn) on.push_back(id);
      allOn &= isOn;
    }
  }
  std::vector<int> on;
  bool allOn = true;
};

bool AnySwitchOff(const Switches& switches) {
  return std::ranges::count(switches | std::views::values, false);
}

}  // namespace

bool AdvancedFilterSettings::Equals(const AdvancedFilterSettings& other) const {
  return std::ranges::includes(other.rarityFilters, rarityFilters) &&
         std::ranges::includes(other.equipmentFilters, equipmentFilters) &&
         std::ranges::includes(other.augmentFilters, augmentFilters) &&
         std::ranges::includes(other.typeFilters, typeFilters);
}

std::optional<AdvancedFilterSettings::BaseFilter> AdvancedFilterSettings::TryConvertToBaseFilter(
    const std::vector<int>& types, const std::vector<int>& subtypes) const {
  constexpr int ALL = 0, EQUIPMENT = ItemRef::ITEM_TYPE_EQUIPMENT;
  if (!enabled || AnySwitchOff(rarityFilters)) return std::nullopt;
  int surtype = -1;
  bool allOn = true;
  if (hasAugments) {
    surtype = ItemRef::ITEM_TYPE_AUGMENT;
    SwitchTally augments(augmentFilters, subtypes, true);
    if (augments.allOn) return BaseFilter{ALL, surtype};
    if (augments.on.size() > 1) return std::nullopt;
    if (augments.on.size() == 1) return BaseFilter{augments.on.front() + 1, surtype};
    allOn = false;
  }
  if (hasTypes) {
    SwitchTally kinds(typeFilters, types, false);
    allOn &= kinds.allOn;
    if (!allOn && kinds.on.size() > 1) return std::nullopt;
    if (!allOn && kinds.on.size() == 1 && !(kinds.on.front() == EQUIPMENT && hasEquipment))
      return BaseFilter{kinds.on.front(), surtype};
  }
  if (!hasEquipment) return allOn ? std::optional(BaseFilter{ALL, surtype}) : std::nullopt;
  if (hasTypes) {
    if (AnySwitchOff(equipmentFilters) || !IsTypeFilterOn(ItemRef::ITEM_TYPE_MOUNT)) return std::nullopt;
    return BaseFilter{allOn ? ALL : EQUIPMENT, surtype};
  }
  SwitchTally slots(equipmentFilters, subtypes, false);
  if (allOn && slots.allOn) return BaseFilter{ALL, surtype};
  if (slots.on.size() > 1) return std::nullopt;
  return slots.on.empty() ? BaseFilter{EQUIPMENT, surtype} : BaseFilter{slots.on.front(), EQUIPMENT};
}

}  // namespace stelmaran
