#include "store/payments/Checkout.h"

#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "engine/system/PhoneStore.h"
#include "engine/system/PlatformWallet.h"
#include "items/model/ItemBook.h"
#include "net/Patience.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/MerchantDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "startup/Main.h"
#include "store/model/PaymentBook.h"
#include "store/payments/PaymentUtilityBehaviour.h"
#include "store/payments/TransactionIAPMobile.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

std::unique_ptr<Checkout> checkoutUnderWay;

// Whoever has paid and sees nothing would pay again.
void TellPaymentPending() {
  Current::windows().ShowDialogMessage(Language::GetString(LanguageLink::PAYMENT_PENDING_NAME),
                                       Language::GetString(LanguageLink::PAYMENT_PENDING));
}

}  // namespace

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

bool Checkout::CoversScreen() {
  return checkoutUnderWay && checkoutUnderWay->IsOpen() && checkoutUnderWay->covers;
}

void Checkout::Start(const PaymentRef& payment, Done done, int rechecks) {
  if (!IsAvailable()) return done({.reason = Language::GetString(LanguageLink::PAYMENT_UNAVAILABLE)});
  if (checkoutUnderWay && checkoutUnderWay->IsOpen() && checkoutUnderWay->paid) {
    TellPaymentPending();
    return done({});
  }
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
  if (auto* item = payment.itemData ? payment.itemData->itemRef() : nullptr)
    itemID = item->id, itemType = item->type;
  qtyBefore = QtyHeld();
}

bool Checkout::IsOpen() const { return done && hero && Character::Playing(); }

void Checkout::Ask(Request request, std::function<void(const ServerObject&)> then) {
  auto onReply = Later([this, then](const ServerObject& reply) {
    if (!reply.Has(Keys::ERROR_CODE)) return then(reply);
    int error = reply.GetInt(Keys::ERROR_CODE);
    Current::windows().ShowErrorCode(error);
    // Without a word, what the player has agreed to may still be delivered.
    if (error == ErrorCode::NONE && authorised) return TellPaymentPending(), End({});
    paid ? End({}) : DispatchPaymentFailed();
  });
  Current::project().requestRaw(std::move(request), onReply, false);
}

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
  if (code != TransactionIAPMobile::PURCHASE_PENDING) return DispatchPaymentFailed(failureReason);
  TellPaymentPending();
  End({});
}

// The publisher's web page may also report the result by itself.
void Checkout::PayWithWallet() {
  auto onResult = Later([this](bool success) { OnWalletResult(success); });
  if (auto& main = GameData::instance().main; main && main->paymentUtilityBehaviour)
    main->paymentUtilityBehaviour->onPembroltPaymentComplete.Add(this, onResult);
  engine::PlatformWallet::Get().Pay(productID, onResult);
}

void Checkout::OnWalletResult(bool success) {
  if (paid) return;
  if (!success) return DispatchPaymentFailed();
  PembroltAnalytics::trackPaymentSuccess("", GameFields(credits), "");
  CheckPurchase();
}

// The server opens the order, the player authorises it, the server completes it.
void Checkout::PayThroughServer() {
  auto onAuthorised = Later([this](bool agreed) {
    if (!agreed) return DispatchPaymentFailed();
    authorised = true;
    Ask(MerchantDALC::instance().doPaymentSteamComplete(),
        [this](auto& reply) { OnPaymentSteamComplete(reply); });
  });
  Ask(MerchantDALC::instance().doPaymentSteamStart(paymentNumber, name),
      [this, onAuthorised](auto&) { engine::PlatformWallet::Get().Pay(productID, onAuthorised); });
}

void Checkout::OnPaymentSteamComplete(const ServerObject& reply) {
  int granted = reply.GetInt(Keys::PAYMENT_CREDITS);
  auto items = ItemData::listFromServerObject(reply);
  if (itemID >= 0 && !items.empty()) {  // gems that come with it are in the totals
    PembroltAnalytics::trackPaymentSuccess("", GameFields(credits), "");
    paid = true;
    Character::Playing()->addItems(items);
    AwaitDelivery();
  } else if (granted > 0) {
    PembroltAnalytics::trackPaymentSuccess("", GameFields(granted), "");
    End({true, granted});
  } else {
    DispatchPaymentFailed();
  }
  Character::Playing()->checkCurrencyChanges(reply, false);
}

// ---- delivery

void Checkout::CheckPurchase() {
  paid = true;
  if (type == PaymentRef::PAYMENT_TYPE_CREDITS) return End({true, credits});
  itemID < 0 ? End({}) : AwaitDelivery();
}

int Checkout::QtyHeld() const {
  return itemID < 0 ? 0 : Character::Playing()->getItemQty(ItemBook::Lookup(itemID, itemType));
}

void Checkout::AwaitDelivery() {
  engine::Routines::Start(this, LetPlayerGoOn());
  DoInventoryCheck();
}

engine::Routine Checkout::LetPlayerGoOn() {
  co_await engine::RealSeconds(Patience::SECONDS);
  if (!IsOpen()) co_return;
  covers = false;
  HideLoading();
  TellPaymentPending();
}

void Checkout::DoInventoryCheck() {
  if (covers) ShowLoading();
  Ask(CharacterDALC::instance().doInventoryCheck(), [this](auto& reply) { OnInventoryCheck(reply); });
}

void Checkout::OnInventoryCheck(const ServerObject& reply) {
  if (auto stacks = ItemData::listFromServerObject(reply); !stacks.empty())
    Character::Playing()->updateInventoryItems(stacks);
  if (QtyHeld() > qtyBefore) return End({true});
  if (rechecks == 0) return End({});
  if (rechecks != UNLIMITED) --rechecks;
  engine::Routines::Start(this, CheckAgain());
}

engine::Routine Checkout::CheckAgain() {
  co_await engine::RealSeconds(CHECKS_DELAY);
  if (IsOpen()) DoInventoryCheck();
}

// ---- the end

std::string Checkout::GameFields(int creditsChange) const {
  return PembroltAnalytics::getPaymentGameFields({.hard_currency_change = creditsChange, .type = statType});
}

void Checkout::DispatchPaymentFailed(const std::string& reason) {
  D::LogError(D::ALL, fmt::format("IAPFlow {} - Payment Failed - {}", productID, reason));
  PembroltAnalytics::trackPaymentFail(GameFields(0));
  End({.reason = reason == engine::PhoneStore::CANCELLED ? "" : reason});
}

void Checkout::End(const Outcome& outcome) {
  if (covers) HideLoading();
  std::exchange(done, {})(outcome);
}

}  // namespace stelmaran
