#pragma once
#include "net/ItemStack.h"
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// Buys, sells and changes items for the game's currencies.
class MerchantDALC : public Area<MerchantDALC, ServerExtension::MERCHANT_DALC> {
 public:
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
  void doItemPurchase(int id, int type, int currencyID, int cost, int qty, const std::string& data = "") {
    ServerObject params{{Keys::ITEM_ID, id},
                        {Keys::ITEM_TYPE, type},
                        {Keys::ITEM_QTY, qty},
                        {Keys::CURRENCY_ID, currencyID},
                        {Keys::CURRENCY_COST, cost}};
    if (!data.empty()) params.Put(Keys::ITEM_DATA, data);
    Send(ITEM_PURCHASE, params);
  }
  void doItemSell(int id, int type, int qty) { Send(ITEM_SELL, ItemStack{id, type, qty}.toServerObject()); }
  void doItemContents(int id, int type) {
    Send(ITEM_CONTENTS, {{Keys::ITEM_ID, id}, {Keys::ITEM_TYPE, type}});
  }
  void doItemUpgrade(int id, int type, int craftID) {
    Send(ITEM_UPGRADE, {{Keys::ITEM_ID, id}, {Keys::ITEM_TYPE, type}, {Keys::CRAFT_ID, craftID}});
  }
  void doItemExchange(const std::vector<ItemStack>& items) {
    std::vector<ServerObject> list;
    for (auto& stack : items) list.push_back(stack.toServerObject());
    Send(ITEM_EXCHANGE, {{Keys::ITEM_LIST, list}});
  }
  void doItemTrade(int craftID, int qty) {
    Send(ITEM_TRADE, {{Keys::CRAFT_ID, craftID}, {Keys::ITEM_QTY, qty}});
  }
  void doItemFusion(int fusionID) { Send(ITEM_FUSION, {{Keys::ITEM_ID, fusionID}}); }
  void doItemReforge(int id, int type, int resultID, int resultType) {
    Send(ITEM_REFORGE, {{Keys::ITEM_ID, id},
                        {Keys::ITEM_TYPE, type},
                        {Keys::ITEM_RESULT_ID, resultID},
                        {Keys::ITEM_RESULT_TYPE, resultType}});
  }

  void doPaymentSteamStart(int paymentID, const std::string& name) {
    Send(PAYMENT_STEAM_START, {{Keys::PAYMENT_ID, paymentID}, {Keys::PAYMENT_DESC, name}});
  }
  void doPaymentSteamComplete() { Send(PAYMENT_STEAM_COMPLETE); }
};

// The shop of a timed sales event.
class EventSalesDALC : public Area<EventSalesDALC, ServerExtension::EVENT_SALES_DALC> {
 public:
  enum { ITEM_PURCHASE, EVENT_REMAINING_PURCHASES };

  // The remaining purchases are those that the player saw.
  void doItemPurchase(int eventID, int itemID, int qty, int purchaseRemainingQty) {
    Send(ITEM_PURCHASE, {{Keys::EVENT_ID, eventID},
                         {Keys::ITEM_ID, itemID},
                         {Keys::ITEM_QTY, qty},
                         {Keys::PURCHASE_REMAINING_QTY, purchaseRemainingQty}});
  }
  void doEventRemainingPurchases(int eventID) {
    Send(EVENT_REMAINING_PURCHASES, {{Keys::EVENT_ID, eventID}});
  }
};

}  // namespace stelmaran
