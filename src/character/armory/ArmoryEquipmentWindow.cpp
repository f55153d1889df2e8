/*
 * Adapts the window for one equipment slot to the armory. The base class builds the list, and the
 * overrides make it compare with the current set, show armory copies of owned items and open the
 * armory's cosmetics.
 */
#include "character/armory/ArmoryEquipmentWindow.h"

#include "character/cosmetics/CosmeticsWindow.h"
#include "character/model/Character.h"
#include "items/model/armory/Armory.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ArmoryEquipmentWindow* ArmoryEquipmentWindow::New(WindowGenerator& windows, int slot, WindowPlace place) {
  return windows.Open<ArmoryEquipmentWindow>(windows.CHARACTER_ARMORY, place, slot);
}

void ArmoryEquipmentWindow::LoadDetails(int firstSlot) {
  // The tiles depend on what the set holds, so they are made again whenever the armory's gear
  // changes.
  Character::Playing()->AddListener(ArmoryEvent::ARMORY_EQUIPMENT_CHANGE, this,
                                    [this] { CreateTiles(true); });
  EquipmentSlotWindow::LoadDetails(firstSlot);
}

const EquipmentRef* ArmoryEquipmentWindow::wornItem() const {
  auto* set = Armory::CurrentSet();
  // Without a current set nothing counts as worn, the same as for an empty slot.
  return set ? set->GetArmoryEquipmentSlot(slot()) : nullptr;
}

const ItemRef* ArmoryEquipmentWindow::Listed(const EquipmentRef& owned) const {
  return owned.GetArmoryRefFromEquipmentRef();
}

void ArmoryEquipmentWindow::OpenCosmetics(const EquipmentRef& worn) {
  windows().NewArmoryCosmeticsWindow(&worn);
}

}  // namespace stelmaran
