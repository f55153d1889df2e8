/*
 * Shows one of four panels at a time and keeps them up to date. LoadDetails ties the window to the
 * hero's events, opens the upgrade tab and only then creates the window. An event merely marks the
 * panels as stale; each refills itself later, in its own frame. SetTab is the one place that
 * changes currentTab, which the tutorial checks rely on. The number on the trade tab is recounted
 * with every change of tab, and the recipes seen are saved on leaving.
 */
#include "crafting/smithy/CraftWindow.h"

#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "crafting/model/CraftBook.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "items/lists/ItemSearchWindow.h"
#include "items/model/equipment/Equipment.h"
#include "net/areas/CharacterDALC.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tiles/BadgeTiles.h"

namespace stelmaran {

CraftWindow* CraftWindow::New(WindowGenerator& windows, MenuInterfaceCraftTile* craftTile,
                              WindowPlace place) {
  return windows.Open<CraftWindow>(windows.CRAFT, place, craftTile);
}

void CraftWindow::LoadDetails(MenuInterfaceCraftTile* tile) {
  craftTile = tile;
  Character& hero = *Character::Playing();
  // Whatever can change a panel's items is listened to: what is worn, the inventory, the locks and
  // the saved sets. The worn items and the sets count because the exchange tab keeps back a copy
  // of them.
  hero.equipment->OnChange.Add(this, &CraftWindow::DoUpdate);
  for (auto change : {CharacterEvent::INVENTORY_CHANGE, CharacterEvent::LOCKED_ITEMS_CHANGE,
                      ArmoryEvent::ARMORY_EQUIPMENT_CHANGE})
    hero.AddListener(change, this, &CraftWindow::DoUpdate);
  // The step for the exchange button needs a selection, so each change of it may make that step
  // due. It goes through CheckTutorialSoon because the check itself can clear the selection.
  craftExchangePanel->itemList->SELECTION_CHANGE.Add(this, [this] { StartRoutine(CheckTutorialSoon()); });
  // Steps point at buttons and icons, so the first check waits until the window has stopped
  // moving.
  SCROLL_IN_COMPLETE.Add(this, &CraftWindow::CheckTutorial);
  SetTab(TAB_UPGRADE);
  CreateWindow();
}

// The order is that of the TAB_ constants and of the buttons in SetTab, which uses one index for
// all three. A new tab must go to the same place in each.
std::array<CraftPanel*, 4> CraftWindow::panels() const {
  return {craftExchangePanel.get(), craftTradePanel.get(), craftUpgradePanel.get(), craftReforgePanel.get()};
}

void CraftWindow::SetTab(int tab) {
  currentTab = tab;
  for (int index = 0; auto& button : {exchangeTab, tradeBtn, upgradeBtn, reforgeBtn}) {
    Util::SetTab(button.get(), index == tab, true);
    index == tab ? panels()[index]->Show() : panels()[index]->Hide();
    ++index;
  }
  UpdateTradeNotifications();
}

// Hidden panels are marked too and catch up when they are shown. Several events in one frame cost
// a single refill.
void CraftWindow::DoUpdate() {
  for (CraftPanel* each : panels()) each->updatePending = true;
}

// Compares two counts, not the recipes themselves: 12 available and 9 seen give 3. Zero or less
// hides the badge, as do the player's notification settings.
void CraftWindow::UpdateTradeNotifications() {
  auto& device = Current::device();
  int unseen =
      int(std::ssize(CraftBook::availableCraftRecipes()) - std::ssize(device.GetSeenRecipes(heroID())));
  tradeNotification->SetCount(unseen);
  tradeNotification->Show(unseen > 0 && device.notificationsCraft && !device.notificationsDisabled);
  if (craftTile) craftTile->UpdateText();
}

void CraftWindow::OnTabBtn(int tab) { SetTab(tab); }

void CraftWindow::OnLockBtn() {
  Character& hero = *Character::Playing();
  ItemData::List lockable;
  for (const auto& stack : hero.inventory.items)
    if (stack.qty() > 0 && stack.itemRef() && stack.itemRef()->exchangeable()) lockable.push_back(stack);
  auto* search =
      windows().NewItemSearchWindow(lockable,
                                    ItemSearch{.selectedItems = hero.lockedItems(),
                                               .showLock = true,
                                               .hint = Language::GetString(LanguageLink::UI_LOCK_ITEMS_DESC)},
                                    object());
  if (!search) return;
  // The listener belongs to the search window and captures nothing of the smithy, so the choice is
  // saved even if the smithy has closed before. By then the hero may be gone as well, hence the
  // test of owner.
  search->DESTROYED.Add(search, [search](WindowsMain*) {
    auto* owner = Character::Playing();
    if (!search->changed || !owner) return;
    owner->lockedItems = search->GetSelectedItems();
    // Nobody waits for this answer; the hero's own list has already been replaced.
    CharacterDALC::instance().doSaveConfig(*owner).Forget();
  });
}

void CraftWindow::OnLeaving() {
  craftTradePanel->SaveSeen();
  if (craftTile) craftTile->UpdateText();
}

}  // namespace stelmaran
