// The smithy's steps of the tutorial.
#include "character/Character.h"
#include "core/Util.h"
#include "crafting/smithy/CraftWindow.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "net/Project.h"
#include "startup/GameData.h"
#include "ui/menu/TutorialManager.h"

namespace stelmaran {

namespace {

// A hero who has come this far has found out by himself.
bool SkipExchangeSteps(Character& hero) {
  constexpr int MOST_ZONES = 3;
  if (hero.zones.getZoneCompleteCount() <= MOST_ZONES) return false;
  for (int step : {Tutorial::CRAFT_DIALOG, Tutorial::CRAFT_BUTTON, Tutorial::CRAFT_EXCHANGE_TAB,
                   Tutorial::CRAFT_EXCHANGE_ITEMICON, Tutorial::CRAFT_EXCHANGE_ITEMICON_MOBILE,
                   Tutorial::CRAFT_EXCHANGE_BUTTON})
    hero.tutorial.SetState(step);
  GameData::instance().PROJECT->CheckTutorialChanges();
  return true;
}

}  // namespace

engine::Routine CraftWindow::CheckTutorialSoon() {
  co_await engine::FrameEnd();
  CheckTutorial();
}

void CraftWindow::PointAt(int step, Object* target) {
  TutorialManager::ShowStep(
      step, target,
      {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP},
       .alwaysCalledFunc = WhileAlive(this, [this] { StartRoutine(CheckTutorialSoon()); })});
}

void CraftWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return;
  if (currentTab == TAB_UPGRADE) craftUpgradePanel->CheckTutorial();
  if (TutorialManager::IsShowing() || CheckExchangeTutorial()) return;

  const Tutorial& seen = Character::Playing()->tutorial;
  auto follows = [&](int before, int step) { return seen.GetState(before) && !seen.GetState(step); };
  if (follows(Tutorial::RUNES_CRAFT_BUTTON, Tutorial::RUNES_CRAFT_TRADE)) {
    SetTab(TAB_TRADE);
    craftTradePanel->CheckTutorial(ItemRef::ITEM_TYPE_CONSUMABLE, VariableBook::Get().tutorialRunesId,
                                   Tutorial::RUNES_CRAFT_TRADE, Tutorial::RUNES_TRADE);
  } else if (follows(Tutorial::AUGMENTS_CRAFT_BUTTON, Tutorial::AUGMENTS_CRAFT_TRADE)) {
    SetTab(TAB_TRADE);
    craftTradePanel->CheckTutorial(ItemRef::ITEM_TYPE_AUGMENT, VariableBook::Get().tutorialAugmentsId,
                                   Tutorial::AUGMENTS_CRAFT_TRADE, Tutorial::AUGMENTS_TRADE);
  } else if (follows(Tutorial::REFORGE_CRAFT_BUTTON, Tutorial::REFORGE_TAB)) {
    PointAt(Tutorial::REFORGE_TAB, reforgeBtn->object());
  } else if (follows(Tutorial::REFORGE_TAB, Tutorial::REFORGE_ICON) && currentTab == TAB_REFORGE) {
    if (ItemIcon* first = craftReforgePanel->itemList->IconOf(0))
      PointAt(Tutorial::REFORGE_ICON, first->object());
  }
}

bool CraftWindow::CheckExchangeTutorial() {
  Character& hero = *Character::Playing();
  Tutorial& seen = hero.tutorial;
  if (!seen.GetState(Tutorial::CRAFT_EXCHANGE_TAB)) {
    if (!SkipExchangeSteps(hero)) PointAt(Tutorial::CRAFT_EXCHANGE_TAB, exchangeTab->object());
    return true;
  }
  if (currentTab != TAB_EXCHANGE) return false;

  if (!seen.GetState(Tutorial::CRAFT_EXCHANGE_ITEMICON)) {
    if (SkipExchangeSteps(hero)) return true;
    auto icons = ItemIcon::GetLowestRarityItems(craftExchangePanel->itemList->VisibleIcons());
    if (!icons.empty())
      return TutorialManager::ShowStep(Tutorial::CRAFT_EXCHANGE_ITEMICON,
                                       icons[Util::randomInt(0, int(icons.size()) - 1)]->object());
  }
  int before =
      AppInfo::IsMobile() ? Tutorial::CRAFT_EXCHANGE_ITEMICON_MOBILE : Tutorial::CRAFT_EXCHANGE_ITEMICON;
  if (seen.GetState(Tutorial::CRAFT_EXCHANGE_BUTTON) || !seen.GetState(before)) return false;
  if (SkipExchangeSteps(hero)) return true;
  if (craftExchangePanel->itemList->Selection().empty()) return false;  // its button would be dead
  seen.SetState(Tutorial::CRAFT_EXCHANGE_ITEMICON_MOBILE);
  return TutorialManager::ShowStep(Tutorial::CRAFT_EXCHANGE_BUTTON, craftExchangePanel->exchangeBtn->object(),
                                   {.save = true});
}

}  // namespace stelmaran
