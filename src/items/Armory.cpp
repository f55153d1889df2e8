/*
 * Drops from the stored loadouts what the hero no longer has, and tells whether anything went.
 */
#include "items/Armory.h"

#include "character/Character.h"
#include "net/CharacterDALC.h"

namespace stelmaran {

std::shared_ptr<Armory> Armory::FromServerObject(const ServerObject&) { return std::make_shared<Armory>(); }

bool Armory::CheckArmoryEquipmentSlotState(const Character& hero) {
  bool changed = false;
  // The |= calls the check for every loadout, where || would stop at the first change.
  for (auto& loadout : armoryEquipmentSlots) changed |= loadout->CheckArmoryEquipmentState(hero);
  return changed;
}

// The server hears of the runes only.
bool ArmoryEquipment::CheckArmoryEquipmentState(const Character& hero) {
  size_t lost = std::erase_if(armorySlots, [&](const auto& slot) {
    return slot.second && !hero.inventory.getItem(slot.second->id, ItemRef::ITEM_TYPE_EQUIPMENT, 1);
  });
  if (!runes) return lost > 0;
  std::shared_ptr<Runes> own = hero.runes;
  // Goes through Runes::Slots(...) and not runeSlots itself, because the body erases from that.
  for (auto [slot, rune] : Runes::Slots(runes->runeSlots)) {
    if (own && own->remembers(rune, slot)) continue;
    runes->runeSlots.erase(slot);
    CharacterDALC::instance().doArmoryRuneChange(0, slot, id);
    ++lost;
  }
  return lost > 0;
}

}  // namespace stelmaran
