/*
 * Shows the schematics as rows that can be narrowed by rarity, ownership and search text. A new
 * rarity or search rebuilds the rows through CreateTiles, while a change of equipment or inventory
 * only refreshes the list. The tutorial step waits until the window has scrolled in. On leaving,
 * the schematics seen are stored and the familiar displays elsewhere are updated.
 */
#include "companions/fusion/FusionWindow.h"

#include "character/model/Character.h"
#include "companions/familiars/FamiliarsWindow.h"
#include "companions/model/FusionBook.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "items/model/equipment/Equipment.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

FusionWindow* FusionWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FusionWindow>(windows.FUSION, place);
}

void FusionWindow::LoadDetails() {
  topperTxt->SetText(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_FUSION));
  rarityDropdown->Offer(FusionBook::GetRarityCount);
  // Has to come before CreateTiles, which hands the list its rows.
  tradeList->InitList();
  CreateTiles();
  rarityDropdown->CHANGE.Add(this, &FusionWindow::CreateTiles);
  searchTxt->SEARCH.Add(this, &FusionWindow::CreateTiles);
  Character::Playing()->equipment->OnChange.Add(this, &FusionWindow::DoUpdate);
  Character::Playing()->AddListener(CharacterEvent::INVENTORY_CHANGE, this, &FusionWindow::DoUpdate);
  SCROLL_IN_COMPLETE.Add(this, &FusionWindow::CheckTutorial);
  CreateWindow();
}

bool FusionWindow::MatchesSearch(const ItemTradeRef& recipe) const {
  // A recipe is found by its result or by any one ingredient.
  auto matches = [this](const ItemData& stack) { return searchTxt->Matches(*stack.itemRef()); };
  return matches(recipe.resultItem) || std::ranges::any_of(recipe.requiredItems, matches);
}

void FusionWindow::CreateTiles() {
  auto fusions = FusionBook::Select([this](const FusionRef& fusion) {
    // Recipes whose result is unknown drop out first, because the search and the rows below use
    // the result without asking again.
    return fusion.tradeRef.resultItem.itemRef() && rarityDropdown->Admits(fusion) &&
           !(ownedCheckbox->isOn() && fusion.isLocked());
  });
  auto isOwned = [](const FusionRef* fusion) { return !fusion->isLocked(); };
  // Counted before the search is applied, so typing leaves the numbers alone. With 12 of 40 found
  // it reads 12/40, and with the owned box ticked 12/12.
  countTxt->SetText(Util::NumberFormat(std::ranges::count_if(fusions, isOwned)) + "/" +
                    Util::NumberFormat(fusions.size()));

  auto seen = Current::device().GetSeenSchematics(heroID());
  TradeList::Rows rows;
  for (auto* fusion :
       Util::SortVector(fusions, Util::ARRAY_DESCENDING, isOwned, &ItemRef::rarity, &ItemRef::id))
    if (MatchesSearch(fusion->tradeRef))
      rows.push_back(std::make_shared<TradeItem>(
          TradeItem{.fusion = fusion, .seen = seen.contains(fusion->tradeRef.resultItem.id())}));
  // Asked before the closing row is added, so that only real matches count.
  emptyTxt->object()->SetActive(rows.empty());
  TradeList::AddClosingRow(rows, LanguageLink::UI_FUSION_UNLOCKS_1, LanguageLink::UI_FUSION_UNLOCKS_2);
  tradeList->ShowRows(std::move(rows), false);
}

void FusionWindow::CheckTutorial() {
  constexpr int STEP = Tutorial::SCHEMATICS_FUSE_BUTTON;
  Tutorial& seen = Character::Playing()->tutorial;
  // Runs only once the earlier step has been seen and this one has not.
  if (!TutorialManager::CanShow() || !seen.GetState(Tutorial::SCHEMATICS_FUSION_BUTTON) ||
      seen.GetState(STEP))
    return;
  if (RecipeRow* row =
          tradeList->ScrollToResult(ItemRef::ITEM_TYPE_FAMILIAR, VariableBook::Get().tutorialBootyId)) {
    const FusionRef& fusion = *tradeList->Data[row->itemIndex]->fusion;
    // One answer steers three things: a recipe that can be fused now sets the list's tutorial flag
    // and the shadow, any other sets stageTrigger instead.
    bool payable = tradeList->tutorial = !fusion.craftLocked && fusion.tradeRef.requirementsMet();
    TutorialManager::ShowStep(STEP, row->craftBtn->object(),
                              {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP},
                               .stageTrigger = !payable,
                               .shadow = payable});
  }
  // Also marked when the row was not found, so the step is not tried again.
  seen.SetState(STEP);
  Current::project().CheckTutorialChanges();
}

void FusionWindow::OnLeaving() {
  // Stored only here. Rows rebuilt while the window is open still read the earlier set, so what is
  // new stays marked as new.
  Current::device().SetSeenSchematics(heroID(), tradeList->schematicsSeen);
  if (auto* collection = windows().GetDialogByClass<FamiliarsWindow>()) collection->UpdateText();
  FamiliarsWindow::UpdateMenuTile();
}

}  // namespace stelmaran
