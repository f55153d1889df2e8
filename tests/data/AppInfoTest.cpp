/*
 * Sets the static state of AppInfo, puts small subclasses in place of the engine's services and
 * checks the answers that follow from them. The fixture restores the platform, user name, saved
 * language and lookups after each test. Services, linkAccount and the notification switch are
 * outside its care, so tests that replace them put them back themselves.
 */
#include "data/AppInfo.h"

#include <gmock/gmock.h>

#include "core/Lookups.h"
#include "engine/system/LocalNotifications.h"
#include "engine/system/NativeActivity.h"
#include "engine/system/PlatformAccount.h"
#include "engine/system/PublisherSdk.h"

using namespace stelmaran;

namespace {

class AppInfoTest : public testing::Test {
 protected:
  ~AppInfoTest() override {
    AppInfo::platform = -1;
    AppInfo::userName = "";
    AppInfo::savedLanguage = [] { return ""; };
    Lookups::Get() = lookups;
  }
  // Copied before the test body runs, so the destructor can undo whatever a test changes in the
  // shared lookups.
  Lookups lookups = Lookups::Get();
};

TEST_F(AppInfoTest, KnowsWhatEachPlatformAllows) {
  struct Case {
    int platform;
    const char* allowed;  // mobile, desktop, web, internet check, keys, logout
    int client;
  };
  for (auto& c : {Case{-1, "---i-l", 6},
                  {0, "-d--kl", 6},
                  {1, "m--i--", 1},
                  {2, "m--i--", 2},
                  {3, "--w-kl", 6},
                  {4, "--w-k-", 3},
                  {5, "--w-k-", 6},
                  {6, "---i-l", 1},
                  {7, "-d-ik-", 4},
                  {8, "-d-ik-", 5},
                  {9, "-d-ikl", 6}}) {
    AppInfo::platform = c.platform;
    std::string allowed = "mdwikl";
    // In the order of the letters: each false flag turns its letter into a dash. Platform 7 is
    // desktop, checks the connection and allows keys, which leaves -d-ik-.
    bool flags[] = {AppInfo::IsMobile(),      AppInfo::IsDesktop(),     AppInfo::IsWeb(),
                    AppInfo::CheckInternet(), AppInfo::allowKeycodes(), AppInfo::allowLogout()};
    for (int i = 0; i < 6; ++i)
      if (!flags[i]) allowed[i] = '-';
    EXPECT_EQ(allowed, c.allowed) << c.platform;
    EXPECT_EQ(AppInfo::GetClientPlatform(), c.client) << c.platform;
  }
  // Case doesn't matter, and an unknown name gives 0 instead of being left out.
  EXPECT_EQ(AppInfo::getPlatformTypes("Android,steam,moon"), (std::vector{1, 7, 0}));
  EXPECT_TRUE(AppInfo::getPlatformTypes("").empty());
}

TEST_F(AppInfoTest, ALoginTellsAPhonesModelAndAnothersSystem) {
  struct Phone : engine::NativeActivity {
    std::string DeviceModel() override { return "Lantern 7"; }
  };
  engine::NativeActivity::Use(std::make_unique<Phone>());
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  EXPECT_EQ(AppInfo::GetSystem(), "Lantern 7");
  engine::NativeActivity::Use(std::make_unique<engine::NativeActivity>());
  EXPECT_EQ(AppInfo::GetSystem(), "UNAVAILABLE") << "without native code";
  AppInfo::platform = AppInfo::PLATFORM_STEAM;
  // Here the answer is the system the test runs on, so this holds on Linux only.
  EXPECT_THAT(AppInfo::GetSystem(), testing::StartsWith("Linux"));
}

TEST_F(AppInfoTest, FallsBackToEnglishForAMalformedLanguage) {
  // A region as in pt-BR passes, while a path or a space leads to en.
  for (auto [saved, language] :
       {std::pair{"de", "de"}, {"pt-BR", "pt-BR"}, {"../../etc", "en"}, {"d e", "en"}}) {
    // Captured by copy, as the function outlives this turn of the loop.
    AppInfo::savedLanguage = [saved = saved] { return saved; };
    EXPECT_EQ(AppInfo::GetLanguage(), language);
  }
}

TEST_F(AppInfoTest, ProposesAHerosNameOfTheRightLength) {
  Lookups::Get().gameVariable = [](auto name) { return name == "characterNameLength" ? 5 : 0; };
  AppInfo::userName = "Märä the Bold";
  // The space is dropped and characters are counted, not bytes: M, ä, r, ä, t are five, in seven
  // bytes.
  EXPECT_EQ(AppInfo::GetPossibleCharacterName(), "Märät");
}

TEST_F(AppInfoTest, TakesItsPlatformFromTheConfiguration) {
  Lookups::Get().configText = [](auto path) { return path == "platform" ? "desktop" : ""; };
  AppInfo::Init();
  EXPECT_EQ(AppInfo::platform, AppInfo::PLATFORM_DESKTOP);
  // The version doesn't come from configText, which answers every other path with an empty text.
  EXPECT_FALSE(AppInfo::version.empty());
}

TEST_F(AppInfoTest, LinksThePublishersAccountOnceHoweverOftenTheGameStarted) {
  struct SignedIn : engine::PublisherSdk {
    bool Exists() const override { return true; }
    int64_t GetUserId() const override { return 7; }
    std::string GetGameAuthToken() const override { return "token"; }
  };
  engine::PublisherSdk::Use(std::make_unique<SignedIn>());
  int links = 0;
  auto link = std::exchange(AppInfo::linkAccount, [&](auto...) { return ++links > 0; });
  for (int start = 0; start < 3; ++start) AppInfo::InitLibraries();
  engine::PublisherSdk::Get().eventReady.Raise();
  engine::PublisherSdk::Get().eventClosePanel.Raise();
  // Three starts and both events together link once.
  EXPECT_EQ(links, 1);
  // The counting function refers to links, a local, so it mustn't stay behind.
  AppInfo::linkAccount = link;
  engine::PublisherSdk::Use(std::make_unique<engine::PublisherSdk>());
}

struct ScriptedNotifications : engine::LocalNotifications {
  void Send(const Notification& sent) override {
    calls += fmt::format("send {} {} {}, ", sent.id, sent.title, sent.secondsFromNow);
  }
  void Cancel(int id) override { calls += fmt::format("cancel {}, ", id); }
  void CancelAll() override { calls += "cancel all, "; }
  // Static, so the test can read the log while the engine owns the object.
  static inline std::string calls;
};

TEST_F(AppInfoTest, SchedulesEachNotificationOnce) {
  struct SignedIn : engine::PlatformAccount {
    std::string GetUserId() const override { return "mara"; }
  };
  auto schedule = [] {
    AppInfo::doScheduleLocalNotification(AppInfo::NOTIFICATION_DAILY_REWARD, 60, "Hi", "There");
  };
  engine::LocalNotifications::Use(std::make_unique<ScriptedNotifications>());
  schedule();  // nobody is signed in
  engine::PlatformAccount::Use(std::make_unique<SignedIn>());
  schedule();
  schedule();
  AppInfo::doCancelLocalNotification(AppInfo::NOTIFICATION_DAY_SEVEN);
  AppInfo::appNotificationsDisabled = [] { return true; };
  schedule();
  AppInfo::doCancelLocalNotification(AppInfo::NOTIFICATION_DAILY_REWARD);
  AppInfo::doCancelAllLocalNotification();
  // The first call sends nothing without a user, the second sends, the third cancels 3 before
  // sending it again. Day seven was never scheduled, so nothing is cancelled. While notifications
  // are disabled, only cancelling all gets through.
  EXPECT_EQ(ScriptedNotifications::calls, "send 3 Hi 60, cancel 3, send 3 Hi 60, cancel all, ");
  AppInfo::appNotificationsDisabled = [] { return false; };
  engine::PlatformAccount::Use(std::make_unique<engine::PlatformAccount>());
  engine::LocalNotifications::Use(std::make_unique<engine::LocalNotifications>());
}

}  // namespace
