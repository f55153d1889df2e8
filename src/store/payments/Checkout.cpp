#include "store/payments/Checkout.h"

#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/Setting.h"
#include "dungeon/Dungeon.h"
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
#include "world/town/Instance.h"

namespace stelmaran {

namespace {

std::unique_ptr<Checkout> checkoutUnderWay;

// Whoever has paid and sees nothing would pay again.
void TellPaymentPending() {
  Current::windows().ShowDialogMessage(Language::GetString(LanguageLink::PAYMENT_PENDING_NAME),
                                       Language::GetString(LanguageLink::PAYMENT_PENDING));
}

// The product that a hero has agreed to pay for, until the server has said what becomes of it.
Setting<std::string> AuthorisedOrder(int hero) { return {fmt::format("AUTHORISED_ORDER_{}", hero), ""}; }

bool HasAuthorisedOrder() {
  return Character::Playing() && !AuthorisedOrder(Character::Playing()->id).get().empty();
}

// What the server has been told of when no purchase waited for it any more.
struct LateDelivery {
  std::string product;
  const ItemRef* goods;
  int qty;
  bool toldBefore;
};

// Those that the hero who plays still waits for.
std::vector<LateDelivery>& LateDeliveries() {
  static std::vector<LateDelivery> awaited;
  static engine::Pulse login;
  if (!login) awaited.clear(), login = engine::Pulse(Character::Playing());
  return awaited;
}

constexpr double LATE_CHECKS_DELAY = 30;  // seconds, after the usual number of checks

// In fights, at some moments of a dungeon and while he fishes the hero sees later what the server has given
// him already. He would get it twice.
bool KeepsStepWithServer() {
  auto& game = GameData::instance().PROJECT;
  return !game || (!game->battle && !(game->dungeon && game->dungeon->OwesLoot()) &&
                   !(game->instance && game->instance->instanceFishingInterface));
}

// The server had so many more than the hero. Several deliveries may have come together: the largest that fit.
void ReceiveLate(const ItemRef* goods, int growth) {
  auto& awaited = LateDeliveries();
  std::ranges::sort(awaited, std::greater(), &LateDelivery::qty);
  int received = 0;
  std::erase_if(awaited, [&](const LateDelivery& late) {
    bool hasCome = late.goods == goods && late.qty <= growth - received;
    if (hasCome) received += late.qty;
    return hasCome;
  });
  if (received > 0) TransactionManager::instance().ShowPaidFor({{goods, received}});
}

void TakeInventory(const ServerObject& reply) {
  Character& hero = *Character::Playing();
  std::map<const ItemRef*, int> before;
  for (auto& late : LateDeliveries()) before[late.goods] = hero.getItemQty(late.goods);
  hero.updateInventoryItems(ItemData::listFromServerObject(reply));
  for (auto [goods, qty] : before) ReceiveLate(goods, hero.getItemQty(goods) - qty);
}

// He may also have some that the server will credit in a moment.
void TakeNewCredits(const ServerObject& reply) {
  Character& hero = *Character::Playing();
  int credits = reply.GetInt(Keys::CHARACTER_CREDITS), growth = credits - hero.credits;
  if (growth <= 0) return;
  hero.checkCurrencyChanges({{Keys::CHARACTER_CREDITS, credits}}, true);
  ReceiveLate(CurrencyBook::Lookup(CurrencyRef::CURRENCY_CREDITS), growth);
}

// What the server has credited, perhaps long ago. So only what it has more than the hero has just come. Where
// nothing of it is known to have come before, the checks go on at a slower pace.
engine::Routine AwaitLateDeliveries() {
  for (int check = 0; !LateDeliveries().empty(); ++check) {
    if (check > 0)
      co_await engine::RealSeconds(check > Checkout::CHECKS_MAX ? LATE_CHECKS_DELAY : Checkout::CHECKS_DELAY);
    co_await engine::Until(KeepsStepWithServer);
    engine::Later<> inventory, totals;
    auto onInventory = [inventory](const ServerObject& reply) { TakeInventory(reply), inventory(); };
    auto onTotals = [totals](const ServerObject& reply) { TakeNewCredits(reply), totals(); };
    Current::project().requestRaw(CharacterDALC::instance().doInventoryCheck(false), onInventory, false);
    Current::project().requestRaw(CharacterDALC::instance().doUpdateCurrencies(false), onTotals, false);
    co_await inventory;
    co_await totals;
    if (check >= Checkout::CHECKS_MAX) std::erase_if(LateDeliveries(), &LateDelivery::toldBefore);
  }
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
  bool isUndelivered = checkoutUnderWay && checkoutUnderWay->IsOpen() && checkoutUnderWay->paid;
  if (isUndelivered || HasAuthorisedOrder() ||
      std::ranges::count(LateDeliveries(), payment.productID(), &LateDelivery::product)) {
    TellPaymentPending();
    CompleteAuthorisedOrder();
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
  auto then = Later([this](bool agreed) { agreed ? CompleteOrder() : DispatchPaymentFailed(); });
  auto onWalletResult = [then, buyer = Character::Playing()->id, product = productID](bool agreed) {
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
    AuthorisedOrder(Character::Playing()->id) = "";
    if (!reply.Has(Keys::ERROR_CODE)) return OnPaymentSteamComplete(reply);
    Current::windows().ShowErrorCode(reply.GetInt(Keys::ERROR_CODE));
    DispatchPaymentFailed();
  });
  Current::project().requestRaw(MerchantDALC::instance().doPaymentSteamComplete(), onReply);
}

void Checkout::CompleteAuthorisedOrder() {
  if (!HasAuthorisedOrder() || MerchantDALC::instance().Awaits(MerchantDALC::PAYMENT_STEAM_COMPLETE)) return;
  int buyer = Character::Playing()->id;
  auto onReply = [buyer, product = AuthorisedOrder(buyer).get()](const ServerObject& reply) {
    bool refused = reply.Has(Keys::ERROR_CODE);
    if (refused && reply.GetInt(Keys::ERROR_CODE) == ErrorCode::NONE) return;  // it was lost: later again
    AuthorisedOrder(buyer) = "";
    if (refused) return;  // it was completed, and its reply was lost
    PembroltAnalytics::trackPaymentSuccess("", TransactionIAPMobile::FieldsOfProduct(product), "");
    auto goods = ItemData::listFromServerObject(reply);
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

void Checkout::CheckLateDelivery(const std::string& product, bool toldBefore) {
  auto offers = PaymentBook::GetPaymentData(-1);
  auto offer = std::ranges::find(offers, product, [](auto* data) { return data->paymentRef->productID(); });
  auto* payment = offer == offers.end() ? nullptr : (*offer)->paymentRef;
  LateDelivery late{product, CurrencyBook::Lookup(CurrencyRef::CURRENCY_CREDITS), 1, toldBefore};
  if (payment && payment->itemData)
    late.goods = payment->itemData->itemRef();
  else if (payment)
    late.qty = payment->credits;
  LateDeliveries().push_back(late);
  static engine::RoutineHandle checks;
  checks.Stop();
  checks = engine::Routines::Start(Character::Playing(), AwaitLateDeliveries());
}

void Checkout::TakeTotals(const ServerObject& reply, int creditsSpent) {
  Character& hero = *Character::Playing();
  int expected = hero.credits - creditsSpent;
  hero.checkCurrencyChanges(reply, true);
  if (reply.Has(Keys::CHARACTER_CREDITS) && KeepsStepWithServer())
    ReceiveLate(CurrencyBook::Lookup(CurrencyRef::CURRENCY_CREDITS), hero.credits - expected);
}

void Checkout::CheckPurchase() {
  paid = true;
  if (type == PaymentRef::PAYMENT_TYPE_CREDITS) return End({true, credits});
  itemID < 0 ? End({}) : AwaitDelivery();
}

int Checkout::QtyHeld() const {
  return itemID < 0 ? 0 : Character::Playing()->getItemQty(ItemBook::Lookup(itemID, itemType));
}

void Checkout::AwaitDelivery() {
  engine::Routines::Start(this, LetPlayerGoOnLater());
  DoInventoryCheck();
}

engine::Routine Checkout::LetPlayerGoOnLater() {
  co_await engine::RealSeconds(Patience::SECONDS);
  if (IsOpen()) LetPlayerGoOn();
}

void Checkout::LetPlayerGoOn() {
  if (!std::exchange(covers, false)) return;
  HideLoading();
  TellPaymentPending();
}

void Checkout::DoInventoryCheck() {
  if (covers) ShowLoading();
  auto onReply = Later([this](const ServerObject& reply) { OnInventoryCheck(reply); });
  Current::project().requestRaw(CharacterDALC::instance().doInventoryCheck(covers), onReply, false);
}

// A refusal says nothing about the delivery.
void Checkout::OnInventoryCheck(const ServerObject& reply) {
  qtyBefore = std::min(qtyBefore, QtyHeld());  // he may have used what he had
  TakeInventory(reply);
  if (QtyHeld() > qtyBefore) return End({true});
  if (reply.Has(Keys::ERROR_CODE) || rechecks == 0) LetPlayerGoOn();
  if (rechecks > 0) --rechecks;
  engine::Routines::Start(this, CheckAgain());
}

engine::Routine Checkout::CheckAgain() {
  co_await engine::RealSeconds(CHECKS_DELAY);
  if (!covers) co_await engine::Until(KeepsStepWithServer);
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
  if (covers) HideLoading();
  std::exchange(done, {})(outcome);
}

}  // namespace stelmaran
