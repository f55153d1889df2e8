/*
 * Declares the window over the schematics, which ties the filter controls to a TradeList:
 * CreateTiles decides which rows there are, and the list shows them.
 */
#pragma once
#include "companions/RarityChoice.h"
#include "crafting/recipes/TradeList.h"
#include "engine/ui/Toggle.h"
#include "items/lists/ItemSearchField.h"

namespace stelmaran {

// The schematics, those that the hero has found first. Its list does the fusing.
class FusionWindow : public WindowsMain {
 public:
  static FusionWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void OnLeaving() override;
  void CreateTiles();
  bool MatchesSearch(const ItemTradeRef& recipe) const;
  // Leaves the filters, the order and the count as they are; CreateTiles works those out.
  void DoUpdate() { tradeList->Refresh(); }
  void CheckTutorial();

  Ref<Text> topperTxt, countTxt, emptyTxt;
  Ref<RarityChoice> rarityDropdown;
  Ref<engine::Toggle> ownedCheckbox;
  Ref<ItemSearchField> searchTxt;
  Ref<TradeList> tradeList;
  COMPONENT(FusionWindow, WindowsMain, topperTxt, countTxt, emptyTxt, rarityDropdown, ownedCheckbox,
            searchTxt, tradeList, CreateTiles)
};

}  // namespace stelmaran
