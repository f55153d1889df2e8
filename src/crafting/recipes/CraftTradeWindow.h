#pragma once
#include "crafting/model/CraftBook.h"
#include "crafting/recipes/TradeList.h"

namespace stelmaran {

// Some of the recipes: those of a crafter, those that take an item, or those that make one kind.
class CraftTradeWindow : public WindowsMain {
 public:
  static CraftTradeWindow* New(WindowGenerator& windows, const CraftBook::Trades& trades,
                               WindowPlace place = {});
  void LoadDetails(const CraftBook::Trades& trades);

 private:
  void CreateTiles();

  Ref<Text> emptyTxt;
  Ref<TradeList> tradeList;
  CraftBook::Trades tradeRefs;
  COMPONENT(CraftTradeWindow, WindowsMain, emptyTxt, tradeList)
};

}  // namespace stelmaran
