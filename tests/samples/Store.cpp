// The windows of the shop, of offers and videos, and of the daily rewards.
#include "device/PersistentPlayerData.h"
#include "engine/system/Walk.h"
#include "items/model/goods/BoosterBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/ServiceRef.h"
#include "net/areas/MerchantDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "store/daily/AchievementsWindow.h"
#include "store/daily/DailyQuestsWindow.h"
#include "store/daily/DailyRewardWindow.h"
#include "store/model/PaymentBook.h"
#include "store/payments/PaymentWindows.h"
#include "store/promo/NewsWindow.h"
#include "store/services/ServiceOfferwallSelectWindow.h"
#include "store/services/ServiceWindows.h"
#include "store/shop/EulaImportantWindow.h"
#include "store/shop/EventSalesShopWindow.h"
#include "store/shop/ShopWindow.h"
#include "store/videos/AdGorWindow.h"
#include "store/videos/AdWindow.h"
#include "store/videos/VipGorWindows.h"
#include "tests/samples/HeroScreens.h"
#include "ui/framework/Sample.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

// The veteran is the one who shops.
struct StoreSample : Sample {
  // PlayVeteran runs when the sample is opened, not when the table is built. The hero is handed on
  // by reference, so whatever an opener sets is set on the one who plays and is still there for
  // the next sample that finds him.
  StoreSample(const std::string& name, std::function<void(WindowGenerator&, Character&)> open)
      : Sample(name, [open](WindowGenerator& windows) { open(windows, PlayVeteran()); }) {}
};

// Plays the server's part: it packs the stacks into a reply to ITEM_CONTENTS and has MerchantDALC
// parse it as if it had arrived. The stacks are written as listFromString reads them, parted by
// commas, each with three numbers parted by colons.
void AnswerContents(const std::string& stacks) {
  ServerObject reply{{ACTION_TYPE, int(MerchantDALC::ITEM_CONTENTS)}};
  MerchantDALC::instance().parse(ItemData::listToServerObject(reply, ItemData::listFromString(stacks)));
}

// Seven stacks in the form that AnswerContents takes.
constexpr auto RIDERS_BUNDLE = "9:1:1,70:1:1,71:1:1,72:1:1,3:8:1,2:3:500,14:4:2";

// For walks, whose device has otherwise read them.
const engine::Walk::Word unreadNews{"unread-news", [](auto&) {
                                      // Emptied, the remembered version no longer names any news
                                      // as read. The empty answer below tells the walk that all
                                      // went well.
                                      Current::device().newsVersion = "";
                                      return std::string();
                                    }};

// Openers that need the hero in a certain state set it before they open the window, so that it is
// there from the start.
const StoreSample storeSamples[] = {
    {"ShopWindow",
     [](auto& windows, auto& hero) {
       hero.shopRotationID = 1;
       // That is 42 minutes and 10 seconds.
       hero.shopRotationSeconds = 2530;
       windows.NewShopWindow();
     }},
    {"ShopWindowProvisions", [](auto& windows, auto&) { windows.NewShopWindow(ShopWindow::TAB_BOOSTS); }},
    {"ServiceWindow", [](auto& windows, auto&) { windows.ShowServices(ServiceWindow::TAB_OTHER); }},
    {"ServiceListWindow",
     [](auto& windows, auto&) { windows.ShowServiceType(ServiceRef::SERVICE_TYPE_GOLD); }},
    {"ServiceOfferwallSelectWindow",
     [](auto& windows, auto&) {
       windows.NewServiceOfferwallSelectWindow(
           PaymentBook::GetPaymentData(PaymentRef::PAYMENT_TYPE_OFFERWALL));
     }},
    {"EulaImportantWindow", [](auto& windows, auto&) { windows.NewEulaImportantWindow(); }},
    {"EventSalesShopWindow", [](auto& windows, auto&) { windows.NewEventSalesShopWindow(); }},
    {"NewsWindow", [](auto& windows, auto&) { windows.NewNewsWindow(); }},
    {"PaymentNBPWindowDefault",
     [](auto& windows, auto& hero) {
       // Counted back from the server extension's date instead of naming a day, so the offer is 20
       // hours old whenever the sample is opened.
       hero.nbpDate = ServerExtension::instance().GetDate() - std::chrono::hours(20);
       windows.ShowNBP();
       // The window is opened first and the contents follow, in the order in which a server would
       // answer it.
       AnswerContents("3:1:1,31:1:1,42:1:1,21:1:1,1:3:10000,13:4:3");
     }},
    {"PaymentNBPWindowOfZone",
     [](auto& windows, auto&) {
       windows.ShowNBPZ();
       AnswerContents(RIDERS_BUNDLE);
     }},
    {"PaymentCustomWindowDefault",
     [](auto& windows, auto&) {
       windows.ShowCustomPayment(ConsumableBook::Lookup(3030)->getPaymentRef());
       AnswerContents("3033:4:1");
     }},
    {"VipGorWindow", [](auto& windows, auto&) { windows.NewVipGorWindow(); }},
    {"VipGorSuccessWindow",
     [](auto& windows, auto&) { windows.NewVipGorSuccessWindow(ConsumableBook::Lookup(3033)); }},
    {"AdWindow", [](auto& windows, auto&) { windows.NewAdWindow(); }},
    {"AdGorWindow",
     [](auto& windows, auto& hero) {
       // The whole list is replaced, so this modifier is the only one, whatever an earlier sample
       // left behind.
       hero.consumableModifiers = ConsumableModifierData::List{
           std::make_shared<ConsumableModifierData>(AdGor::StepConsumable(3), 2'500'000)};
       windows.NewAdGorWindow(std::make_shared<AdGor>());
     }},
    {"DailyRewardWindow",
     [](auto& windows, auto& hero) {
       hero.extraInfo.setJsonData(CharacterExtraInfo::DAILY_REWARDS_STEP, "first_days");
       hero.dailyID = 7;
       windows.NewDailyRewardWindow();
     }},
    {"DailyQuestsWindow",
     [](auto& windows, auto& hero) {
       DailyQuests day;
       // Each pair is a quest's id and its progress. Only the first is spelled out as a std::pair:
       // the list's type is deduced from it, and the bare braces follow. The flag after the
       // progress is true for quest 0 alone.
       for (auto [id, progress] : {std::pair{0, 5}, {1, 1}, {3, 1}, {7, 2}, {4, 0}})
         day.quests.push_back({id, progress, id == 0, false, DailyQuestBook::Lookup(id)});
       // The day is put together apart and assigned whole, so no quests of an earlier sample
       // remain.
       hero.dailyQuests = day;
       windows.NewDailyQuestsWindow();
     }},
    {"AchievementsWindow",
     [](auto& windows, auto& hero) {
       // An entry may stop early: {2, 212} leaves its flags at their defaults, while {3, 5, true,
       // true} sets both.
       hero.characterAchievements.achievements = {
           {1, 10, true, false}, {2, 212}, {3, 5, true, true}, {4, 58}, {6, 40}, {8, 3}};
       windows.NewCharacterAchievementsWindow();
     }},
};

}  // namespace
