/*
 * Checks what the game reports to its analytics and crash services, and that a failure of either
 * stays in the log. Scripted services take the place of the real ones and write down what they
 * hear, so the tests compare the exact text sent. Hero and lookups come from functions in shared
 * objects, which the fixture replaces and afterwards puts back. The crash reports have a further
 * rule: nothing goes out before their dependencies are confirmed.
 */
#include <gmock/gmock.h>

#include "core/CrashReportManager.h"
#include "core/LogManager.h"
#include "core/Lookups.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/analytics/PembroltAnalytics.h"
#include "engine/system/CrashReports.h"
#include "engine/system/PublisherSdk.h"
#include "net/ServerObject.h"
#include "tests/core/LogRecord.h"

using namespace stelmaran;
using namespace ServerConstants;
using testing::ElementsAre;

namespace {

// Turns each call into one line of text, in the order of the calls. As all of them go through
// Hear, setting broken makes the whole service throw. The flag is static because the SDK is handed
// over to PublisherSdk::Use, and the tests keep no pointer to it.
struct ScriptedSdk : engine::PublisherSdk {
  explicit ScriptedSdk(std::vector<std::string>& heard) : heard(heard) {}
  void AddEvent(const std::string& name, const std::string& json) override { Hear(name + " " + json); }
  void UpdateCommonProps() override { Hear("common fields"); }
  void FinishPurchase(const std::string& result, const std::string& transaction, const std::string&,
                      const std::string& signature) override {
    Hear(fmt::format("{}/{}/{}", result, transaction, signature));
  }
  void Hear(std::string what) {
    if (broken) throw std::runtime_error("offline");
    heard.push_back(what);
  }
  std::vector<std::string>& heard;
  static inline bool broken;
};

struct AnalyticsTest : testing::Test {
  AnalyticsTest() {
    ScriptedSdk::broken = false;
    engine::PublisherSdk::Use(std::make_unique<ScriptedSdk>(heard));
    auto& sources = AnalyticsSources::Get();
    sources.hero = [this] { return std::optional(hero); };
    sources.adjustCounter = [this](auto counter, int amount) { hero.counters[counter] += amount; };
  }
  ~AnalyticsTest() override {
    // The scripted SDK refers to heard, a member of this fixture, so it has to be replaced before
    // the members are destroyed.
    engine::PublisherSdk::Use(std::make_unique<engine::PublisherSdk>());
    AnalyticsSources::Get() = sources;
    Lookups::Get() = lookups;
  }
  // These copies are taken before the constructor's body replaces the functions, which is what
  // lets the destructor restore the former ones.
  AnalyticsSources sources = AnalyticsSources::Get();
  Lookups lookups = Lookups::Get();
  std::vector<std::string> heard;
  AnalyticsHero hero{.gold = 400, .name = "Mara", .herotag = "1234", .autoPilot = true};
};

TEST_F(AnalyticsTest, Plays) {
  // The ids and numbers given as -1 are sent as 0, and the map name that isn't given as null.
  PembroltAnalytics::trackPlayStarts(
      {.play_id = "p", .mode = "pvp", .defender_id = -1, .mastery_number = -1});
  // An extra adjust event is sent when the config has a text for the finished mission. Mission 5
  // asks for the path ending in flag5 and finds "abc", while the second end adds nothing but its
  // own line, which makes four in all.
  Lookups::Get().configText = [](std::string_view path) {
    return path == "cpe/pemb_finish_zone1_flag5" ? "abc" : "";
  };
  PembroltAnalytics::trackPlayEnds(
      {.end_type = "Win", .TS_friend_max = 3, .map_name = "Mire", .mission_number = 5});
  PembroltAnalytics::trackPlayEnds({.mission_number = 12});
  ASSERT_EQ(heard.size(), 4u);
  EXPECT_EQ(heard[0], R"(play_starts {"play_id":"p","mode":"pvp","enemyCharID":0,"defender_id":0,)"
                      R"("mastery_number":0,"map_name":null,"mission_number":0})");
  // Neither field is handed over as such: with_friend follows from the friend maximum of 3, and
  // autoplay from the hero's autoPilot.
  EXPECT_THAT(heard[1], testing::HasSubstr(R"("with_friend":true,"TS_friend_max":3,)"));
  EXPECT_THAT(heard[1], testing::HasSubstr(R"("autoplay":true)"));
  EXPECT_EQ(heard[2], "adjust.abc ");
}

TEST_F(AnalyticsTest, CurrencyChanges) {
  using A = PembroltAnalytics;
  // The change is the gold after less the gold before, 300 - 500. When the message lacks the
  // earlier amount, the hero's present 400 takes its place, giving -100, and without any gold in
  // the message there is no change.
  EXPECT_EQ(A::getGoldChange(ServerObject{{CHARACTER_GOLD_BEFORE, 500}, {CHARACTER_GOLD, 300}}), -200);
  EXPECT_EQ(A::getGoldChange(ServerObject{{CHARACTER_GOLD, 300}}), -100);
  EXPECT_EQ(A::getGoldChange(ServerObject()), 0);

  // No currency has changed here, so nothing is sent. The purchase further down has no change
  // either, but it turns that check off and is sent.
  A::checkEconomyTransaction({.type = "Rune", .context = "Game", .currencyType = A::CURRENCY_TYPE_EARNED}, {},
                             ServerObject());
  EXPECT_TRUE(heard.empty());
  // The origin gives the summary its "Chest: " in front and fills item_id and item_type. The
  // context isn't set and is sent as "Game". The common fields are refreshed before this event,
  // whereas the craft below does without, having currencyUpdate off.
  A::checkEconomyTransaction(
      {.type = "Rune", .currencyType = A::CURRENCY_TYPE_EARNED, .origin = {"Chest", 7, 4}},
      {.summary = "+50 Gold", .goldAdded = 50}, ServerObject());
  A::checkEconomyTransaction(
      {.type = "Craft", .context = "Craft", .currencyType = A::CURRENCY_TYPE_SPENT, .currencyUpdate = false},
      {.summary = "-9 Gold", .goldRemoved = 9}, {});
  A::checkEconomyTransaction({.type = "Purchase Item", .context = "Shop", .checkCurrencyChange = false}, {},
                             {});
  EXPECT_THAT(
      heard,
      ElementsAre(
          "common fields",
          R"(economy_transactions {"type":"Rune","resources_summary":"Chest: +50 Gold",)"
          R"("hard_currency_change":0,"soft_currency_change":50,"context_of_offer":"Game","item_id":7,"item_type":4})",
          testing::HasSubstr(R"("soft_currency_change":-9)"), testing::HasSubstr(R"("Purchase Item")")));
  EXPECT_EQ(hero.counters[hero.GOLD_EARNED], 50);
  // Spending is sent as -9 but counted as 9, since the counter adds up what was spent.
  EXPECT_EQ(hero.counters[hero.GOLD_SPENT], 9);
}

TEST_F(AnalyticsTest, AFailingServiceDisturbsNobody) {
  LogRecord log;
  ScriptedSdk::broken = true;
  // Neither call may let the exception out. Each leaves one entry in the log instead, with the
  // message of the exception at its end.
  PembroltAnalytics::trackAdStart("AdGor", "Rewarded Video");
  PembroltAnalytics::trackPaymentFail("{}");
  ASSERT_EQ(log.entries.size(), 2u);
  EXPECT_EQ(log.entries[0].text, "::ALL::AnalyticsFLow :: offline");
  EXPECT_EQ(log.entries[1].text, "::ALL::PembroltAnalytics::trackPaymentFail offline");
}

TEST_F(AnalyticsTest, OddsAndEnds) {
  // One of the two heroes has an empty last field, and that is enough to keep the switch from
  // being sent.
  PembroltAnalytics::TrackSwitchHeroes({1, "Mara#1", ""}, {2, "Ulf#2", "Basic Hero"});
  EXPECT_TRUE(heard.empty());
  PembroltAnalytics::TrackSwitchHeroes({1, "Mara#1", "Basic Hero"}, {2, "Ulf#2", "Basic Hero"});
  EXPECT_THAT(
      heard,
      ElementsAre(
          R"(hero_switches {"old_hero_id":"1|Mara#1|Basic Hero","new_hero_id":"2|Ulf#2|Basic Hero"})"));
  EXPECT_EQ(PembroltAnalytics::getOfferwallMatch("somebody"), "Offerwall");
  auto fields = PembroltAnalytics::CommonPropsCallback();
  EXPECT_EQ(fields["hero_name"], "Mara#1234");
  EXPECT_EQ(fields["server_event_time_gmt"], "1970-01-01T00:00:00");
}

// Keeps the callback of CheckDependencies instead of calling it, so the test decides when the
// answer comes and what it says. It is static, as the object itself is handed over to Use.
// SetCustomKey throws the key as its message, which makes the failure easy to find in the log.
struct ScriptedReports : engine::CrashReports {
  explicit ScriptedReports(std::string& heard) : heard(heard) {}
  void CheckDependencies(std::function<void(const std::string&)> done) override { answer = done; }
  void Log(const std::string& line) override { heard += line + ";"; }
  void SetCustomKey(const std::string& key, const std::string&) override { throw std::runtime_error(key); }
  std::string& heard;
  static inline std::function<void(const std::string&)> answer;
};

TEST(CrashReportTest, OnlyWhenReadyAndEnabled) {
  LogRecord log;
  std::string heard;
  engine::CrashReports::Use(std::make_unique<ScriptedReports>(heard));
  CrashReportManager::Init();
  // There is no answer yet, so this line is dropped. It isn't kept for later either, as only "on"
  // has been heard by the end.
  CrashReportManager::Log("early");
  // Any refusal leaves the reports off and accounts for the single log entry. A later "available"
  // still turns them on.
  ScriptedReports::answer("no play services");
  CrashReportManager::Log("still off");
  EXPECT_EQ(log.entries.size(), 1u);
  ScriptedReports::answer("available");
  CrashReportManager::Log("on");
  CrashReportManager::enabled = false;
  CrashReportManager::Log("off");
  CrashReportManager::enabled = true;
  EXPECT_EQ(heard, "on;");

  // The step goes out as a breadcrumb first, and then setting its key throws. That failure ends up
  // in the log as the second entry and doesn't reach the caller.
  LogManager::AddStep("ShowAd");  // the log keeps it, and the reports name it
  EXPECT_EQ(heard, "on;breadcrumb: Main::ShowAd;");
  ASSERT_EQ(log.entries.size(), 2u);
  EXPECT_EQ(log.entries[1].text,
            "::ALL::CrashReportManager.SetKeyValue(InitFlowStep,Main::ShowAd) :: InitFlowStep");
  // The scripted reports refer to the local heard, so they must be replaced before the test
  // returns. Init then runs again for the new ones.
  engine::CrashReports::Use(std::make_unique<engine::CrashReports>());
  CrashReportManager::Init();
}

}  // namespace
