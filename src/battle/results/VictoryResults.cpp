#include "battle/results/VictoryResults.h"

#include "battle/Battle.h"
#include "battle/results/BattleStatsWindow.h"
#include "battle/results/VictoryWindow.h"
#include "core/D.h"
#include "core/util/Interface.h"
#include "core/util/Saturating.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/ServerConstants.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

using namespace engine;

namespace {

std::string TextOr(const std::string& own, std::string_view link) {
  return own.empty() ? Language::GetString(link) : own;
}

}  // namespace

void VictoryResults::LoadDetails(VictoryWindow& window, const VictoryDetails& details) {
  victoryWindow = &window;
  battleStats = details.battleStats;
  viewerAttacks = details.viewerAttacks;
  isTutorializable = details.lootText.empty();
  lootNameTxt->SetText(TextOr(details.lootText, LanguageLink::UI_LOOT_FOUND));
  battleStatsBtn->object()->SetActive(!battleStats.empty());
  rerunBtn->object()->SetActive(details.isRerunnable);
  regroupBtn->object()->SetActive(details.type == Battle::TYPE_BRAWL);
  redCloseBtn->object()->SetActive(details.isCloseRed);
  greenCloseBtn->object()->SetActive(!details.isCloseRed);
  for (auto& button : {redCloseBtn, greenCloseBtn})
    button->object()->GetBelow<Text>(true)->SetText(TextOr(details.closeText, LanguageLink::UI_CLOSE));
  LEVELED_UP.Add(this, &VictoryResults::OnLevelUp);
  COUNTED.Add(this, &VictoryResults::OnCounted);
  LoadGains(details.type, details.exp, details.gold, details.items);
  SetClose(false);
}

ItemData::List VictoryResults::Sorted(ItemData::List loot) const {
  return ItemData::SortLoot(std::move(loot), &ItemData::type, &ItemData::rarity, &ItemData::total,
                            &ItemData::id);
}

// ---- the count

void VictoryResults::Animate(bool animate) {
  this->animate = animate;
  StartRoutine(Reveal());
}

Routine VictoryResults::Reveal() {
  if (animate) co_await RealSeconds(AppInfo::TESTING ? 1 / 3. : 1);
  SetClose(true);
  StartCounting(animate);
  if (animate) CheckTutorial();
}

void VictoryResults::OnLevelUp() {
  RefillEnergy();
  if (animate) CallLater("CheckTutorial", 0.3f);
}

// Whatever has become of the tutorial meanwhile.
void VictoryResults::OnCounted() {
  SetClose(true);
  victoryWindow->CallLater("OnResultsComplete", !animate || lessonDue() ? 1 : 0);
}

void VictoryResults::RefillEnergy() {
  using namespace ServerConstants;
  Current::project().requestRaw(CharacterDALC::instance().doUpdateEnergy(), [](const ServerObject& reply) {
    if (reply.Has(ERROR_CODE)) return D::Log(fmt::format("OnUpdateEnergy {}", reply.GetInt(ERROR_CODE)));
    Character& hero = *Character::Playing();
    int gained = Util::Difference(reply.GetInt(CHARACTER_CURRENT_ENERGY), hero.energy);
    if (gained > 0) hero.addItem({CurrencyBook::Lookup(CurrencyRef::CURRENCY_ENERGY), gained});
  });
}

// ---- the tutorial

bool VictoryResults::lessonDue() const {
  return levelUp && !Character::Playing()->tutorial.GetState(Tutorial::LEVEL_UP);
}

void VictoryResults::CheckTutorial() {
  if (!TutorialManager::CanShow() || victoryWindow->scrollingOut) return;
  if (lessonDue()) {
    SetClose(!awaitsLevelUp());
    if (!awaitsLevelUp() && !std::exchange(pointsAtStats, true)) StartRoutine(PointAtStatsBtn());
    return;
  }
  if (!isTutorializable) return;
  auto pointAt = [](int step, ItemIcon* icon, TutorialStep how) {
    return icon && TutorialManager::ShowStep(step, icon->object(), std::move(how));
  };
  auto icons = battleResultsList->VisibleIcons();
  if (pointAt(Tutorial::ITEM_EQUIP_ICON, ItemIcon::GetEquipmentTile(true, icons), {.save = true})) return;
  pointAt(Tutorial::ITEM_ABILITY_UPGRADE_ICON, ItemIcon::GetAbilityChangeTile(icons),
          {.stageTrigger = true, .shadow = false, .tween = false, .save = true});
}

Routine VictoryResults::PointAtStatsBtn() {
  co_await RealSeconds(0.3);
  bool onTop = Current::windows().GetLastDialog() == victoryWindow.get();
  if (!onTop || victoryWindow->scrollingIn || victoryWindow->scrollingOut || !statsBtn->running()) co_return;
  TutorialManager::ShowStep(Tutorial::LEVEL_UP, statsBtn->object(),
                            {.alwaysCalledFunc = WhileAlive(this, [this] { FixBtn(); }), .save = true});
}

// ---- the buttons

void VictoryResults::SetClose(bool enabled) {
  mayClose = enabled;
  for (auto& button : {redCloseBtn, greenCloseBtn, regroupBtn, rerunBtn, battleStatsBtn})
    Util::SetButton(button.get(), enabled, true);
}

void VictoryResults::OnCloseBtn() { victoryWindow->OnClose(); }

void VictoryResults::OnRerunBtn() { victoryWindow->OnCloseReRun(); }

void VictoryResults::OnRegropBtn() {
  Current::project().SetBrawlRejoin(true);
  OnCloseBtn();
}

// The auto-pilot would close the window behind them.
void VictoryResults::OnBattleStatsBtn() {
  Character::Playing()->autoPilot = false;
  Current::windows().NewBattleStatsWindow(battleStats, viewerAttacks);
}

}  // namespace stelmaran
