/*
 * Shows one ingredient by comparing the hero's stock with the quantity times a multiplier. The
 * outcome is kept in met, which also decides how faded the icon is and the colour of the amount.
 */
#include "crafting/ItemCraftTile.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"

namespace stelmaran {

void ItemCraftTile::LoadDetails(const ItemData& required, bool locked, float multiplier) {
  constexpr engine::Color RED{1, 0, 0, 1}, GREEN{0, 1, 0, 1};
  const ItemRef* item = required.itemRef();
  int owned = Character::Playing()->getItemQty(item);
  // Rounded to a whole number, not cut off: 3 at a multiplier of 1.25 is 3.75 and needs 4.
  int64_t needed = std::llrint(double(multiplier) * required.qty());
  met = locked || owned >= needed;

  // A tile can be loaded again for another item, and SetHidden below is called only to hide, so
  // the looks are reset before anything is set.
  itemIcon->ResetLooks();
  itemIcon->SetItemData(ItemData(item, owned), {.locked = locked});
  bool isFamiliar = item && item->itemType() == ItemRef::ITEM_TYPE_FAMILIAR;
  itemIcon->SetItemActionType(isFamiliar ? ItemActionBase::TYPE_VIEW : ItemActionBase::TYPE_NONE);
  itemIcon->setQty(locked ? 0 : owned, true);
  itemIcon->SetAlpha(met ? 1 : 0.5f);
  if (locked || (item && item->isHidden())) itemIcon->SetHidden(true, locked);

  auto amount =
      locked ? Language::GetString(LanguageLink::UI_QUESTION_MARK) : Util::QuantityFormat(std::abs(needed));
  qtyRequiredTxt->SetText(needed < 0 ? "+" + amount : amount);
  // A gain is tested first and is green whatever the hero owns: a needed of -3 shows a plus sign
  // and 3.
  qtyRequiredTxt->color = needed < 0 ? GREEN : met ? engine::Color() : RED;
}

}  // namespace stelmaran
