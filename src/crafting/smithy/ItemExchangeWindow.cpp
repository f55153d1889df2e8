/*
 * Asks how many of a stack to melt down and has the server do it. LoadDetails keeps the item, the
 * button reads the quantity and asks for confirmation, and DoItemExchange sends the request. The
 * reply gives the hero the proceeds, reports them and shows them, and this window closes.
 */
#include "crafting/smithy/ItemExchangeWindow.h"

#include "core/Util.h"
#include "core/analytics/AnalyticsTerms.h"
#include "crafting/model/CraftOutcome.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/MerchantDALC.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ItemExchangeWindow* ItemExchangeWindow::New(WindowGenerator& windows, const ItemData& stack,
                                            WindowPlace place) {
  return windows.Open<ItemExchangeWindow>(windows.ITEM, place, stack);
}

void ItemExchangeWindow::LoadDetails(const ItemData& stack) {
  // Used right away and again for the request, so the stack must hold an item.
  item = stack.itemRef();
  itemNameTxt->SetText(item->coloredName());
  itemIcon->SetItemData(stack);
  itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  quantity->SetRange(stack.qty(), stack.qty());
  CreateWindow();
}

void ItemExchangeWindow::OnExchangeBtn() {
  // Read once, so that the number in the question is the number melted down.
  int qty = quantity->qty();
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
         Language::GetString(LanguageLink::UI_EXCHANGE_CONFIRM_COUNT, {Util::NumberFormat(qty)}),
         [this, qty] { DoItemExchange(qty); });
}

void ItemExchangeWindow::DoItemExchange(int qty) {
  // A quantity of 0 gets this far, past the prompt, and ends in an error message without a
  // request.
  if (qty < 1) return windows().ShowError(Language::GetString(LanguageLink::UI_BLANK_EXCHANGE));
  auto apply = [](const ServerObject& reply) {
    CraftOutcome outcome(reply);
    outcome.GiveToHero();
    outcome.Report(AnalyticsTerms::ECONOMY_TYPE_CRAFT_EXCHANGE, CraftOutcome::EARNED, reply);
    windows().ShowItems(outcome.added, {.added = true});
  };
  Ask(MerchantDALC::instance().doItemExchange({{item->id, item->itemType(), qty}}),
      [this](auto&) { OnClose(); }, {.apply = apply});
}

}  // namespace stelmaran
