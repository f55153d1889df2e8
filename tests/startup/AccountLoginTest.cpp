#include "data/AppInfo.h"
#include "data/config/EnvironmentManager.h"
#include "device/PersistentPlayerData.h"
#include "engine/input/Pointers.h"
#include "engine/system/PlatformAccount.h"
#include "net/areas/PlayerDALC.h"
#include "practice/PracticeServer.h"
#include "practice/World.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "startup/Way.h"
#include "startup/login/AccountLogin.h"
#include "startup/login/CharacterCreateWindow.h"
#include "startup/login/CharacterLoginEmailWindow.h"
#include "startup/login/LogInManager.h"
#include "startup/login/PlatformLoginHandler.h"
#include "tests/core/LogRecord.h"
#include "tests/support/GameStage.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace ServerConstants;
using namespace engine;

namespace {

// The login alone, with a server that already knows a guest.
struct AccountLoginTest : GameStage {
  practice::PracticeServer server{{}};
  Main* main = nullptr;
  std::optional<AccountLogin> login;
  Later<ServerObject> player;
  Later<std::string> barred;

  void SetUp() override {
    DeviceStore::Open("");
    GameStage::SetUp();
    EnvironmentManager::instance().forceInit();
    AppInfo::platform = AppInfo::PLATFORM_DESKTOP;
    canvas->Add<LogInManager>();
    main = canvas->Add<Main>();
    GameData::instance().Init();
    auto& connection = ServerExtension::instance();
    connection.Init();
    connection.Connect({.host = "localhost", .port = server.Port(), .useSSL = false});
    EXPECT_TRUE(Wait([&] { return connection.client()->IsConnected(); }));
    login.emplace(*main);
  }
  void TearDown() override {
    login.reset();
    ServerExtension::instance().ClearClient();
    GameData::instance().DISCONNECTED = false;
    PlatformAccount::Use(std::make_unique<PlatformAccount>());
    PlatformLoginHandler::instance().GetPlatformLogin(AppInfo::PLATFORM_LOCAL);
    AppInfo::platform = -1;
    GameStage::TearDown();
  }

  void LogIn() { Routines::Start(main, Report(*login, player, barred)); }
  static Routine Report(AccountLogin& login, Later<ServerObject> player, Later<std::string> barred) {
    try {
      player(co_await login.InitLoginProcess());
    } catch (const Way::Barred& why) {
      barred(why.what());
    }
  }

  template <class Window>
  Window* Open() {
    Pass(0.7);
    return Scene::FindComponent<Window>();
  }
  static void Type(EmailForm& window, std::initializer_list<std::pair<const char*, const char*>> texts) {
    for (auto [field, text] : texts) window.object()->FindBelow(field)->Get<InputField>()->SetText(text);
  }
};

TEST_F(AccountLoginTest, AWrongPasswordIsRefusedAndForgotten) {
  LogIn();
  auto* window = Open<CharacterLoginEmailWindow>();
  Type(*window, {{"emailTxt", "mara @exam+ple.org"}, {"passwordTxt", "lamp"}});
  window->loginBtn->Click();
  EXPECT_FALSE(window->loginBtn->interactable()) << "one request at a time";
  EXPECT_TRUE(Wait([] { return Told() == "error_code_2_desc"; }));
  EXPECT_TRUE(window->loginBtn->interactable());
  EXPECT_EQ(Device().email.get(), "mara@example.org");
  EXPECT_EQ(Device().password.get(), "");
  windows->GetLastDialog()->CloseWithoutConfirmation();
  EXPECT_TRUE(window->passwordTxt->hasFocus());

  Type(*window, {{"passwordTxt", "lantern"}});
  window->loginBtn->Click();
  EXPECT_TRUE(Wait([this] { return player.IsHere(); }));
  EXPECT_EQ(Device().password.get(), ServerExtension::GenerateHash("lantern"));
}

TEST_F(AccountLoginTest, LogsInByItselfWithWhatTheDeviceRemembers) {
  Device().email = "aldric@example.org";
  Device().password = ServerExtension::GenerateHash("lantern");
  LogIn();
  ASSERT_TRUE(Open<CharacterLoginEmailWindow>());
  EXPECT_TRUE(Wait([] { return !Scene::FindComponent<CharacterLoginEmailWindow>(); }));
}

TEST_F(AccountLoginTest, ANewAccountNeedsAnAddressAndAPasswordTwice) {
  GameData::instance().logInManager->SetMain(main);
  GameData::instance().logInManager->CreateLogin();
  Type(*Open<CharacterLoginEmailWindow>(), {{"emailTxt", "new"}});
  GameData::instance().logInManager->CreateUserCreation();
  auto* window = Open<CharacterCreateWindow>();
  EXPECT_EQ(window->GetEmail(), "new");
  auto* title = window->object()->FindBelow("topperTxt")->Get<GroupAlpha>();
  for (auto [email, password, repeated, message] : {std::array{"", "", "", "error_blank_email"},
                                                    {"new@example", "a", "a", "error_invalid_email"},
                                                    {"new@example.o", "a", "a", "error_invalid_email"},
                                                    {"new@example.organ", "a", "a", "error_invalid_email"},
                                                    {"new@example.info", "", "", "error_blank_password"},
                                                    {"new@example.org", "a", "", "error_re_enter_password"},
                                                    {"new@example.org", "a", "A", "error_mismatch_password"},
                                                    {"mara@example.org", "a", "a", "error_code_3_desc"}}) {
    SCOPED_TRACE(message);
    Type(*window, {{"emailTxt", email}, {"passwordTxt", password}, {"passwordReTxt", repeated}});
    window->createBtn->Click();
    EXPECT_TRUE(Wait([message = message] { return Told() == message; }));
    EXPECT_TRUE(window->createBtn->interactable());
    EXPECT_EQ(title->alpha, 0) << "it looks out from behind the message";
    Scene::FindComponent<DialogWindow>()->DoDestroy();
    EXPECT_TRUE(Wait([&] { return title->alpha == 1; }));
  }
  EXPECT_EQ(Device().email.get() + Device().password.get(), "");

  Type(*window, {{"emailTxt", "new.one@example.org"}});
  window->createBtn->Click();
  EXPECT_FALSE(window->createBtn->interactable());
  EXPECT_TRUE(Wait([] { return !Scene::FindComponent<CharacterCreateWindow>(); }));
  EXPECT_EQ(AppInfo::userName, "new.one");
}

TEST_F(AccountLoginTest, TheBackKeyLeavesTheNewAccountUnlessItIsBeingMade) {
  auto& manager = *GameData::instance().logInManager;
  manager.SetMain(main);
  manager.CreateUserCreation();
  ASSERT_TRUE(Open<CharacterCreateWindow>());
  Input::Key("Escape");  // leaves the field
  EXPECT_FALSE(Open<CharacterLoginEmailWindow>());
  manager.OnCreationAttempt();
  Input::Key("Escape");
  EXPECT_FALSE(Open<CharacterLoginEmailWindow>());
  manager.OnCreationError();
  Pointers::Select(Scene::FindComponent<CharacterCreateWindow>()->createBtn->object());
  Input::Key("Escape");
  EXPECT_TRUE(Open<CharacterLoginEmailWindow>());
  EXPECT_FALSE(Open<CharacterCreateWindow>());
}

TEST_F(AccountLoginTest, TabGoesRound) {
  AppInfo::platform = AppInfo::PLATFORM_DESKTOP;
  Current::windows().NewUserCreationWindow("new@example.org");
  auto* window = Open<CharacterCreateWindow>();
  for (auto* field : {"passwordTxt", "passwordReTxt", "emailTxt", "passwordTxt"}) {
    EXPECT_TRUE(window->object()->FindBelow(field)->Get<InputField>()->hasFocus()) << field;
    Input::Key("Tab");
    Pass(0.1);
  }
  Current::windows().ShowError("wrong");
  Settle();
  Current::windows().GetLastDialog()->DoForward();
  Input::Key("Tab");
  Pass(0.1);
  EXPECT_TRUE(window->object()->FindBelow("emailTxt")->Get<InputField>()->hasFocus()) << "from where he was";
}

TEST_F(AccountLoginTest, ThePlatformHasHalfAMinute) {
  struct NeverAnswers : PlatformAccount {
    int GetAvailability() override { return AVAILABLE; }
    void CheckDependencies(Answer) override {}
  };
  PlatformAccount::Use(std::make_unique<NeverAnswers>());
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  LogIn();
  Pass(29);
  EXPECT_FALSE(Scene::FindComponent<CharacterLoginEmailWindow>());
  Pass(2);
  EXPECT_TRUE(Scene::FindComponent<CharacterLoginEmailWindow>());
}

TEST_F(AccountLoginTest, ABusyServerIsAskedFifteenTimes) {
  server.Do([](auto& world) { world.silent = true; });
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  LogRecord log;
  LogIn();
  for (int refusals = 0; refusals < 15; ++refusals) {
    EXPECT_FALSE(barred.IsHere());
    PlayerDALC::instance().dispatch(PlayerDALC::LOGIN_PLATFORM, {{ERROR_CODE, 2}});
    Frame();
  }
  ASSERT_TRUE(barred.IsHere());
  EXPECT_EQ(*barred, "error_code_2_desc");
  EXPECT_EQ(std::ranges::count_if(log.entries,
                                  [](auto& entry) { return entry.text.ends_with("onLoginCompleted"); }),
            1);
}

}  // namespace
