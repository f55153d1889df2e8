/*
 * Runs the game's startup from loading the scene "Main" to the town, or to the message that stops
 * it, against a practice server or an HttpPeer that answers with chosen documents. Server address,
 * platform and saved login are global and must be set before Scene::Load; then the tests poll with
 * Wait until IsInTown holds or Told gives the awaited text. Changes to the practice world go
 * through server.Do, and some tests silence it and dispatch an answer by hand to fix its content
 * and moment. The tests at the end need no server: they check timers, the free map and the
 * screen's scaling.
 */
#include "assets/AssetBundleManager.h"
#include "assets/AssetLoader.h"
#include "assets/GameManager.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/config/EnvironmentManager.h"
#include "data/language/Language.h"
#include "device/PersistentPlayerData.h"
#include "engine/input/Pointers.h"
#include "engine/system/Advertising.h"
#include "engine/system/PhoneStore.h"
#include "engine/system/PublisherSdk.h"
#include "engine/system/Resources.h"
#include "engine/text/InputField.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentBook.h"
#include "net/Patience.h"
#include "net/ServerExtension.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/GameDALC.h"
#include "net/areas/UserDALC.h"
#include "practice/PracticeServer.h"
#include "practice/World.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/core/LogRecord.h"
#include "tests/support/GameStage.h"
#include "tests/support/HttpPeer.h"
#include "tests/support/TempFolder.h"
#include "ui/framework/WindowGenerator.h"
#include "world/grid/prototypes/FreeMap.h"
#include "world/grid/prototypes/PrototypeScenes.h"
#include "world/town/Instance.h"

using namespace stelmaran;
using namespace ServerConstants;
using namespace engine;

namespace {

// The whole way from the first frame to the town, with a server of its own.
struct StartTest : GameStage {
  practice::PracticeServer server{{}};

  void SetUp() override {
    DeviceStore::Open("");
    Screen::SetSize({800, 480});
    Scene::fill = [](Scene& scene) {
      if (scene.name != "Main") return;
      Object* layout = Layout::Open("scenes/Main");
      for (Object* root : layout->childList()) Scene::MoveTo(root, &scene);
      layout->Destroy();
    };
    AppInfo::platform = AppInfo::PLATFORM_DESKTOP;
    auto& root = GameData::instance();
    root.DISCONNECTED = false;
    root.RELOG = root.RELOAD_SERVER_XML_FILES = true;
    UseServer(fmt::format("http://localhost:{}", server.HttpPort()));
    Device().logosDisabled = true;
    Device().email = "aldric@example.org";
    // With a saved address and password hash the start logs in by itself; a test that blanks the
    // password gets the login window instead.
    Device().password = ServerExtension::GenerateHash("lantern");
  }
  void TearDown() override {
    GameData::instance().Clear();
    ServerExtension::instance().ClearClient();
    GameData::instance().DISCONNECTED = false;
    AppInfo::platform = -1;
    // BundledStartTest puts a function here that holds its fixture, so it must not outlast the
    // test.
    Scene::fill = nullptr;
    GameStage::TearDown();
  }

  // Needs a Main that exists already, as the pointer isn't checked. IsInTown therefore asks for
  // the project and its instance first, and the test of the listed versions asks for main itself.
  static Main& Start() { return *GameData::instance().main; }
  static void UseServer(const std::string& url) {
    setenv("STELMARAN_SERVER", url.c_str(), true);
    EnvironmentManager::instance().forceInit();
  }
  static bool IsInTown() {
    auto& project = GameData::instance().PROJECT;
    return project && project->instance && !Start().HasBackground();
  }
  static bool IsLoading() { return Scene::FindComponent<LoadingWindow>(); }
  // A failed ASSERT returns only from this method, and the calling test goes on. The town counts
  // as entered only after the transition screen is gone too.
  void EnterTown() {
    Scene::Load("Main");
    ASSERT_TRUE(Wait(IsInTown));
    ASSERT_TRUE(Wait([] { return !Scene::FindObject("TransitionScreen"); }));
  }
  // How often the server hears that request.
  std::shared_ptr<std::atomic<int>> Count(int area, int action) {
    // The handler stays in the world after this method has returned, so it shares ownership of the
    // count. It replaces any former onRequest: Count and FallSilentAt can't be in force together,
    // the later one wins.
    auto count = std::make_shared<std::atomic<int>>();
    server.Do([=](practice::World& world) {
      world.onRequest = [=](const ServerObject& request) {
        if (request.GetInt(DALC_ID) == area && request.GetInt(ACTION_TYPE) == action) ++*count;
      };
    });
    return count;
  }
  // The server hears that request, and says nothing more.
  void FallSilentAt(int area, int action) {
    server.Do([=](practice::World& world) {
      world.onRequest = [=, &world](const ServerObject& request) {
        // Silence, once on, stays on: later requests of other kinds can't lift it, since the flag
        // is or-ed and not assigned.
        world.silent |= request.GetInt(DALC_ID) == area && request.GetInt(ACTION_TYPE) == action;
      };
    });
  }
};

// The same with the practice server's asset bundles, kept in a folder of the test's own.
struct BundledStartTest : StartTest {
  TempFolder folder;
  std::optional<AssetBundleManager> bundles{folder.path};

  void SetUp() override {
    // Must come first: it sets the Scene::fill that is wrapped below, and its forceInit would
    // otherwise come after the changed configuration is read.
    StartTest::SetUp();
    auto text = Resources::Instance().Read(ResourceType::Text, "data/config/environment");
    auto config = nlohmann::json::parse(*text);
    config["EnableAssetBundles"] = true;
    EnvironmentManager::instance().Read(config.dump());
    // Keeps the former function by copy and calls it before handing over the bundles. The optional
    // holds its manager in place, so the address is still right after EndRun has built a new one.
    Scene::fill = [this, fill = Scene::fill](Scene& scene) {
      fill(scene);
      if (scene.name == "Main") GameManager::instance().bundles = &*bundles;
    };
  }
  void TearDown() override {
    StartTest::TearDown();
    EndRun();
  }
  // Only the folder and the device store are left.
  void EndRun() {
    // As after a restart, the new manager has only the folder to go by; AssetManager is updated
    // with it, so that the bundled wolf is gone again.
    bundles.emplace(folder.path);
    AssetManager::instance().UpdateAssets(*bundles);
  }
  static bool HasBundledWolf() { return AssetLoader::HasAsset(AssetURL::NPC, "snow_wolf"); }
};

TEST_F(BundledStartTest, FetchesThemOnceAndStartsFromTheCacheThen) {
  ASSERT_FALSE(HasBundledWolf());
  EnterTown();
  EXPECT_TRUE(HasBundledWolf());

  EndRun();
  ASSERT_FALSE(HasBundledWolf());
  int fetches = 0;
  Mortal listener;
  bundles->onProgressUpdate.Add(&listener, [&](float) { ++fetches; });
  ServerExtension::instance().Disconnect({.relog = true});
  // First out of the town, then in: otherwise the second wait would be met by the town that still
  // stands.
  ASSERT_TRUE(Wait([] { return !IsInTown(); }));
  ASSERT_TRUE(Wait(IsInTown));
  EXPECT_TRUE(HasBundledWolf());
  EXPECT_EQ(fetches, 0);
}

TEST_F(BundledStartTest, BeginsAnewWhereverTheServerIsLost) {
  std::set<std::string> lostAt;
  Scene::Load("Main");
  // Each step text loses the server once, the first time it appears, so the start can get past it
  // on the next round. The wait ends when no step is new and the town is reached.
  ASSERT_TRUE(Wait([&] {
    auto* window = Scene::FindComponent<LoadingWindow>();
    if (!window) return IsInTown();
    std::string step = window->object()->FindBelow("descTxt")->Get<Text>()->text;
    // Otherwise "3/9" and "4/9" would be two steps and cost a loss each; both become "/".
    std::erase_if(step, [](unsigned char c) { return std::isdigit(c); });  // a count is one step
    if (lostAt.insert(step).second) ServerExtension::instance().Disconnect({.relog = true});
    return false;
  }));
  EXPECT_GT(lostAt.size(), 5u);
  EXPECT_TRUE(HasBundledWolf());
}

TEST_F(StartTest, ALoginThatIsNeverAnsweredLeadsBackToTheStart) {
  Device().password = "";
  Scene::Load("Main");
  ASSERT_TRUE(Wait([] { return Scene::FindObject("CharacterLoginEmailWindow") != nullptr; }));
  server.Do([](practice::World& world) { world.silent = true; });
  Start().DoLoginEmail("aldric@example.org", "digest");
  Pass(Patience::SECONDS + 1);
  EXPECT_EQ(Told(), Language::GetString("ui_disconnected_error"));
}

TEST_F(StartTest, AHeroWhoIsLetIntoNoPlaceIsntLeftBeforeTheTitle) {
  FallSilentAt(ServerExtension::GAME_DALC, GameDALC::PLAYERS_ONLINE);
  Scene::Load("Main");
  // A hero is there, but the silence from the request for PLAYERS_ONLINE on keeps the town from
  // coming; only the patience running out can end the wait.
  ASSERT_TRUE(Wait([] { return Character::Playing(); }));
  Pass(Patience::SECONDS + 1);
  EXPECT_EQ(Told(), Language::GetString("ui_disconnected_error"));
}

TEST_F(StartTest, InABrowserTheDocumentsComeAsTexts) {
  AppInfo::platform = AppInfo::PLATFORM_PEMBROLT;
  EnterTown();
}

TEST_F(StartTest, WhoeverSitsOnTheLineNamesNoServer) {
  std::string list;
  HttpPeer web([&](const std::string& request) {
    bool isList = request.find("servers.xml") != request.npos;
    return HttpPeer::Ok(isList ? list : "<data><ip>localhost</ip><port>1</port><zone>Server</zone></data>");
  });
  // Both addresses reach the same peer and differ only in the host. The size of the literal counts
  // its closing zero, hence 9 characters are replaced.
  std::string here = web.Url(""), elsewhere = here;
  elsewhere.replace(elsewhere.find("127.0.0.1"), std::size("127.0.0.1") - 1, "game.localhost");
  // One of the two documents comes from the named host each time, and either is enough for the
  // game to be called closed. From the numeric address alone the start goes on to connect, as
  // AServerThatDoesntListenLeadsBackToTheStart shows with another message.
  for (auto& [listFrom, serverFrom] : {std::pair{elsewhere, here}, {here, elsewhere}}) {
    list = fmt::format("<data><servers><server id='1' url='{}/server.xml'/></servers></data>", serverFrom);
    UseServer(listFrom);
    GameData::instance().DISCONNECTED = false;
    Scene::Load("Main");
    // Lets the new scene begin before Told is asked, so that the second pass doesn't take the
    // first one's message for its own.
    Frame();
    ASSERT_TRUE(Wait([] { return !Told().empty(); }));
    EXPECT_NE(Told().find("Stelmaran are closed"), std::string::npos) << listFrom << ' ' << Told();
  }
}

TEST_F(StartTest, LeadsIntoTheTownAndBackAfterALostServer) {
  EnterTown();
  EXPECT_FALSE(IsLoading());
  // Two reports of one loss: the first reason counts.
  ServerExtension::instance().Disconnect({.error = "the bridge is out"});
  Start().OnConnectionClosed({.error = "another"});
  ASSERT_TRUE(Wait([] { return Told() == "the bridge is out"; }));
  Settle();
  Input::Key("Escape");  // without the window nothing would lead on
  EXPECT_TRUE(Wait(IsInTown));
}

TEST_F(StartTest, TheBarOnlyGrowsAndTheCurrenciesComeWithTheTown) {
  Scene::Load("Main");
  float done = 0;
  std::set<std::string> steps;
  ASSERT_TRUE(Wait([&] {
    auto* window = Scene::FindComponent<LoadingWindow>();
    if (!window) return IsInTown();
    EXPECT_FALSE(Scene::FindObject("currencyGoldTile"));
    float shown = window->object()->FindBelow("fill")->box().anchorMax.x;
    // The exchange stores the new value and returns the former: after 0.2, a bar at 0.35 is
    // compared with 0.2 and kept for the next poll. Afterwards done holds the last value seen.
    EXPECT_GE(shown, std::exchange(done, shown));
    steps.insert(window->object()->FindBelow("descTxt")->Get<Text>()->text);
    return false;
  }));
  EXPECT_GT(done, 0.3f);
  EXPECT_GT(steps.size(), 4u);
  EXPECT_EQ(Scene::FindObject("currencyGoldTile")->GetBelow<Text>()->text,
            Util::NumberFormat(int(Character::Playing()->gold)));
}

TEST_F(StartTest, APhoneGoesOnOnlyWithAListedVersion) {
  std::string versions;
  HttpPeer web([&](const std::string& request) {
    return HttpPeer::Ok(request.find("versions.xml") != request.npos ? versions : "<data/>");
  });
  UseServer(web.Url(""));
  AppInfo::platform = AppInfo::PLATFORM_IOS;
  // Three lists: the right version for another platform, the right platform with another version,
  // and both right. Platforms are separated by commas, and "IOS" counts for ios.
  for (auto [version, platforms, current] :
       {std::tuple{"1.0.0", "android", false}, {"0.9", "ios", false}, {"1.0.0", "android,IOS", true}}) {
    versions = fmt::format("<data><version id='{}' platforms='{}'/></data>", version, platforms);
    Scene::Load("Main");
    Frame();
    bool hasLibraries = false;
    // The libraries may be gone by the time the message shows, so the flag keeps having seen them
    // once. Only a listed version gets that far.
    ASSERT_TRUE(Wait([&] {
      hasLibraries |= GameData::instance().main && Start().paymentUtilityBehaviour;
      return !Told().empty();
    }));
    // An accepted version goes on to the server list, which is an empty document here and so ends
    // with the closed message; a refused one ends with a different text.
    EXPECT_EQ(Told().find("are closed") != std::string::npos, current) << versions << Told();  // no servers
    EXPECT_EQ(hasLibraries, current);
    if (current) break;
    Scene::FindComponent<DialogWindow>()->CloseWithoutConfirmation();
    EXPECT_TRUE(Wait([] { return GameData::instance().DISCONNECTED; })) << "nothing would lead on";
    GameData::instance().DISCONNECTED = false;
  }
}

TEST_F(StartTest, OffersToTryAgainWithoutANetwork) {
  std::atomic<int> tries = 0;
  HttpPeer web([&](const std::string&) { return ++tries, "HTTP/1.1 503 No\r\nContent-Length: 0\r\n\r\n"; });
  UseServer(web.Url(""));
  Scene::Load("Main");
  ASSERT_TRUE(Wait([] { return Told().find("internet connection") != std::string::npos; }));
  EXPECT_EQ(tries, 5);
}

TEST_F(StartTest, SavedGearThatIsGoneIsTakenOutSoonAfterTheEntry) {
  EnterTown();
  Character& hero = *Character::Playing();
  const EquipmentRef *owned = nullptr, *gone = nullptr;
  for (auto* item : EquipmentBook::GetFullEquipmentList())
    (hero.inventory.getItem(item, 1) ? owned : gone) = item;
  auto loadout = std::make_shared<ArmoryEquipment>();
  loadout->armorySlots = {{0, owned}, {1, gone}};
  hero.armory = std::make_shared<Armory>();
  hero.armory->armoryEquipmentSlots = {loadout};
  Start().OnCharacterChecked();  // the five seconds begin anew, however long the way took
  // Just past the five seconds; the slot of the owned item stays, the other is erased and not left
  // empty.
  Pass(5.1);
  EXPECT_EQ(loadout->armorySlots, (Equipment::Slots{{0, owned}}));
  EXPECT_EQ(Told(), Language::GetString("ui_armory_change_items_removed"));
}

TEST_F(StartTest, SavedRunesThatTheirSlotsDontRememberAreTakenOutOnTheServerToo) {
  EnterTown();
  Character& hero = *Character::Playing();
  const RuneRef *kept = RuneBook::Lookup(1), *gone = RuneBook::Lookup(2);
  // Slot 0 remembers kept and slot 1 remembers gone. The loadout has gone in slot 2, which
  // remembers nothing, so being in another slot's memory doesn't save it.
  hero.runes = std::make_shared<Runes>(Runes::Slots{}, Runes::Memory{{0, {kept}}, {1, {gone}}});
  ArmoryEquipment loadout;
  loadout.id = 7;
  loadout.runes = std::make_shared<ArmoryRunes>(Runes::Slots{{0, kept}, {2, gone}});
  // Silence stops answers, not the handler: requests are still counted, while no reply can change
  // the hero.
  server.Do([](practice::World& world) { world.silent = true; });
  auto changes = Count(ServerExtension::CHARACTER_DALC, CharacterDALC::ARMORY_RUNE_EXCHANGE);
  EXPECT_TRUE(loadout.CheckArmoryEquipmentState(hero));
  EXPECT_EQ(loadout.runes->runeSlots, (Runes::Slots{{0, kept}}));
  EXPECT_FALSE(loadout.CheckArmoryEquipmentState(hero));
  EXPECT_TRUE(Wait([&] { return *changes == 1; }));
}

TEST_F(StartTest, AfterALogoutSomebodyElseMayLogIn) {
  EnterTown();
  // Counting begins in the town, so the load of the first entry isn't in it.
  auto loads = Count(ServerExtension::USER_DALC, UserDALC::LOAD_XMLS);
  Start().Logout({});
  EXPECT_EQ(Device().password.get(), "") << "whatever the server answers";
  ASSERT_TRUE(Wait([] { return Scene::FindObject("CharacterLoginEmailWindow") != nullptr; }));

  Start().DoLoginEmail("aldric@example.org", ServerExtension::GenerateHash("lantern"));
  EXPECT_TRUE(Wait(IsInTown));
  EXPECT_EQ(*loads, 0) << "the books of the former session serve";
}

TEST_F(StartTest, AServerThatHangsUpAfterALogoutIsNotLost) {
  EnterTown();
  server.Do([](practice::World& world) { world.silent = true; });
  Start().Logout({.relog = true});
  // The answer is given by hand, with the server silent, so the state right after it can be
  // checked without waiting.
  UserDALC::instance().dispatch(UserDALC::LOGOUT, {});
  EXPECT_FALSE(ServerExtension::instance().client()) << "nobody is left to report it";
  EXPECT_FALSE(GameData::instance().DISCONNECTED);
}

TEST_F(StartTest, ARefusedLogoutLeavesThePlayerInTheGame) {
  EnterTown();
  server.Do([](practice::World& world) { world.silent = true; });
  Start().Logout({});
  EXPECT_TRUE(IsLoading());
  UserDALC::instance().dispatch(UserDALC::LOGOUT, {{ERROR_CODE, 1}});
  EXPECT_TRUE(Scene::FindComponent<DialogWindow>());
  EXPECT_FALSE(IsLoading()) << "the error would lie under it";
  EXPECT_TRUE(GameData::instance().RELOAD_SERVER_XML_FILES);
}

TEST_F(StartTest, GameDataThatCantBeReadLeadsBackToTheStart) {
  TempFolder folder;
  for (auto file : {"servers.xml", "server.xml"})
    std::filesystem::copy(std::filesystem::path("practice/world") / file, folder.path);
  // The account for the saved address lets the login through, so that the start gets as far as the
  // books, one of which breaks off inside a tag.
  folder.Write("cast/accounts.txt", "account aldric@example.org Aldric");
  folder.Write("books/RarityBook.xml", "<data><rarity");
  practice::PracticeServer broken({.root = folder.path});
  UseServer(fmt::format("http://localhost:{}", broken.HttpPort()));
  Scene::Load("Main");
  ASSERT_TRUE(Wait([] { return Told().find("could not be loaded") != std::string::npos; }));
  EXPECT_FALSE(IsLoading());
}

TEST_F(StartTest, WithoutTheShopOfThePhoneTheGameStillBegins) {
  struct Closed : PhoneStore {
    void Start(const Products&) override { throw std::runtime_error("no billing"); }
  };
  PhoneStore::Use(std::make_unique<Closed>());
  auto loads = Count(ServerExtension::USER_DALC, UserDALC::LOAD_XMLS);
  LogRecord log;
  Scene::Load("Main");
  EXPECT_TRUE(Wait([&] {
    if (*loads)
      AppInfo::platform = AppInfo::PLATFORM_ANDROID;  // after the login, which needs an account there
    return IsInTown() || !Told().empty();
  }));
  EXPECT_EQ(Told(), "");
  EXPECT_TRUE(std::ranges::any_of(log.entries, [](auto& entry) {
    return entry.text.find("InitXML::SliceBooksFinalize no billing") != std::string::npos;
  }));
  // The store is global and would throw in later tests too.
  PhoneStore::Use(std::make_unique<PhoneStore>());
}

// The publisher hears how long the game data took, without the time of the phone's videos.
TEST_F(StartTest, TheGameDataAreMeasuredBeforeTheVideosStart) {
  // Methods of a local class can't use the variables of the function around it unless they are
  // static. Being static, the list keeps its content when the test runs again, hence the clear.
  static std::vector<std::string> steps;
  steps.clear();
  struct Publisher : PublisherSdk {
    void AddEvent(const std::string&, const std::string& json) override {
      if (json.find("dlc_downloaded") != std::string::npos) steps.push_back("measured");
    }
  };
  struct Videos : Advertising {
    void Start(const Keys&) override { steps.push_back("videos"); }
  };
  PublisherSdk::Use(std::make_unique<Publisher>());
  Advertising::Use(std::make_unique<Videos>());
  auto loads = Count(ServerExtension::USER_DALC, UserDALC::LOAD_XMLS);
  Scene::Load("Main");
  EXPECT_TRUE(Wait([&] {
    if (*loads) AppInfo::platform = AppInfo::PLATFORM_ANDROID;  // after the login, as below
    return steps.size() == 2;
  }));
  EXPECT_EQ(steps, std::vector<std::string>({"measured", "videos"}));
  PublisherSdk::Use(std::make_unique<PublisherSdk>());
  Advertising::Use(std::make_unique<Advertising>());
}

TEST_F(StartTest, RefusedGameDataLeadsBackToTheStart) {
  FallSilentAt(ServerExtension::USER_DALC, UserDALC::LOAD_XMLS);
  LogRecord log;
  Scene::Load("Main");
  ASSERT_TRUE(Wait([&] {
    UserDALC::instance().dispatch(UserDALC::LOAD_XMLS, {{ERROR_CODE, 1}});  // once it is awaited
    return Told().find("could not be read") != std::string::npos;
  }));
  EXPECT_FALSE(IsLoading());
  auto told = std::ranges::find_if(
      log.entries, [](auto& entry) { return entry.text.find("InitFlow") != entry.text.npos; });
  ASSERT_NE(told, log.entries.end());
  EXPECT_EQ(told->text, "::ALL::InitFlow - Unable to download game XML data");
}

TEST_F(StartTest, AFirstEntryThatFailsLeadsBackToTheStart) {
  // An error instead of an instance, and an instance that can't be read: each has its own message.
  const std::pair<ServerObject, std::string> cases[] = {{{{ERROR_CODE, 2}}, "check your e-mail"},
                                                        {{{INSTANCE_ID, 9999}}, "could not be read"}};
  for (auto& [push, text] : cases) {
    server.Do([](practice::World& world) { world.silent = false; });
    GameData::instance().DISCONNECTED = false;
    Scene::Load("Main");
    ASSERT_TRUE(Wait([] { return Character::Playing(); }));
    server.Do([](practice::World& world) { world.silent = true; });
    Pass(0.2);
    // With the server silent, this push stands in for its answer.
    GameDALC::instance().dispatch(GameDALC::ENTER_INSTANCE, push);
    ASSERT_TRUE(Wait([&text = text] { return Told().find(text) != std::string::npos; })) << Told();
    EXPECT_FALSE(Character::Playing()) << "the session is over";
  }
}

TEST_F(StartTest, SaysThatTheServerIsClosed) {
  std::string list = "<data><servers/></data>";
  HttpPeer web([&](const std::string&) { return HttpPeer::Ok(list); });
  UseServer(web.Url(""));
  for (auto answer : {"<data><servers/></data>", "no list at all",
                      "<data><servers><server id='1' url='nowhere'/></servers></data>"}) {
    list = answer;
    GameData::instance().DISCONNECTED = false;
    Scene::Load("Main");
    Loop::Frame(0.01);
    EXPECT_TRUE(Wait([] { return Told().find("Stelmaran are closed") != std::string::npos; })) << answer;
    EXPECT_FALSE(IsLoading());
  }
}

TEST_F(StartTest, AServerThatDoesntListenLeadsBackToTheStart) {
  std::string address;
  HttpPeer web([&](const std::string& request) {
    bool isList = request.find("servers.xml") != request.npos;
    return HttpPeer::Ok(
        isList ? fmt::format("<data><servers><server id='1' url='{}'/></servers></data>", address)
               : "<data><ip>localhost</ip><port>1</port><zone>Server</zone></data>");
  });
  // The port is known only once the peer exists; the handler holds address by reference and so
  // sees it.
  address = web.Url("/server.xml");
  UseServer(web.Url(""));
  Scene::Load("Main");
  // Both documents are good, and the failure comes with the connection to port 1, where nothing
  // listens; so the message isn't that of a closed game.
  EXPECT_TRUE(Wait([] { return Told() == Language::GetString("ui_connecting_to_server"); })) << Told();
  EXPECT_FALSE(IsLoading());
}

TEST_F(StartTest, KeysGoToWhateverIsOnTop) {
  EnterTown();
  int answers = 0;
  auto ask = [&] {
    Current::windows().NewConfirmMessageWindow("", "?", "", [&] { ++answers; });
    Settle();
  };
  ask();
  Input::Key("Return");
  Settle();
  EXPECT_EQ(answers, 1);
  EXPECT_FALSE(Scene::FindComponent<DialogWindow>());

  // Nothing under the loading screen hears them.
  ask();
  Start().ShowLoading();
  Input::Key("Escape");
  Settle();
  Start().HideLoading();
  ASSERT_TRUE(Scene::FindComponent<DialogWindow>());
  Scene::FindComponent<DialogWindow>()->CloseWithoutConfirmation();
  Settle();

  // Whoever types keeps the keys.
  ask();
  auto* field = Object::New("field", Current::windows().canvas.get());
  field->Add<InputField>()->label = Object::New("label", field)->Add<InputText>();
  Pointers::Select(field);
  Input::Key("Return");
  Loop::Frame(0.01);
  Loop::Frame(0.01);
  EXPECT_EQ(answers, 1);

  // The back key first leaves the field, and then the window.
  for (bool isOpen : {true, false}) {
    Input::Key("Escape");
    Settle();
    EXPECT_EQ(Pointers::Selected(), nullptr);
    EXPECT_EQ(bool(Scene::FindComponent<DialogWindow>()), isOpen);
  }
}

TEST_F(StartTest, KeysOfTheStaffWorkOnlyForWhomTheyAreMeant) {
  EnterTown();
  auto& screens = Current::windows();
  struct Case {
    bool live, admin;
    std::vector<const char*> keys;
    bool flipsLogos, opensWindow;
  };
  // The keys of a case are pressed within one frame. Off live, F3 alone opens a window, but with
  // F6 and F1 before it none opens; on live, F11 opens one for an admin, and the three keys tried
  // without admin do nothing.
  for (auto [live, admin, keys, flipsLogos, opensWindow] :
       {Case{true, false, {"F6", "F11", "F3"}, false, false},
        {true, true, {"F6", "F3", "F8", "F10"}, true, false},
        {true, true, {"F11"}, false, true},
        {false, false, {"F6", "F1", "F3"}, true, false},
        {false, false, {"F3"}, false, true}}) {
    EnvironmentManager::instance().Read(fmt::format(R"({{"live": {}}})", live));
    Character::Playing()->admin = admin;
    Device().logosDisabled = false;
    // Windows of earlier cases stay open, so only the difference counts.
    int before = screens.dialogCount();
    for (auto key : keys) Input::Key(key);
    Frame();
    EXPECT_EQ(Device().logosDisabled.get(), flipsLogos) << live << admin << keys[0];
    EXPECT_EQ(screens.dialogCount() - before, int(opensWindow)) << live << admin << keys[0];
  }
}

TEST(MainTest, ATimerOfTheFormerSceneStopsNoneOfTheNext) {
  // Nothing but a handle is left of this timer after the reset. If handles began anew with each
  // component, it could equal that of the next timer and stop it.
  auto stale = Object::New()->Add<CoroutineTimer>()->AddTimer(nullptr, 10, [] {});
  Scene::Reset();
  bool rang = false;
  auto* timers = Object::New()->Add<CoroutineTimer>();
  timers->AddTimer(nullptr, 10, [&] { rang = true; });
  timers->StopTimer(stale);
  for (int i = 0; i < 3; ++i) Loop::Frame(0.02);
  EXPECT_TRUE(rang);
  Scene::Reset();
}

TEST_F(GameStage, ThePiecesOfAFreeMapStandByTheirFeet) {
  auto* map = Open<MapChildSetter>(R"(<node class="GameController">
    <node name="mapParent" class="MapChildSetter"><component class="LayerAdjustment" parts="4" mapSizeY="8"/></node>
    <node name="adressables">
      <node name="inn" class="MapMenu" at="9 9"><node name="ObstacleBottom" at="0 -3.5"><sprite name="roof"/></node></node>
      <node name="cloud"/>
      <node name="well"><node name="ObstacleBottom" at="0 4"><sprite name="rim" sortingOrder="7"/></node>
        <node class="MapDecoration" at="0 0.5"><sprite name="bucket"/></node></node>
    </node></node>)")
                  ->object();
  Frame();
  ASSERT_EQ(map->childCount(), 2) << "the cloud has no foot";
  EXPECT_EQ(map->child(1)->localPosition().x, 0);
  EXPECT_EQ(map->child(1)->Get<MapMenu>()->windowGenerator, windows);
  // The orders fit strips of 8 / 4 = 2 units counted down from 4: the inn's foot at -3.5 gives 7.5
  // / 2, so 3; the bucket at 0.5 gives 3.5 / 2, so 1. The rim at 4 lies in strip 0 and shows the 7
  // it was given.
  for (auto [name, order] : {std::pair{"roof", 3}, {"bucket", 1}, {"rim", 7}})
    EXPECT_EQ(map->FindBelow(name)->Get<SpriteRenderer>()->sortingOrder, order) << name;
}

TEST(MainTest, AnObjectGrowsWithTheScreen) {
  Screen::SetSize({800, 480});
  auto* object = Object::New("map");
  // Set before the component comes, as the scale it starts from: 800 by 480 leaves it at 2, and
  // twice the width makes it 3, not 4.
  object->SetLocalScale(2);
  object->Add<ScaleAdjustment>();
  *object->Get<ScaleAdjustment>()->FindMember<Ref<Object>>("objectToScale") = object;
  for (auto [width, scale] : {std::pair{800.f, 2.f}, {1600.f, 3.f}}) {
    Screen::SetSize({width, 480});
    Loop::Frame(0.01);
    EXPECT_EQ(object->localScale().x, scale) << width;
  }
  Scene::Reset();
}

TEST(MainTest, TheStageIsStretchedAlongTheLongerSide) {
  struct Case {
    Vector2 screen;
    float stage, scale, width, height;
  };
  // The expected stage scale is the smaller of long side / 800 and short side / 480, and
  // SCREEN_SCALE is the larger divided by it. For 1920 by 1080 these are 2.4 and 2.25: stage 2.25,
  // screen 2.4 / 2.25 = 1.0667, width 1920 / 2.25 = 853.33. Held upright, the same screen gives
  // the same numbers.
  for (auto [screen, stage, scale, width, height] : {Case{{800, 480}, 1, 1, 800, 480},
                                                     {{1920, 1080}, 2.25f, 1.0667f, 853.33f, 480},
                                                     {{1080, 1920}, 2.25f, 1.0667f, 853.33f, 480},
                                                     {{1024, 768}, 1.28f, 1.25f, 800, 600}}) {
    Screen::SetSize(screen);
    Main::UpdateBounds();
    EXPECT_NEAR(Main::STAGE_SCALE, stage, 0.001) << screen.x;
    EXPECT_NEAR(Main::SCREEN_SCALE, scale, 0.001) << screen.x;
    EXPECT_NEAR(Main::BOUNDS.width, width, 0.01) << screen.x;
    EXPECT_NEAR(Main::BOUNDS.height, height, 0.01) << screen.x;
    EXPECT_EQ(Main::BORDER_SCALE, 1) << screen.x;
  }
  Screen::SetSize({800, 480});
}

}  // namespace
