/*
 * Sets the texts for a win or a defeat and opens the window with them.
 */
#include "battle/results/DefeatableVictoryWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DefeatableVictoryWindow* DefeatableVictoryWindow::New(WindowGenerator& windows, VictoryDetails details) {
  // Replaces whatever the caller put there, so isVictorious must be set beforehand. The loot's
  // heading is replaced only in a dungeon; elsewhere the caller's own stays.
  details.shieldText =
      Language::GetString(details.isVictorious ? LanguageLink::BATTLE_VICTORY : LanguageLink::BATTLE_DEFEAT);
  if (Current::project().dungeon) details.lootText = Language::GetString(LanguageLink::UI_LOOT_RECAP);
  details.closeText = Language::GetString(LanguageLink::UI_TOWN);
  details.isCloseRed = true;
  return windows.Open<DefeatableVictoryWindow>(WindowGenerator::VICTORY, {}, std::move(details));
}

}  // namespace stelmaran
