/*
 * Shows the current daily bonus with its remaining time, refreshes once a minute and opens the
 * details on a click.
 */
#include "store/daily/DailyBonusTile.h"

#include "startup/Current.h"
#include "store/model/DailyBonusBook.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/modifiers/GameModifierWindows.h"

namespace stelmaran {

namespace {
constexpr int64_t BONUS_DAY = 86'400'000;
}

// It looks again each minute, also while it is hidden.
void DailyBonusTile::LoadDetails(bool clickable) {
  constexpr float MINUTE = 60;
  GameTimeTile::LoadDetails(clickable);
  CallLater("DoUpdate", MINUTE, MINUTE);
  DoUpdate();
}

void DailyBonusTile::DoUpdate() {
  auto* bonus = DailyBonusBook::GetCurrentBonusRef();
  object()->SetActive(bonus);
  if (bonus) SetTime(double(bonus->GetMillisecondsRemaining()), BONUS_DAY);
  // The ID is stored and compared in one step, with -1 for no bonus, so the icon is set and CHANGE
  // raised only when the bonus differs from the last one shown.
  if (int id = bonus ? bonus->id : -1; std::exchange(shownID, id) == id) return;
  if (bonus) SetAsset(bonus->GetSpriteIcon());
  CHANGE.Raise();
}

void DailyBonusTile::OnTileClick() {
  GameTimeTile::OnTileClick();
  auto* today = DailyBonusBook::GetCurrentBonusRef();
  if (!today) return;
  auto& windows = Current::windows();
  // This stays empty when there is no next bonus. Otherwise it opens the next one with a full day
  // left and refreshes the tile; WhileAlive ties it to the tile, which it uses through this.
  std::function<void()> atMidnight;
  if (auto* next = DailyBonusBook::GetNextBonusRef())
    atMidnight = WhileAlive(this, [this, &windows, next] {
      windows.NewGameModifierTimeWindow(RunningBonus{next->name(), BONUS_DAY, BONUS_DAY, next->modifiers});
      DoUpdate();
    });
  windows.NewGameModifierTimeWindow(RunningBonus{.name = today->name(),
                                                 .millisecondsRemaining = today->GetMillisecondsRemaining(),
                                                 .millisecondsTotal = BONUS_DAY,
                                                 .modifiers = today->modifiers,
                                                 .onComplete = atMidnight});
}

}  // namespace stelmaran
