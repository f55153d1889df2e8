/*
 * Routes a press on a buy button to the right kind of purchase. Barter offers ask and pay by
 * themselves, items with payment data go to the checkout, and the rest are bought for a game
 * currency, normally after a confirmation. The order of the checks matters, as each branch returns
 * before the next.
 */
#include "character/model/Character.h"
#include "core/ErrorCode.h"
#include "items/actions/BarterOffer.h"
#include "items/actions/ItemActions.h"
#include "items/model/goods/CurrencyBook.h"
#include "social/model/guild/GuildShopRef.h"
#include "startup/Current.h"
#include "store/TransactionManager.h"
#include "store/payments/Checkout.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran::ItemActions {

void Buy(const Action& action) {
  const BaseModelData& row = *action->itemData;
  if (auto* offer = dynamic_cast<const BarterOffer*>(&row)) return offer->ConfirmPurchase(offer->qty());

  // Execute runs an action only when it has an item, so the reference is valid when the call comes
  // from there.
  const ItemRef& item = *row.itemRef();
  auto* ofGuild = dynamic_cast<const GuildShopRefModelData*>(&row);
  // A guild offer skips this check on the item.
  if (!ofGuild && !item.allowPurchase())
    return Current::windows().ShowErrorCode(ErrorCode::ALREADY_PURCHASED);
  auto& shop = TransactionManager::instance();
  // An item with payment data never reaches the currency purchase, even when the checkout is
  // unavailable.
  if (auto* payment = item.getPaymentData()) {
    if (Checkout::CheckAvailable()) shop.DoPaymentPurchase(*payment);
    return;
  }

  int qty = std::max(1, row.qty());
  Tutorial& tutorial = Character::Playing()->tutorial;
  // The confirmation is left out just once: after the tutorial has reached the shop tile and
  // before its confirm step is set.
  if (!tutorial.GetState(Tutorial::SHOP_ITEM_TILE) || tutorial.GetState(Tutorial::SHOP_ITEM_CONFIRM)) {
    shop.ConfirmItemPurchase(item, {.qty = qty, .guildOffer = ofGuild ? &ofGuild->guildShopRef : nullptr});
    return;
  }
  // The purchase that the tutorial leads to asks nothing.
  tutorial.SetState(Tutorial::SHOP_ITEM_CONFIRM);
  // Credits go before gold: an item that costs 10 credits and 500 gold is bought for credits. A
  // guild offer is paid in honor whatever the item costs, and -1 means that there is no price.
  int currency = ofGuild                  ? CurrencyRef::CURRENCY_HONOR
                 : item.costCredits() > 0 ? CurrencyRef::CURRENCY_CREDITS
                 : item.costGold() > 0    ? CurrencyRef::CURRENCY_GOLD
                                          : -1;
  shop.DoItemPurchase({&item, currency, item.getCost(currency, qty), qty});
}

}  // namespace stelmaran::ItemActions
