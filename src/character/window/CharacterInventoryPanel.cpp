/*
 * Builds the hero's item list and keeps it in step with the bag, the gear and the filter.
 * GetItemList filters and sorts without touching the panel, and UpdateItemList hands its result to
 * the list widget. Change events redraw at once, except while the tutorial is showing: then they
 * only set refreshPending, and the end of a step turns that into one rebuild. LoadDetails needs a
 * playing hero, whom it dereferences straight away.
 */
#include "character/window/CharacterInventoryPanel.h"

#include "character/model/Character.h"
#include "items/filters/ItemFilterWindow.h"
#include "items/model/equipment/Equipment.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

void CharacterInventoryPanel::LoadDetails() {
  Character& hero = *Character::Playing();
  hero.equipment->OnChange.Add(this, &CharacterInventoryPanel::OnEquipmentChange);
  hero.AddListener(CharacterEvent::INVENTORY_CHANGE, this, &CharacterInventoryPanel::OnInventoryChange);
  if (auto& tutorial = GameData::instance().tutorialManager)
    tutorial->STEP_ENDED.Add(this, [this] {
      // The exchange clears the flag before the rebuild, so several changes during one step cost a
      // single update. The hero is checked because a step can end when nobody is playing.
      if (std::exchange(refreshPending, false) && Character::Playing()) UpdateItemList(false);
    });
  characterInventoryList->StartList();
  UpdateItemList(false);
}

// Each stack is asked for its rank once, not at every comparison.
ItemData::List CharacterInventoryPanel::GetItemList(const Character& hero) {
  struct Ranked {
    std::array<int, 4> rank;
    const ItemData* stack;
  };
  std::vector<Ranked> shown;
  shown.reserve(hero.inventory.items.size());
  ItemFilter filter(ItemFilter::INVENTORY);
  for (const auto& stack : hero.inventory.items) {
    auto* item = stack.itemRef();
    if (item && stack.qty() > 0 && item->isViewable() && !filter.Hides(*item))
      shown.push_back({{stack.typeInverse(), stack.rarity(), stack.total(), stack.id()}, &stack});
  }
  // Arrays compare element by element, so a later field counts only when the earlier ones tie: {3,
  // 1, 50, 7} comes before {2, 5, 90, 9} because 3 > 2. Full ties keep their order in the bag.
  std::ranges::stable_sort(shown, std::greater(), &Ranked::rank);
  ItemData::List stacks;
  stacks.reserve(shown.size());
  for (const Ranked& entry : shown) stacks.push_back(*entry.stack);
  return stacks;
}

void CharacterInventoryPanel::UpdateItemList(bool keepPosition) {
  characterInventoryList->SetStacks(GetItemList(*Character::Playing()), keepPosition);
}

void CharacterInventoryPanel::OnInventoryChange() {
  if (TutorialManager::IsShowing())
    refreshPending = true;
  else
    UpdateItemList(true);
}

// What is worn stays among the stacks and in its place: only the markers of the cells in view change.
void CharacterInventoryPanel::OnEquipmentChange() {
  if (TutorialManager::IsShowing())
    refreshPending = true;
  else
    characterInventoryList->Refresh();
}

void CharacterInventoryPanel::OnFilterClick() {
  // The list is rebuilt only when the filter window closes; GetItemList constructs its ItemFilter
  // anew on each call.
  if (auto* filter = Current::windows().NewItemInventoryFilterWindow())
    filter->OnEventClose.Add(this, [this] { UpdateItemList(false); });
}

// ---- the tutorial

ItemIcon* CharacterInventoryPanel::GetTile(const ItemRef* item) const {
  // Only cells in view are searched, so an item that is owned but scrolled away gives null, as
  // does a null item.
  for (ItemIcon* icon : characterInventoryList->VisibleIcons())
    if (item && item->Equals(icon->itemRef())) return icon;
  return nullptr;
}

void CharacterInventoryPanel::CheckTutorial() {
  const Character& hero = *Character::Playing();
  if (!TutorialManager::CanShow() || !hero.tutorial.GetState(Tutorial::INVENTORY_UPGRADE_TILE)) return;
  ItemIcon* tile = GetTile(hero.GetUpgradeEquipment());
  if (!tile) return;
  TutorialManager::ShowStep(Tutorial::INVENTORY_UPGRADE_ICON, tile->object(),
                            {.stageTrigger = true, .shadow = false, .save = true});
}

}  // namespace stelmaran
