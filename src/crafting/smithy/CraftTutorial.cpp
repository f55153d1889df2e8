// The smithy's steps of the tutorial.
#include "character/model/Character.h"
#include "core/Util.h"
#include "crafting/smithy/CraftWindow.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

// Defers the check to the end of the frame, so that the selection change or the finished step that
// asked for it has run through first.
engine::Routine CraftWindow::CheckTutorialSoon() {
  co_await engine::FrameEnd();
  CheckTutorial();
}

// Every step shown this way starts another check from its callback, which is how one step leads to
// the next. The callback captures this window and may come after it has closed, hence WhileAlive.
void CraftWindow::PointAt(int step, Object* target) {
  TutorialManager::ShowStep(
      step, target,
      {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP},
       .alwaysCalledFunc = WhileAlive(this, [this] { StartRoutine(CheckTutorialSoon()); })});
}

void CraftWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return;
  // Whoever is on a tab has found it, and it would take no click.
  Tutorial& seen = Character::Playing()->tutorial;
  // Set before any step is chosen, so that CheckExchangeTutorial doesn't point at a tab that is
  // already open.
  if (currentTab == TAB_EXCHANGE) seen.SetState(Tutorial::CRAFT_EXCHANGE_TAB);
  // The condition matters: marked before REFORGE_CRAFT_BUTTON is seen, REFORGE_TAB would count as
  // done, and the step that points at the tab could never follow.
  if (currentTab == TAB_REFORGE && seen.GetState(Tutorial::REFORGE_CRAFT_BUTTON))
    seen.SetState(Tutorial::REFORGE_TAB);
  if (currentTab == TAB_UPGRADE) craftUpgradePanel->CheckTutorial();
  // The upgrade tab may just have put up a step of its own. Only one is shown per check, and the
  // exchange steps come before the lessons below.
  if (TutorialManager::IsShowing() || CheckExchangeTutorial()) return;

  auto follows = [&](int before, int step) { return seen.GetState(before) && !seen.GetState(step); };
  struct Lesson {
    int before, step, after, itemType, itemID;
  };
  // Gives a lesson only if its step is due and its recipe is listed, and says whether it did. Both
  // are tested before the tab changes, so a lesson that can't be given doesn't move the player.
  // The trade tab must be open before its panel points at anything, since a panel fills itself
  // only while shown.
  auto teach = [&](Lesson lesson) {
    auto [before, step, after, itemType, itemID] = lesson;
    if (!follows(before, step) || !craftTradePanel->Lists(itemType, itemID)) return false;
    SetTab(TAB_TRADE);
    craftTradePanel->CheckTutorial(itemType, itemID, step, after);
    return true;
  };
  const auto& variables = VariableBook::Get();
  // The augments get their turn only when the runes had nothing to teach, because || stops at the
  // first lesson given.
  if (teach({Tutorial::RUNES_CRAFT_BUTTON, Tutorial::RUNES_CRAFT_TRADE, Tutorial::RUNES_TRADE,
             ItemRef::ITEM_TYPE_CONSUMABLE, variables.tutorialRunesId}) ||
      teach({Tutorial::AUGMENTS_CRAFT_BUTTON, Tutorial::AUGMENTS_CRAFT_TRADE, Tutorial::AUGMENTS_TRADE,
             ItemRef::ITEM_TYPE_AUGMENT, variables.tutorialAugmentsId}))
    return;
  if (follows(Tutorial::REFORGE_CRAFT_BUTTON, Tutorial::REFORGE_TAB)) {
    PointAt(Tutorial::REFORGE_TAB, reforgeBtn->object());
  } else if (follows(Tutorial::REFORGE_TAB, Tutorial::REFORGE_ICON) && currentTab == TAB_REFORGE) {
    // With an empty list there is no icon to point at. The step then stays unseen and is tried
    // again at a later check.
    if (ItemIcon* first = craftReforgePanel->itemList->IconOf(0))
      PointAt(Tutorial::REFORGE_ICON, first->object());
  }
}

bool CraftWindow::CheckExchangeTutorial() {
  Tutorial& seen = Character::Playing()->tutorial;
  // This step is due from whichever other tab is open. The answer is true even when the steps are
  // skipped, which ends the caller's check as well.
  if (!seen.GetState(Tutorial::CRAFT_EXCHANGE_TAB)) {
    if (!TutorialManager::SkipExchangeSteps()) PointAt(Tutorial::CRAFT_EXCHANGE_TAB, exchangeTab->object());
    return true;
  }
  if (currentTab != TAB_EXCHANGE) return false;

  if (!seen.GetState(Tutorial::CRAFT_EXCHANGE_ITEMICON)) {
    if (TutorialManager::SkipExchangeSteps()) return true;
    // Else the click on it would keep back what it points at, and melt down all the rest.
    auto& spare = *craftExchangePanel->itemList;
    // Selection changes start the check again, so this clears only when something is selected; the
    // next check then has nothing left to clear.
    if (!spare.Selection().empty()) spare.SelectAll(false);
    // A random one of the least rare icons in view, so that the first item melted down is a cheap
    // one. With none in view it goes on to the test for the button.
    auto icons = ItemIcon::GetLowestRarityItems(spare.VisibleIcons());
    if (!icons.empty())
      return TutorialManager::ShowStep(Tutorial::CRAFT_EXCHANGE_ITEMICON,
                                       icons[Util::randomInt(0, int(icons.size()) - 1)]->object());
  }
  // The button's step waits for a different predecessor on a phone than elsewhere.
  int before =
      AppInfo::IsMobile() ? Tutorial::CRAFT_EXCHANGE_ITEMICON_MOBILE : Tutorial::CRAFT_EXCHANGE_ITEMICON;
  if (seen.GetState(Tutorial::CRAFT_EXCHANGE_BUTTON) || !seen.GetState(before)) return false;
  if (TutorialManager::SkipExchangeSteps()) return true;
  if (craftExchangePanel->itemList->Selection().empty()) return false;  // its button would be dead
  // Already set on mobile, where it was the condition. Elsewhere this closes the mobile step too,
  // so that it doesn't stay open beside its counterpart.
  seen.SetState(Tutorial::CRAFT_EXCHANGE_ITEMICON_MOBILE);
  return TutorialManager::ShowStep(Tutorial::CRAFT_EXCHANGE_BUTTON, craftExchangePanel->exchangeBtn->object(),
                                   {.save = true});
}

}  // namespace stelmaran
