/*
 * Takes a purchase from the question to the player, through the request, to the hero's items and
 * the window that shows them. Currency, materials and real money each have their own path, but
 * each checks for an error before anything of the answer reaches the hero. The result goes out
 * through onTransactionComplete, which on success comes last. Callbacks hold copies of the
 * purchase data, since they can outlive the function that made them.
 */
#include "store/TransactionManager.h"

#include "audio/PlaySoundLink.h"
#include "character/model/Character.h"
#include "character/model/Purse.h"
#include "character/profile/CharacterCustomizeWindow.h"
#include "character/stats/CharacterStatWindow.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/ServiceBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "items/model/ItemAnalytics.h"
#include "items/model/ItemBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/ConsumableRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/MaterialBook.h"
#include "items/use/ConsumableManager.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/MerchantDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "store/model/EventSalesShopBook.h"
#include "store/model/PaymentBook.h"
#include "store/payments/Checkout.h"
#include "store/shop/EulaImportantWindow.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

std::string PurchaseQuestion(const ItemRef& item, int qty, int currencyID, int cost) {
  TextValues values{item.coloredName(), Util::NumberFormat(cost), CurrencyRef::GetCurrencyName(currencyID)};
  if (qty <= 1) return Language::GetString(LanguageLink::PURCHASE_CONFIRM, values);
  // With a quantity the text takes four values instead of three, the multiplier first: for 5
  // pieces these are the formatted 5, the name, the whole cost and the currency.
  values.insert(values.begin(),
                Language::GetString(LanguageLink::UI_NUMBER_MULTIPLIER, {Util::NumberFormat(qty)}));
  return Language::GetString(LanguageLink::PURCHASE_QUANTITY_CONFIRM, values);
}

// False when it opens a window of its own, in place of the list of what was bought.
bool ApplyService(const ServiceRef& service, Character& hero, const ServerObject& reply) {
  switch (service.serviceType) {
    case ServiceRef::SERVICE_TYPE_STAT_RESET:
      hero.ReadStats(reply);
      Current::windows().NewCharacterStatWindow();
      return false;
    case ServiceRef::SERVICE_TYPE_CUSTOMIZE:
      Current::windows().NewCharacterCustomizeWindow();
      return false;
  }
  // A service type without a purse, or a purse without a refill, leaves the pointer null, and no
  // refill is read from the reply.
  auto* purse = Purse::Find(&Purse::service, service.serviceType);
  if (auto* refill = purse ? purse->refill(hero) : nullptr) refill->Read(reply);
  if (service.serviceType == ServiceRef::SERVICE_TYPE_ENERGY) hero.updateEnergyRefillNotification();
  if (service.serviceType == ServiceRef::SERVICE_TYPE_TICKETS) hero.updateTicketsRefillNotification();
  return true;
}

// The counters take the price of one, however many were bought.
void CountSpending(const ItemRef& item, Character& hero) {
  if (item.costCredits() > 0)
    hero.analytics().adjustValue(AnalyticsHero::CREDITS_SPENT, item.costCredits(), false);
  else if (item.costGold() > 0)
    hero.analytics().adjustValue(AnalyticsHero::GOLD_SPENT, item.costGold(), false);
}

// Finds the first added consumable that must be used straight away. Stacks of other item types
// fail the cast, those with a quantity of zero or less are passed over, and null means that
// nothing is to be used.
const ConsumableRef* UsedAtOnce(const ItemData::List& added) {
  for (const auto& stack : added)
    if (auto* consumable = dynamic_cast<const ConsumableRef*>(stack.itemRef()))
      if (consumable->forceConsume && stack.qty() > 0) return consumable;
  return nullptr;
}

}  // namespace

TransactionManager& TransactionManager::instance() {
  static TransactionManager manager;
  return manager;
}

// ---- asking the player

DialogWindow* TransactionManager::ConfirmItemPurchase(const ItemRef& item, Confirmation how) {
  // A guild offer overrides the item's own prices; otherwise a credits price wins over gold. An
  // item at 50 credits and 900 gold is therefore offered for credits, and gold is the fallback
  // when there is no credits price.
  int currencyID = how.guildOffer            ? CurrencyRef::CURRENCY_HONOR
                   : item.costCreditsRaw > 0 ? CurrencyRef::CURRENCY_CREDITS
                                             : CurrencyRef::CURRENCY_GOLD;
  int cost = item.getCost(currencyID, how.qty);
  WindowGenerator::Tiles tiles;
  if (currencyID == CurrencyRef::CURRENCY_CREDITS) tiles = {WindowGenerator::CURRENCY_CREDITS_TILE};
  if (currencyID == CurrencyRef::CURRENCY_GOLD) tiles = {WindowGenerator::CURRENCY_GOLD_TILE};

  // A purchaseObject from the caller replaces this one whole. The object points at the item rather
  // than holding it, so the item must still exist when the player confirms.
  auto purchase = how.purchaseObject.value_or(PurchaseObject{&item, currencyID, cost, how.qty, how.context});
  auto buy = [this, purchase, instead = how.onConfirm] {
    instead ? instead(purchase) : DoItemPurchase(purchase);
  };
  auto onYes = [buy, bound = item.bindType == ItemRef::BindType::hero] { CheckNFTWarning(bound, buy); };
  std::string question = how.text.empty() ? PurchaseQuestion(item, how.qty, currencyID, cost) : how.text;
  auto* dialog =
      Current::windows().NewPromptMessageWindow({.title = Language::GetString(LanguageLink::UI_CONFIRM),
                                                 .description = question,
                                                 .onConfirm = onYes,
                                                 .tiles = tiles});
  if (dialog) dialog->ShowEulaButton();
  return dialog;
}

// Runs the step at once unless three things hold together: the character has imxG0Data, the item
// is bound to the hero and the device has not recorded the EULA as verified. Then the step is
// handed to the EULA window instead of running here.
void TransactionManager::CheckNFTWarning(bool isHeroBound, std::function<void()> then) {
  if (!Current::project().character->imxG0Data || !isHeroBound || Current::device().eulaVerified)
    return then();
  Current::windows().NewEulaImportantWindow(std::move(then));
}

// True means that the failure has been reported in full: listeners have received false and the
// player is shown the error code. A caller only has to stop, and must not raise the event a second
// time.
bool TransactionManager::Refused(const ServerObject& reply) {
  if (!reply.Has(ERROR_CODE)) return false;
  onTransactionComplete.Raise(false);
  Current::windows().ShowErrorCode(reply.GetInt(ERROR_CODE));
  return true;
}

// ---- for gold, credits and honour

void TransactionManager::DoItemPurchase(const PurchaseObject& purchase) {
  const ItemRef& item = *purchase.itemRef;
  Current::project().requestRaw(
      MerchantDALC::instance().doItemPurchase({item.id, item.itemType(), purchase.qty}, purchase.currencyID,
                                              purchase.currencyCost),
      [this, purchase](auto& reply) {
        if (!Refused(reply)) OnItemPurchase(reply, purchase);
      });
}

// The items come first: the refills and the totals of the reply overwrite what they have added.
void TransactionManager::OnItemPurchase(const ServerObject& reply, const PurchaseObject& purchase) {
  Character& hero = *Current::project().character;
  auto added = ItemData::listFromServerObject(reply);
  hero.addItems(added);
  PlaySoundLink("purchase");
  // The item is looked up from the reply, not taken from the purchase. When the lookup finds
  // nothing, no spending is counted, but the added items can still be shown.
  auto* bought = ItemBook::Lookup(reply.GetInt(ITEM_ID), reply.GetInt(ITEM_TYPE));
  auto* service = dynamic_cast<const ServiceRef*>(bought);
  bool showItems = !service || ApplyService(*service, hero, reply);

  Current::project().CheckTutorialChanges();
  if (bought) CountSpending(*bought, hero);
  PembroltAnalytics::checkEconomyTransaction({.type = AnalyticsTerms::ECONOMY_TYPE_PURCHASE_ITEM,
                                              .context = purchase.context,
                                              .currencyType = 0,
                                              .currencyUpdate = false,
                                              .origin = AsOrigin(bought)},
                                             Traded({}, added), reply);
  // This message goes out before the reply's currency totals are applied further down;
  // onTransactionComplete is the one that follows them.
  Broadcast(PURCHASE_COMPLETE);

  // An item used at once takes the place of the list, even if other items came with it.
  if (auto* consumable = UsedAtOnce(added)) {
    ConsumableManager::instance().UseBought(*consumable);
  } else if (showItems && !added.empty()) {
    Current::windows().ShowItems(added, {.closeWord = Language::GetString(LanguageLink::UI_COLLECT),
                                         .added = true,
                                         .forceItemEnabled = true});
  }
  hero.checkCurrencyChanges(reply, true);
  // The rotation fields are optional: a reply without them leaves the hero's present rotation and
  // its time as they were.
  if (reply.Has(CHARACTER_SHOP_ROTATION_ID)) hero.shopRotationID = reply.GetInt(CHARACTER_SHOP_ROTATION_ID);
  if (reply.Has(CHARACTER_SHOP_ROTATION_MILLISECONDS))
    hero.setShopRotationMilliseconds(reply.GetLong(CHARACTER_SHOP_ROTATION_MILLISECONDS));
  onTransactionComplete.Raise(true);
}

// ---- for materials

void TransactionManager::DoFishingItemPurchase(int shopItemID, int qty) {
  Current::project().requestRaw(FishingDALC::instance().doItemPurchase(shopItemID, qty), [this](auto& reply) {
    if (!Refused(reply))
      ProcessItemPurchaseWithMaterials(reply, AnalyticsTerms::ECONOMY_CONTEXT_FISHING_SHOP);
  });
}

void TransactionManager::DoEventSalesItemPurchase(const EventSalesShopEventRef& event,
                                                  const EventSalesShopItemRef& offer, int qty,
                                                  int purchaseRemainingQty) {
  Current::project().requestRaw(
      EventSalesDALC::instance().doItemPurchase(event.id, offer.id, qty, purchaseRemainingQty),
      [this](const ServerObject& reply) {
        // This error is caught before Refused, which would show the plain code. The early return
        // bypasses Refused, so the event has to be raised here to report the failure exactly once.
        if (reply.GetInt(ERROR_CODE) == ErrorCode::NOT_ENOUGH_EVENT_SALES_CURRENCY) {
          onTransactionComplete.Raise(false);
          return ShowCustomEventSalesCurrentyErrorMessage(reply);
        }
        if (!Refused(reply))
          ProcessItemPurchaseWithMaterials(reply, AnalyticsTerms::ECONOMY_CONTEXT_EVENT_SHOP);
      });
}

void TransactionManager::ShowCustomEventSalesCurrentyErrorMessage(const ServerObject& reply) {
  // For this error the item ID in the reply is looked up as the material that is short; one that
  // the book doesn't know falls back to the plain error code.
  auto* material = MaterialBook::Lookup(reply.GetInt(ITEM_ID));
  if (!material) return Current::windows().ShowErrorCode(ErrorCode::NOT_ENOUGH_EVENT_SALES_CURRENCY);
  Current::windows().ShowDialogMessage(
      Language::GetString(LanguageLink::ERROR_NAME),
      Language::GetString(LanguageLink::ERROR_NOT_ENOUGH_EVENT_SALES_MATERIAL, {material->name()}));
}

void TransactionManager::ProcessItemPurchaseWithMaterials(const ServerObject& reply,
                                                          std::string_view context) {
  auto added = ItemData::listFromServerObject(reply.GetObject(ITEM_ADDED));
  auto removed = ItemData::listFromServerObject(reply.GetObject(ITEM_REMOVED));
  Current::project().character->addItems(added);
  Current::project().character->removeItems(removed);
  // The origin is the removed item only when exactly one stack was taken: for a price of two
  // materials AsOrigin gets null.
  PembroltAnalytics::checkEconomyTransaction(
      {.type = AnalyticsTerms::ECONOMY_TYPE_PURCHASE_ITEM,
       .context = context,
       .currencyType = 0,
       .currencyUpdate = false,
       .origin = AsOrigin(removed.size() == 1 ? removed[0].itemRef() : nullptr),
       .checkCurrencyChange = false},
      Traded(removed, added), reply);
  Current::windows().ShowItems(added, {.added = true});
  onTransactionComplete.Raise(true);
}

// ---- boosts

void TransactionManager::ForceUpdateConsumableModifier() {
  auto onReply = [this](const ServerObject& reply) {
    if (reply.Has(ERROR_CODE))
      return D::LogError(
          fmt::format("TransactionManager::OnUseAdGorConsumableModifier {}", reply.GetInt(ERROR_CODE)));
    // The list is replaced as a whole, so a boost that the reply no longer names disappears. A
    // failed request leaves the old list in place.
    Current::project().character->consumableModifiers = ConsumableModifierData::listFromServerObject(reply);
    Broadcast(ADGOR_UPDATE);
  };
  Current::project().requestRaw(CharacterDALC::instance().doUpdateAdGorConsumableModifier(), onReply, false);
}

// ---- for real money

void TransactionManager::DoPaymentPurchase(const PaymentData& payment) {
  if (!Checkout::IsAvailable()) return;
  auto done = [this, stack = payment.paymentRef->itemData](const Checkout::Outcome& outcome) {
    if (!outcome.success) return onTransactionComplete.Raise(false);
    // Credits win over the stack: an outcome of 500 credits gives 500 even if the payment has a
    // stack, and 0 credits with a stack gives the stack. Without a stack the list holds the
    // credits, even if they are 0.
    bool inCredits = outcome.credits > 0 || !stack;
    ItemData::List bought{
        inCredits ? ItemData(CurrencyBook::Lookup(CurrencyRef::CURRENCY_CREDITS), outcome.credits) : *stack};
    if (inCredits) Current::project().character->addItems(bought);
    ShowPaidFor(bought);
  };
  Checkout::Start(*payment.paymentRef, done, Checkout::CHECKS_MAX);
}

void TransactionManager::ShowPaidFor(const ItemData::List& bought) {
  // The event is left to the callback here, so that completion is not reported before UseBought
  // calls it.
  if (auto* consumable = UsedAtOnce(bought))
    return ConsumableManager::instance().UseBought(*consumable, [this] { onTransactionComplete.Raise(true); });
  Current::windows().ShowItems(bought, {.added = true});
  onTransactionComplete.Raise(true);
}

}  // namespace stelmaran
