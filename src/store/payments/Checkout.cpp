/*
 * Takes one purchase through the store of the running platform and hands its outcome to the
 * caller's callback. Start picks the road: the phone store, a wallet, or an order that the server
 * opens and completes. Credits end the purchase at once, while an item is awaited by asking for
 * the inventory until more of it is held than before. Steps wrapped by Later fall silent once the
 * purchase has ended or been replaced. An authorised server order is also stored per hero, so that
 * it can be completed after the purchase itself is gone.
 */
#include "store/payments/Checkout.h"

#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/Setting.h"
#include "engine/system/PlatformWallet.h"
#include "items/model/ItemBook.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/Patience.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/MerchantDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "startup/Main.h"
#include "store/TransactionManager.h"
#include "store/model/PaymentBook.h"
#include "store/payments/PaymentUtilityBehaviour.h"
#include "store/payments/TransactionIAPMobile.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// Stays after the purchase has ended, until the next Start replaces it. Whether one is running is
// told by IsOpen, not by this being set.
std::unique_ptr<Checkout> checkoutUnderWay;

// The product that a hero has agreed to pay for, until the server has said what becomes of it.
Setting<std::string> AuthorisedOrder(int hero) { return {fmt::format("AUTHORISED_ORDER_{}", hero), ""}; }

bool HasAuthorisedOrder() {
  return Character::Playing() && !AuthorisedOrder(Character::Playing()->id).get().empty();
}

}  // namespace

// A platform without a road gives null, which IsAvailable turns into false.
Checkout::Road Checkout::RoadOfPlatform() {
  switch (AppInfo::platform) {
    case AppInfo::PLATFORM_ANDROID:
    case AppInfo::PLATFORM_IOS:
      return &Checkout::PayInPhoneStore;
    case AppInfo::PLATFORM_PEMBROLT:
    case AppInfo::PLATFORM_TESSALOOM:
      return &Checkout::PayWithWallet;
    case AppInfo::PLATFORM_STEAM:
      return &Checkout::PayThroughServer;
  }
  return nullptr;
}

bool Checkout::IsAvailable() { return RoadOfPlatform(); }

bool Checkout::CheckAvailable() {
  if (!IsAvailable()) Current::windows().ShowError(Language::GetString(LanguageLink::PAYMENT_UNAVAILABLE));
  return IsAvailable();
}

bool Checkout::CoversScreen() { return checkoutUnderWay && checkoutUnderWay->IsOpen(); }

void Checkout::TellPaymentPending() {
  Current::windows().ShowDialogMessage(Language::GetString(LanguageLink::PAYMENT_PENDING_NAME),
                                       Language::GetString(LanguageLink::PAYMENT_PENDING));
}

// The callback may run before this returns: with no road, with an order still pending, or when the
// road fails at once.
void Checkout::Start(const PaymentRef& payment, Done done, int rechecks) {
  if (!IsAvailable()) return done({.reason = Language::GetString(LanguageLink::PAYMENT_UNAVAILABLE)});
  if (HasAuthorisedOrder()) {  // a new one would replace it
    TellPaymentPending();
    CompleteAuthorisedOrder();
    return done({});
  }
  // Destroys the previous purchase, whose delayed steps then do nothing.
  checkoutUnderWay = std::make_unique<Checkout>(payment, std::move(done), rechecks);
  D::Log(D::ALL, fmt::format("IAPFlow {} - Start", payment.productID()));
  ShowLoading();
  PembroltAnalytics::trackPaymentStart(payment.productID(), checkoutUnderWay->GameFields(0));
  (*checkoutUnderWay.*RoadOfPlatform())();
}

Checkout::Checkout(const PaymentRef& payment, Done done, int rechecks)
    : paymentNumber(payment.id),
      type(payment.type),
      credits(payment.credits),
      productID(payment.productID()),
      name(payment.paymentName()),
      statType(payment.getPaymentStatType()),
      rechecks(rechecks),
      hero(Character::Playing()),
      done(std::move(done)) {
  // Without an item itemID stays -1, which makes QtyHeld return 0 and tells CheckPurchase that
  // there is no delivery to await.
  if (auto* item = payment.itemData ? payment.itemData->itemRef() : nullptr)
    itemID = item->id, itemType = item->type;
  // Must follow the item ids, which QtyHeld reads, and precede the payment. Delivery is recognised
  // by the count rising above this: with 2 held before, 3 means that the item has come.
  qtyBefore = QtyHeld();
}

// End empties the callback, so a finished purchase is closed. So is one whose hero is gone, which
// keeps late answers away from the hero of another login.
bool Checkout::IsOpen() const { return done && hero && Character::Playing(); }

// ---- paying

void Checkout::PayInPhoneStore() {
  auto& store = GameData::instance().transactionIAPMobile;
  if (!store) return DispatchPaymentFailed("Initialization failed");
  store->InitPurchaseProcess(productID, GameFields(credits), Later([this](const auto& result) {
                               OnPurchaseProcessed(result.code, result.failureReason);
                             }));
}

void Checkout::OnPurchaseProcessed(int code, const std::string& failureReason) {
  D::Log(D::ALL, fmt::format("IAPFlow {} - Payment Complete. Result Process Start {}", productID, code));
  if (code == TransactionIAPMobile::PURCHASE_SUCCESS) return CheckPurchase();
  // A pending payment skips the repeated checks: LetPlayerGoOn looks at the count once and
  // otherwise says that the payment is on its way.
  code == TransactionIAPMobile::PURCHASE_PENDING ? LetPlayerGoOn() : DispatchPaymentFailed(failureReason);
}

// The publisher's web page may also report the result by itself.
void Checkout::PayWithWallet() {
  auto onResult = Later([this](bool success) { OnWalletResult(success); });
  if (auto& main = GameData::instance().main; main && main->paymentUtilityBehaviour)
    main->paymentUtilityBehaviour->onPembroltPaymentComplete.Add(this, onResult);
  engine::PlatformWallet::Get().Pay(productID, onResult);
}

void Checkout::OnWalletResult(bool success) {
  // The wallet and the web page share one handler, so the first answer counts and a second is
  // dropped, even if it differs.
  if (std::exchange(answered, true)) return;
  if (!success) return DispatchPaymentFailed();
  PembroltAnalytics::trackPaymentSuccess("", GameFields(credits), "");
  CheckPurchase();
}

// The server opens the order, the player authorises it, the server completes it.
void Checkout::PayThroughServer() {
  auto then = Later([this](bool agreed) { agreed ? CompleteOrder() : DispatchPaymentFailed(); });
  // Not wrapped in Later, because the consent has to be recorded even when this purchase is over
  // by then. Hence it holds the buyer and the product by value and touches no member.
  auto onWalletResult = [then, buyer = Character::Playing()->id, product = productID](bool agreed) {
    // Stored before the server is asked, so that the order survives a lost connection and a later
    // login can complete it.
    if (agreed) AuthorisedOrder(buyer) = product;
    then(agreed);
    // Meanwhile he has logged in again.
    if (!checkoutUnderWay->IsOpen()) CompleteAuthorisedOrder();
  };
  auto onOrder = Later([this, onWalletResult](const ServerObject& reply) {
    if (!reply.Has(Keys::ERROR_CODE)) return engine::PlatformWallet::Get().Pay(productID, onWalletResult);
    Current::windows().ShowErrorCode(reply.GetInt(Keys::ERROR_CODE));
    DispatchPaymentFailed();
  });
  Current::project().requestRaw(MerchantDALC::instance().doPaymentSteamStart(paymentNumber, name), onOrder,
                                false);
}

// Without a reply the session ends, and the next one asks again.
void Checkout::CompleteOrder() {
  auto onReply = Later([this](const ServerObject& reply) {
    // Cleared on a refusal too, since any reply settles the order. Left standing, it would make
    // Start turn away each further purchase of this hero.
    AuthorisedOrder(Character::Playing()->id) = "";
    if (!reply.Has(Keys::ERROR_CODE)) return OnPaymentSteamComplete(reply);
    Current::windows().ShowErrorCode(reply.GetInt(Keys::ERROR_CODE));
    DispatchPaymentFailed();
  });
  Current::project().requestRaw(MerchantDALC::instance().doPaymentSteamComplete(), onReply);
}

void Checkout::CompleteAuthorisedOrder() {
  // While a completion is still awaited, a second request would ask for the same order again.
  if (!HasAuthorisedOrder() || MerchantDALC::instance().Awaits(MerchantDALC::PAYMENT_STEAM_COMPLETE)) return;
  int buyer = Character::Playing()->id;
  auto onReply = [buyer, product = AuthorisedOrder(buyer).get()](const ServerObject& reply) {
    bool refused = reply.Has(Keys::ERROR_CODE);
    if (refused && reply.GetInt(Keys::ERROR_CODE) == ErrorCode::NONE) return;  // it was lost: later again
    AuthorisedOrder(buyer) = "";
    if (refused) return;  // it was completed, and its reply was lost
    PembroltAnalytics::trackPaymentSuccess("", TransactionIAPMobile::FieldsOfProduct(product), "");
    auto goods = ItemData::listFromServerObject(reply);
    // Credits become goods only when no items came: 500 credits alone make one entry of 500, while
    // credits beside items are left to checkCurrencyChanges.
    if (int credits = reply.GetInt(Keys::PAYMENT_CREDITS); credits > 0 && goods.empty())
      goods.emplace_back(CurrencyBook::Lookup(CurrencyRef::CURRENCY_CREDITS), credits);
    Character::Playing()->addItems(goods);
    Character::Playing()->checkCurrencyChanges(reply, false);
    if (!goods.empty()) TransactionManager::instance().ShowPaidFor(goods);
  };
  Current::project().requestRaw(MerchantDALC::instance().doPaymentSteamComplete(), onReply, false);
}

void Checkout::OnPaymentSteamComplete(const ServerObject& reply) {
  int granted = reply.GetInt(Keys::PAYMENT_CREDITS);
  auto items = ItemData::listFromServerObject(reply);
  if (itemID >= 0 && !items.empty()) {  // gems that come with it are in the totals
    PembroltAnalytics::trackPaymentSuccess("", GameFields(credits), "");
    Character::Playing()->addItems(items);
    AwaitDelivery();
  } else if (granted > 0) {
    PembroltAnalytics::trackPaymentSuccess("", GameFields(granted), "");
    // The caller gets the amount that the server granted, not the one in the offer.
    End({true, granted});
  } else {
    DispatchPaymentFailed();
  }
  // The callback may already have run and started another purchase, which destroys this one, so
  // only the reply and the hero are used here.
  Character::Playing()->checkCurrencyChanges(reply, false);
}

// ---- delivery

void Checkout::CheckPurchase() {
  if (type == PaymentRef::PAYMENT_TYPE_CREDITS) return End({true, credits});
  // An offer of neither credits nor an item has no delivery to watch, so it ends without success
  // and without a reason.
  itemID < 0 ? End({}) : AwaitDelivery();
}

int Checkout::QtyHeld() const {
  return itemID < 0 ? 0 : Character::Playing()->getItemQty(ItemBook::Lookup(itemID, itemType));
}

void Checkout::AwaitDelivery() {
  // The time limit runs beside the checks. Whichever ends the purchase first closes it, and the
  // other then stops at IsOpen.
  engine::Routines::Start(this, LetPlayerGoOnLater());
  DoInventoryCheck();
}

engine::Routine Checkout::LetPlayerGoOnLater() {
  co_await engine::RealSeconds(Patience::SECONDS);
  if (IsOpen()) LetPlayerGoOn();
}

// Without the item the outcome carries no reason, so that a caller which shows reasons adds no
// error to the pending message.
void Checkout::LetPlayerGoOn() {
  if (QtyHeld() > qtyBefore) return End({true});
  TellPaymentPending();
  End({});
}

void Checkout::DoInventoryCheck() {
  ShowLoading();
  auto onReply = Later([this](const ServerObject& reply) { OnInventoryCheck(reply); });
  Current::project().requestRaw(CharacterDALC::instance().doInventoryCheck(), onReply, false);
}

void Checkout::OnInventoryCheck(const ServerObject& reply) {
  Character::Playing()->updateInventoryItems(ItemData::listFromServerObject(reply));
  // The count is tested before it is lowered: 3 rechecks allow the first check and three more,
  // then 0 stops them. UNLIMITED starts at -1 and moves away from 0, so there the time limit ends
  // the waiting.
  if (QtyHeld() > qtyBefore || reply.Has(Keys::ERROR_CODE) || rechecks-- == 0) return LetPlayerGoOn();
  engine::Routines::Start(this, CheckAgain());
}

engine::Routine Checkout::CheckAgain() {
  co_await engine::RealSeconds(CHECKS_DELAY);
  // The time limit may have ended the purchase during the pause.
  if (IsOpen()) DoInventoryCheck();
}

// ---- the end

std::string Checkout::GameFields(int creditsChange) const {
  return PembroltAnalytics::getPaymentGameFields({.hard_currency_change = creditsChange, .type = statType});
}

void Checkout::DispatchPaymentFailed(const std::string& reason) {
  D::LogError(D::ALL, fmt::format("IAPFlow {} - Payment Failed - {}", productID, reason));
  PembroltAnalytics::trackPaymentFail(GameFields(0));
  End({.reason = reason});
}

void Checkout::End(const Outcome& outcome) {
  HideLoading();
  // The callback is emptied before it is called, so the purchase already counts as closed while it
  // runs, and it may start a new one. That destroys this object, so nothing may follow this line.
  // A second End would call an empty function and throw.
  std::exchange(done, {})(outcome);
}

}  // namespace stelmaran
