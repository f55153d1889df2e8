#include "ui/menu/modifiers/GameModifierWindows.h"

#include "data/language/Language.h"
#include "engine/motion/Clock.h"
#include "session/Project.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "ui/menu/modifiers/GameModifierList.h"

namespace stelmaran {

GameModifierListWindow* GameModifierListWindow::New(WindowGenerator& windows, const GameModifiers& modifiers,
                                                    int layer) {
  return windows.Open<GameModifierListWindow>(windows.GAME, {.layer = layer}, modifiers);
}

void GameModifierListWindow::LoadDetails(const GameModifiers& modifiers) {
  gameModifierList->SetModifiers(modifiers);
  CreateWindow();
}

GameModifierTimeWindow* GameModifierTimeWindow::New(WindowGenerator& windows, const std::string& name,
                                                    int64_t millisecondsRemaining, int64_t millisecondsTotal,
                                                    const GameModifiers& modifiers, OnComplete onComplete,
                                                    int layer) {
  return windows.Open<GameModifierTimeWindow>(windows.GAME, {.layer = layer}, name, millisecondsRemaining,
                                              millisecondsTotal, modifiers, onComplete);
}

void GameModifierTimeWindow::LoadDetails(const std::string& name, int64_t millisecondsRemaining,
                                         int64_t millisecondsTotal, const GameModifiers& modifiers,
                                         OnComplete onComplete) {
  remaining = millisecondsRemaining;
  openedAt = engine::Clock::RealNow();
  sourceNameTxt->SetText(name);
  timeNameTxt->SetText(Language::GetString("ui_time_remaining") + ":");
  bonusesNameTxt->SetText(Language::GetString("ui_bonuses") + ":");
  timeBar->SetMaxValueMilliseconds(millisecondsTotal);
  timeBar->SetCurrentValueMilliseconds(millisecondsRemaining);
  if (onComplete) timeBar->COMPLETE.Add(this, std::move(onComplete));
  timeBar->COMPLETE.Add(this, &GameModifierTimeWindow::OnClose);
  PauseDungeon();
  gameModifierTimeList->SetModifiers(modifiers);
  CreateWindow();
  if (GetMillisecondsRemaining() < 1) OnClose();
}

int64_t GameModifierTimeWindow::GetMillisecondsRemaining() const {
  return int64_t(double(remaining) - (engine::Clock::RealNow() - openedAt) * 1000);
}

void GameModifierTimeWindow::DoDestroy() {
  timeBar->COMPLETE.Clear();
  WindowsMain::DoDestroy();
}

}  // namespace stelmaran
