#pragma once
#include "items/icon/ItemIcon.h"

namespace stelmaran {

class Runes;

// A slot in the window of the hero's runes. The runes that it offers know it, and their actions work for it.
class RuneTile : public ItemIcon {
 public:
  int slot = 0;
  engine::Event<const Runes&> INSERTED;  // with the runes as they were; its window animates what differs

  COMPONENT(RuneTile, ItemIcon)
};

// The same in the window of a saved set's runes.
class ArmoryRuneTile : public RuneTile {
  COMPONENT(ArmoryRuneTile, RuneTile)
};

}  // namespace stelmaran
