/*
 * Pairs the children of two containers by position: with 5 places and 3 stacks, the first 3 pairs
 * are shown and filled, the last 2 hidden.
 */
#include "crafting/recipes/IngredientSlots.h"

namespace stelmaran {

void IngredientSlots::Show(const ItemData::List& stacks, const Fill& fill) {
  auto icons = ingredientsCont->childList(), texts = quantityCont->childList();
  for (size_t slot = 0; slot < icons.size(); ++slot) {
    bool used = slot < stacks.size();
    icons[slot]->SetActive(used);
    texts.at(slot)->SetActive(used);
    if (used) fill(stacks[slot], *icons[slot]->Get<ItemIcon>(), *texts[slot]->Get<engine::Text>());
  }
}

}  // namespace stelmaran
