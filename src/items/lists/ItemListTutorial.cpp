// The steps of the tutorial that point at an item in the list.
#include "character/model/Character.h"
#include "items/lists/ItemList.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/goods/ConsumableRef.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

TutorialStep AboveTile(int step) { return {.popup = {.text = Tutorial::GetText(step)}, .save = true}; }

// Unless there is no such tile, or the hero has seen it.
bool PointAtTile(int step, ItemIcon* tile, TutorialStep how) {
  // A missing tile gives false, so the caller goes on to its next step.
  return tile && TutorialManager::ShowStep(step, tile->object(), std::move(how));
}
bool PointAtTile(int step, ItemIcon* tile) { return PointAtTile(step, tile, AboveTile(step)); }

// The item's action sets the flag of such a step.
bool RemindOfTile(int step, ItemIcon* tile) {
  if (tile) GameData::instance().tutorialManager->ShowTutorialForButton(tile->object(), AboveTile(step));
  // Tells whether there was a tile, not whether the reminder was shown; for the caller that is
  // enough to stop.
  return tile;
}

TutorialStep InPassing(int step, bool tween) {
  TutorialStep how = AboveTile(step);
  how.stageTrigger = true;
  how.shadow = false;
  how.tween = tween;
  return how;
}

}  // namespace

// The order of the steps is their priority: as a rule the first that finds its tile and is still
// to be shown ends the check. It takes itself off the slide-in event, so that event runs it once.
void ItemListWindow::CheckTutorial() {
  using T = Tutorial;
  SCROLL_IN_COMPLETE.Remove(this, &ItemListWindow::CheckTutorial);
  if (!TutorialManager::CanShow()) return;
  auto seen = [](int step) { return Character::Playing()->tutorial.GetState(step); };
  // Only icons in view are considered, so a step never points at a tile that is scrolled away.
  auto icons = itemList->VisibleIcons();
  auto first = [&](int type) { return ItemIcon::GetItemTypeTile(icons, type); };

  // A list that doesn't show newly added items has one step only: a rune to equip, for a hero who
  // has seen the rune tile step but not yet the equip step.
  if (!added) {
    if (seen(T::RUNES_RUNE_TILE) && !seen(T::RUNES_EQUIP))
      RemindOfTile(T::RUNES_EQUIP, first(ItemRef::ITEM_TYPE_RUNE));
    return;
  }
  if (PointAtTile(T::ITEM_EQUIP_ICON, ItemIcon::GetEquipmentTile(false, icons))) return;
  if (PointAtTile(T::ITEM_ABILITY_UPGRADE_ICON, ItemIcon::GetAbilityChangeTile(icons))) return;
  auto* boost = ItemIcon::GetItemTypeSubtypeTile(icons, ItemRef::ITEM_TYPE_CONSUMABLE,
                                                 ConsumableRef::CONSUMABLE_TYPE_MODIFIERS);
  if (PointAtTile(T::CONSUMABLE_USE_ICON, boost))
    return boost->SetItemActionTypeForced(ItemActionBase::TYPE_USE, true);

  // A later step takes the place of this one.
  auto* consumable = first(ItemRef::ITEM_TYPE_CONSUMABLE);
  if (consumable && *consumable->itemRef()->rawBox == ConsumableRef::TUTORIAL_SCHEMATIC)
    PointAtTile(T::SCHEMATICS_USE_ICON, consumable, InPassing(T::SCHEMATICS_USE_ICON, true));

  // In a dungeon the mount step is passed over without being marked, so it can still come later.
  if (!Current::project().dungeon &&
      PointAtTile(T::MOUNT_SUMMON, first(ItemRef::ITEM_TYPE_MOUNT), InPassing(T::MOUNT_SUMMON, false)))
    return;
  // Applies only between two other steps, once identifying has been reached and before an augment
  // has been equipped.
  if (seen(T::AUGMENTS_IDENTIFY_BUTTON) && !seen(T::AUGMENTS_EQUIP_BUTTON) &&
      RemindOfTile(T::AUGMENTS_IDENTIFY_TILE, first(ItemRef::ITEM_TYPE_AUGMENT)))
    return;
  // Waits until the enchant is the only icon in view, so a list with several visible items doesn't
  // bring it up.
  if (!seen(T::ENCHANTS_IDENTIFY_TILE) && icons.size() == 1 &&
      RemindOfTile(T::ENCHANTS_IDENTIFY_TILE, first(ItemRef::ITEM_TYPE_ENCHANT)))
    return;
  // Last come the steps that items name themselves. An ID of 0 or less means none, and icons whose
  // step isn't shown are passed over until one is.
  for (ItemIcon* icon : icons)
    if (int step = icon->itemRef()->tutorialID; step > 0 && PointAtTile(step, icon)) return;
}

}  // namespace stelmaran
