/*
 * Reads a condition of a game modifier and tells whether it is met by equipment alone, outside
 * battle. The list of abilities is copied out of AbilityBook, so that book has to be filled before
 * conditions are built.
 */
#include "battle/model/BattleConditionRef.h"

#include "core/Util.h"
#include "data/records/GameModifierData.h"
#include "items/model/equipment/EquipmentRef.h"

namespace stelmaran {

BattleConditionRef::BattleConditionRef(const BattleConditionData& raw)
    : id(raw.id),
      type(getType(raw.type.value_or(""))),
      perc(Util::GetFloatFromStringProperty(raw.perc, 100)),
      value(raw.value.value_or("")),
      abilities(AbilityBook::LookupAbilities(raw.abilities)),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {}

int BattleConditionRef::getType(std::string_view name) {
  // Compared exactly, so a name in other letter case gives TYPE_NONE.
  return name == "mainhandelementaltype" ? TYPE_MAINHANDELEMENTAL_TYPE : TYPE_NONE;
}

bool BattleConditionRef::getNonBattleConditionMet(const std::vector<const EquipmentRef*>& worn) const {
  if (type != TYPE_MAINHANDELEMENTAL_TYPE) return false;
  int element = EquipmentRef::getEquipmentElementalType(value);
  return std::ranges::any_of(worn, [&](auto* item) {
    // The list of worn items may hold null for an empty slot. Only the main hand counts: a
    // matching element on another piece doesn't meet the condition.
    return item && item->equipmentType() == EquipmentRef::EQUIPMENT_TYPE_MAINHAND &&
           item->elemental() == element;
  });
}

}  // namespace stelmaran
