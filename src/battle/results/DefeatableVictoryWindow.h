#pragma once
#include "battle/results/VictoryWindow.h"

namespace stelmaran {

// The end of a battle or a dungeon that may have gone either way.
class DefeatableVictoryWindow : public VictoryWindow {
 public:
  static DefeatableVictoryWindow* New(WindowGenerator& windows,
                                      VictoryDetails details);  // with its own texts

  COMPONENT(DefeatableVictoryWindow, VictoryWindow)
};

}  // namespace stelmaran
