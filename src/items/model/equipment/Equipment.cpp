#include "items/model/equipment/Equipment.h"

#include "battle/model/BattleConditionRef.h"
#include "data/VariableBook.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/equipment/EquipmentSetRef.h"
#include "net/ServerConstants.h"
#include "ui/model/TutorialRef.h"

namespace stelmaran {

namespace {

Equipment::Slots ReadSlots(const std::vector<int>& ids) {
  Equipment::Slots slots;
  for (int id : ids) slots.emplace(slots.size(), EquipmentBook::Lookup(id));
  return slots;
}

}  // namespace

std::shared_ptr<Equipment> Equipment::fromServerObject(const ServerObject& params) {
  using namespace ServerConstants;
  if (!params.Has(CHARACTER_EQUIPMENT)) return nullptr;
  return std::make_shared<Equipment>(ReadSlots(params.GetInts(CHARACTER_EQUIPMENT)),
                                     ReadSlots(params.GetInts(CHARACTER_COSMETICS)));
}

const EquipmentRef* Equipment::getDisplaySlot(int slot) const {
  auto *item = getEquipmentSlot(slot), *look = getCosmeticSlot(slot);
  return item && look && item->subtypesMatch(*look) ? look : item;
}

std::array<const EquipmentRef*, Equipment::SLOTS> Equipment::getDisplayItems() const {
  std::array<const EquipmentRef*, SLOTS> items;
  for (int slot = 0; slot < SLOTS; ++slot) items[slot] = getDisplaySlot(slot);
  return items;
}

Equipment::Items Equipment::items() const {
  Items items;
  for (auto [slot, item] : worn)
    if (item) items.push_back(item);
  return items;
}

// ---- changes

bool Equipment::Set(Slots& slots, const EquipmentRef* item, int slot, bool broadcast) {
  if (broadcast) BeforeChange.Raise();
  if (item && !canEquipItem(*item)) return false;
  slots[slot] = item;
  if (&slots == &worn) {
    if (!item) previous = updated;
    updated = item;
  }
  if (broadcast) OnChange.Raise();
  return true;
}

bool Equipment::setEquipmentSlot(const EquipmentRef* item, int slot, bool broadcast) {
  return Set(worn, item, slot, broadcast);
}

bool Equipment::setCosmeticSlot(const EquipmentRef* item, int slot, bool broadcast) {
  return Set(cosmetic, item, slot, broadcast);
}

void Equipment::setEquipmentSlots(Slots slots) {
  BeforeChange.Raise();
  worn = std::move(slots);
  OnChange.Raise();
}

void Equipment::clearSlots() {
  BeforeChange.Raise();
  worn.clear(), cosmetic.clear();
  OnChange.Raise();
}

void Equipment::equipItem(const EquipmentRef* item) {
  if (item) setEquipmentSlot(item, getAvailableSlot(item->equipmentType()));
}

// ---- slots

int Equipment::getAvailableSlot(int equipmentType) {
  return equipmentType >= 1 && equipmentType <= SLOTS ? equipmentType - 1 : -1;
}
int Equipment::getSlotEquipmentType(int slot) { return slot >= 0 && slot < SLOTS ? slot + 1 : -1; }
std::string Equipment::getSlotName(int slot) {
  return EquipmentRef::getEquipmentTypeName(getSlotEquipmentType(slot));
}

bool Equipment::hasAnySlotEmpty() const {
  auto opened = [](std::string_view step) {
    auto* tutorial = VariableBook::LookUpTutorial(step);
    return tutorial && (tutorial->areItemConditionsMet() || tutorial->isMinFlagConditionMet());
  };
  return std::ranges::any_of(worn, [&](auto& entry) {
    auto [slot, item] = entry;
    if (item) return false;
    if (slot == SLOT_TYPE_PET) return opened("pet_equip");
    if (slot == SLOT_TYPE_ACCESSORY) return opened("accessory_equip");
    return true;
  });
}

// ---- what it does for its hero

int Equipment::getStatTotal(int stat) const {
  constexpr int EquipmentRef::* stats[] = {&EquipmentRef::power, &EquipmentRef::stamina,
                                           &EquipmentRef::agility};
  if (stat < 0 || stat >= int(std::size(stats))) return 0;
  int total = 0;
  for (auto* item : items()) total += item->*stats[stat];
  return total;
}

GameModifiers Equipment::getModifiers(bool withSets) const {
  GameModifiers all;
  auto add = [&](const GameModifiers& modifiers) {
    all.insert(all.end(), modifiers.begin(), modifiers.end());
  };
  for (auto* item : items()) add(item->modifiers());
  if (withSets)
    for (auto* bonus : getEquippedSetBonuses()) add(bonus->modifiers);
  return all;
}

AbilityBook::Abilities Equipment::getEquippedModifierConditionWithAbilities() const {
  AbilityBook::Abilities all;
  for (auto* item : items())
    for (const auto& modifier : item->modifiers())
      for (const auto& condition : modifier->conditions)
        if (condition.getNonBattleConditionMet(items()))
          all.insert(all.end(), condition.abilities.begin(), condition.abilities.end());
  return all;
}

std::vector<const EquipmentSetRef*> Equipment::getEquippedSets() const {
  std::vector<const EquipmentSetRef*> sets;
  for (auto* item : items())
    if (item->equipmentSet && !EquipmentSetRef::listHasSet(sets, item->equipmentSet))
      sets.push_back(item->equipmentSet);
  return sets;
}

// Modifiers may count for one more piece, however many of them are worn.
int Equipment::getEquipmentSetCount(const EquipmentSetRef* set) const {
  if (!set) return 0;
  int count = std::ranges::count_if(set->equipment, [&](auto* member) {
    return getItemOriginEquipped(member) || getItemSetEquipped(member);
  });
  auto more = GameModifier::getTypeModifiers(getModifiers(false), GameModifier::TYPE_SET_COUNT);
  return count + std::ranges::any_of(more, [&](auto& modifier) { return int(modifier->value) <= count; });
}

std::vector<const EquipmentSetBonusRef*> Equipment::getEquippedSetBonuses() const {
  std::vector<const EquipmentSetBonusRef*> bonuses;
  for (auto* set : getEquippedSets()) {
    int count = getEquipmentSetCount(set);
    for (const auto& bonus : set->bonuses)
      if (bonus.getBonusEnabled(count)) bonuses.push_back(&bonus);
  }
  return bonuses;
}

int Equipment::getEquipmentCount(const EquipmentRef* item) const {
  return std::ranges::count_if(items(), [&](auto* other) { return other->Equals(item); });
}

bool Equipment::getItemOriginEquipped(const EquipmentRef* item) const {
  return item && std::ranges::any_of(items(), [&](auto* other) {
           return item->Equals(other) || item->Equals(other->originSource());
         });
}

bool Equipment::getItemSetEquipped(const EquipmentRef* item) const {
  return item && std::ranges::any_of(items(), [&](auto* other) {
           return item->Equals(other) || item->Equals(other->setSource);
         });
}

std::vector<PembroltAnalyticsSchema::ItemStat> Equipment::statAllEquipement() const {
  std::vector<PembroltAnalyticsSchema::ItemStat> stats;
  for (auto* item : items()) stats.push_back(equipToStat(*item));
  return stats;
}

PembroltAnalyticsSchema::ItemStat Equipment::equipToStat(const EquipmentRef& item) {
  return {item.statName(), item.rarity(), item.itemType()};
}

}  // namespace stelmaran
