#pragma once
#include "engine/motion/Routine.h"
#include "net/ServerObject.h"

namespace stelmaran {

class Request;
class PaymentRef;

// One purchase for real money, on whatever platform: from the store's question, behind the loading screen,
// until the hero has what was paid for. When that doesn't come soon, the player may go on meanwhile, but what
// is paid for never counts as failed, or he would pay again. It outlives windows and may outlive the login,
// so it keeps ids and no records. With its hero gone it ends in silence; the server credits the purchase all
// the same, and what it can't know of yet is told at the hero's next login.
class Checkout : public engine::Mortal {
 public:
  static constexpr int CHECKS_MAX = 3, UNLIMITED = -1;  // of the inventory behind the screen, after the first
  static constexpr double CHECKS_DELAY = 2;             // seconds

  struct Outcome {
    bool success = false;
    int credits = 0;     // for the caller to add; an item is in the inventory already
    std::string reason;  // of the store, where it has one
  };
  using Done = std::function<void(const Outcome&)>;  // once, with its loading screen down

  static bool IsAvailable();     // on this platform
  static bool CheckAvailable();  // the same; tells the player if it isn't
  // Where it isn't, it fails at once, and so it does while another is paid for and not yet delivered. One
  // that still waits for its store hears nothing more.
  static void Start(const PaymentRef& payment, Done done, int rechecks = UNLIMITED);
  static bool CoversScreen();
  // An order that the hero has authorised when the server couldn't be told any more. To be called at a login.
  static void CompleteAuthorisedOrder();
  // The server has been told of a receipt that no purchase waits for. Shows what that brings; until then, or
  // until the next login, the product isn't sold. What an earlier run has told of has probably come before,
  // and is looked for only a few times.
  static void CheckLateDelivery(const std::string& product, bool toldBefore);
  // The hero's gold and credits after he has bought something for them. They may hold a late delivery, too.
  static void TakeTotals(const ServerObject& reply, int creditsSpent);

  Checkout(const PaymentRef& payment, Done done, int rechecks);

 private:
  using Road = void (Checkout::*)();
  static Road RoadOfPlatform();
  void PayInPhoneStore();
  void PayWithWallet();
  void PayThroughServer();
  void OnPurchaseProcessed(int code, const std::string& failureReason);
  void OnWalletResult(bool paid);
  void CompleteOrder();
  void OnPaymentSteamComplete(const ServerObject& reply);

  void CheckPurchase();
  void AwaitDelivery();
  engine::Routine LetPlayerGoOnLater();
  void LetPlayerGoOn();
  void DoInventoryCheck();
  void OnInventoryCheck(const ServerObject& reply);
  engine::Routine CheckAgain();
  int QtyHeld() const;

  std::string GameFields(int creditsChange) const;
  void DispatchPaymentFailed(const std::string& reason = "");
  void End(const Outcome& outcome);
  bool IsOpen() const;
  // A step for later, which is dropped once this purchase is over.
  template <class Step>
  auto Later(Step step) {
    return [this, alive = engine::Pulse(this), step](const auto& result) {
      if (alive && IsOpen()) step(result);
    };
  }
  int paymentNumber, type, credits;
  std::string productID, name, statType;
  int itemID = -1, itemType = -1, qtyBefore = 0;
  int rechecks;
  bool paid = false, covers = true;  // the screen
  engine::Pulse hero;
  Done done;
};

}  // namespace stelmaran
