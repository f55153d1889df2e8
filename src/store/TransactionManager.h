#pragma once
#include "core/Messenger.h"
#include "net/ServerObject.h"

namespace stelmaran {

class DialogWindow;
struct EventSalesShopEventRef;
struct EventSalesShopItemRef;
struct GuildShopRef;
class ItemRef;
struct PaymentData;
class ServiceRef;

// The one place through which the game buys things: it asks the player, then the server, and gives the hero
// what was bought.
class TransactionManager : public Messenger {
 public:
  static constexpr std::string_view PURCHASE_COMPLETE = "PURCHASE_COMPLETE", ADGOR_UPDATE = "ADGOR_UPDATE";
  static TransactionManager& instance();

  struct PurchaseObject {
    const ItemRef* itemRef = nullptr;
    int currencyID = 0, currencyCost = 0;  // of the whole quantity
    int qty = 1;
    std::string context;  // for the analytics
    std::string name;     // these two for callers with a callback of their own
    const ServiceRef* serviceRef = nullptr;
  };
  struct Confirmation {
    std::string context;
    int qty = 1;
    std::string text;                                      // else it names the item and its price
    std::function<void(const PurchaseObject&)> onConfirm;  // in place of the purchase
    std::optional<PurchaseObject> purchaseObject;
    const GuildShopRef* guildOffer = nullptr;  // is paid in honour
  };
  // Each confirmation buys what it shows, however many are open.
  DialogWindow* ConfirmItemPurchase(const ItemRef& item, Confirmation how);
  void DoItemPurchase(const PurchaseObject& purchase);

  void DoPaymentPurchase(const PaymentData& payment);  // for real money
  void ShowPaidFor(const ItemData::List& bought);      // once the hero has it

  // Shops that take a material.
  void DoFishingItemPurchase(int shopItemID, int qty);
  void DoEventSalesItemPurchase(const EventSalesShopEventRef& event, const EventSalesShopItemRef& offer,
                                int qty, int purchaseRemainingQty);

  void ForceUpdateConsumableModifier();  // asks which boosts still run

  engine::Event<bool> onTransactionComplete;  // whether it has succeeded

 private:
  static void CheckNFTWarning(bool isHeroBound, std::function<void()> then);
  void OnItemPurchase(const ServerObject& reply, const PurchaseObject& purchase);
  void ProcessItemPurchaseWithMaterials(const ServerObject& reply, std::string_view context);
  static void ShowCustomEventSalesCurrentyErrorMessage(const ServerObject& reply);
  bool Refused(const ServerObject& reply);
};

}  // namespace stelmaran
