#pragma once
#include "items/icon/ItemIcon.h"

namespace stelmaran {

// A plainer ingredient than ItemCraftTile: a shortage only pales its background.
class CraftRequirementTile : public engine::Component {
 public:
  // ---- The game's own interface names these too, but nobody in the game calls them.
  void Setup(const ItemData& required);
  bool IsCraftable() const { return isCraftable; }  // the hero has enough, and at least one

 private:
  engine::Ref<ItemIcon> itemIcon;
  engine::Ref<engine::Text> txtRequiredQty;
  bool isCraftable = false;
  COMPONENT(CraftRequirementTile, Component, itemIcon, txtRequiredQty)
};

}  // namespace stelmaran
