// What the tutorial points at in the hero's window. Each step follows the one on the menu's tile that led
// here.
#include "character/model/Character.h"
#include "character/window/CharacterWindow.h"
#include "items/model/equipment/Equipment.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/TutorialRef.h"

namespace stelmaran {

// Tries the steps in a fixed order and returns at the first one shown, so a call starts at most
// one. The inventory panel gets its turn only when none of the window's own steps applied.
void CharacterWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return;
  // True only if the step was really shown: the earlier step must be done, the target active, and
  // ShowStep must agree. If RUNES_CHARACTER_TILE_BUTTON is not done, for instance, the runes offer
  // yields false and the pet slot is considered next.
  auto offer = [](int step, int after, Object* target, TutorialStep how = {}) {
    return Character::Playing()->tutorial.GetState(after) && target->active() &&
           TutorialManager::ShowStep(step, target, std::move(how));
  };
  auto slot = [&](int which) { return equipmentPanel->slotIcon(which)->object(); };
  const TutorialStep fromLeft{.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_RIGHT}};

  if (offer(Tutorial::EXTRA_STATS_BUTTON, Tutorial::EXTRA_STATS_ICON, pointsBtn->object(),
            {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP},
             .stageTrigger = true,
             .shadow = false,
             .save = true}))
    return;
  if (offer(Tutorial::ENCHANTS_ENCHANTS_BUTTON, Tutorial::ENCHANTS_CHARACTER_TILE_BUTTON, enchantsBtn.get()))
    return;
  if (offer(Tutorial::RUNES_RUNES_BUTTON, Tutorial::RUNES_CHARACTER_TILE_BUTTON, runesBtn.get())) return;
  // IsDue is tested first, so the slot icon is not even looked up for a lesson that is not due.
  if (TutorialRef::IsDue(TutorialRef::PET_EQUIP) &&
      offer(Tutorial::PET_PLACEHOLDER_BUTTON, Tutorial::PET_CHARACTER_TILE_BUTTON,
            slot(Equipment::SLOT_TYPE_PET), fromLeft))
    return;
  if (TutorialRef::IsDue(TutorialRef::ACCESSORY_EQUIP) &&
      offer(Tutorial::ACCESSORY_PLACEHOLDER_BUTTON, Tutorial::ACCESSORY_CHARACTER_TILE_BUTTON,
            slot(Equipment::SLOT_TYPE_ACCESSORY), fromLeft))
    return;
  if (TutorialRef::IsDue(TutorialRef::MOUNT_SUMMON) &&
      offer(Tutorial::MOUNT_PLACEHOLDER_BUTTON, Tutorial::MOUNT_CHARACTER_TILE_BUTTON,
            slot(GearPanel::SLOT_MOUNT)))
    return;
  // With nothing to upgrade this is null, and the step points at the main hand slot instead.
  ItemIcon* upgradable = GetUpgradableItem();
  if (offer(Tutorial::CRAFT_UPGRADE_ITEM_TILE_BUTTON, Tutorial::CRAFT_UPGRADE_CHARACTER_TILE_BUTTON,
            upgradable ? upgradable->object() : slot(Equipment::SLOT_TYPE_MAINHAND), {.save = true}))
    return;
  inventoryPanel->CheckTutorial();
}

// Returns the icon of the first upgradable item in the order of equipmentSlots. Empty slots and
// slot numbers from SLOTS upwards are passed over; null means that nothing worn qualifies.
ItemIcon* CharacterWindow::GetUpgradableItem() const {
  for (auto [slot, item] : Character::Playing()->equipment->equipmentSlots())
    if (item && slot < Equipment::SLOTS && item->canUpgrade()) return equipmentPanel->slotIcon(slot);
  return nullptr;
}

}  // namespace stelmaran
