#pragma once
#include "battle/model/AbilityBook.h"
#include "data/GameModifier.h"

namespace stelmaran {

class EquipmentRef;
struct BattleConditionData;

// What a game modifier grants only while something else holds.
class BattleConditionRef {
 public:
  enum : int { TYPE_NONE = 0, TYPE_MAINHANDELEMENTAL_TYPE = 59 };

  explicit BattleConditionRef(const BattleConditionData& raw);
  static int getType(std::string_view name);
  // Whether it holds already for a hero who wears these items.
  bool getNonBattleConditionMet(const std::vector<const EquipmentRef*>& worn) const;

  int id, type;
  float perc;
  std::string value;
  AbilityBook::Abilities abilities;
  GameModifiers modifiers;
};

}  // namespace stelmaran
