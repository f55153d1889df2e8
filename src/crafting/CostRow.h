#pragma once
#include "crafting/ItemCraftTile.h"

namespace stelmaran {

// What something takes, as a row of ingredients. It shrinks when they are more than it has room for.
class CostRow : public engine::Component {
 public:
  void Show(const ItemData::List& stacks, bool locked = false, int times = 1);
  void Clear() { Show({}); }

 private:
  std::vector<engine::Ref<ItemCraftTile>> tiles;
  COMPONENT(CostRow, Component)
};

}  // namespace stelmaran
