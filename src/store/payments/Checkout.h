#pragma once
#include "engine/motion/Routine.h"
#include "net/ServerObject.h"

namespace stelmaran {

class Request;
class PaymentRef;

// One purchase for real money, on whatever platform: from the store's question until the hero has what was
// paid for, all behind the loading screen. When that doesn't come soon, he is told that it is on its way, and
// finds it at a later login. It outlives windows and may outlive the login, so it keeps ids and no records.
class Checkout : public engine::Mortal {
 public:
  static constexpr int CHECKS_MAX = 3, UNLIMITED = -1;  // of the inventory, after the first
  static constexpr double CHECKS_DELAY = 2;             // seconds

  struct Outcome {
    bool success = false;
    int credits = 0;     // for the caller to add; an item is in the inventory already
    std::string reason;  // of the store, where it has one
  };
  using Done = std::function<void(const Outcome&)>;  // once, with its loading screen down

  static bool IsAvailable();     // on this platform
  static bool CheckAvailable();  // the same; tells the player if it isn't
  // Where it isn't, it fails at once. One that still waits for its store hears nothing more.
  static void Start(const PaymentRef& payment, Done done, int rechecks = UNLIMITED);
  static bool CoversScreen();
  static void TellPaymentPending();  // whoever has paid and sees nothing would pay again
  // An order that the hero has authorised when the server couldn't be told any more. To be called at a login.
  static void CompleteAuthorisedOrder();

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
  bool answered = false;  // by the wallet
  engine::Pulse hero;
  Done done;
};

}  // namespace stelmaran
