/*
 * Shows the recipes it is given, leaving out null entries and those that are old, not open or not
 * revealed. LoadDetails keeps the whole set and starts the list; CreateTiles picks from that set
 * at first and again whenever equipment, inventory or locked items change, so a recipe can appear
 * or drop out while the window is open.
 */
#include "crafting/recipes/CraftTradeWindow.h"

#include "character/model/Character.h"
#include "items/model/equipment/Equipment.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CraftTradeWindow* CraftTradeWindow::New(WindowGenerator& windows, const CraftBook::Trades& trades,
                                        WindowPlace place) {
  return windows.Open<CraftTradeWindow>(windows.CRAFT, place, trades);
}

void CraftTradeWindow::LoadDetails(const CraftBook::Trades& trades) {
  tradeRefs = trades;
  // Starts the list before CreateTiles hands it rows.
  tradeList->InitList();
  CreateTiles();
  Character& hero = *Character::Playing();
  hero.equipment->OnChange.Add(this, &CraftTradeWindow::CreateTiles);
  for (auto change : {CharacterEvent::INVENTORY_CHANGE, CharacterEvent::LOCKED_ITEMS_CHANGE})
    hero.AddListener(change, this, &CraftTradeWindow::CreateTiles);
  forceAnimation = true;
  CreateWindow();
}

// Nothing is new here: only the smithy counts what was seen.
void CraftTradeWindow::CreateTiles() {
  TradeList::Rows rows;
  for (auto* trade : tradeRefs)
    if (trade && !trade->isOld && trade->isOpen() && trade->isRevealed())
      rows.push_back(std::make_shared<TradeItem>(TradeItem{.trade = trade, .seen = true}));
  emptyTxt->object()->SetActive(rows.empty());
  tradeList->ShowRows(std::move(rows));
}

}  // namespace stelmaran
