/*
 * Opens the victory window on the given layer, or returns null if one is already open.
 */
#include "battle/DungeonVictoryWindow.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DungeonVictoryWindow* WindowGenerator::NewDungeonVictoryWindow(int layer) {
  if (HasDialogByClass<DungeonVictoryWindow>()) return nullptr;
  return OpenBare<DungeonVictoryWindow>(VICTORY, {nullptr, {}, layer});
}

}  // namespace stelmaran
