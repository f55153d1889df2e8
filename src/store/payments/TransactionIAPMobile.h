#pragma once
#include "engine/scene/Component.h"
#include "engine/system/PhoneStore.h"

namespace stelmaran {

// The one connection to the store of a phone. It outlives logins.
//
// The game server hears of a purchase only through its receipt, so none is confirmed before that has been
// reported, and none is reported twice. One that nobody waits for is reported as soon as its buyer plays;
// after a new start, when the store no longer tells who that was, as soon as anybody does.
class TransactionIAPMobile : public engine::Component {
 public:
  using Purchase = engine::PhoneStore::Purchase;
  // A pending one is paid for, but couldn't be reported yet. Until it is, its product isn't sold again.
  enum : int { INITIALIZE_FAILED, PURCHASE_SUCCESS, PURCHASE_FAILED, PURCHASE_PENDING };
  struct TransactionIAPMobileResult {
    int code = -1;
    std::string productID, failureReason;
  };
  using OnCompleted = std::function<void(const TransactionIAPMobileResult&)>;

  void InitializePurchasing(int attempts);  // once it is, this fetches the products that are new
  // The callback runs once. A success has been reported, with these fields, and is confirmed after it.
  void InitPurchaseProcess(const std::string& productID, std::string gameFields,
                           OnCompleted onPurchaseCompleted);
  static std::string FieldsOfProduct(const std::string& product);  // which analytics tell of it

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool IsInitialized() const { return initialized; }

 protected:
  void OnCreated() override;
  void OnFrame() override;

 private:
  struct Buyer {
    int hero;
    engine::Pulse login;  // in a later one nobody waits for the purchase
    std::string productID, gameFields;
    OnCompleted callback;
  };
  struct Unreported : Purchase {
    int hero = 0;  // the buyer's number; 0: unknown
  };

  void CheckForAdditionalProducts();
  void OnInitialized();
  void OnInitializeFailed(const std::string& reason);
  void ProcessPurchase(const Purchase& purchase);
  void OnPurchaseFailed(const std::string& productID, const std::string& reason);
  void Complete(int code, const std::string& failureReason = "");
  bool Report(const Unreported& purchase, const std::string& gameFields);

  bool initialized = false;
  int attemptsLeft = 0;
  std::optional<Buyer> buyer;
  std::vector<Unreported> unreported;
  std::set<std::string> reported;  // their transactions
  double nextReport = 0;

  COMPONENT(TransactionIAPMobile, Component)
};

}  // namespace stelmaran
