/*
 * Fills a grid with stacks in the order given and picks for each icon the equipment or the plain
 * item display.
 */
#include "items/lists/CharacterInventoryList.h"

#include "items/model/ItemRef.h"

namespace stelmaran {

void CharacterInventoryList::SetStacks(ItemData::List stacks, bool keepPosition) {
  StartList();
  engine::Vector2 position = offset();
  SetModels(std::move(stacks));
  // A shorter list has a smaller range, so the old position is clamped to it.
  SetOffset({0, keepPosition ? std::clamp(position.y, 0.f, std::max(0.f, range().y)) : 0});
}

void CharacterInventoryList::Bind(ItemIcon& icon, const Row& row) {
  int type = row->itemRef() ? row->type() : ItemRef::ITEM_TYPE_NONE;
  if (type == ItemRef::ITEM_TYPE_EQUIPMENT || type == ItemRef::ITEM_TYPE_ARMORY)
    icon.SetEquipmentData(*row);
  else
    icon.SetItemData(*row);
}

}  // namespace stelmaran
