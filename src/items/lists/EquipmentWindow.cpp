/*
 * Adds to the slot window what the hero wears there, with buttons for upgrading, reforging and
 * cosmetics. Each rebuild of the tiles reads the inventory and the worn item afresh, so the list,
 * the worn tile and the buttons agree. A change of equipment leads to such a rebuild a moment
 * later, with the scroll position kept. The tutorial is checked once the window has slid in and
 * again after those changes.
 */
#include "items/lists/EquipmentWindow.h"

#include "character/cosmetics/CosmeticsWindow.h"
#include "character/equipment/CharacterEquipmentPanel.h"
#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "crafting/smithy/ItemChangeWindows.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentRef.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/TutorialRef.h"

namespace stelmaran {

namespace {

// A slot that the hero finds late: the tutorial has it filled, and then upgraded.
struct LateSlot {
  int slot;
  std::string_view condition;
  int opened, equip, upgrade;
};
constexpr LateSlot lateSlots[] = {
    {Equipment::SLOT_TYPE_PET, TutorialRef::PET_EQUIP, Tutorial::PET_PLACEHOLDER_BUTTON,
     Tutorial::PET_EQUIP_BUTTON, Tutorial::PET_UPGRADE_BUTTON},
    {Equipment::SLOT_TYPE_ACCESSORY, TutorialRef::ACCESSORY_EQUIP, Tutorial::ACCESSORY_PLACEHOLDER_BUTTON,
     Tutorial::ACCESSORY_EQUIP_BUTTON, Tutorial::ACCESSORY_UPGRADE_BUTTON},
};

}  // namespace

EquipmentWindow* EquipmentWindow::New(WindowGenerator& windows, int slot, WindowPlace place) {
  return windows.Open<EquipmentWindow>(windows.EQUIPMENT, place, slot);
}

void EquipmentWindow::LoadDetails(int firstSlot) {
  Character::Playing()->equipment->OnChange.Add(this, &EquipmentWindow::OnEquipmentChange);
  SCROLL_IN_COMPLETE.Add(this, &EquipmentWindow::OnSlidIn);
  // The base calls SetSlot, which reaches this class's CreateTiles, so the worn item is drawn
  // without a call of its own here.
  EquipmentSlotWindow::LoadDetails(firstSlot);
}

const EquipmentRef* EquipmentWindow::wornItem() const {
  return Character::Playing()->equipment->getEquipmentSlot(slot());
}

bool EquipmentWindow::IsSlotAvailable(int other) const {
  return CharacterEquipmentPanel::IsSlotAvailable(other);
}

// Always from the inventory, which the forge changes and whose order settles ties.
void EquipmentWindow::CreateTiles(bool keepPosition) {
  GatherItems();
  setEquipedItem();
  EquipmentSlotWindow::CreateTiles(keepPosition);
}

// With nothing worn the tile gets null, the text says so and all three buttons go off. Otherwise
// upgrade and reforge each depend on what the worn item allows.
void EquipmentWindow::setEquipedItem() {
  auto* worn = wornItem();
  equipmentTile->SetEquipmentData(worn,
                                  worn ? Character::Playing()->equipment->getCosmeticSlot(slot()) : nullptr);
  wornTxt->SetText(worn ? worn->coloredName() : Language::GetString(LanguageLink::UI_NOTHING_EQUIPPED));
  Util::SetButton(upgradeBtn.get(), worn && worn->hasUpgrade());
  Util::SetButton(reforgeBtn.get(), worn && !worn->getReforgeableItems().empty());
  Util::SetButton(cosmeticBtn.get(), worn);
}

// The delayed call goes by name, so the string must match the method as listed in COMPONENT.
void EquipmentWindow::OnEquipmentChange() { CallLater("FollowEquipment", 0.05f); }

void EquipmentWindow::FollowEquipment() {
  // The hero may be gone by the time the delayed call arrives, and everything below needs one.
  if (!Character::Playing()) return;
  CreateTiles(true);
  if (!disabled()) CheckTutorial();
}

void EquipmentWindow::OpenCosmetics(const EquipmentRef& worn) { windows().NewCosmeticsWindow(&worn); }

void EquipmentWindow::OnUpgradeBtn() {
  if (auto* worn = wornItem()) windows().NewEquipmentUpgradeWindow(worn, object());
}

void EquipmentWindow::OnReforgeBtn() {
  if (auto* worn = wornItem()) windows().NewItemReforgeWindow(worn, object());
}

void EquipmentWindow::OnSlidIn() {
  // Later checks come from FollowEquipment, so this listener serves only once.
  SCROLL_IN_COMPLETE.Remove(this, &EquipmentWindow::OnSlidIn);
  CheckTutorial();
}

// Late slots come before the general upgrade step, and a step that is shown ends the check.
void EquipmentWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return;
  Tutorial& tutorial = Character::Playing()->tutorial;
  for (const LateSlot& late : lateSlots) {
    if (late.slot != slot() || !TutorialRef::IsDue(late.condition)) continue;
    if (tutorial.GetState(late.opened) && !tutorial.GetState(late.equip)) {
      // With the slot still empty the step points at the first item of the list. Nothing further
      // is tried even if the list has no icon, because there is nothing to upgrade yet.
      if (!wornItem()) {
        if (ItemIcon* first = itemList->IconOf(0)) TutorialManager::ShowStep(late.equip, first->object());
        return;
      }
      // Something is worn already, so the equip step counts as done without being shown, and the
      // upgrade step can follow in this same pass.
      tutorial.SetState(late.equip);
    }
    if (tutorial.GetState(late.equip) && PointAtUpgrade(late.upgrade)) return;
  }
  if (tutorial.GetState(Tutorial::CRAFT_UPGRADE_ITEM_TILE_BUTTON))
    PointAtUpgrade(Tutorial::CRAFT_UPGRADE_UPGRADE_BUTTON);
}

// The button may be off, so the step waits for the pointer and not for the button.
bool EquipmentWindow::PointAtUpgrade(int step) {
  return TutorialManager::ShowStep(step, upgradeBtn->object(),
                                   {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_LEFT},
                                    .targetEventType = TutorialEvent::PointerClick,
                                    .save = true});
}

}  // namespace stelmaran
