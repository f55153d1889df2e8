/*
 * Shows the obtainable familiars with a count of those the hero has met, and leads on to fusion,
 * the stable and the augments. CreateTiles rebuilds the rows from the inventory, the rarity choice
 * and the search text, and runs again when one of them changes. Binding a row notes its familiar
 * as seen in the list, and these notes go to the device only when the window is left.
 */
#include "companions/familiars/FamiliarsWindow.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/MenuInterface.h"
#include "ui/menu/tiles/BadgeTiles.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

void FamiliarList::Bind(ItemIcon& icon, const Row& row) {
  icon.SetItemData(ItemData(row->familiar, -1), {.locked = !row->qty});
  // Tests whether there is a quantity, not whether it is zero: a familiar with 0 copies left still
  // counts as met and keeps its colours.
  if (!row->qty) {
    if (!AppInfo::TESTING) icon.SetHidden(true, !row->familiar->getFusionVisible());
    icon.SetAlpha(0.9f);  // a shape to make out, and to want
    return;
  }
  icon.setQty(*row->qty, true);
  // Sets the row's flag and tests the old value in one step, so a row that is bound again doesn't
  // pass this line twice.
  if (std::exchange(row->seen, true)) return;
  auto& device = Current::device();
  if (device.notificationsFamiliars && !device.notificationsDisabled) icon.SetLongNotify(true);
  // Noted even when notifications are off, so that turning them on later doesn't mark familiars
  // shown long before.
  seen[row->familiar->id] = true;
}

FamiliarsWindow* FamiliarsWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FamiliarsWindow>(windows.FAMILIAR, place);
}

void FamiliarsWindow::LoadDetails() {
  topperTxt->SetText(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_FAMILIAR));
  augmentsBtn->object()->GetBelow<Text>()->SetText(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_AUGMENT));
  fusionBtn->object()->SetActive(VariableBook::GameRequirementMet(GameRequirement::TYPE_FUSION));
  stableBtn->object()->SetActive(VariableBook::GameRequirementMet(GameRequirement::TYPE_FAMILIAR_STABLE));
  // Must be loaded before any row is bound. Bind adds to this set and OnLeaving hands it to the
  // device as a whole, so starting from an empty one would leave out earlier marks.
  itemList->seen = Current::device().GetSeenFamiliars(heroID());
  itemList->StartList();
  rarityDropdown->Offer(FamiliarBook::GetRarityCount);
  // Fills the window once by hand, as the listeners below hear only later changes.
  OnInventoryChange();

  Character& hero = *Character::Playing();
  hero.AddListener(CharacterEvent::INVENTORY_CHANGE, this, &FamiliarsWindow::OnInventoryChange);
  hero.AddListener(CharacterEvent::FAMILIAR_STABLE_CHANGE, this, &FamiliarsWindow::CreateTiles);
  rarityDropdown->CHANGE.Add(this, &FamiliarsWindow::CreateTiles);
  searchTxt->SEARCH.Add(this, &FamiliarsWindow::CreateTiles);
  SCROLL_IN_COMPLETE.Add(this, &FamiliarsWindow::CheckTutorial);
  PauseDungeon();
  CreateWindow();
}

void FamiliarsWindow::OnInventoryChange() {
  augmentsBtn->object()->SetActive(Character::Playing()->hasAugmentOrHad());
  CreateTiles();
  UpdateText();
}

void FamiliarsWindow::CreateTiles() {
  std::map<int, int> held;
  // If two stacks had the same id, emplace would keep the first quantity.
  for (auto* stack : Character::Playing()->inventory.GetKnownItemsByType(ItemRef::ITEM_TYPE_FAMILIAR))
    held.emplace(stack->id(), stack->qty());
  auto seen = Current::device().GetSeenFamiliars(heroID());
  // The rarity choice narrows this list, and with it the total and the share below.
  auto all = FamiliarBook::Select(
      [&](const FamiliarRef& each) { return each.obtainable && rarityDropdown->Admits(each); });

  FamiliarList::Rows rows;
  int owned = 0;
  for (auto* familiar : Util::SortVector(all, Util::ARRAY_ASCENDING, &ItemRef::rarity, &ItemRef::id)) {
    FamiliarListItem row{.familiar = familiar, .seen = seen.contains(familiar->id)};
    if (auto found = held.find(familiar->id); found != held.end()) row.qty = found->second;
    // Counted before the search is applied. With 40 familiars in the chosen rarity and 10 of them
    // met, the text reads "10/40" and the bar stands at 0.25, even if the search leaves two rows.
    owned += row.qty.has_value();
    if (searchTxt->Matches(*familiar)) rows.push_back(std::make_shared<FamiliarListItem>(row));
  }
  itemList->SetItems(std::move(rows));
  countTxt->SetText(Util::NumberFormat(owned) + "/" + Util::NumberFormat(all.size()));
  // The test for an empty list avoids dividing zero by zero.
  progress->SetLocalScale({all.empty() ? 0 : float(owned) / float(all.size()), 1, 1});
}

void FamiliarsWindow::UpdateText() {
  auto& device = Current::device();
  // Schematics held less those already seen: 7 held and 5 seen give 2. The cast keeps the
  // subtraction signed, for an unsigned one would turn a negative result into a huge count, which
  // the test for more than 0 would let through.
  int unseen = Character::Playing()->inventory.getItemTypeQty(ItemRef::ITEM_TYPE_FUSION) -
               int(device.GetSeenSchematics(heroID()).size());
  fusionBadge->SetCount(unseen);
  fusionBadge->Show(unseen > 0 && device.notificationsFusions && !device.notificationsDisabled);
}

void FamiliarsWindow::OnFeatureBtn(Object* button) {
  Project& project = Current::project();
  // Comes before the buttons are told apart, so a dungeon bars all three ways.
  if (project.dungeon) return windows().ShowError(Language::GetString(LanguageLink::DUNGEON_RESTRICTION));
  if (button == augmentsBtn->object()) return project.ShowAugmentsWindow(object());
  bool fusion = button == fusionBtn->object();
  // Asked again at the click, because LoadDetails tested the requirement only once, to show or
  // hide the button.
  if (!project.CheckGameRequirement(fusion ? GameRequirement::TYPE_FUSION
                                           : GameRequirement::TYPE_FAMILIAR_STABLE))
    return;
  fusion ? project.ShowFusionWindow(object()) : project.ShowFamiliarStableWindow(object());
}

void FamiliarsWindow::CheckTutorial() {
  // Offers a step if the one before it is done and its button is visible. CanShow is asked anew
  // each time, since the first offer may have begun a step.
  auto offer = [](int before, int step, Object* button, int arrow) {
    if (TutorialManager::CanShow() && Character::Playing()->tutorial.GetState(before) && button->activeSelf())
      TutorialManager::ShowStep(step, button, {.popup = {.arrowPosition = arrow}});
  };
  offer(Tutorial::SCHEMATICS_FAMILIAR_BUTTON, Tutorial::SCHEMATICS_FUSION_BUTTON, fusionBtn->object(),
        TutorialPopup::ARROW_POSITION_DOWN);
  offer(Tutorial::AUGMENTS_FAMILIAR_BUTTON, Tutorial::AUGMENTS_AUGMENTS_BUTTON, augmentsBtn->object(),
        TutorialPopup::ARROW_POSITION_UP);
}

void FamiliarsWindow::UpdateMenuTile() {
  auto& project = GameData::instance().PROJECT;
  // Being static, this may be called without a window, and does nothing while there is no project
  // or menu.
  if (!project || !project->menuInterface) return;
  if (auto* tile = project->menuInterface->GetButton<MenuInterfaceFamiliarTile>()) tile->UpdateText();
}

void FamiliarsWindow::OnLeaving() {
  // Saved first, so that the menu tile is updated when the new marks are already on the device.
  Current::device().SetSeenFamiliars(heroID(), itemList->seen);
  UpdateMenuTile();
}

}  // namespace stelmaran
