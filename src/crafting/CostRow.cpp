/*
 * Fills a row with one tile for each stack, opening tiles when there are too few and hiding the
 * surplus, so that later calls can use them again.
 */
#include "crafting/CostRow.h"

#include "engine/scene/Layout.h"

namespace stelmaran {

void CostRow::Show(const ItemData::List& stacks, bool locked, int times) {
  constexpr float TILE_WIDTH = 50;
  while (tiles.size() < stacks.size())
    tiles.push_back(engine::Layout::Open("ui/craft/ItemCraftTile", object())->Get<ItemCraftTile>());
  // Five stacks need 250, so a row 200 wide is scaled to 0.8; a row with room to spare stays at 1.
  float scale = std::min(1.f, object()->size().x / (TILE_WIDTH * std::max<size_t>(1, stacks.size())));
  object()->SetLocalScale({scale, scale, 1});
  for (size_t i = 0; i < tiles.size(); ++i) {
    tiles[i]->object()->SetActive(i < stacks.size());
    if (i < stacks.size()) tiles[i]->LoadDetails(stacks[i], locked, float(times));
  }
}

}  // namespace stelmaran
