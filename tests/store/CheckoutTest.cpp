// A paid purchase is never lost, doubled or reported wrongly, whatever the store, the player and the line do.
#include <gmock/gmock.h>

#include "engine/system/PlatformWallet.h"
#include "engine/system/PublisherSdk.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/use/ConsumableManager.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/MerchantDALC.h"
#include "practice/Hero.h"
#include "practice/Till.h"
#include "store/model/PaymentBook.h"
#include "store/payments/Checkout.h"
#include "store/payments/PaymentWindows.h"
#include "store/payments/TransactionIAPMobile.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/MenuStage.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using engine::PhoneStore;

namespace {

// The fake store, the fake publisher and the outcome callback all write into this one string, so a
// test can check the order of their calls as well as their number.
std::string tillLog;  // "report a, done, confirm a"
void NoteAtTill(const std::string& what) { tillLog += (tillLog.empty() ? "" : ", ") + what; }

// A phone store that opens at once and knows any product but never pays by itself. Buy just
// counts, and a test raises the payment later through Paid.
struct ScriptedStore : PhoneStore {
  void Start(const Products&) override { started.Raise(); }
  bool Knows(const std::string&) const override { return true; }
  void Buy(const std::string&) override { ++asked; }
  // It is static because PhoneStore::Use takes the store over, and so tests can read the count
  // without a pointer. SetUp must set it back to 0.
  static inline int asked = 0;
  void Confirm(const Purchase& purchase) override { NoteAtTill("confirm " + purchase.transaction); }
};

struct ScriptedPublisher : engine::PublisherSdk {
  bool Exists() const override { return true; }
  void FinishPurchase(const std::string& result, const std::string& receipt, const std::string&,
                      const std::string&) override {
    // Other results are counted before the broken line is looked at, and they stay out of the log.
    // A test that expects no failed payment therefore has to look at failures.
    if (result != "SUCCESS") return void(++failures);
    // The throw comes before both records, so a report that did not get through leaves no entry in
    // the log and no receipt.
    if (broken) throw std::runtime_error("no line");
    NoteAtTill("report " + receipt);
    receipts.push_back(receipt);
  }
  static inline bool broken = false;
  static inline int failures = 0;
  static inline std::vector<std::string> receipts;
};

// Agrees inside Pay itself, so by the time a test has answered the start of an order, its
// completion can be answered on the next line.
struct WillingWallet : engine::PlatformWallet {
  void Pay(const std::string&, std::function<void(bool)> result) override { result(true); }
};

// Keeps the callback, so a test chooses the moment of the answer, even after the hero has logged
// out.
struct SlowWallet : engine::PlatformWallet {
  void Pay(const std::string&, std::function<void(bool)> result) override { answer = std::move(result); }
  static inline std::function<void(bool)> answer;
};

struct CheckoutTest : MenuStage {
  void SetUp() override {
    MenuStage::SetUp();
    // The tests of phone purchases rely on this default. Those of orders through the server set
    // another platform after SetUp.
    AppInfo::platform = AppInfo::PLATFORM_ANDROID;
    tillLog.clear();
    ScriptedPublisher::broken = false;
    ScriptedPublisher::failures = ScriptedStore::asked = 0;
    ScriptedPublisher::receipts.clear();
    // Both fakes stand in before RestartStore, since AppInfo::InitIAP must meet them and not the
    // plain ones.
    PhoneStore::Use(std::make_unique<ScriptedStore>());
    engine::PublisherSdk::Use(std::make_unique<ScriptedPublisher>());
    RestartStore();
  }
  // It forgets all that it knew, as with a new run of the game.
  static void RestartStore() {
    // The old object goes first, so that InitIAP begins without its memory. Calling InitIAP alone,
    // as one test does, stands for a new login in the same run.
    if (auto& store = GameData::instance().transactionIAPMobile) store->object()->Destroy();
    AppInfo::InitIAP();
  }
  void TearDown() override {
    MenuStage::TearDown();
    // The three services are global. Plain ones are put back so that no fake is left for a later
    // test.
    PhoneStore::Use(std::make_unique<PhoneStore>());
    engine::PublisherSdk::Use(std::make_unique<engine::PublisherSdk>());
    engine::PlatformWallet::Use(std::make_unique<engine::PlatformWallet>());
  }

  static const PaymentRef& Gems() {
    return *PaymentBook::GetFirstPaymentByType(PaymentRef::PAYMENT_TYPE_CREDITS);
  }
  static const PaymentRef& Week() { return *ConsumableBook::Lookup(3030)->getPaymentRef(); }
  // An item logs "done 0" and the gems "done 100", since the callback writes the credits of the
  // outcome. The last argument limits how often the inventory is looked at for an item that has
  // been paid.
  static void Buy(const PaymentRef& payment, int rechecks = Checkout::CHECKS_MAX) {
    Checkout::Start(
        payment,
        [](auto& outcome) {
          NoteAtTill(outcome.success ? fmt::format("done {}", outcome.credits) : "failed");
        },
        rechecks);
  }
  // Plays the store's part by raising its event. The order becomes both the receipt that is
  // reported and the transaction that is confirmed. The default product is looked up at the moment
  // of the call.
  static void Paid(const std::string& order, const std::string& product = Gems().productID(),
                   bool restored = false) {
    PhoneStore::Get().purchased.Raise({product, order, "", restored});
  }
  static void Answer(BaseDALC& area, int action, ServerObject reply) {
    area.parse(reply.Put(ACTION_TYPE, action));
  }
  static bool IsChecked() { return CharacterDALC::instance().Awaits(CharacterDALC::INVENTORY_CHECK); }
  // The number is the whole amount held and no increment: Holds(2) after Holds(1) means that one
  // more has come.
  static void Holds(int weeks) {
    ServerObject reply;
    Answer(CharacterDALC::instance(), CharacterDALC::INVENTORY_CHECK,
           ItemData::listToServerObject(reply, {{Week().itemData->itemRef(), weeks}}));
  }
};

// What the practice server makes of these receipts, each for a hundred gems.
int GemsCredited(const std::vector<std::string>& receipts) {
  practice::World world("", "practice/world", 1);
  // Tasks that the practice server would put off run at once, so the credits can be read right
  // after the last receipt.
  world.after = [](auto, auto task) { task(); };
  ServerObject hero = practice::NewHero(world, 1, {});
  int id = hero.GetInt(CHARACTER_ID);
  world.records.Put(practice::HeroName(id), hero);
  for (auto& order : receipts) practice::Till::TakeReceipt(world, id, "stelmaran.gems.1", order);
  return world.HeroRecord(id).GetInt(CHARACTER_CREDITS) - hero.GetInt(CHARACTER_CREDITS);
}

TEST_F(CheckoutTest, AStoreThatWasSilentIsAskedAgainAtTheNextLogin) {
  struct Sleeper : ScriptedStore {
    void Start(const Products&) override {
      // The first Start finds 0 and stays silent, the second finds 1 and opens the store. The
      // count belongs to this one object, which therefore has to stay in use for both calls.
      if (starts++ > 0) started.Raise();
    }
    int starts = 0;
  };
  PhoneStore::Use(std::make_unique<Sleeper>());
  RestartStore();
  Buy(Gems());
  EXPECT_EQ(ScriptedStore::asked, 0);
  // No restart here: the same store object is asked to start again.
  AppInfo::InitIAP();
  Buy(Gems());
  EXPECT_EQ(ScriptedStore::asked, 1);
}

// Each row begins with an open purchase of gems. A receipt is confirmed after it was reported, so
// a failed report leaves it unconfirmed and it can be tried again. A foreign or restored receipt
// is reported and confirmed without ending the open purchase: in "foreign", b brings no "done",
// and a still does. After "failed", a late receipt is reported but brings no "done" either.
TEST_F(CheckoutTest, EachReceiptIsReportedOnceBeforeAnythingElse) {
  // clang-format off
  const std::tuple<const char*, std::function<void()>, const char*> cases[] = {
      {"late",      [] { Pass(60); Paid("a"); },                         "report a, done 100, confirm a"},
      {"repeated",  [] { Paid("a"); Paid("a"); },                        "report a, done 100, confirm a, confirm a"},
      {"foreign",   [] { Paid("b", "other"); Pass(0.1); Paid("a"); },    "report b, confirm b, report a, done 100, confirm a"},
      {"left over", [] { Paid("b", Gems().productID(), true); },         "report b, confirm b"},
      {"cancelled", [] { PhoneStore::Get().purchaseFailed.Raise(Gems().productID(), "no"); Paid("a"); }, "failed, report a, confirm a"},
      {"no line",   [] { ScriptedPublisher::broken = true; Paid("a"); Pass(30); }, "failed"},
      {"line back", [] { ScriptedPublisher::broken = true; Paid("a"); Pass(1); ScriptedPublisher::broken = false; Pass(30); }, "failed, report a, confirm a"},
      {"logged out", [] { auto product = Gems().productID(); GameData::instance().PROJECT = nullptr; Paid("a", product); Pass(1);
                          // The mark shows that the receipt waited for the login, although a
                          // second had passed. The product was read beforehand, because the
                          // default argument of Paid would look it up after the project is gone.
                          NoteAtTill("login"); PlaySampleHero(); },      "login, report a, confirm a"},
      {"another's", [] { auto other = std::make_unique<Character>(99);
                         // The buyer is kept in other while hero 99 plays. Eleven seconds bring no
                         // report under the wrong hero; once the buyer is swapped back, the next
                         // eleven do.
                         std::swap(project().character, other); Paid("a"); Pass(11); NoteAtTill("buyer");
                         std::swap(project().character, other); Pass(11); }, "failed, buyer, report a, confirm a"},
  };
  // clang-format on
  for (auto& [name, happens, expected] : cases) {
    // The framework prepares a test once, so each row clears up and prepares again by hand.
    // Otherwise receipts and open purchases would leak from row to row.
    TearDown();
    SetUp();
    Buy(Gems());
    happens();
    // Lets postponed work write to the log too, so that an entry too many is noticed as well as a
    // missing one.
    Pass(0.1);
    EXPECT_EQ(tillLog, expected) << name;
  }
}

TEST_F(CheckoutTest, DeliveryIsGrowthOverWhatWasHeldBefore) {
  // This copy has to be there before Buy, since growth is counted from what the hero holds when
  // the purchase starts: 1 held and 1 reported is no growth, 2 reported is.
  hero().addItems({*Week().itemData});
  Buy(Week());
  Paid("a");
  Holds(1);
  EXPECT_EQ(tillLog, "report a, confirm a") << "the older copy is no delivery";
  // A little longer than the pause between two looks, so that a new inventory check is waiting for
  // the answer.
  Pass(2.1);
  Holds(2);
  EXPECT_EQ(tillLog, "report a, confirm a, done 0");

  tillLog.clear();
  Buy(Week());
  // This copy comes after Buy but before the receipt. It counts as delivery, because the starting
  // amount was taken without it.
  hero().addItems({*Week().itemData});
  Paid("b");
  Holds(3);
  EXPECT_EQ(tillLog, "report b, confirm b, done 0") << "an early push is";
}

TEST_F(CheckoutTest, APurchaseOutlivesItsWindow) {
  windows->ShowCustomPayment(&Week());
  Answer(MerchantDALC::instance(), MerchantDALC::ITEM_CONTENTS, {});
  Settle();
  auto* offer = windows->GetDialogByClass<PaymentCustomWindowDefault>();
  offer->Call("OnBuyBtn");
  // The window is gone before the store pays, so what follows cannot lean on it.
  offer->DoDestroy();
  Paid("a");
  // Nine looks find nothing and the tenth finds the item. That is more than the four which
  // CHECKS_MAX allows, so a purchase from the window has to wait longer than one from an icon.
  for (int check = 0; check < 9; ++check, Pass(2.1)) Holds(0);
  Holds(1);
  Answer(CharacterDALC::instance(), CharacterDALC::USE_CONSUMABLE, Week().itemData->toServerObject());
  // There is no "done", because the window started this purchase with its own callback and not
  // with the one in Buy.
  EXPECT_EQ(tillLog, "report a, confirm a");
  // The item stays known to the inventory after its last copy is used up, so owning and quantity
  // are asked separately.
  EXPECT_TRUE(hero().inventory.hasOwnedItem(Week().itemData->itemRef()));
  EXPECT_EQ(hero().getItemQty(Week().itemData->itemRef()), 0) << "it was used";
}

// Only its own offer uses the companion, too; and nothing that he doesn't have is put into his bag.
TEST_F(CheckoutTest, ABlessingsOfferUsesItsCompanion) {
  const ItemData companion(ConsumableBook::Lookup(3033), 1);
  auto& characters = CharacterDALC::instance();
  auto answerUse = [&](const ServerObject& reply) {
    Answer(characters, CharacterDALC::USE_CONSUMABLE, reply);
  };
  for (bool delivered : {true, false})
    for (bool refused : {false, true}) {
      windows->ShowCustomPayment(&Week());
      Answer(MerchantDALC::instance(), MerchantDALC::ITEM_CONTENTS, {});
      Settle();
      windows->GetDialogByClass<PaymentCustomWindowDefault>()->Call("OnBuyBtn");
      // Each round gets its own order, such as "truefalse", so that none passes for a receipt
      // already seen.
      Paid(fmt::format("{}{}", delivered, refused));
      if (delivered) hero().addItems({companion});
      // The copy of the round before was used up, so one held is again growth by one.
      Holds(1);
      answerUse(Week().itemData->toServerObject());
      // The companion is asked for after the reply to the first use, so the two replies have to
      // come in this order.
      ASSERT_TRUE(characters.Awaits(CharacterDALC::USE_CONSUMABLE));
      answerUse(refused ? ServerObject{{ERROR_CODE, 1}} : companion.toServerObject());
      // One copy is left in a single case: it was delivered and its use was refused. An accepted
      // use takes it away, and a refusal without delivery must not create one. The list window
      // appears in that same case.
      EXPECT_EQ(hero().getItemQty(companion.itemRef()), delivered && refused);
      EXPECT_EQ(windows->HasDialogByClass("ItemListWindow"), delivered && refused);
      hero().removeItem(companion);
      windows->ClearAllWindows();
      Settle();
    }
  hero().addItems({*Week().itemData});
  // The same item, used outside its offer, leaves no second request waiting after its reply.
  ConsumableManager::instance().UseBought(*ConsumableBook::Lookup(3030));
  answerUse(Week().itemData->toServerObject());
  EXPECT_FALSE(characters.Awaits(CharacterDALC::USE_CONSUMABLE));
}

TEST_F(CheckoutTest, AnOfferClosesWhenAnItemComesAndNoMoreMayBeBought) {
  auto* item = Week().itemData->itemRef();
  windows->ShowCustomPayment(&Week());
  Settle();
  // The reference turns empty when the window is destroyed, where a plain pointer would dangle in
  // the checks below.
  engine::Ref offer = windows->GetDialogByClass<PaymentCustomWindowDefault>();
  hero().addItem({item, 1});
  Settle();
  ASSERT_TRUE(offer) << "before its contents are there";
  Answer(MerchantDALC::instance(), MerchantDALC::ITEM_CONTENTS, {});
  EXPECT_TRUE(offer->allowPurchase());
  // This running boost forbids another purchase. By itself it does not close the offer; that takes
  // an item which comes while buying is forbidden.
  ServerObject blessing{{ITEM_ID, 3033}, {ITEM_MILLISECONDS, int64_t(9000)}};
  hero().consumableModifiers =
      ConsumableModifierData::listFromServerObject({{CHARACTER_CONSUMABLE_MODIFIERS, std::vector{blessing}}});
  Settle();
  ASSERT_TRUE(offer) << "a boost has only changed";
  EXPECT_FALSE(offer->allowPurchase());
  hero().addItem({item, 1});
  Settle();
  EXPECT_FALSE(offer);
}

TEST_F(CheckoutTest, AnOfferOfGearShowsWhatHasCome) {
  Convert<&XMLBook::paymentBook>(PaymentBook::Init, R"(<data><platform types="android">
      <payment type="item" paymentID="sword"><item id="9" type="equipment"/></payment></platform></data>)");
  windows->ShowCustomPayment(PaymentBook::GetFirstPaymentByType(PaymentRef::PAYMENT_TYPE_ITEM));
  Answer(MerchantDALC::instance(), MerchantDALC::ITEM_CONTENTS, {});
  Settle();
  windows->GetDialogByClass<PaymentCustomWindowDefault>()->Call("OnBuyBtn");
  Paid("a");
  hero().addItems({{EquipmentBook::Lookup(9), 1}});
  // The reply lists nothing, so the gear that is shown must be what was added to the hero after
  // the purchase began.
  Answer(CharacterDALC::instance(), CharacterDALC::INVENTORY_CHECK, {});
  EXPECT_TRUE(windows->HasDialogByClass("ItemListWindowEquipment"));
}

TEST_F(CheckoutTest, AnOrderThroughTheServerBringsWhatThatHasGranted) {
  AppInfo::platform = AppInfo::PLATFORM_STEAM;
  engine::PlatformWallet::Use(std::make_unique<WillingWallet>());
  // The credits come from the reply and not from the payment: 500 here, where the store brings
  // 100. An order has no receipt, hence the empty name after "report", and no store to confirm to.
  // A reply that grants nothing counts as failed, like an error.
  for (auto [reply, expected] :
       {std::pair<ServerObject, std::string>{{{PAYMENT_CREDITS, 500}}, "report , done 500"},
        {{}, "failed"},
        {{{ERROR_CODE, 1}}, "failed"}}) {
    tillLog.clear();
    Buy(Gems());
    Answer(MerchantDALC::instance(), MerchantDALC::PAYMENT_STEAM_START, {});
    Answer(MerchantDALC::instance(), MerchantDALC::PAYMENT_STEAM_COMPLETE, reply);
    EXPECT_EQ(tillLog, expected);
  }
}

// The server opens an order, and then the line breaks before or after the player agrees in his wallet.
TEST_F(CheckoutTest, AnAuthorisedOrderIsCompletedAtTheNextLoginOfItsBuyer) {
  auto logOut = [] { BaseDALC::ClientCleared(), GameData::instance().PROJECT = nullptr; };
  auto logIn = [] { PlaySampleHero(), Checkout::CompleteAuthorisedOrder(); };
  auto logInAnother = [] {
    PlaySampleHero();
    // The project is the same, but the hero has another number, and an order is tied to the hero
    // who opened it.
    project().character = std::make_unique<Character>(99);
    Checkout::CompleteAuthorisedOrder();
  };
  auto isAsked = [] { return MerchantDALC::instance().Awaits(MerchantDALC::PAYMENT_STEAM_COMPLETE); };
  // A reference, because the callback is put there later, when the start of the order is answered.
  auto& answer = SlowWallet::answer;
  const std::tuple<const char*, std::function<void()>, bool> cases[] = {
      {"after it", [&] { answer(true), logOut(), logIn(); }, true},
      {"before it", [&] { logOut(), answer(true), logIn(); }, true},
      {"before it, and he is back", [&] { logOut(), logIn(), answer(true); }, true},
      {"and he says no", [&] { logOut(), answer(false), logIn(); }, false},
      {"and another plays", [&] { logOut(), answer(true), logInAnother(); }, false},
      {"and another has played", [&] { logOut(), answer(true), logInAnother(), logOut(), logIn(); }, true},
  };
  for (auto& [name, happens, expected] : cases) {
    // The server may have completed the order before the line broke. Then it answers the second
    // request with an error, nothing may be credited, and the order still has to be forgotten.
    for (bool wasCompleted : {false, true}) {
      TearDown();
      SetUp();
      AppInfo::platform = AppInfo::PLATFORM_STEAM;
      engine::PlatformWallet::Use(std::make_unique<SlowWallet>());
      Buy(Gems());
      Answer(MerchantDALC::instance(), MerchantDALC::PAYMENT_STEAM_START, {});
      happens();
      EXPECT_EQ(isAsked(), expected) << name;
      if (!expected) continue;

      // While the completion is waiting, a new purchase must not open a second order.
      Buy(Gems());
      EXPECT_FALSE(MerchantDALC::instance().Awaits(MerchantDALC::PAYMENT_STEAM_START))
          << "before a new order";
      // 777 is the hero's new total and is taken as it stands; the 500 are not added on top.
      ServerObject credited{{PAYMENT_CREDITS, 500}, {CHARACTER_CREDITS, 777}};
      Answer(MerchantDALC::instance(), MerchantDALC::PAYMENT_STEAM_COMPLETE,
             wasCompleted ? ServerObject{{ERROR_CODE, 1}} : credited);
      EXPECT_EQ(windows->HasDialogByClass("ItemListWindow"), !wasCompleted) << name;
      EXPECT_EQ(hero().credits == 777, !wasCompleted) << name;
      // One more login shows that either answer has settled the order for good.
      logOut(), logIn();
      EXPECT_FALSE(isAsked()) << name;
    }
  }
}

TEST_F(CheckoutTest, GemsOfAnOrderCountWhenTheServerTellsNoTotal) {
  AppInfo::platform = AppInfo::PLATFORM_STEAM;
  engine::PlatformWallet::Use(std::make_unique<WillingWallet>());
  Buy(Gems());
  Answer(MerchantDALC::instance(), MerchantDALC::PAYMENT_STEAM_START, {});
  // Drops the completion that is waiting without a reply, as when the line breaks.
  BaseDALC::ClientCleared();
  PlaySampleHero();
  // Read after the login, because PlaySampleHero sets the hero up anew.
  int before = hero().credits;
  Checkout::CompleteAuthorisedOrder();
  Answer(MerchantDALC::instance(), MerchantDALC::PAYMENT_STEAM_COMPLETE, {{PAYMENT_CREDITS, 500}});
  EXPECT_EQ(hero().credits, before + 500);
}

TEST_F(CheckoutTest, AReceiptThatIsToldAgainAfterARestartIsCreditedOnce) {
  Buy(Gems());
  Paid("a");
  RestartStore();  // the confirmation never reached the store
  Paid("a", Gems().productID(), true);
  Paid("b", Gems().productID(), true);
  Pass(0.1);
  // After the restart both receipts are reported and confirmed without "done", since no purchase
  // is open that they could end.
  EXPECT_EQ(tillLog, "report a, done 100, confirm a, report a, confirm a, report b, confirm b");
  EXPECT_EQ(windows->GetDialogsByClass<DialogWindow>().size(), 1u) << "both are on their way";
  // Three reports of two orders, a, a and b, give 200 and not 300, because the practice server
  // credits an order once.
  EXPECT_EQ(GemsCredited(ScriptedPublisher::receipts), 200);
}

// What comes later shows at a later login, and locks nothing until then.
TEST_F(CheckoutTest, WhoBuysABundleThatNeverComesCanBuyGems) {
  // Answers each look with nothing held until no further one is waiting, and returns how many
  // there were.
  auto looks = [] {
    int count = 0;
    for (; IsChecked(); Pass(2.1), ++count) Holds(0);
    return count;
  };
  auto refused = [] { Answer(CharacterDALC::instance(), CharacterDALC::INVENTORY_CHECK, {{ERROR_CODE, 1}}); };
  const std::tuple<const char*, int, std::function<void()>> cases[] = {
      {"by its icon", Checkout::CHECKS_MAX, [&] { EXPECT_EQ(looks(), 4); }},
      {"by its window", Checkout::UNLIMITED, [&] { EXPECT_EQ(looks(), 22); }},
      {"and the server won't tell", Checkout::UNLIMITED, refused},
      {"and its reply is lost", Checkout::UNLIMITED, [] { Pass(45.1); }},
  };
  // However the looking ends, the screen must be free again and one message shown. The buyer then
  // hears "failed", though the publisher is told of no failed payment.
  for (auto& [name, rechecks, happens] : cases) {
    TearDown();
    SetUp();
    Buy(Week(), rechecks);
    Paid("a");
    EXPECT_TRUE(Checkout::CoversScreen()) << name;
    happens();
    EXPECT_FALSE(Checkout::CoversScreen()) << name;
    EXPECT_EQ(windows->GetDialogsByClass<DialogWindow>().size(), 1u) << name << ": it is on its way";
    EXPECT_EQ(ScriptedPublisher::failures, 0) << name;
    Buy(Gems());
    Paid("b");
    EXPECT_EQ(tillLog, "report a, confirm a, failed, report b, done 100, confirm b") << name;
    Buy(Week());
    // The bundle, the gems and the bundle again: the missing delivery blocks no later purchase.
    EXPECT_EQ(ScriptedStore::asked, 3) << name;
  }
}

TEST_F(CheckoutTest, WhoseReceiptIsNotReportedIsToldSoAndNotChargedAgain) {
  // Closes the message it finds, so that the next call cannot take the old one for a new one.
  auto told = [&] {
    auto* message = windows->GetDialogByClass("DialogWindow");
    if (message) message->DoDestroy();
    return bool(message);
  };
  ScriptedPublisher::broken = true;
  Buy(Week());
  Paid("a");
  EXPECT_TRUE(told());
  // The store is not asked again while the first receipt is unreported; asked stays at 1 through
  // the new login too.
  Buy(Week());
  EXPECT_TRUE(told());
  BaseDALC::ClientCleared();
  GameData::instance().PROJECT = nullptr;
  PlaySampleHero();
  Buy(Week());
  EXPECT_TRUE(told()) << "also after a new login";
  EXPECT_EQ(ScriptedStore::asked, 1);

  ScriptedPublisher::broken = false;
  // Enough time for the report to be tried again, now that the line is back.
  Pass(11);
  // One "failed" for each of the three calls of Buy, and then a single report for the single
  // payment.
  EXPECT_EQ(tillLog, "failed, failed, failed, report a, confirm a");
  EXPECT_TRUE(told()) << "that it is on its way";
  Buy(Week());
  EXPECT_EQ(ScriptedStore::asked, 2);
  EXPECT_EQ(ScriptedPublisher::failures, 0) << "what was paid is no failed payment";
}

TEST_F(CheckoutTest, AnOrderOfAnItemWithGemsBringsTheItem) {
  AppInfo::platform = AppInfo::PLATFORM_STEAM;
  engine::PlatformWallet::Use(std::make_unique<WillingWallet>());
  for (bool isLookLost : {false, true}) {
    tillLog.clear();
    // Read anew in each round, since the hero keeps the item of the round before.
    int before = hero().getItemQty(Week().itemData->itemRef());
    Buy(Week());
    ServerObject reply{{PAYMENT_CREDITS, 50}};
    Answer(MerchantDALC::instance(), MerchantDALC::PAYMENT_STEAM_START, {});
    Answer(MerchantDALC::instance(), MerchantDALC::PAYMENT_STEAM_COMPLETE,
           ItemData::listToServerObject(reply, {*Week().itemData}));
    // The item is already in the reply that completes the order. The look that follows may be
    // empty or lost without taking it away or failing the purchase.
    isLookLost ? Pass(45.1) : Answer(CharacterDALC::instance(), CharacterDALC::INVENTORY_CHECK, {});
    EXPECT_EQ(tillLog, "report , done 0") << isLookLost;
    EXPECT_EQ(hero().getItemQty(Week().itemData->itemRef()), before + 1);
  }
}

}  // namespace
