/*
 * Lets the player choose how many times to craft a recipe, and has the server do it. LoadDetails
 * sets the range from what the hero owns, a change of quantity redraws result and cost, and the
 * button or the forward action leads to DoItemTrade. ReceiveTrade settles the reply for the hero;
 * OnTraded shows the gains and closes the window.
 */
#include "crafting/recipes/ItemTradeWindow.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/analytics/AnalyticsTerms.h"
#include "core/util/Interface.h"
#include "crafting/model/CraftOutcome.h"
#include "crafting/model/CraftRecipeRef.h"
#include "crafting/recipes/RecipeRow.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/ItemScreens.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/areas/MerchantDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

void ReceiveTrade(const ServerObject& reply, const ItemData::List& cost) {
  Character& hero = *Character::Playing();
  CraftOutcome outcome(reply);
  outcome.GiveToHero();
  for (const auto& stack : outcome.removed) ItemScreens::RemoveFromList(stack);
  hero.checkTimerChanges(reply);
  outcome.Report(AnalyticsTerms::ECONOMY_TYPE_CRAFT_TRADE, CraftOutcome::EARNED, reply);
  auto spent = [&](int currency) {
    return ItemData::getItemRefQuantity(cost, CurrencyBook::Lookup(currency));
  };
  hero.analytics().adjustValue(AnalyticsHero::GOLD_SPENT, spent(CurrencyRef::CURRENCY_GOLD), true);
  hero.analytics().adjustValue(AnalyticsHero::CREDITS_SPENT, spent(CurrencyRef::CURRENCY_CREDITS), true);
}

}  // namespace

ItemTradeWindow* ItemTradeWindow::New(WindowGenerator& windows, const CraftTradeRef& trade,
                                      WindowPlace place) {
  return windows.OpenWith<ItemTradeWindow>(windows.ITEM, place,
                                           [&](auto& window) { window.LoadDetails(trade); });
}

// Divides what the hero owns by what one craft takes, rounds down and keeps the smallest: 7 owned
// of 3 needed gives 2, 10 of 2 gives 5, so the answer is 2. A stack of zero gives 0 instead of a
// division by zero, and an empty list is caught first because min needs at least one element.
int ItemTradeWindow::CalcMaxAmount(const ItemData::List& required) {
  auto affordable = [](const ItemData& stack) {
    return stack.qty() > 0 ? Character::Playing()->getItemQty(stack.itemRef()) / stack.qty() : 0;
  };
  return required.empty() ? 0 : std::ranges::min(required | std::views::transform(affordable));
}

void ItemTradeWindow::LoadDetails(const CraftTradeRef& trade) {
  recipe = &trade;
  itemNameTxt->SetText(trade.tradeRef.resultItem.itemRef()->coloredName());
  // Added before SetRange, so a change raised there already draws icon and cost, which LoadDetails
  // does nowhere else. ShowQty needs recipe to be set by then.
  quantity->CHANGE.Add(this, &ItemTradeWindow::ShowQty);
  quantity->SetRange(CalcMaxAmount(trade.tradeRef.requiredItems), 1);
  Util::SetButton(tradeBtn.get(), quantity->qty() > 0);
  SCROLL_IN_COMPLETE.Add(this, &ItemTradeWindow::CheckTutorial);
  ListenForForward([this] { OnTradeBtn(); });
  CreateWindow();
}

void ItemTradeWindow::ShowQty() {
  const ItemData& result = recipe->tradeRef.resultItem;
  // With nothing affordable the window still shows one craft; a result of 5 at quantity 3 shows
  // 15.
  int times = std::max(1, quantity->qty());
  itemIcon->SetItemData(result, {.qty = result.qty() * times});
  OfferView(*itemIcon);
  requiredPlaceholder->Show(recipe->tradeRef.requiredItems, false, times);
}

void ItemTradeWindow::CheckTutorial() {
  for (auto [before, step] : {std::pair{Tutorial::AUGMENTS_CRAFT_TRADE, Tutorial::AUGMENTS_TRADE},
                              {Tutorial::RUNES_CRAFT_TRADE, Tutorial::RUNES_TRADE}})
    if (TutorialManager::CanShow() && quantity->qty() > 0 && Character::Playing()->tutorial.GetState(before))
      tutorial |= TutorialManager::ShowStep(step, tradeBtn->object(),
                                            {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP,
                                                       .width = 250,
                                                       .position = {float(AppInfo::GetLeftOffset()), 0}}});
}

void ItemTradeWindow::OnTradeBtn() {
  int qty = quantity->qty();
  // The forward action calls this without the button, so a disabled button alone would not stop a
  // trade of 0.
  if (qty < 1) return;
  if (tutorial) return DoItemTrade(1);
  // The quantity is captured, so the amount confirmed is the amount sent.
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
         Language::GetString(LanguageLink::UI_TRADE_CONFIRM_COUNT, {Util::NumberFormat(qty)}, true),
         [this, qty] { DoItemTrade(qty); });
}

void ItemTradeWindow::DoItemTrade(int qty) {
  // The apply callback holds its own copy of the cost and not the window, so it needs nothing from
  // a window that may have closed.
  Ask(MerchantDALC::instance().doItemTrade(recipe->id, qty), [this](auto& reply) { OnTraded(reply); },
      {.apply = [cost = recipe->tradeRef.requiredItems](auto& reply) { ReceiveTrade(reply, cost); }});
}

void ItemTradeWindow::OnTraded(const ServerObject& reply) {
  // Only reads the gains; GiveToHero belongs to ReceiveTrade and must not run again for the same
  // reply.
  windows().ShowItems(CraftOutcome(reply).added, {.added = true});
  OnClose();
  if (!tutorial) return;
  windows().ClearAllWindows();
  Current::project().CheckTutorialChanges();
}

}  // namespace stelmaran
