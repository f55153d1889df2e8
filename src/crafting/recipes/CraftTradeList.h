#pragma once
#include "crafting/recipes/IngredientSlots.h"
#include "engine/ui/list/List.h"

namespace stelmaran {

class CraftTradeRef;

struct CraftTradeListItem {
  const CraftTradeRef* craftTradeRef = nullptr;
};

struct CraftTradeRow : engine::ViewsHolder {
  engine::Ref<ItemIcon> result;
  engine::Ref<IngredientSlots> slots;
  engine::Ref<engine::Button> craftBtn;
  MEMBERS(CraftTradeRow, (result, "ResultImg"), (slots, "Slots"), (craftBtn, "CraftBtn"))
};

// Trades only to be looked at: their buttons tell which can be paid, and do nothing.
class CraftTradeList : public engine::List<CraftTradeListItem, CraftTradeRow> {
  void OnFirstFrame() override { Start(); }
  void UpdateViewsHolder(CraftTradeRow& row) override;
  COMPONENT(CraftTradeList, List)
};

}  // namespace stelmaran
