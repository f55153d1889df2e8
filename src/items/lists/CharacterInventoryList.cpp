#include "items/lists/CharacterInventoryList.h"

#include "items/ItemRef.h"

namespace stelmaran {

void CharacterInventoryList::SetStacks(const ItemData::List& stacks, bool keepPosition) {
  StartList();
  engine::Vector2 position = offset();
  Rows rows;
  rows.reserve(stacks.size());
  for (const auto& stack : stacks) rows.push_back(std::make_shared<CharacterInventoryListItem>(stack));
  SetItems(std::move(rows));
  SetOffset({0, keepPosition ? std::clamp(position.y, 0.f, std::max(0.f, range().y)) : 0});
}

void CharacterInventoryList::Bind(ItemIcon& icon, const Row& row) {
  int type = row->itemData.itemRef() ? row->itemData.type() : ItemRef::ITEM_TYPE_NONE;
  if (type == ItemRef::ITEM_TYPE_EQUIPMENT || type == ItemRef::ITEM_TYPE_ARMORY)
    icon.SetEquipmentData(row->itemData);
  else
    icon.SetItemData(row->itemData);
}

}  // namespace stelmaran
