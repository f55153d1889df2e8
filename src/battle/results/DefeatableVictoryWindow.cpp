#include "battle/results/DefeatableVictoryWindow.h"

#include "data/language/Language.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DefeatableVictoryWindow* DefeatableVictoryWindow::New(WindowGenerator& windows, int type, bool isVictorious,
                                                      int64_t exp, int gold, const ItemData::List& items,
                                                      bool isRerunnable) {
  bool inDungeon = bool(Current::project().dungeon);
  return windows.Open<DefeatableVictoryWindow>(
      WindowGenerator::VICTORY, {},
      VictoryDetails{.type = type,
                     .exp = exp,
                     .gold = gold,
                     .items = items,
                     .shieldText = Language::GetString(isVictorious ? "battle_victory" : "battle_defeat"),
                     .lootText = inDungeon ? Language::GetString("ui_loot_recap") : "",
                     .closeText = Language::GetString("ui_town"),
                     .isVictorious = isVictorious,
                     .isCloseRed = true,
                     .isRerunnable = isRerunnable});
}

}  // namespace stelmaran
