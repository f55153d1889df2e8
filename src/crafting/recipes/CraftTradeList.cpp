/*
 * Fills a row of the trade list with the result, the ingredients and the craft button. Each
 * ingredient is compared with the hero's stock by itself, while the button depends on the trade as
 * a whole.
 */
#include "crafting/recipes/CraftTradeList.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "crafting/model/CraftRecipeRef.h"

namespace stelmaran {

void CraftTradeList::UpdateViewsHolder(CraftTradeRow& row) {
  const CraftTradeRef* trade = Data[row.itemIndex]->craftTradeRef;
  // An entry without a trade leaves the row as it was.
  if (!trade) return;
  row.result->SetItemData(trade->tradeRef.resultItem);
  row.slots->Show(trade->tradeRef.requiredItems, [](auto& required, ItemIcon& icon, engine::Text& quantity) {
    int owned = Character::Playing()->getItemQty(required.itemRef());
    bool lacking = owned < required.qty();
    icon.SetItemData(required, {.locked = lacking, .qty = owned});
    quantity.SetText(Util::NumberFormat(required.qty(), true, true));
    // The normal colour is set as well, so a text that was red before does not stay so.
    quantity.color = lacking ? engine::Color{1, 0, 0, 1} : engine::Color();
  });
  Util::SetButton(row.craftBtn.get(), trade->tradeRef.requirementsMet());
}

}  // namespace stelmaran
