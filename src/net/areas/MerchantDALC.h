/*
 * Packs purchases, crafting and payment steps into requests for two shops with separate action
 * numbers. Items that are bought, sold or exchanged in MerchantDALC take their keys from
 * ItemStack, while the other calls list their keys directly. Prices and remaining amounts come
 * from the caller and are passed on unchanged.
 */
#pragma once
#include "net/ItemStack.h"
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// Buys, sells and changes items for the game's currencies.
class MerchantDALC : public Area<MerchantDALC, ServerExtension::MERCHANT_DALC> {
 public:
  // Starts at 1, unlike the enum of EventSalesDALC, where ITEM_PURCHASE is 0. The same name
  // therefore means a different number in each class.
  enum {
    ITEM_PURCHASE = 1,
    ITEM_SELL,
    ITEM_CONTENTS,
    ITEM_UPGRADE,
    ITEM_EXCHANGE,
    ITEM_TRADE,
    ITEM_FUSION,
    ITEM_REFORGE,
    PAYMENT_STEAM_START,
    PAYMENT_STEAM_COMPLETE,
  };

  // The cost is the one that the player saw.
  Request doItemPurchase(const ItemStack& stack, int currencyID, int cost) {
    // toServerObject gives a fresh object, so adding the currency and cost leaves the stack itself
    // alone.
    return Send(ITEM_PURCHASE,
                stack.toServerObject().Put(Keys::CURRENCY_ID, currencyID).Put(Keys::CURRENCY_COST, cost));
  }
  Request doItemContents(int id, int type) {
    return Send(ITEM_CONTENTS, {{Keys::ITEM_ID, id}, {Keys::ITEM_TYPE, type}});
  }
  Request doItemUpgrade(int id, int type, int craftID) {
    return Send(ITEM_UPGRADE, {{Keys::ITEM_ID, id}, {Keys::ITEM_TYPE, type}, {Keys::CRAFT_ID, craftID}});
  }
  // Each stack becomes an object of its own and the list goes under one key, in the order given.
  // An empty vector still sends a request, with an empty list.
  Request doItemExchange(const std::vector<ItemStack>& items) {
    std::vector<ServerObject> list;
    for (auto& stack : items) list.push_back(stack.toServerObject());
    return Send(ITEM_EXCHANGE, {{Keys::ITEM_LIST, list}});
  }
  Request doItemTrade(int craftID, int qty) {
    return Send(ITEM_TRADE, {{Keys::CRAFT_ID, craftID}, {Keys::ITEM_QTY, qty}});
  }
  // The fusion's id travels under the general ITEM_ID key, without an item type.
  Request doItemFusion(int fusionID) { return Send(ITEM_FUSION, {{Keys::ITEM_ID, fusionID}}); }
  // Names both ends of the change by id and type: first the item given, then the one wanted.
  Request doItemReforge(int id, int type, int resultID, int resultType) {
    return Send(ITEM_REFORGE, {{Keys::ITEM_ID, id},
                               {Keys::ITEM_TYPE, type},
                               {Keys::ITEM_RESULT_ID, resultID},
                               {Keys::ITEM_RESULT_TYPE, resultType}});
  }

  // Begins a payment by id and description; doPaymentSteamComplete carries no id, so it does not
  // itself say which payment it ends.
  Request doPaymentSteamStart(int paymentID, const std::string& name) {
    return Send(PAYMENT_STEAM_START, {{Keys::PAYMENT_ID, paymentID}, {Keys::PAYMENT_DESC, name}});
  }
  Request doPaymentSteamComplete() { return Send(PAYMENT_STEAM_COMPLETE); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Request doItemSell(int id, int type, int qty) {
    // The braces fill ItemStack in the order id, type, quantity, so its fields must keep that
    // order.
    return Send(ITEM_SELL, ItemStack{id, type, qty}.toServerObject());
  }
};

// The shop of a timed sales event.
class EventSalesDALC : public Area<EventSalesDALC, ServerExtension::EVENT_SALES_DALC> {
 public:
  enum { ITEM_PURCHASE, EVENT_REMAINING_PURCHASES };

  // The remaining purchases are those that the player saw.
  Request doItemPurchase(int eventID, int itemID, int qty, int purchaseRemainingQty) {
    return Send(ITEM_PURCHASE, {{Keys::EVENT_ID, eventID},
                                {Keys::ITEM_ID, itemID},
                                {Keys::ITEM_QTY, qty},
                                {Keys::PURCHASE_REMAINING_QTY, purchaseRemainingQty}});
  }
  // Needs only the event id and names no single item.
  Request doEventRemainingPurchases(int eventID) {
    return Send(EVENT_REMAINING_PURCHASES, {{Keys::EVENT_ID, eventID}});
  }
};

}  // namespace stelmaran
