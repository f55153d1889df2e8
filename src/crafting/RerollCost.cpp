/*
 * Shows and checks the price of the next reroll. After 2 rerolls, both the row and the check count
 * three times the recipe's items.
 */
#include "crafting/RerollCost.h"

#include "crafting/model/CraftBook.h"

namespace stelmaran {

bool RerollCost::LoadDetails(const ItemRef& item, int rerolls) {
  const CraftRerollRef* recipe = CraftBook::GetItemRerollRef(item);
  Show(recipe ? recipe->requiredItems : ItemData::List(), false, rerolls + 1);
  return recipe && recipe->RequirementsMet(rerolls);
}

}  // namespace stelmaran
