/*
 * Fills two windows with bonuses, one a plain list and one with a countdown. In both, LoadDetails
 * hands the bonuses to the list before it calls CreateWindow. The timed one stores the time left
 * and the clock at opening, and works out the present remainder from these two.
 */
#include "ui/menu/modifiers/GameModifierWindows.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/motion/Clock.h"
#include "session/Project.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "ui/menu/modifiers/GameModifierList.h"

namespace stelmaran {

GameModifierListWindow* GameModifierListWindow::New(WindowGenerator& windows, const GameModifiers& modifiers,
                                                    WindowPlace place) {
  return windows.Open<GameModifierListWindow>(windows.GAME, place, modifiers);
}

void GameModifierListWindow::LoadDetails(const GameModifiers& modifiers) {
  gameModifierList->SetModifiers(modifiers);
  CreateWindow();
}

GameModifierTimeWindow* GameModifierTimeWindow::New(WindowGenerator& windows, const RunningBonus& bonus,
                                                    WindowPlace place) {
  return windows.Open<GameModifierTimeWindow>(windows.GAME, place, bonus);
}

void GameModifierTimeWindow::LoadDetails(const RunningBonus& bonus) {
  remaining = bonus.millisecondsRemaining;
  openedAt = engine::Clock::RealNow();
  sourceNameTxt->SetText(bonus.name);
  timeNameTxt->SetText(Language::GetString(LanguageLink::UI_TIME_REMAINING) + ":");
  bonusesNameTxt->SetText(Language::GetString(LanguageLink::UI_BONUSES) + ":");
  timeBar->SetMaxValueMilliseconds(bonus.millisecondsTotal);
  timeBar->SetCurrentValueMilliseconds(remaining);
  // Both handlers hang on the same event: the bonus's own, if it has one, and the one that closes
  // the window.
  if (bonus.onComplete) timeBar->COMPLETE.Add(this, bonus.onComplete);
  timeBar->COMPLETE.Add(this, &GameModifierTimeWindow::OnClose);
  PauseDungeon();
  gameModifierTimeList->SetModifiers(bonus.modifiers);
  CreateWindow();
  // A bonus with less than a millisecond left closes its window at once, though only after
  // CreateWindow has run.
  if (GetMillisecondsRemaining() < 1) OnClose();
}

int64_t GameModifierTimeWindow::GetMillisecondsRemaining() const {
  // The clock counts in seconds, hence the factor: 5000 left at opening and 2.5 seconds since then
  // give 2500. Past the end the result is negative.
  return int64_t(double(remaining) - (engine::Clock::RealNow() - openedAt) * 1000);
}

void GameModifierTimeWindow::DoDestroy() {
  // The handlers go before the base class takes the window down, so the bar can't call into it
  // afterwards.
  timeBar->COMPLETE.Clear();
  WindowsMain::DoDestroy();
}

}  // namespace stelmaran
