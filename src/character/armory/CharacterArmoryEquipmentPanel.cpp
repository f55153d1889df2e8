/*
 * Shows a hero as it would look in a saved set, then fills the slots and the mount from that set.
 * The set is kept, so that a tap on a cosmetic slot reads its items as they are at that moment.
 * Empty slots lead to the windows that fill them.
 */
#include "character/armory/CharacterArmoryEquipmentPanel.h"

#include "character/armory/ArmoryEquipmentWindow.h"
#include "character/cosmetics/CosmeticsWindow.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "companions/model/Mounts.h"
#include "companions/mounts/MountSelectWindow.h"
#include "data/language/LanguageLink.h"
#include "items/icon/ItemIcon.h"
#include "items/model/armory/Armory.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void CharacterArmoryEquipmentPanel::LoadDetails(std::shared_ptr<ArmoryEquipment> set,
                                                const CharacterData& hero, bool editable) {
  _armoryEquipment = set;
  _editable = editable;
  changeLink = LanguageLink::UI_CHANGE;
  mountType = ItemRef::ITEM_TYPE_ARMORY_MOUNT;
  // Only the gear and the mount are the set's. Runes and enchants stay those that the hero wears, so these
  // totals may differ from the set's info window, which counts its own.
  auto dressed = hero.Duplicate();
  // The gear is put on a duplicate, so the hero who was passed in keeps its own equipment.
  dressed->setEquipment(ArmoryEquipment::ArmoryEquipmentToEquipment(*set));
  if (const auto& owned = hero.mounts())
    dressed->SetMounts(
        std::make_shared<Mounts>(set->mount, owned->getCosmeticMount(set->mountCosmetic), owned->mounts));
  // The mount is drawn only if the set has one equipped. A hero without mounts skips the step
  // above, so the first test guards against null.
  dressed->setShowMount(dressed->mounts() && dressed->mounts()->getMountEquipped());
  ShowHero(std::move(dressed), true);

  // The first loop covers the gear alone. The second runs through SLOT_MOUNT itself, because the
  // mount's icon must know the set too.
  for (int slot = 0; slot < ArmoryEquipment::SLOTS; ++slot)
    ShowSlot(slot, set->GetArmoryEquipmentSlot(slot), set->GetCosmeticSlot(slot));
  for (int slot = 0; slot <= SLOT_MOUNT; ++slot) slotIcon(slot)->SetArmoryEquipment(set);
  // A set that can't be edited has no use for the buttons that change cosmetics, so they are
  // hidden.
  for (const auto& button : cosmeticBtns) button->SetActive(editable);
}

void CharacterArmoryEquipmentPanel::OnEmptySlot(int slot) {
  auto& windows = Current::windows();
  // The mount has a window of its own, and a hero without mounts gets none. For gear, the armory
  // window is passed along as the parent of the slot's window.
  if (slot != SLOT_MOUNT)
    windows.NewArmoryEquipmentWindow(slot, characterArmoryWindow.get());
  else if (auto mounts = Character::Playing()->mounts())
    windows.NewArmoryMountSelectWindow(mounts, true);
}

void CharacterArmoryEquipmentPanel::ShowCosmeticSlot(int slot) {
  const EquipmentRef* item = _armoryEquipment->GetArmoryEquipmentSlot(slot);
  // The item is null for an empty slot, so CheckWorn has to pass before the item is handed to the
  // cosmetics window.
  if (CosmeticPicker::CheckWorn(item)) Current::windows().NewArmoryCosmeticsWindow(item);
}

}  // namespace stelmaran
