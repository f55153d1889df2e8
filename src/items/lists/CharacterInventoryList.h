#pragma once
#include "items/icon/ItemGrid.h"

namespace stelmaran {

// Stacks of the hero, each with its own action, equipment with its marker. Its owner chooses them and their
// order.
//   <object name="itemList" use="ui/item/CharacterInventoryList" columns="5" size="260 200"/>
class CharacterInventoryList : public ItemGrid<ItemData> {
 public:
  void SetStacks(ItemData::List stacks, bool keepPosition = false);

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  COMPONENT(CharacterInventoryList, ItemGrid)
};

}  // namespace stelmaran
