#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The end of a dungeon that was won. Its opener sets it up.
class DungeonVictoryWindow : public WindowsMain {
  COMPONENT(DungeonVictoryWindow, WindowsMain)
};

}  // namespace stelmaran
