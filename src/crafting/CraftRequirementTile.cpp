/*
 * Compares how many of an item the hero has with the quantity required, and shows both on the
 * tile.
 */
#include "crafting/CraftRequirementTile.h"

#include "character/model/Character.h"
#include "core/Util.h"

namespace stelmaran {

void CraftRequirementTile::Setup(const ItemData& required) {
  int owned = Character::Playing()->getItemQty(required.itemRef());
  // A required quantity of 0 still asks for one: with none owned, 0 >= 1 fails.
  isCraftable = owned >= std::max(1, required.qty());
  itemIcon->SetItemData(required, {.locked = !isCraftable, .qty = owned});
  itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  txtRequiredQty->SetText(Util::NumberFormat(required.qty()));
}

}  // namespace stelmaran
