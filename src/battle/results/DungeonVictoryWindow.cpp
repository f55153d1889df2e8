#include "battle/results/DungeonVictoryWindow.h"

#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DungeonVictoryWindow* DungeonVictoryWindow::New(WindowGenerator& windows, WindowPlace place) {
  if (windows.HasDialogByClass<DungeonVictoryWindow>()) return nullptr;
  return windows.OpenBare<DungeonVictoryWindow>(windows.VICTORY, place);
}

void DungeonVictoryWindow::LoadDetails(int type, const ItemData::List& items, bool isRerunnable,
                                       std::function<void()> onClose) {
  onCloseButton = std::move(onClose);
  VictoryWindow::LoadDetails({.type = type,
                              .items = items,
                              .shieldText = Language::GetString("ui_cleared_dungeon"),
                              .lootText = Language::GetString("ui_loot_recap"),
                              .closeText = Language::GetString("ui_town"),
                              .isCloseRed = true,
                              .isRerunnable = isRerunnable});
  if (AppInfo::TESTING && Character::Playing()->autoPilot) StartRoutine(AutoClose());
}

engine::Routine DungeonVictoryWindow::AutoClose() {
  co_await engine::RealSeconds(1);
  while (!results->closeable()) co_await engine::NextFrame();
  OnClose();
}

void DungeonVictoryWindow::OnClose() {
  if (Leave() && onCloseButton) onCloseButton();
}

}  // namespace stelmaran
