/*
 * Adds up the stats, modifiers and abilities of one combination of gear. Equipment, runes,
 * enchants and mount may each be null and then contribute nothing. Base values from the
 * VariableBook are included in stats and modifiers, while default abilities only fill a gap.
 */
#include "character/model/HeroBuild.h"

#include "character/model/CharacterBase.h"
#include "character/model/slots/Enchants.h"
#include "character/model/slots/Runes.h"
#include "companions/model/Mounts.h"
#include "data/VariableBook.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentSetRef.h"

namespace stelmaran {

namespace {

template <class T>
void AppendAll(std::vector<T>& list, const std::vector<T>& more) {
  // The two must be different vectors, as insert may not take a range from the vector it changes.
  list.insert(list.end(), more.begin(), more.end());
}

}  // namespace

int HeroBuild::getTotalStat(int stat) const {
  const auto& base = *VariableBook::Get().characterBase;
  // With 5 from the base, 10 allocated and 20 from equipment, the total is 35 before enchants and
  // mount. An unknown id gets 0 from both terms here.
  int total = CharacterStats{base.power, base.stamina, base.agility}.get(stat) + allocated.get(stat);
  if (equipment) total += equipment->getStatTotal(stat);
  if (enchants) total += enchants->getStatTotal(stat);
  if (mount) total += mount->getTotalStat(stat, tier);
  return total;
}

GameModifiers HeroBuild::getModifiers() const {
  // A copy, so that the appends below leave the shared base list alone.
  GameModifiers list = VariableBook::Get().modifiersBase;
  AppendAll(list, VariableBook::Get().characterBase->modifiers);
  if (equipment) AppendAll(list, equipment->getModifiers(true));
  addRuneModifiers(list, true);
  addMountModifiers(list);
  addEnchantModifiers(list);

  // Each looks at what the one before has added.
  if (GameModifier::listHasType(list, GameModifier::TYPE_DOUBLE_RUNE)) addRuneModifiers(list, false);
  // Doubling means appending the same modifiers a second time. Only presence is checked, so two
  // modifiers of this type still add one extra set.
  if (GameModifier::listHasType(list, GameModifier::TYPE_DOUBLE_MOUNT)) addMountModifiers(list);
  if (GameModifier::listHasType(list, GameModifier::TYPE_DOUBLE_ENCHANT)) addEnchantModifiers(list);
  return list;
}

// With all set to false, as for doubling, only major runes count.
void HeroBuild::addRuneModifiers(GameModifiers& list, bool all) const {
  if (!runes) return;
  for (const auto& [slot, rune] : runes->runeSlots)
    if (all || rune->runeType == RuneRef::RUNE_TYPE_MAJOR) AppendAll(list, rune->modifiers());
}
void HeroBuild::addMountModifiers(GameModifiers& list) const {
  if (mount) AppendAll(list, mount->getGameModifiers());
}
void HeroBuild::addEnchantModifiers(GameModifiers& list) const {
  if (enchants) AppendAll(list, enchants->getGameModifiers());
}

AbilityBook::Abilities HeroBuild::getAbilities() const {
  // Conditional abilities come last and have no say in whether the defaults apply.
  AbilityBook::Abilities list = getGrantedAbilities();
  if (equipment) AppendAll(list, equipment->getEquippedModifierConditionWithAbilities());
  return list;
}

AbilityBook::Abilities HeroBuild::getGrantedAbilities() const {
  AbilityBook::Abilities list;
  if (equipment)
    for (const auto& [slot, item] : equipment->equipmentSlots())
      if (item) AppendAll(list, item->abilities());
  // Has to come right after the equipped items: defaults apply when those grant nothing, even if a
  // rune, set bonus or mount does. Checked any later, a single rune ability would displace them.
  if (list.empty()) list = VariableBook::Get().abilitiesDefault;
  if (runes)
    for (const auto& [slot, rune] : runes->runeSlots) AppendAll(list, rune->abilities());
  if (equipment)
    for (auto* bonus : equipment->getEquippedSetBonuses()) AppendAll(list, bonus->abilities);
  if (mount) AppendAll(list, mount->mountRef->abilities);
  return list;
}

}  // namespace stelmaran
