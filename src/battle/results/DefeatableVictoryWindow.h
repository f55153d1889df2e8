#pragma once
#include "battle/results/VictoryWindow.h"

namespace stelmaran {

// The end of a battle or a dungeon that may have gone either way.
class DefeatableVictoryWindow : public VictoryWindow {
 public:
  static DefeatableVictoryWindow* New(WindowGenerator& windows, int type, bool isVictorious, int64_t exp,
                                      int gold, const ItemData::List& items, bool isRerunnable = false);

  COMPONENT(DefeatableVictoryWindow, VictoryWindow)
};

}  // namespace stelmaran
