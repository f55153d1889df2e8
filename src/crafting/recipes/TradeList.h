#pragma once
#include "crafting/recipes/RecipeRow.h"
#include "items/model/AdvancedFilterSettings.h"
#include "items/model/ItemTradeRef.h"

namespace stelmaran {

class CraftTradeRef;
class FusionRef;

// A trade, a fusion, or without either the two lines that close a list.
struct TradeItem {
  const ItemTradeRef* tradeRef() const;

  const CraftTradeRef* trade = nullptr;
  const FusionRef* fusion = nullptr;
  bool seen = false;  // or its mark has been shown
  std::array<std::string, 2> unlocksText;
};

// The recipes of the smithy, of a crafter or of the cauldron. A trade's button asks how many; a fusion is
// sent from here. Its owner stores what the player has seen.
class TradeList : public engine::List<TradeItem, RecipeRow> {
 public:
  void InitList();
  void ShowRows(Rows rows, bool keepPosition = true);
  static void AddClosingRow(Rows& rows, std::string_view first,
                            std::string_view second);   // unless it is empty
  RecipeRow* ScrollToResult(int itemType, int itemID);  // none when no row makes it

  bool tutorial = false;                 // the next fusion asks nothing
  Switches schematicsSeen, recipesSeen;  // by the id of the result, and of the recipe

 private:
  void UpdateViewsHolder(RecipeRow& row) override;
  void MarkAsSeen(TradeItem& item, ItemIcon& result);
  void OnCraftBtn(Object* button);
  void ConfirmFusion(const FusionRef& fusion);
  void DoFusion(const FusionRef& fusion);

  COMPONENT(TradeList, List, OnCraftBtn)
};

}  // namespace stelmaran
