#pragma once
#include "battle/results/VictoryWindow.h"

namespace stelmaran {

// The end of a dungeon that was won, with all that it has brought. Its opener sets it up.
class DungeonVictoryWindow : public VictoryWindow {
 public:
  static DungeonVictoryWindow* New(WindowGenerator& windows,
                                   WindowPlace place = {});  // none while one is open
  // `onClose` runs when it closes, unless for a rerun.
  void LoadDetails(int type, const ItemData::List& items, bool isRerunnable, std::function<void()> onClose);
  void OnClose() override;

 private:
  engine::Routine AutoClose();

  std::function<void()> onCloseButton;
  COMPONENT(DungeonVictoryWindow, VictoryWindow)
};

}  // namespace stelmaran
