#pragma once
#include "engine/text/Text.h"
#include "items/icon/ItemIcon.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// An ingredient: how many the hero has, and below that how many are needed, in red when he is short.
//   Layout::Open("ui/craft/ItemCraftTile", row)->Get<ItemCraftTile>()->LoadDetails(stack);
class ItemCraftTile : public engine::Component {
 public:
  // A locked one keeps its secret. A negative amount is a gain.
  void LoadDetails(const ItemData& required, bool locked = false, float multiplier = 1);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool requirementsMet() const { return met; }

 private:
  engine::Ref<ItemIcon> itemIcon;
  engine::Ref<engine::Text> qtyRequiredTxt;
  bool met = false;
  COMPONENT(ItemCraftTile, Component, itemIcon, qtyRequiredTxt)
};

}  // namespace stelmaran
