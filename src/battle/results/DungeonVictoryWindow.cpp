/*
 * Announces a cleared dungeon with its loot and calls the given function once the window is left.
 * New opens the window bare, so LoadDetails has to follow with the contents.
 */
#include "battle/results/DungeonVictoryWindow.h"

#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DungeonVictoryWindow* DungeonVictoryWindow::New(WindowGenerator& windows, WindowPlace place) {
  // Only one such window may be open. The caller gets nullptr for a second and must check for it.
  if (windows.HasDialogByClass<DungeonVictoryWindow>()) return nullptr;
  return windows.OpenBare<DungeonVictoryWindow>(windows.VICTORY, place);
}

void DungeonVictoryWindow::LoadDetails(int type, const ItemData::List& items, bool isRerunnable,
                                       std::function<void()> onClose) {
  onCloseButton = std::move(onClose);
  VictoryWindow::LoadDetails({.type = type,
                              .items = items,
                              .shieldText = Language::GetString(LanguageLink::UI_CLEARED_DUNGEON),
                              .lootText = Language::GetString(LanguageLink::UI_LOOT_RECAP),
                              .closeText = Language::GetString(LanguageLink::UI_TOWN),
                              .isCloseRed = true,
                              .isRerunnable = isRerunnable});
  // In testing, a hero on autopilot needs nobody to press the button.
  if (AppInfo::TESTING && Character::Playing()->autoPilot) StartRoutine(AutoClose());
}

engine::Routine DungeonVictoryWindow::AutoClose() {
  // Waits a second, then for the results to be closeable, and leaves the way a player would.
  co_await engine::RealSeconds(1);
  while (!results->closeable()) co_await engine::NextFrame();
  OnClose();
}

void DungeonVictoryWindow::OnClose() {
  // The function is called only if Leave agrees, and it may be empty.
  if (Leave() && onCloseButton) onCloseButton();
}

}  // namespace stelmaran
