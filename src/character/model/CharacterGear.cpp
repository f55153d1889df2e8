/*
 * Puts a saved armory set on the hero, tells the server what is worn, and picks upgrades, runes
 * and fishing tackle from the inventory. equipCurrentArmorySlot changes the equipment, mounts,
 * runes and enchants here first; saveWholeGear then reads most of the result back and sends it as
 * one request. Equipment, runes, mounts and armory may be missing: the public choosers check for
 * that, while both save methods need the equipment to be there.
 */
#include "character/model/CharacterGear.h"

#include "companions/model/Mounts.h"
#include "data/VariableBook.h"
#include "device/PersistentPlayerData.h"
#include "items/model/RarityRef.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "world/model/fishing/BaitBook.h"
#include "world/model/fishing/BobberBook.h"

namespace stelmaran {

// ---- saved sets

Request CharacterGear::equipCurrentArmorySlot() {
  auto set = armory ? armory->currentSet() : nullptr;
  if (!set || !equipment) return {};
  // The slots are filled between this call and the Broadcast near the end, so listeners hear of
  // the change as a whole.
  equipment->BroadcastBefore();
  for (int slot = 0; slot < Equipment::SLOTS; ++slot)
    equipCurrentArmoryEquipmentIfPosible(Equipment::getSlotEquipmentType(slot), slot);
  if (mounts) {
    mounts->setEquipped(mounts->getMount(set->mount));
    mounts->setCosmetic(mounts->getCosmeticMount(set->mountCosmetic));
  }
  // A rune replaces only one that is already in the slot; the set's rune for an empty slot is
  // passed over.
  if (set->runes && runes)
    for (auto [slot, rune] : set->runes->runeSlots)
      if (runes->getRuneSlot(slot)) runes->setRuneSlot(rune, slot);
  if (set->enchants && enchants) enchants->setEnchantSlots(set->enchants->slots);
  // A set without enchants or without runes changes the hero here only: nothing is sent, and the
  // caller gets an empty Request.
  bool isWhole = set->enchants && set->runes;
  Request sent = isWhole ? saveWholeGear() : Request();
  if (isWhole) Broadcast(CharacterEvent::ARMORY_TO_EQUIPMENT);
  equipment->Broadcast();
  return sent;
}

void CharacterGear::equipCurrentArmoryEquipmentIfPosible(int armoryType, int slot) {
  const ArmoryEquipment& set = *armory->currentSet();
  // The piece is sought by its type first and by its slot number second. If the set has none, or
  // the hero doesn't own it, the slot is emptied and its look is left as it was.
  auto* piece = set.GetArmoryEquipmentSlotByArmoryType(armoryType);
  if (!piece) piece = set.GetArmoryEquipmentSlot(slot);
  auto* owned = piece ? getInventorySlotById(piece->id) : nullptr;
  equipment->setEquipmentSlot(owned, slot, false);
  if (!owned) return;

  const EquipmentRef* look = set.GetCosmeticSlotByArmoryType(armoryType);
  if (!look) look = set.GetCosmeticSlot(slot);
  bool anyLook = slot == Equipment::SLOT_TYPE_ACCESSORY || slot == Equipment::SLOT_TYPE_PET;
  // An accessory's or pet's look needn't be owned. Other looks must be found in the inventory,
  // though with ANY_QTY as the minimum and not the usual 1; if not found, the look is cleared.
  if (look) look = anyLook ? ArmoryRef::Original(look) : getInventorySlotById(look->id, Inventory::ANY_QTY);
  equipment->setCosmeticSlot(look, slot, false);
}

// ---- what the server hears

void CharacterGear::saveEquipment() const {
  // Both arrays start zeroed, so an empty slot is sent as id 0.
  std::array<int, Equipment::SLOTS> worn{}, looks{};
  for (int slot = 0; slot < Equipment::SLOTS; ++slot) {
    if (auto* item = equipment->getEquipmentSlot(slot)) worn[slot] = item->id;
    if (auto* look = equipment->getCosmeticSlot(slot)) looks[slot] = look->id;
  }
  CharacterDALC::instance().doSaveEquipment(worn, looks).Forget();
}

// Needs the equipment and a current armory set, which equipCurrentArmorySlot has checked. The
// enchants are taken from that set, the rest from what the hero has on by now, so it must run
// after the changes.
Request CharacterGear::saveWholeGear() const {
  WornGear gear;
  for (int slot = 0; slot < Equipment::SLOTS; ++slot) {
    if (auto* item = equipment->getEquipmentSlot(slot)) gear.equipment[slot] = {item->id, item->subtype()};
    if (auto* look = equipment->getCosmeticSlot(slot)) gear.cosmetics[slot] = {look->id, look->subtype()};
  }
  for (int slot = 0; runes && slot < Runes::SLOTS; ++slot) gear.runes[slot] = runes->getRuneSlotID(slot);
  gear.enchants = armory->currentSet()->toGearLoadout().enchants;
  if (mounts && mounts->getMountEquipped()) gear.mount = mounts->getMountEquipped()->uid;
  if (mounts && mounts->cosmetic()) gear.mountCosmetic = mounts->cosmetic()->id;
  return CharacterDALC::instance().doCharacterEquipmentGlobalSave(gear);
}

// ---- equipment

const EquipmentRef* CharacterGear::getInventorySlotById(int itemID, int minQty) const {
  auto* stack = inventory.getItem(itemID, ItemRef::ITEM_TYPE_EQUIPMENT, minQty);
  // The cast holds because only stacks of the equipment type were asked for.
  return stack ? static_cast<const EquipmentRef*>(stack->itemRef()) : nullptr;
}

// Returns the first improvement by slot and then by stack, not the greatest: against a worn total
// of 50, stacks of 55 and 80 in that order give the 55. An equal total is no upgrade, and an empty
// slot accepts whatever fits it and isn't cosmetic.
const EquipmentRef* CharacterGear::GetUpgradeEquipment() const {
  auto stacks = inventory.GetItemsByType(ItemRef::ITEM_TYPE_EQUIPMENT);
  for (int slot = 0; equipment && slot < Equipment::SLOTS; ++slot) {
    auto* worn = equipment->getEquipmentSlot(slot);
    for (auto* stack : stacks) {
      auto* item = static_cast<const EquipmentRef*>(stack->itemRef());
      if (Equipment::getAvailableSlot(item->equipmentType()) != slot) continue;
      if (item->rarity() == RarityRef::RARITY_TYPE_COSMETIC) continue;
      if (!worn || item->total() > worn->total()) return item;
    }
  }
  return nullptr;
}

// ---- runes

CharacterGear::Stacks CharacterGear::getAvailableRunes(int slot) const {
  Stacks available;
  // A negative type means that no rune fits the slot, so it must not reach the inventory as a
  // filter.
  if (Runes::getSlotType(slot) < 0) return available;
  // Without runes there is no slot memory, and whatever fits is offered.
  for (auto* stack : inventory.GetItemsByType(ItemRef::ITEM_TYPE_RUNE, Runes::getSlotType(slot)))
    if (!runes || !runes->hasSlotMemory(static_cast<const RuneRef*>(stack->itemRef()), slot))
      available.push_back(stack->copy());
  return available;
}

CharacterGear::Stacks CharacterGear::getAvailableArmoryRunes(int slot) const {
  Stacks available = getAvailableRunes(slot);
  auto set = armory ? armory->currentSet() : nullptr;
  if (set && set->runes)
    std::erase_if(available, [&](auto& stack) {
      return set->runes->isRuneEquipped(static_cast<const RuneRef*>(stack.itemRef()));
    });
  return available;
}

void CharacterGear::changeRuneSlotForArmoryRune(const RuneRef& rune, int slot) const {
  // Only asks the server; the runes here stay as they are. An empty slot is ignored.
  if (runes && runes->getRuneSlot(slot)) CharacterDALC::instance().doRuneChange(rune.id, slot).Forget();
}

// ---- fishing

namespace {

// Sorting comes first so that the front is the fallback when the chosen id isn't owned. With
// rarities 1, 4 and 2, descending order falls back to 4 and ascending to 1. Null when nothing is
// owned.
template <class Tackle>
const Tackle* ChooseTackle(Inventory::Stacks owned, int chosenID, int order) {
  owned = Util::SortVector(std::move(owned), order, &ItemData::rarity);
  auto found = std::ranges::find(owned, chosenID, &ItemData::id);
  if (found == owned.end()) found = owned.begin();
  return found == owned.end() ? nullptr : static_cast<const Tackle*>((*found)->itemRef());
}

}  // namespace

Inventory::Stacks CharacterGear::getFishingRods() const {
  auto* fishing = VariableBook::Get().fishingEquipmentSubtype;
  auto rods = inventory.GetItemsByType(ItemRef::ITEM_TYPE_EQUIPMENT, EquipmentRef::EQUIPMENT_TYPE_MAINHAND);
  std::erase_if(rods, [&](auto* stack) {
    // If the book names no fishing subtype, nothing counts as a rod.
    return !fishing || !static_cast<const EquipmentRef*>(stack->itemRef())->hasSubtype(fishing->id);
  });
  return rods;
}

const EquipmentRef* CharacterGear::getFishingRod() const {
  return ChooseTackle<EquipmentRef>(getFishingRods(), PersistentPlayerData::instance().GetFishingRod(id),
                                    Util::ARRAY_DESCENDING);
}

const BobberRef* CharacterGear::getFishingBobber() const {
  return ChooseTackle<BobberRef>(inventory.GetItemsByType(ItemRef::ITEM_TYPE_BOBBER),
                                 PersistentPlayerData::instance().GetFishingBobber(id),
                                 Util::ARRAY_DESCENDING);
}

const BaitRef* CharacterGear::getFishingBait() const {
  return ChooseTackle<BaitRef>(inventory.GetItemsByType(ItemRef::ITEM_TYPE_BAIT),
                               PersistentPlayerData::instance().GetFishingBait(id), Util::ARRAY_ASCENDING);
}

}  // namespace stelmaran
