#pragma once
#include "battle/AbilityBook.h"
#include "data/GameModifier.h"

namespace stelmaran {

struct BattleConditionData;

// What a game modifier grants only while something else holds.
class BattleConditionRef {
 public:
  enum : int { TYPE_NONE = 0, TYPE_MAINHANDELEMENTAL_TYPE = 59 };

  explicit BattleConditionRef(const BattleConditionData& raw);
  static int getType(std::string_view name);

  int id, type;
  float perc;
  std::string value;
  AbilityBook::Abilities abilities;
  GameModifiers modifiers;
};

}  // namespace stelmaran
