/*
 * Checks prices, sales, promotions, news, services, videos and daily rewards as the player meets
 * them in the menu. A test usually swaps a book for a few lines of XML through Convert, opens a
 * window or asks the book, lets time pass with Settle or Pass, and reads what is shown. Server
 * replies are put straight into the network areas. The server clock, the session data and the
 * device settings are global, so tests that change them must set them back or build them anew.
 */
#include <gmock/gmock.h>

#include "data/ServiceBook.h"
#include "data/language/AsianLanguageFontManager.h"
#include "data/records/MaterialBookData.h"
#include "engine/scene/Layout.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/MerchantDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "store/TransactionManager.h"
#include "store/daily/AchievementsWindow.h"
#include "store/daily/DailyQuestsWindow.h"
#include "store/model/AdGor.h"
#include "store/model/DailyBonusBook.h"
#include "store/model/EventSalesShopBook.h"
#include "store/model/NewsBook.h"
#include "store/model/ShopBook.h"
#include "store/promo/NewsWindow.h"
#include "store/promo/PromoPager.h"
#include "store/services/ServiceWindows.h"
#include "store/shop/EulaImportantWindow.h"
#include "store/shop/EventSalesShopWindow.h"
#include "store/shop/ShopWindow.h"
#include "store/videos/AdGorWindow.h"
#include "store/widgets/PriceTag.h"
#include "store/widgets/ServiceCost.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/MenuStage.h"
#include "ui/framework/widgets/hover/HoverImages.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using testing::ElementsAre;

namespace {

struct StoreTest : MenuStage {
  void TearDown() override {
    MenuStage::TearDown();
    // A date frozen by SetDate would otherwise stay for the tests that follow.
    DateRef::serverDate = clock;
  }
  static void SetDate(std::string_view text) {
    // The text is read once and its date copied into the function, so the clock stands still until
    // the next SetDate. A text that is no date must not be passed, since the result is used
    // unchecked.
    DateRef::serverDate = [date = *Util::GetDateFromString(text)] { return date; };
  }
  static void Reply(BaseDALC& area, int action, ServerObject reply) {
    area.parse(reply.Put(ACTION_TYPE, action));
  }
  // The reply for a single running boost, with the time left in milliseconds.
  static ServerObject Boost(int id, int64_t left) {
    return {{CHARACTER_CONSUMABLE_MODIFIERS,
             std::vector{ServerObject{{ITEM_ID, id}, {ITEM_MILLISECONDS, left}}}}};
  }
  // Taken when the fixture is built, before a test can replace the clock.
  std::function<DateRef::Date()> clock = DateRef::serverDate;
};

TEST_F(StoreTest, TheRotationPricesBeforeTheFirstSaleThatRuns) {
  Convert<&XMLBook::shopBook>(ShopBook::Init, R"(<data><sales>
      <item id="2" type="consumable" mult="0.5" startDate="2026-01-01 10:00:00" endDate="2026-01-01 10:01:10"/>
      <item id="2" type="consumable" mult="0.9"/><item id="3" type="consumable"/></sales>
      <rotations><item id="2" type="consumable" mult="0.1" startDate="2020-01-01" endDate="2020-01-02"/></rotations></data>)");
  auto* potion = ConsumableBook::Lookup(2);
  // The short sale stands first and wins while it runs, but neither its first nor its last moment
  // belongs to it: both give 0.9. The change is counted to its end, 70 seconds from 10:00:00 and
  // 60 from 10:00:10, and 0 means that none is ahead. Rotation 0 gives 0.1 although its dates are
  // long past; -1 and 1 leave the price to the sales.
  for (auto [date, rotation, mult, change] : {std::tuple{"2026-01-01 10:00:00", -1, 0.9f, 70'000},
                                              {"2026-01-01 10:00:10", 1, 0.5f, 60'000},
                                              {"2026-01-01 10:00:10", 0, 0.1f, 60'000},
                                              {"2026-01-01 10:01:10", -1, 0.9f, 0}}) {
    SetDate(date);
    EXPECT_EQ(ShopBook::GetItemSaleRef(potion, rotation)->mult, mult) << date;
    EXPECT_EQ(ShopBook::GetSaleChangeMilliseconds(), change) << date;
  }
  EXPECT_FALSE(ConsumableBook::Lookup(3)->getPurchasable()) << "a sale without a multiplier";
}

TEST_F(StoreTest, AVideoCountsOnceAlsoWithoutItsWindowButNotInTheNextSession) {
  for (bool nextSession : {false, true}) {
    int seen = 0;
    // The video object is destroyed at the end of this statement, so the reward arrives when its
    // owner is gone.
    std::make_unique<RewardedVideo>()->Show("FreeStuff", [&](auto&) { ++seen; });
    // Starts a new session, which must drop the reward still awaited from the old one.
    if (nextSession) GameData::instance().Init();
    // The second event must change nothing: seen stays 1 in the same session and 0 in the next.
    for (int times : {1, 2}) {
      AppInfo::adEventDispatcher().Raise({AdEvent::AD_REWARDED, 30});
      EXPECT_EQ(seen, !nextSession) << times;
    }
  }
}

TEST_F(StoreTest, PromotionsTurnUntilThePlayerTurnsOne) {
  auto* shop = windows->NewShopWindow();
  auto* pager = shop->object()->GetBelow<PromoPager>(true);
  Pass(6.5);
  EXPECT_EQ(pager->currentItemIndex(), 1);
  shop->SetTab(ShopWindow::TAB_GEAR);
  // Time on another tab does not turn the pages and is not saved up for the return.
  Pass(7);
  shop->SetTab(ShopWindow::TAB_FEATURED);
  Pass(5);
  EXPECT_EQ(pager->currentItemIndex(), 1) << "a whole period after the return";
  // From page 1 this step wraps round to 0. Seven seconds are longer than the 6.5 that turned a
  // page before, so still being on 0 shows that the turning has stopped.
  pager->ScrollChangePage(1);
  Pass(7);
  EXPECT_EQ(pager->currentItemIndex(), 0);
}

TEST_F(StoreTest, HoweverManyNewsThereAreTheirDotsFitAndPagesThatLeadSomewhereBrighten) {
  // Few, many and very many pages: the dots have to stay inside the pager at each count.
  for (int count : {3, 28, 100}) {
    std::string news = R"(<data><promos><promo id="1"/><promo id="2" type="shop"/>)";
    for (int id = 3; id <= count; ++id)
      news += fmt::format(R"(<promo id="{}" type="item" value="2,consumable"/>)", id);
    Convert<&XMLBook::newsBook>(NewsBook::Init, (news + "</promos></data>").c_str());
    auto* pager = windows->NewNewsWindow()->object()->GetBelow<PromoPager>(true);
    Settle();
    auto dots = pager->object()->FindBelow("dots")->childList();
    ASSERT_EQ(int(dots.size()), count);
    engine::Rect all = pager->object()->worldBox();
    // Page 0 leads nowhere, page 1 leads to the shop and the later ones show an item.
    for (int page : {0, 1, 2, count - 1}) {
      auto mark = dots[page]->child("mark")->worldBox();
      EXPECT_GT(mark.x, all.x - 0.1) << page << " of " << count;
      EXPECT_LT(mark.Right(), all.Right() + 0.1) << page << " of " << count;
      pager->ScrollToPage(page, true);
      Settle();
      auto* shown = pager->object()->GetBelow<HoverImages>();
      EXPECT_EQ(shown->active, page > 0) << page;
      // The page as a whole can be clicked just on page 1. An item page brightens as well, but its
      // own button takes the click.
      EXPECT_EQ(shown->Get<engine::Button>()->enabled(), page == 1) << page << ": an item has its own button";
    }
    windows->ClearAllWindows();
  }
}

TEST_F(StoreTest, TheAchievementsLessonFollowsThatOfTheLootAlsoWhenThatStillWaits) {
  auto& seen = hero().tutorial.states;
  // Both lessons have to count as unseen, or neither would be shown.
  seen[Tutorial::DAILY_QUEST_LOOT] = seen[Tutorial::ACHIEVEMENTS_BUTTON] = false;
  DailyQuests day;
  day.quests = {{0, 5, true, false, DailyQuestBook::Lookup(0)}};
  hero().dailyQuests = day;
  windows->NewDailyQuestsWindow();
  Settle();
  // Both lessons are due, but one is shown at a time and that of the loot goes first.
  EXPECT_TRUE(seen[Tutorial::DAILY_QUEST_LOOT] && !seen[Tutorial::ACHIEVEMENTS_BUTTON]);
  tutorial->ClearTutorial();
  // The second lesson follows by itself, a moment after the first is cleared away.
  Pass(1.5);
  EXPECT_TRUE(seen[Tutorial::ACHIEVEMENTS_BUTTON]);
}

TEST_F(StoreTest, APromotionIsSetInTheFontOfTheLanguageAndThenNotEnlarged) {
  Convert<&XMLBook::shopBook>(
      ShopBook::Init, R"(<data><promos><promo><text content="ui_shop" size="10"/></promo></promos></data>)");
  // The same size 10 stays 10 in Japanese and becomes 14 in English. English comes last, so the
  // test does not end with the Asian font in use.
  for (auto [language, size] : {std::pair{"ja", "<size='10'>"}, {"en", "<size='14'>"}}) {
    AsianLanguageManager::Use(language);
    auto* text = PromoObject::Create(ShopBook::promos().front(), canvas, PromoObject::SHOP)
                     ->object()
                     ->GetBelow<Text>();
    EXPECT_THAT(text->text, testing::StartsWith(size));
    // The language is a plain character pointer here, so it is compared as a string_view, by its
    // letters and not by its address.
    EXPECT_EQ(text->font == engine::Font::Find("fonts/jackeySDF"), language == std::string_view("ja"));
  }
}

TEST_F(StoreTest, AMountStandsOnAPromotionWithoutItsRider) {
  Convert<&XMLBook::shopBook>(ShopBook::Init, R"(<data><promos><promo>
      <object itemType="mount" itemID="3" scale="0.9"/></promo></promos></data>)");
  auto* promo = PromoObject::Create(ShopBook::promos().front(), canvas, PromoObject::SHOP)->object();
  auto* mount = promo->child("figures")->child(0);
  EXPECT_FLOAT_EQ(mount->localScale().x, 30);
  // The rider would hang somewhere below the mount under this name.
  EXPECT_FALSE(mount->FindBelow("character"));
}

TEST_F(StoreTest, APriceHasTheColourOfItsSaleHoweverLittleTheHeroHas) {
  Convert<&XMLBook::shopBook>(ShopBook::Init, R"(<data><sales>
      <item id="2" type="consumable" mult="0.5"/><item id="1" type="service" mult="0.5"/></sales></data>)");
  // With nothing in the purse, a colour for what is too dear would show up in the texts compared
  // below.
  hero().gold = hero().credits = 0;
  for (auto [item, onSale] : {std::pair<const ItemRef*, bool>{ConsumableBook::Lookup(2), true},
                              {ConsumableBook::Lookup(3), false},
                              {ServiceBook::Lookup(1), true},
                              {ServiceBook::Lookup(2), false}}) {
    auto* tag = engine::Layout::Open("ui/shop/PriceTag", canvas);
    auto* text = tag->GetBelow<Text>(true);
    // An item with a price in credits is shown in credits, any other in gold.
    int currency = item->costCreditsRaw > 0 ? CurrencyRef::CURRENCY_CREDITS : CurrencyRef::CURRENCY_GOLD;
    std::string amount = Util::NumberFormat(item->getCost(currency, 1));
    // The carets mark the sale colour, and ParseString turns them into what the text field holds.
    std::string expected = onSale ? Util::ParseString("^" + amount + "^") : amount;
    tag->Get<PriceTag>()->ShowItem(*item, 1, onSale);
    EXPECT_EQ(text->text, expected) << item->id;
    // Writes to the same text by the second way of showing a price, which has to agree with the
    // tag.
    ShowServiceCost(*item, currency, {*text, *tag, *tag});
    EXPECT_EQ(text->text, expected) << item->id;
  }
}

TEST_F(StoreTest, EachTabStaysWhereItWasScrolledTo) {
  std::string wares;
  // Enough wares to make the list longer than its view, so that it can scroll by 300 at all.
  for (int ware = 0; ware < 40; ++ware) wares += R"(<item id="2" type="consumable"/>)";
  Convert<&XMLBook::shopBook>(
      ShopBook::Init, fmt::format("<data><tabs><tab>{0}</tab><tab>{0}</tab></tabs></data>", wares).c_str());
  auto* shop = windows->NewShopWindow(ShopWindow::TAB_GEAR);
  Settle();
  auto* list = shop->object()->FindBelow("shopList")->Get<ShopList>();
  // The sign turns round: scrolling by -300 gives an offset of 300.
  list->ScrollBy(-300);
  // Tabs 1 and 2 keep their own places, 300 and 0. Tab 0 leaves the list as the tab before it did,
  // so it reads 0 after tab 2 and 300 after tab 1.
  for (auto [tab, offset] : {std::pair{2, 0}, {0, 0}, {1, 300}, {0, 300}, {1, 300}, {2, 0}}) {
    shop->SetTab(tab);
    Pass(0.5);
    EXPECT_NEAR(list->offset().y, offset, 0.01) << tab;
  }
}

TEST_F(StoreTest, AServiceGlowsUntilItIsPointedAt) {
  auto* services =
      windows->NewServiceWindow(ServiceWindow::TAB_OTHER, ServiceBook::GetOtherServices().front());
  auto* panel = services->object()->GetBelow<ServicePanel>(true);
  // Goes to the gold tab and back, then fetches the hover anew, since a pointer from before the
  // change may not belong to what is shown now.
  auto afterAnotherTab = [&] {
    for (int tab : {ServiceWindow::TAB_GOLD, ServiceWindow::TAB_OTHER}) {
      Settle();
      services->SetTab(tab);
    }
    return panel->HolderOf(0)->hover.get();
  };
  auto* hover = afterAnotherTab();
  EXPECT_TRUE(hover->isGlowing());
  hover->OnEnter();
  // Having been pointed at once is remembered through the change of tabs.
  EXPECT_FALSE(afterAnotherTab()->isGlowing());
}

TEST_F(StoreTest, TwoQuickClaimsTakeOneReply) {
  auto* potion = ConsumableBook::Lookup(2);
  Project& project = Current::project();
  const std::pair<int, std::function<void()>> claims[] = {
      {CharacterDALC::DAILY_QUEST_LOOT, [&] { project.DoDailyQuestLoot({}); }},
      {CharacterDALC::CHARACTER_ACHIEVEMENT_LOOT, [&] { project.DoCharacterAchievementLoot({1}); }},
      {CharacterDALC::CHARACTER_ACHIEVEMENTS_MULTIPLE_LOOT,
       [&] { project.DoCharacterAchievementsMultipleLoot({}); }}};
  for (auto& [action, claim] : claims) {
    int before = hero().getItemQty(potion);
    ServerObject loot;
    ItemData::listToServerObject(loot, {{potion, 1}});
    // Both claims are made before any reply. Two replies with the same loot then follow, and the
    // amount may grow by just one.
    claim(), claim();
    for (int reply = 0; reply < 2; ++reply) Reply(CharacterDALC::instance(), action, loot);
    EXPECT_EQ(hero().getItemQty(potion), before + 1) << action;
  }
}

TEST_F(StoreTest, WhatIsPaidInHasANumberAndNeedsNoRecord) {
  // The book now holds a single record, so the service costs something that has no name here, and
  // the dialog must show a placeholder instead of failing.
  Convert<&XMLBook::currencyBook>(CurrencyBook::Init, R"(<data><currency id="20" link="credits"/></data>)");
  auto* services = windows->NewServiceWindow(ServiceWindow::TAB_GOLD);
  Settle();
  auto* panel = services->object()->GetBelow<ServicePanel>(true);
  Click(panel->HolderOf(0)->root.get());
  EXPECT_THAT(windows->GetDialogByClass<DialogWindow>()->object()->FindBelow("descriptionTxt")->Get<Text>()->text,
              testing::HasSubstr("???"));

  int before = hero().credits;
  // Added like an item, credits go to the hero's balance.
  hero().addItem({CurrencyBook::Lookup(CurrencyRef::CURRENCY_CREDITS), 5});
  EXPECT_EQ(hero().credits, before + 5);
  EXPECT_FALSE(CurrencyBook::Lookup(99));
}

TEST_F(StoreTest, AnNFTHeroAcceptsTheTermsBeforeItBuys) {
  // The presence of this data, even empty, is what makes the hero one who has to accept the terms.
  hero().imxG0Data.emplace();
  int bought = 0;
  // Agrees to the purchase itself and returns the window with the terms, or null if none was
  // needed.
  auto confirm = [&] {
    TransactionManager::instance()
        .ConfirmItemPurchase(*ConsumableBook::Lookup(2), {.onConfirm = [&](auto&) { ++bought; }})
        ->DoYes();
    Settle();
    return windows->GetDialogByClass<EulaImportantWindow>();
  };
  // Closing the terms without agreeing drops the purchase.
  confirm()->OnClose();
  Settle();
  EXPECT_EQ(bought, 0);
  auto* terms = confirm();
  // The box is ticked before the button is called, as the player would do it.
  terms->object()->GetBelow<engine::Toggle>()->Set(true);
  terms->Call("OnAgreeBtn");
  Settle();
  EXPECT_FALSE(confirm()) << "not again";
  // One purchase went through when the terms were accepted and one in the call just above, which
  // met no terms.
  EXPECT_EQ(bought, 2);
  // The consent is kept with the device and would outlast this test.
  Device().eulaVerified = false;
}

TEST_F(StoreTest, MoreBoughtThanTheLimitIsSoldOut) {
  auto* list = windows->NewEventSalesShopWindow()->object()->GetBelow<BarterList>(true);
  ServerObject bought;
  // Four are reported as bought, which is over the limit of this offer. Sold out must mean at or
  // above the limit, not exactly at it.
  ItemData::listToServerObject(bought, {{EventSalesShopBook::LookupItem(0)->itemData.itemRef(), 4}});
  Reply(EventSalesDALC::instance(), EventSalesDALC::EVENT_REMAINING_PURCHASES,
        {{PURCHASES_COUNT_LIST, bought}});
  EXPECT_TRUE(list->Data[0]->soldOut());
  EXPECT_FALSE(list->Data[1]->soldOut());

  windows->ClearAllWindows();
  GameData::instance().Init();  // the next hero logs in
  PlaySampleHero();
  // The old list went with its window, so it is looked up again. The new session knows nothing of
  // the earlier purchases.
  list = windows->NewEventSalesShopWindow()->object()->GetBelow<BarterList>(true);
  EXPECT_FALSE(list->Data[0]->soldOut());
}

TEST_F(StoreTest, ABoostersStepStaysUnlessTheServerTellsAnother) {
  AdGor booster;
  // The step rises before the server answers, and the second Watch counts for nothing while the
  // first is waiting. An error keeps the raised step, and a boost replaces it: 0 to 1 and kept, 2
  // set back to 1, 2 and kept, 3 set to 5.
  auto watch = [&](const ServerObject& reply) {
    int before = booster.step();
    booster.Watch();
    booster.Watch();
    EXPECT_EQ(booster.step(), before + 1);
    Reply(CharacterDALC::instance(), CharacterDALC::USE_ADGOR_CONSUMABLE_MODIFIER, reply);
    return booster.step();
  };
  EXPECT_EQ(watch({{ERROR_CODE, 1}}), 1);
  EXPECT_EQ(watch(Boost(5, 9000)), 1);
  EXPECT_EQ(watch({{ERROR_CODE, 1}}), 2);
  EXPECT_EQ(watch(Boost(9, 3000)), 5) << "filled at once";
  // The last boost had 3000 milliseconds left, so the booster is empty after 3.1 seconds.
  Pass(3.1);
  EXPECT_EQ(booster.step(), 0);
}

TEST_F(StoreTest, TheLineForAVideoBeginsWithASpaceThatNeverBreaks) {
  auto* booster = windows->NewAdGorWindow(std::make_shared<AdGor>());
  // An ordinary space at the beginning would fail this check.
  EXPECT_THAT(booster->object()->FindBelow("watchUpTxt")->Get<Text>()->text, testing::StartsWith("\u00A0"));
}

TEST_F(StoreTest, QuestsThatAreFurthestComeFirst) {
  DailyQuests day;
  // Progress alone does not decide: quest 3 with 3 comes before quest 0 with 5, and the unfinished
  // 6 before both. Quests 2 and 1, both at 0, stand with the higher number first. Number 99 does
  // not appear in the result.
  for (auto [id, progress, completed] : {std::tuple{0, 5, true},
                                         {1, 0, false},
                                         {2, 0, false},
                                         {3, 3, true},
                                         {6, 12, false},
                                         {7, 1, false},
                                         {99, 1, true}})
    day.quests.push_back({id, progress, completed, false, DailyQuestBook::Lookup(id)});
  std::vector<int> order;
  for (auto& quest : day.Sorted()) order.push_back(quest.id);
  EXPECT_THAT(order, ElementsAre(6, 3, 0, 7, 2, 1));
}

TEST_F(StoreTest, AchievementsStandUnderTheirCategories) {
  std::string lines;
  // A line is either an achievement or a title. The completed 5 leaves its category for a heading
  // of its own at the top, and the unknown 99 gets no line.
  for (auto& line : AchievementsList::Lines({{1}, {3}, {5, 25, true}, {2}, {99}}))
    lines += (line->achievement ? std::to_string(line->achievement->id) : line->title) + " ";
  EXPECT_EQ(lines, "Completed! 5 Dungeons 3 Battles 1 2 ");
}

TEST_F(StoreTest, TheFirstBonusOfADayCounts) {
  Convert<&XMLBook::dailyBonusBook>(DailyBonusBook::Init, R"(<data>
      <daily date="2026-06-08"/><daily day="MONDAY"/><daily date="2026-06-15"/></data>)");
  // The records have no number and get their position. 8 June 2026 is a Monday, so records 0 and 1
  // both fit and 0 wins. On the 15th, also a Monday, record 1 comes before the dated record 2. The
  // 16th is a Tuesday and has no bonus.
  for (auto [date, id] :
       {std::pair{"2026-06-08 23:59:59", 0}, {"2026-06-15 00:00:00", 1}, {"2026-06-16 12:00:00", -1}}) {
    SetDate(date);
    auto* bonus = DailyBonusBook::GetCurrentBonusRef();
    EXPECT_EQ(bonus ? bonus->id : -1, id) << date;
  }
}

}  // namespace
