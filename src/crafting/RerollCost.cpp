#include "crafting/RerollCost.h"

#include "crafting/CraftBook.h"
#include "crafting/ItemCraftTile.h"
#include "engine/scene/Layout.h"

namespace stelmaran {

bool RerollCost::LoadDetails(const ItemRef& item, int rerolls) {
  Clear();
  const CraftRerollRef* recipe = CraftBook::GetItemRerollRef(item);
  if (!recipe) return false;
  for (const auto& stack : recipe->requiredItems) {
    tiles.push_back(engine::Layout::Open("ui/craft/ItemCraftTile", object()));
    tiles.back()->Get<ItemCraftTile>()->LoadDetails(stack, false, float(rerolls) + 1);
  }
  return recipe->RequirementsMet(rerolls);
}

void RerollCost::Clear() {
  for (auto& tile : std::exchange(tiles, {})) tile->Destroy();
}

}  // namespace stelmaran
