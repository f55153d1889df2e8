/*
 * Buys products through the phone's store and sees to it that a receipt is reported before it is
 * confirmed. InitPurchaseProcess notes the buyer and asks the store, which answers through the
 * events bound in OnCreated. ProcessPurchase reports the receipt or queues it in `unreported`, and
 * Complete gives the buyer the result. OnFrame works through the queue while somebody plays.
 */
#include "store/payments/TransactionIAPMobile.h"

#include "character/model/Character.h"
#include "core/D.h"
#include "core/analytics/PembroltAnalytics.h"
#include "engine/motion/Clock.h"
#include "store/model/PaymentBook.h"
#include "store/payments/Checkout.h"

namespace stelmaran {

using engine::PhoneStore;

namespace {

constexpr double REPORT_AGAIN_SECONDS = 10;

void LogStoreFlow(std::string_view step) {
  D::Log(D::ALL, fmt::format("TransactionIAPMobileFlow - {}", step));
}
void LogStoreFault(std::string_view step) {
  D::LogError(D::ALL, fmt::format("TransactionIAPMobileFlow - {}", step));
}

// The set drops products that several payments share, and payments without a product id are left
// out.
PhoneStore::Products ProductsOfBook() {
  std::set<std::string> products;
  for (auto* payment : PaymentBook::GetPaymentData(-1))
    if (auto product = payment->paymentRef->productID(); !product.empty()) products.insert(product);
  return {products.begin(), products.end()};
}

}  // namespace

std::string TransactionIAPMobile::FieldsOfProduct(const std::string& product) {
  for (auto* payment : PaymentBook::GetPaymentData(-1))
    if (auto* offer = payment->paymentRef; offer->productID() == product)
      return PembroltAnalytics::getPaymentGameFields(
          {.hard_currency_change = offer->credits, .type = offer->getPaymentStatType()});
  // A product that the book doesn't hold is reported with its own id as the type and no credits
  // given.
  return PembroltAnalytics::getPaymentGameFields({.type = product});
}

void TransactionIAPMobile::OnCreated() {
  auto& store = PhoneStore::Get();
  store.started.Add(this, &TransactionIAPMobile::OnInitialized);
  store.startFailed.Add(this, &TransactionIAPMobile::OnInitializeFailed);
  store.purchased.Add(this, &TransactionIAPMobile::ProcessPurchase);
  store.purchaseFailed.Add(this, &TransactionIAPMobile::OnPurchaseFailed);
}

// ---- the start

void TransactionIAPMobile::InitializePurchasing(int attempts) {
  LogStoreFlow("InitializePurchasing Attempt");
  attemptsLeft = attempts;
  // A store that has started isn't started again; only products it doesn't know yet are fetched.
  if (initialized) return CheckForAdditionalProducts();
  auto products = ProductsOfBook();
  LogStoreFlow(fmt::format("Adding Items Count: {}", products.size()));
  PhoneStore::Get().Start(products);
}

void TransactionIAPMobile::OnInitialized() {
  D::Log(D::ALL, "TransactionIAPMobileFlow OnInitialized PASS");
  initialized = true;
}

void TransactionIAPMobile::OnInitializeFailed(const std::string& reason) {
  LogStoreFlow(fmt::format("InitializationFailureReason: {} => attempts: {}", reason, attemptsLeft));
  Complete(INITIALIZE_FAILED, "Initialization failed");
  // Each failure uses up one attempt: a call with 3 starts the store with 3, 2 and 1 left and
  // stops at 0.
  if (--attemptsLeft > 0) InitializePurchasing(attemptsLeft);
}

void TransactionIAPMobile::CheckForAdditionalProducts() {
  auto missing = ProductsOfBook();
  std::erase_if(missing, [](auto& product) { return PhoneStore::Get().Knows(product); });
  if (missing.empty()) return;
  PhoneStore::Get().Fetch(missing, [](bool success) {
    success ? LogStoreFlow("[OnProductsFetched] Payments Added Succesfully")
            : LogStoreFault("[OnProductsFetched] Failed to add extra payments");
  });
}

// ---- purchases

void TransactionIAPMobile::InitPurchaseProcess(const std::string& productID, std::string gameFields,
                                               OnCompleted onPurchaseCompleted) {
  auto* hero = Character::Playing();
  // Stored before the checks below, because Complete finds the callback in it.
  buyer =
      Buyer{hero->id, engine::Pulse(hero), productID, std::move(gameFields), std::move(onPurchaseCompleted)};
  if (!initialized) {
    LogStoreFault("Buy FAIL. Not initialized.");
    return Complete(PURCHASE_FAILED, "Initialization failed");
  }
  if (!PhoneStore::Get().Sells(productID)) {
    LogStoreFault(
        "BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase");
    return Complete(PURCHASE_FAILED, "Product not available");
  }
  // This product is already paid for and waits in the queue, so the answer is pending and the
  // store isn't asked to charge again.
  if (std::ranges::count(unreported, productID, &Purchase::product)) return Complete(PURCHASE_PENDING);
  LogStoreFlow("Purchasing product " + productID);
  PhoneStore::Get().Buy(productID);
}

void TransactionIAPMobile::ProcessPurchase(const Purchase& purchase) {
  LogStoreFlow("PurchaseProcessingResult " + purchase.product);
  // The store may deliver a transaction more than once. A reported one only needs its confirmation
  // again; a queued one is left to OnFrame.
  if (reported.contains(purchase.transaction)) return PhoneStore::Get().Confirm(purchase);
  if (std::ranges::count(unreported, purchase.transaction, &Purchase::transaction)) return;

  // A restored purchase, or one of another product, isn't what the buyer waits for. It is queued
  // with hero 0, so whoever plays may report it.
  bool awaited = buyer && !purchase.restored && buyer->productID == purchase.product;
  Unreported receipt{purchase, awaited ? buyer->hero : 0};
  if (awaited && buyer->login && Report(receipt, buyer->gameFields)) {
    Complete(PURCHASE_SUCCESS);
    return PhoneStore::Get().Confirm(purchase);
  }
  // Not confirmed yet; OnFrame does that once a report succeeds.
  unreported.push_back(receipt);
  if (awaited) Complete(PURCHASE_PENDING);
}

void TransactionIAPMobile::OnPurchaseFailed(const std::string& productID, const std::string& reason) {
  LogStoreFault(
      fmt::format("OnPurchaseFailed: FAIL. Product: '{}', PurchaseFailureReason: {}", productID, reason));
  if (buyer && buyer->productID == productID) Complete(PURCHASE_FAILED, reason);
}

void TransactionIAPMobile::Complete(int code, const std::string& failureReason) {
  // Emptied before the callback runs, so the callback can't run twice and may start a new purchase
  // without losing its buyer.
  auto served = std::exchange(buyer, std::nullopt);
  if (!served) return;
  // An exception must not get out, or ProcessPurchase would never reach its Confirm.
  try {
    served->callback({code, served->productID, failureReason});
  } catch (const std::exception& error) {
    LogStoreFault(error.what());
  }
}

bool TransactionIAPMobile::Report(const Unreported& purchase, const std::string& gameFields) {
  auto* playing = Character::Playing();
  // A receipt of hero 7 isn't tracked while hero 8 plays; one of hero 0 passes for either. The
  // transaction is noted only after tracking has succeeded.
  if (!playing || (purchase.hero && purchase.hero != playing->id) ||
      !PembroltAnalytics::trackPaymentSuccess(purchase.transaction, gameFields, purchase.signature))
    return false;
  reported.insert(purchase.transaction);
  return true;
}

void TransactionIAPMobile::OnFrame() {
  if (unreported.empty() || !Character::Playing() || engine::Clock::RealNow() < nextReport) return;
  size_t before = unreported.size();
  // The queue is swapped for an empty one, so receipts that fail can be put back during the loop.
  for (const Unreported& purchase : std::exchange(unreported, {})) {
    if (Report(purchase, FieldsOfProduct(purchase.product))) {
      PhoneStore::Get().Confirm(purchase);
    } else {
      unreported.push_back(purchase);
      // One failure holds up the whole queue for 10 seconds, including receipts that are added
      // meanwhile.
      nextReport = engine::Clock::RealNow() + REPORT_AGAIN_SECONDS;
    }
  }
  // A shorter queue means that at least one got through; the player is told once, not for each.
  if (unreported.size() < before) Checkout::TellPaymentPending();
}

}  // namespace stelmaran
