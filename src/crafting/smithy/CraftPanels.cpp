/*
 * Fills the smithy's tabs for upgrading, reforging, exchanging and recipes. A change of search or
 * filter only sets updatePending; the next Show, or the next frame without a tutorial, then runs
 * DoUpdate, which reads the filter and has the tab's CreateTiles pick its items. The item tabs
 * pass their stacks through ShowStacks, which drops locked and filtered ones; the recipe tab fills
 * a TradeList and stores what was seen when it is hidden. Admits notes each refusal, so an empty
 * tab can say whether the filter emptied it.
 */
#include "crafting/smithy/CraftPanels.h"

#include "audio/PlaySoundLink.h"
#include "character/model/Character.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsTerms.h"
#include "core/util/Interface.h"
#include "crafting/model/CraftBook.h"
#include "crafting/model/CraftOutcome.h"
#include "crafting/smithy/ItemExchangeWindow.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "items/ItemScreens.h"
#include "items/filters/ItemFilterWindow.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/Equipment.h"
#include "net/areas/MerchantDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

// Listing it also takes back the types that the armory has given it.
ItemData::List OwnedEquipment(auto condition) {
  ItemData::List stacks;
  for (auto* stack : Character::Playing()->inventory.GetItemsByType(ItemRef::ITEM_TYPE_EQUIPMENT))
    if (condition(*stack->itemRef())) stacks.push_back(*stack);
  return ItemData::SortLoot(std::move(stacks), &ItemData::rarity, &ItemData::total, &ItemData::tier,
                            &ItemData::id);
}

bool IsWornAnywhere(const Character& hero, const ItemRef& item) {
  auto* gear = dynamic_cast<const EquipmentRef*>(&item);
  return gear &&
         (hero.equipment->getEquipmentCount(gear) > 0 || (hero.armory && hero.armory->IsEquipped(gear)));
}

}  // namespace

// ---- all tabs

void CraftPanel::OnCreated() {
  if (searchTxt) searchTxt->SEARCH.Add(this, [this] { updatePending = true; });
}

void CraftPanel::Show() {
  object()->SetActive(true);
  // Unlike OnFrame this does not wait for the tutorial, so a pending change is drawn as the tab
  // opens.
  if (updatePending) DoUpdate();
}

// The tutorial may be pointing at a cell.
void CraftPanel::OnFrame() {
  if (updatePending && !TutorialManager::IsShowing()) DoUpdate();
}

void CraftPanel::DoUpdate() {
  // Without a hero the flag stays set, and the update is tried again.
  if (!Character::Playing()) return;
  // Cleared before the drawing, so a change made during it brings another update.
  updatePending = false;
  ReadFilter();
  CreateTiles();
}

void CraftPanel::ReadFilter() {
  // Admits dereferences the filter, so this must run before it; the flag reset below then speaks
  // of the current pass alone.
  filter.emplace(filterList());
  hasFilteredItems = false;
}

bool CraftPanel::Admits(const ItemRef& item) {
  // Call this last among the conditions: a refusal sticks in hasFilteredItems, so an item ruled
  // out anyway would make ExplainEmpty blame the filter.
  bool admitted = !filter->Hides(item) && (!searchTxt || searchTxt->Matches(item));
  hasFilteredItems |= !admitted;
  return admitted;
}

void CraftPanel::ExplainEmpty(Text& text, std::string_view ifFiltered, std::string_view otherwise) const {
  text.SetText(Language::GetString(hasFilteredItems ? ifFiltered : otherwise));
}

void CraftPanel::OnFilterBtn() {
  if (auto* window = ItemFilterWindow::Open(Current::windows(), filterList(), {}))
    window->OnEventClose.Add(this, [this] { updatePending = true; });
}

void CraftGridPanel::ShowStacks(ItemData::List stacks, int action, std::string_view ifEmpty) {
  // A locked stack never reaches Admits and so does not count as filtered: with 2 locked stacks
  // and no others, the text is ifEmpty.
  std::erase_if(stacks, [this](const ItemData& stack) {
    return Character::Playing()->getItemLocked(stack.itemRef()) || !Admits(*stack.itemRef());
  });
  itemList->SetStacks(stacks, action);
  ExplainEmpty(*itemList->emptyText, LanguageLink::UI_NO_FILTERED_ITEMS, ifEmpty);
}

// ---- upgrading and reforging

void CraftUpgradePanel::CreateTiles() {
  ShowStacks(OwnedEquipment([](const ItemRef& item) { return item.hasUpgrade(); }),
             ItemActionBase::TYPE_UPGRADE, LanguageLink::UI_NO_UPGRADE_ITEMS);
}

void CraftUpgradePanel::CheckTutorial() {
  auto icons = itemList->VisibleIcons();
  // Keeps icons that compare as "E" and carry the mark that CraftList sets on stacks that can be
  // upgraded.
  std::erase_if(icons, [](ItemIcon* icon) { return icon->GetComparison() != "E" || !icon->GetNotify(); });
  if (icons.empty()) return;
  TutorialManager::ShowStep(Tutorial::CRAFT_UPGRADE_ICON,
                            icons[Util::randomInt(0, int(icons.size()) - 1)]->object(),
                            {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP}, .save = true});
}

void CraftReforgePanel::CreateTiles() {
  ShowStacks(OwnedEquipment([](const ItemRef& item) { return !item.getReforgeableItems().empty(); }),
             ItemActionBase::TYPE_REFORGE, LanguageLink::UI_NO_REFORGE_ITEMS);
}

// ---- exchanging

void CraftExchangePanel::OnCreated() {
  CraftGridPanel::OnCreated();
  itemList->SELECTION_CHANGE.Add(this, &CraftExchangePanel::UpdateButtons);
}

void CraftExchangePanel::CreateTiles() {
  const Character& hero = *Character::Playing();
  ItemData::List spare;
  std::set<const ItemRef*> offered;
  for (const auto& stack : hero.inventory.items) {
    const ItemRef* item = stack.itemRef();
    if (!item || item->isNFT() || !item->exchangeable()) continue;
    // The bool counts as 1: of 3 owned and worn, 2 are offered; of 1, none.
    int qty = stack.qty() - IsWornAnywhere(hero, *item);
    // Quantity is checked first, so a stack with nothing to spare does not keep out a later stack
    // of the same item.
    if (qty > 0 && offered.insert(item).second) spare.emplace_back(item, qty);
  }
  ShowStacks(ItemData::SortLoot(std::move(spare), &ItemData::typeInverse, &ItemData::rarity, &ItemData::total,
                                &ItemData::id),
             ItemActionBase::TYPE_SELECT, LanguageLink::UI_NO_EXCHANGE_ITEMS);
  // SetStacks raises no SELECTION_CHANGE, so the buttons are set here.
  UpdateButtons();
}

void CraftExchangePanel::UpdateButtons() {
  // Selected stacks out of view count too. With 4 rows, 0 selected leaves only allBtn enabled, 4
  // selected only the other two; an empty list disables all three.
  auto selected = std::ssize(itemList->Selection());
  Util::SetButton(exchangeBtn.get(), selected > 0);
  Util::SetButton(noneBtn.get(), selected > 0);
  Util::SetButton(allBtn.get(), selected < itemList->Data.Count());
}

void CraftExchangePanel::OnSelectBtn(Object* button) { itemList->SelectAll(button == allBtn->object()); }

void CraftExchangePanel::OnExchangeBtn() {
  // Takes only what is in view, so this can be empty though the button is enabled. One stack of
  // several goes to a window of its own; otherwise whole stacks are given, so 5 and 3 make 8.
  auto stacks = itemList->SelectionInView();
  if (stacks.empty())
    Current::windows().ShowError(Language::GetString(LanguageLink::UI_BLANK_EXCHANGE));
  else if (stacks.size() == 1 && stacks[0].qty() > 1)
    Current::windows().NewItemExchangeWindow(stacks[0]);
  else
    ItemScreens::Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_EXCHANGE_CONFIRM, "",
                         WhileAlive(this, [stacks] { DoItemExchange(stacks); }));
}

void CraftExchangePanel::DoItemExchange(const ItemData::List& stacks) {
  std::vector<ItemStack> given;
  for (const auto& stack : stacks) given.push_back({stack.id(), stack.type(), stack.qty()});
  // The reply is handled without the panel, which may be gone by then.
  Current::project().request(MerchantDALC::instance().doItemExchange(given), [](const ServerObject& reply) {
    CraftOutcome outcome(reply);
    outcome.GiveToHero();
    outcome.Report(AnalyticsTerms::ECONOMY_TYPE_CRAFT_EXCHANGE, CraftOutcome::SPENT, reply);
    Current::windows().ShowItems(outcome.added, {.added = true});
    PlaySoundLink("exchange");
  });
}

// ---- recipes

void CraftTradePanel::CreateTiles() {
  tradeList->InitList();
  // These are the stored marks, not the list's own, so a recipe first drawn since the last
  // SaveSeen still counts as new after a refill.
  auto seen = Current::device().GetSeenRecipes(heroID());
  TradeList::Rows rows;
  for (auto* trade : CraftBook::availableCraftRecipes())
    if (Admits(*trade->tradeRef.resultItem.itemRef()))
      rows.push_back(
          std::make_shared<TradeItem>(TradeItem{.trade = trade, .seen = seen.contains(trade->id)}));
  descTxt->object()->SetActive(rows.empty());
  ExplainEmpty(*descTxt, LanguageLink::UI_NO_FILTERED_RECIPES, LanguageLink::UI_NO_TRADE_RECIPES);
  TradeList::AddClosingRow(rows, LanguageLink::UI_TRADE_UNLOCKS_1, LanguageLink::UI_TRADE_UNLOCKS_2);
  tradeList->ShowRows(std::move(rows));
}

void CraftTradePanel::SaveSeen() const {
  // Before the list is started recipesSeen is empty, and saving it would wipe the stored marks.
  if (tradeList->isStarted()) Current::device().SetSeenRecipes(heroID(), tradeList->recipesSeen);
}

void CraftTradePanel::Hide() {
  // Checked before the base hides the panel; one already hidden saves nothing.
  if (object()->activeSelf()) SaveSeen();
  CraftPanel::Hide();
}

bool CraftTradePanel::Lists(int itemType, int itemID) {
  // Reads the filter itself, as no update may have done so yet.
  ReadFilter();
  return std::ranges::any_of(CraftBook::availableCraftRecipes(), [&](auto* trade) {
    auto& made = trade->tradeRef.resultItem;
    return made.type() == itemType && made.id() == itemID && Admits(*made.itemRef());
  });
}

void CraftTradePanel::CheckTutorial(int itemType, int itemID, int step, int stepAfter) {
  RecipeRow* row = tradeList->ScrollToResult(itemType, itemID);
  if (!row) return;
  TutorialStep shown{.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP,
                               .width = 250,
                               .position = {float(AppInfo::GetLeftOffset()), 0}},
                     .save = true};
  if (!tradeList->Data[row->itemIndex]->tradeRef()->requirementsMet()) {
    // RecipeRow disables the button when the hero cannot pay, so stepAfter is recorded now and not
    // left to a press.
    Character::Playing()->tutorial.SetState(stepAfter);
    shown.stageTrigger = true;
    shown.shadow = false;
  }
  TutorialManager::ShowStep(step, row->craftBtn->object(), shown);
}

}  // namespace stelmaran
