/*
 * Finds what the playing hero has in the place that a given item would take, so that the two can
 * be compared. The item's type decides between the hero's own gear and the armory's, and null
 * means that there is nothing to compare with.
 */
#include "items/model/equipment/Worn.h"

#include "character/model/Character.h"
#include "character/model/slots/Enchants.h"
#include "companions/model/Mounts.h"
#include "items/model/armory/Armory.h"
#include "items/model/armory/ArmoryRef.h"
#include "items/model/equipment/Equipment.h"

namespace stelmaran {

const EquipmentRef* Worn::EquipmentFor(const ItemRef& item) {
  auto* hero = Character::Playing();
  auto* equipment = dynamic_cast<const EquipmentRef*>(&item);
  if (!hero || !equipment) return nullptr;
  int slot = Equipment::getAvailableSlot(equipment->equipmentType());
  // Without a current set, an armory item is compared with what the hero wears.
  if (auto* set = Armory::CurrentSet(); set && item.itemType() == ItemRef::ITEM_TYPE_ARMORY)
    return set->GetArmoryEquipmentSlot(slot);
  return hero->equipment ? hero->equipment->getEquipmentSlot(slot) : nullptr;
}

bool Worn::IsEquipped(const ItemRef& item) {
  auto* worn = EquipmentFor(item);
  return worn && worn->id == item.id;
}

std::shared_ptr<MountData> Worn::MountFor(const ItemRef& item) {
  auto* hero = Character::Playing();
  if (!hero || !hero->mounts) return nullptr;
  bool ofArmory = item.itemType() == ItemRef::ITEM_TYPE_ARMORY_MOUNT;
  auto* ridden = ofArmory ? ArmoryEquipment::GetCurrentArmoryMountData() : hero->mounts->getMountEquipped();
  // The ridden mount is known only by its plain pointer, so the list is searched for the shared
  // pointer that owns it.
  for (const auto& mount : hero->mounts->mounts)
    if (mount.get() == ridden) return mount;
  return nullptr;
}

const Enchants* Worn::EnchantsFor(const ItemRef& item) {
  // Unlike equipment, armory enchants don't fall back to the hero's when there is no current set.
  if (item.itemType() == ItemRef::ITEM_TYPE_ARMORY_ENCHANT)
    return Armory::CurrentSet() ? Armory::CurrentSet()->enchants.get() : nullptr;
  auto* hero = Character::Playing();
  return hero ? hero->enchants().get() : nullptr;
}

}  // namespace stelmaran
