/*
 * Answers what the hero's stats and modifiers are now, or would be with other gear. Each answer
 * starts from a fresh HeroBuild of the current record, in which the parts in question are swapped
 * before the build adds everything up. The record itself is not changed by this. Modifiers then
 * also pass through withBoosts, while stat totals do not.
 */
#include "character/model/CharacterTotals.h"

#include "companions/model/Mounts.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "data/records/RecordValues.h"
#include "items/model/armory/Armory.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/ConsumableRef.h"
#include "store/model/AdgorRef.h"
#include "store/model/DailyBonusBook.h"

namespace stelmaran {

const std::string_view CharacterTotals::STAT_NAMES[] = {LanguageLink::STAT_POWER, LanguageLink::STAT_STAMINA,
                                                        LanguageLink::STAT_AGILITY};

// The place in STAT_TYPES is the stat's id, so that list must keep the order of the enum.
int CharacterTotals::getStatType(std::string_view name) { return RecordValues::PlaceOf(name, STAT_TYPES); }

// An id outside 0 to 2 gives an empty string instead of reading past the array.
std::string CharacterTotals::getStatName(int stat) {
  return stat >= 0 && stat < std::ssize(STAT_NAMES) ? Language::GetString(STAT_NAMES[stat]) : "";
}

// Takes bare pointers to parts the record owns, so a build must not outlive them.
HeroBuild CharacterTotals::build() const {
  return {{power, stamina, agility}, tier(),
          equipment.get(),           runes().get(),
          enchants().get(),          mounts() ? mounts->getMountEquipped() : nullptr};
}

int CharacterTotals::getTotalStatForEquipment(int stat, const Equipment& worn) const {
  auto other = build();
  other.equipment = &worn;
  return other.getTotalStat(stat);
}

int CharacterTotals::getTotalStatsForEquipment(const Equipment& worn) const {
  return getTotalPowerForEquipment(worn) + getTotalStaminaForEquipment(worn) +
         getTotalAgilityForEquipment(worn);
}

int CharacterTotals::getArmoryTotalStat(int stat, const ArmoryEquipment& loadout) const {
  auto other = build();
  // Leaves out the worn equipment, because the loadout adds its own stats below. Runes need no
  // swap: they play no part in getTotalStat.
  other.equipment = nullptr;
  other.enchants = loadout.enchants.get();
  other.mount = mounts() ? mounts->getMount(loadout.mount) : nullptr;
  return other.getTotalStat(stat) + loadout.GetStatTotal(stat);
}

int CharacterTotals::getArmoryTotalStats(const ArmoryEquipment& loadout) const {
  return getArmoryTotalPower(loadout) + getArmoryTotalStamina(loadout) + getArmoryTotalAgility(loadout);
}

GameModifiers CharacterTotals::getModifiers() const { return withBoosts(build().getModifiers()); }

GameModifiers CharacterTotals::getArmoryModifiers(const ArmoryEquipment& loadout) const {
  // Owns the converted equipment. The build only points to it, so it has to live until
  // getModifiers has returned.
  auto worn = ArmoryEquipment::ArmoryEquipmentToEquipment(loadout);
  auto other = build();
  other.equipment = worn.get();
  other.runes = loadout.runes.get();
  other.enchants = loadout.enchants.get();
  other.mount = mounts() ? mounts->getMount(loadout.mount) : nullptr;
  return withBoosts(other.getModifiers());
}

// Works on its own copy of the list and appends to it. Boosts that have run out add nothing, nor
// does a missing daily bonus or guild.
GameModifiers CharacterTotals::withBoosts(GameModifiers list) const {
  auto add = [&](const GameModifiers& more) { list.insert(list.end(), more.begin(), more.end()); };
  for (const auto& boost : consumableModifiers())
    if (boost->isActive()) add(boost->consumableRef->modifiers);
  if (auto* bonus = DailyBonusBook::GetCurrentBonusRef()) add(bonus->modifiers);
  if (guildData) add(guildData->perks.getModifiers());
  return list;
}

ConsumableModifierData::List CharacterTotals::getConsumableModifiersWithMatchingModifiers(
    const GameModifiers& modifiers) const {
  ConsumableModifierData::List matching;
  for (const auto& boost : consumableModifiers()) {
    if (VariableBook::Get().adgorRef->IsAdgorConsumable(boost->consumableRef->id)) continue;
    auto isAsked = [&](const auto& own) { return GameModifier::listHasType(modifiers, own->type); };
    // One shared type is enough, and a boost with several matches is still listed once.
    if (std::ranges::any_of(boost->consumableRef->modifiers, isAsked)) matching.push_back(boost);
  }
  return matching;
}

}  // namespace stelmaran
