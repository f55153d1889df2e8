#pragma once
#include "battle/model/AbilityBook.h"
#include "character/model/CharacterStats.h"
#include "data/GameModifier.h"

namespace stelmaran {

class Enchants;
class Equipment;
class MountData;
class Runes;

// What makes a hero strong: its points and whatever it wears, has slotted and rides. The player's own hero
// and the snapshots of others count it alike. Any part of it may be none.
struct HeroBuild {
  int getTotalStat(int stat) const;
  // With the modifiers that every hero has. Some modifiers double those of major runes, the mount or
  // enchants.
  GameModifiers getModifiers() const;
  AbilityBook::Abilities getAbilities() const;         // one may be there several times
  AbilityBook::Abilities getGrantedAbilities() const;  // without those that hang on a condition

  CharacterStats allocated;
  int tier = 1;
  const Equipment* equipment = nullptr;
  const Runes* runes = nullptr;
  const Enchants* enchants = nullptr;
  const MountData* mount = nullptr;

 private:
  void addRuneModifiers(GameModifiers& list, bool all) const;  // else only of major runes
  void addMountModifiers(GameModifiers& list) const;
  void addEnchantModifiers(GameModifiers& list) const;
};

}  // namespace stelmaran
