#pragma once
#include "crafting/CostRow.h"

namespace stelmaran {

// What the next reroll of a mount, an enchant or an augment takes.
//   <object name="costList" use="ui/craft/RerollCost"/>
class RerollCost : public CostRow {
 public:
  // Tells whether the hero can pay. Nobody can for an item without a recipe, and the row stays empty.
  bool LoadDetails(const ItemRef& item, int rerolls);
  COMPONENT(RerollCost, CostRow)
};

}  // namespace stelmaran
