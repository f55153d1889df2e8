#pragma once
#include "data/GameModifier.h"
#include "data/records/VariableBookData.h"

namespace stelmaran {

// What every hero has before any gear.
struct CharacterBase {
  CharacterBase() = default;
  explicit CharacterBase(const VariableBookData::CharacterBase& raw);

  int power = 1, stamina = 1, agility = 1;
  GameModifiers modifiers;
};

}  // namespace stelmaran
