/*
 * Checks what AppInfo makes of an ad service and a browser that only write down what they are
 * told. The service is made and started once for the whole process, since AppInfo::InitAds runs in
 * a static initialiser; every test shares it, so what one sets must be cleared again. The tests
 * raise its rewarded and videoClosed signals, AppInfo turns them into AdEvents, and OnAd strings
 * these together in outcome.
 */
#include <gtest/gtest.h>

#include "core/Lookups.h"
#include "data/AppInfo.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Advertising.h"
#include "engine/system/SystemBrowser.h"
#include "startup/Main.h"
#include "store/model/AdEvent.h"

using namespace stelmaran;

namespace {

struct ScriptedAds : engine::Advertising {
  void Start(const Keys& keys) override { app = keys.app; }
  bool IsRewardedVideoReady() const override { return ++asked, ready; }
  void ShowRewardedVideo(const std::string& placement) override { shown += placement; }
  void ShowOfferwall() override { shown += "offerwall"; }
  bool ready = false;
  mutable int asked = 0;
  std::string app, shown;
};

struct ScriptedBrowser : engine::SystemBrowser {
  void Show(const std::string& url) override { opened = url; }
  // Static, because the browser itself is handed to SystemBrowser and the test keeps no pointer to
  // it.
  static inline std::string opened;
};

class AppInfoAdsTest : public testing::Test, public engine::Mortal {
 protected:
  AppInfoAdsTest() {
    AppInfo::platform = AppInfo::PLATFORM_ANDROID;
    Lookups::Get().configText = [](std::string_view path) {
      if (path == "Mediator/Android") return "key";
      if (path == "RevU") return R"({"Android":"https://wall.example/?user="})";
      return path == "RevU/Android" ? "https://wall.example/?user=" : "";
    };
    // Platform and configText must be in place before this runs, as InitAds starts the service
    // with the key from them.
    static ScriptedAds* service = [] {
      auto made = std::make_unique<ScriptedAds>();
      auto* raw = made.get();
      engine::Advertising::Use(std::move(made));
      AppInfo::InitAds();
      return raw;
    }();
    ads = service;
    ads->shown.clear();
    AppInfo::adEventDispatcher().Add(this, &AppInfoAdsTest::OnAd);
  }
  ~AppInfoAdsTest() override {
    AppInfo::platform = -1;
    Lookups::Get() = lookups;
  }
  void OnAd(const AdEvent& event) { outcome += event.eventType + " "; }
  void Wait(double seconds) {
    // A negative time makes no frame at all, which is how "never" passes here.
    for (int frame = 0; frame < seconds * 60; ++frame) engine::Loop::Frame(1 / 60.);
  }

  ScriptedAds* ads;
  std::string outcome;
  // Copied before the constructor's body changes configText, so the destructor can put the former
  // table back.
  Lookups lookups = Lookups::Get();
};

TEST_F(AppInfoAdsTest, TellsWhatBecameOfAVideo) {
  EXPECT_EQ(ads->app, "key");
  struct Case {
    double rewardBeforeClose, rewardAfterClose;  // seconds; below 0: never
    const char* outcome;
  };
  // In the second case the video closes at once and the reward follows 0.3 seconds later: closing
  // alone must not yet count as abandoned.
  for (const Case& c : {Case{1, -1, "AD_REWARDED AD_COMPLETE "}, Case{-1, 0.3, "AD_REWARDED AD_COMPLETE "},
                        Case{-1, -1, "AD_ABANDONED "}}) {
    outcome.clear();
    AppInfo::ShowAd("Dungeon");
    Wait(c.rewardBeforeClose);
    if (c.rewardBeforeClose >= 0) ads->rewarded.Raise("Dungeon");
    ads->videoClosed.Raise();
    Wait(c.rewardAfterClose);
    if (c.rewardAfterClose >= 0) ads->rewarded.Raise("Dungeon");
    Wait(2);
    EXPECT_EQ(outcome, c.outcome);
  }
  // A reward that came too late for one video is none for the next.
  ads->rewarded.Raise("Dungeon");
  AppInfo::ShowAd("AdGor");
  outcome.clear();
  ads->videoClosed.Raise();
  Wait(2);
  EXPECT_EQ(outcome, "AD_ABANDONED ");
  EXPECT_EQ(ads->shown, "DungeonDungeonDungeonAdGor");
}

TEST_F(AppInfoAdsTest, LooksForAVideoEveryTenSecondsUntilThereIsOne) {
  engine::Object::New()->Add<Main>();
  EXPECT_FALSE(AppInfo::adsAvailable());
  EXPECT_FALSE(AppInfo::adsAvailable());
  ads->asked = 0;
  // Asked at 10 and 20 seconds. Once ready, the question at 30 is answered yes and the one due at
  // 40 isn't asked, so the count ends at 3 and not 4.
  Wait(21);
  EXPECT_EQ(ads->asked, 2);
  ads->ready = true;
  Wait(21);
  EXPECT_EQ(ads->asked, 3);
  ads->ready = false;
  engine::Scene::Reset();
}

TEST_F(AppInfoAdsTest, OnlyPhonesShowVideos) {
  ads->ready = true;
  EXPECT_TRUE(AppInfo::adsAvailable());
  AppInfo::platform = AppInfo::PLATFORM_DESKTOP;
  AppInfo::ShowAd("Dungeon");
  EXPECT_EQ(ads->shown, "");
  ads->ready = false;
}

TEST_F(AppInfoAdsTest, OpensOfferwallsByThePaymentsLink) {
  engine::SystemBrowser::Use(std::make_unique<ScriptedBrowser>());
  AppInfo::anonID = [] { return "a&b c"; };
  AppInfo::ShowOfferwall("offerwall_mediator");
  EXPECT_EQ(ads->shown, "offerwall");
  AppInfo::ShowOfferwall("offerwall_revu");
  // The & and the space are escaped, or the ID would break off at the & and begin a new parameter.
  EXPECT_EQ(ScriptedBrowser::opened, "https://wall.example/?user=a%26b%20c");
  EXPECT_THROW(AppInfo::ShowOfferwall("offerwall"), std::logic_error);
  AppInfo::platform = AppInfo::PLATFORM_DESKTOP;
  EXPECT_THROW(AppInfo::ShowOfferwall("offerwall_mediator"), std::logic_error);
  EXPECT_FALSE(AppInfo::GetForRevUOfferwallURL(false));
}

}  // namespace
