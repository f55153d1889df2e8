/*
 * Logs in with a scripted platform account and checks what is reported, and which id and token the
 * login then gives. GetPlatformLogin chooses the login for a platform and drops the one before;
 * the fixture's Login passes it two callbacks that append to one report, so that a second call
 * would show there. The account answers at once or when a test tells it to, which lets answers
 * arrive after a login was cancelled or replaced.
 */
#include <gtest/gtest.h>

#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "engine/system/PlatformAccount.h"
#include "engine/system/PublisherSdk.h"
#include "startup/Current.h"
#include "startup/login/PlatformLoginHandler.h"

using namespace stelmaran;

namespace {

// The platform's account by script; an answer that is held back comes with Answer().
struct ScriptedAccount : engine::PlatformAccount {
  std::string id, name = "Mara", dependencies, refusal;
  int availability = AVAILABLE;
  bool throws = false, holdsBack = false, isSignedIn = false;
  Answer waiting;

  // Empty until signed in, so a login that asks too early gets no id.
  std::string GetUserId() const override { return isSignedIn ? id : ""; }
  std::string GetUserName() const override { return isSignedIn ? name : ""; }
  int GetAvailability() override { return throws ? throw std::runtime_error("no such class") : availability; }
  void CheckDependencies(Answer answer) override { answer(dependencies); }
  void SignIn(Answer answer) override {
    // Stored before the answer, so that Respond serves both cases.
    waiting = std::move(answer);
    if (!holdsBack) Respond();
  }
  void Respond() {
    // Set before the call, since whoever gets the answer may ask for the id right away.
    isSignedIn = refusal.empty();
    waiting(refusal);
  }
};

struct ScriptedPublisher : engine::PublisherSdk {
  int64_t GetUserId() const override { return 77; }
  std::string GetGameAuthToken() const override { return "seal"; }
};

struct PlatformLoginTest : testing::Test {
  // Handed over to PlatformAccount in SetUp, and to be used only until another account takes its
  // place there.
  ScriptedAccount* account = new ScriptedAccount;
  std::string report;

  void SetUp() override { engine::PlatformAccount::Use(std::unique_ptr<ScriptedAccount>(account)); }
  void TearDown() override {
    engine::PlatformAccount::Use(std::make_unique<engine::PlatformAccount>());
    engine::PublisherSdk::Use(std::make_unique<engine::PublisherSdk>());
    // Replaces the login of the test, whose callbacks point to this fixture.
    PlatformLoginHandler::instance().GetPlatformLogin(AppInfo::PLATFORM_LOCAL);
    DeviceStore::Open("");
  }
  PlatformLogin& Login(int platform) {
    auto& login = *PlatformLoginHandler::instance().GetPlatformLogin(platform);
    login.Login([this](float) { report += "completed"; }, [this](float) { report += "failed"; });
    return login;
  }
};

TEST_F(PlatformLoginTest, GoogleGoesOnWithTheBestIdentityThereIs) {
  std::string device = Current::device().uid();
  struct Case {
    std::string what;
    std::function<void(ScriptedAccount&)> script;
    std::string report, id, token;
  };
  // Whatever keeps Google from signing in, the login completes with the device's id and 000 as
  // token; only an account that differs from the linked one fails. The publisher's user goes
  // before Google's.
  for (auto& [what, script, expected, id, token] : std::vector<Case>{
           {"signed in", [](auto& a) { a.id = "g1"; }, "completed", "g1", "g1"},
           {"no services", [](auto& a) { a.availability = 9; }, "completed", device, "000"},
           {"services that fail", [](auto& a) { a.throws = true; }, "completed", device, "000"},
           {"no dependencies", [](auto& a) { a.dependencies = "old"; }, "completed", device, "000"},
           {"refused", [](auto& a) { a.refusal = "no"; }, "completed", device, "000"},
           {"linked to another",
            [](auto& a) {
              a.id = "g1";
              Current::device().platformSpecificUserID = "g2";
            },
            "failed", "g1", "g1"},
           {"publisher's user",
            [](auto& a) {
              a.id = "g1";
              // Stays in use until TearDown, so this row has to be the last.
              engine::PublisherSdk::Use(std::make_unique<ScriptedPublisher>());
            },
            "completed", "77", "seal"}}) {
    SCOPED_TRACE(what);
    *account = {};
    // Each row starts without a linked account; the script may set one.
    Current::device().platformSpecificUserID = "";
    script(*account);
    report.clear();
    auto& login = Login(AppInfo::PLATFORM_ANDROID);
    EXPECT_EQ(report, expected);
    // Asking must not change the answer.
    for (int again : {0, 1}) EXPECT_EQ(login.GetUserID(), id) << again;
    EXPECT_EQ(login.GetUserToken(), token);
    EXPECT_EQ(login.errorMessage.empty(), expected == "completed");
  }
}

TEST_F(PlatformLoginTest, AServiceThatThrowsLateStillLeadsToOneReport) {
  struct Failing : ScriptedAccount {
    Answer checked;
    bool atSignIn;
    // Holds the answer back until Login has returned, so that the exceptions below come out of a
    // callback, where nothing around Login could catch them.
    void CheckDependencies(Answer answer) override { checked = std::move(answer); }
    void SignIn(Answer answer) override { atSignIn ? throw std::runtime_error("gone") : answer(""); }
    // Meant for the second round, where signing in succeeds.
    void RequestServerCode(std::function<void(const std::string&)>) override {
      throw std::runtime_error("gone");
    }
  };
  auto* failing = new Failing;
  engine::PlatformAccount::Use(std::unique_ptr<Failing>(failing));
  for (bool atSignIn : {true, false}) {
    failing->atSignIn = atSignIn;
    report.clear();
    Login(AppInfo::PLATFORM_ANDROID);
    failing->checked("");
    EXPECT_EQ(report, "completed") << atSignIn;
  }
}

TEST_F(PlatformLoginTest, OthersReportOnce) {
  for (auto [platform, expected] : {std::pair{AppInfo::PLATFORM_IOS, "completed"},
                                    {AppInfo::PLATFORM_PEMBROLT, "failed"},
                                    {AppInfo::PLATFORM_STEAM, "failed"}}) {
    report.clear();
    Login(platform);
    EXPECT_EQ(report, expected) << platform;
  }
}

TEST_F(PlatformLoginTest, ACancelledLoginSaysNothingMore) {
  // The answer waits in the account, so it comes only after the login was cancelled.
  account->holdsBack = true;
  for (int platform : {AppInfo::PLATFORM_ANDROID, AppInfo::PLATFORM_IOS}) {
    Login(platform).CancelLogin();
    account->Respond();
    EXPECT_EQ(report, "") << platform;
  }
  // Here the answer outlives the login itself, and must neither report nor touch what is gone.
  Login(AppInfo::PLATFORM_IOS);
  PlatformLoginHandler::instance().GetPlatformLogin(AppInfo::PLATFORM_LOCAL);  // the login is gone
  account->Respond();
  EXPECT_EQ(report, "");
}

}  // namespace
