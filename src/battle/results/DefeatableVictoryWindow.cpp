#include "battle/results/DefeatableVictoryWindow.h"

#include "data/language/Language.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DefeatableVictoryWindow* DefeatableVictoryWindow::New(WindowGenerator& windows, VictoryDetails details) {
  details.shieldText = Language::GetString(details.isVictorious ? "battle_victory" : "battle_defeat");
  if (Current::project().dungeon) details.lootText = Language::GetString("ui_loot_recap");
  details.closeText = Language::GetString("ui_town");
  details.isCloseRed = true;
  return windows.Open<DefeatableVictoryWindow>(WindowGenerator::VICTORY, {}, std::move(details));
}

}  // namespace stelmaran
