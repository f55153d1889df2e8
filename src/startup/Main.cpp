/*
 * Leads from the first frame to the town or the hero selection. StartUp prepares the environment,
 * a new GameData session, the scenes, the services and the server, in that order, and after a
 * disconnect without RELOG it waits for the player to confirm. ContinueInitialization then awaits
 * the stages one by one, passing on what they obtain, such as the login's reply that becomes the
 * hero. An exception from one of them ends in a single disconnect with a reason. The loading
 * methods can be called at each stage, since they do nothing without a loading window.
 */
#include "startup/Main.h"

#include "audio/AudioManager.h"
#include "core/Benchmark.h"
#include "core/Const.h"
#include "core/CrashReportManager.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "core/Lookups.h"
#include "data/AppInfo.h"
#include "data/config/BuildManifest.h"
#include "data/config/EnvironmentManager.h"
#include "data/language/AsianLanguageFontManager.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "engine/draw/Camera.h"
#include "engine/system/Resources.h"
#include "engine/system/Screen.h"
#include "net/ServerExtension.h"
#include "startup/Current.h"
#include "startup/GameEntry.h"
#include "startup/PembroltLogoTween.h"
#include "startup/ServerConnection.h"
#include "startup/Way.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "startup/login/AccountLogin.h"
#include "startup/login/PlatformLoginHandler.h"
#include "store/payments/PaymentUtilityBehaviour.h"
#include "ui/framework/GameDispatcher.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/title/GameBackground.h"
#include "ui/menu/title/GameLogo2022.h"
#include "ui/menu/tutorial/TutorialManager.h"

// The way into the game.
namespace stelmaran {

using namespace engine;
using Current::windows;

void Main::OnCreated() {
  // Set before the first frame, because other code, such as GameEntry, reaches the loading window
  // through this reference.
  GameData::instance().main = this;
  coroutineTimer = object()->GetOrAdd<CoroutineTimer>();
}

void Main::OnFirstFrame() {
  // A scene without a loading window starts nothing: no session, no services and no connection.
  if (loadingWindow) StartRoutine(StartUp());
}

// One step a frame, so that the first picture shows at once and goes on moving.
Routine Main::StartUp() {
  Benchmark::Start("init_complete");
  auto& environment = EnvironmentManager::instance();
  environment.Initialize();
  if (!environment.initialized) co_return D::LogError("No Environment exiting");
  AddBreadcrumb("EnvironmentObtained");
  Log::enabled = !AppInfo::live();
  CrashReportManager::Init();
  LogManager::Instance().Initialize();
  if (version) version->SetText(BuildManifest::GetInfoText());
  D::ShowOnly(Lookups::Get().configText("debug/dev"));
  co_await FrameEnd();

  auto& root = GameData::instance();
  // Current::project() dereferences what this makes, so it comes before the scenes and services.
  root.Init();
  co_await AsyncLoadScenes();
  InitServices();
  co_await FrameEnd();

  // Has to precede the question below, which takes its button and its default reason from the
  // texts read here.
  InitServer();
  // Read and reset at once, so that a later start asks again only if another session has ended.
  // With RELOG set, the way goes on without a question.
  if (std::exchange(root.DISCONNECTED, false)) {
    ShowBackground();
    if (!root.RELOG) {
      std::string reason = root.DISCONNECT_ERROR_MESSAGE;
      if (reason.empty()) reason = Language::GetString(LanguageLink::UI_DISCONNECTED_ERROR);
      co_await Way::Confirm(windows().GetErrorName(), reason,
                            Language::GetString(LanguageLink::UI_RECONNECT));
      AddBreadcrumb("OnClickReconnect");
    }
  }
  co_await ContinueInitialization();
}

// The way into the game. Each stage throws when it can't go on; a server that is lost ends the way from
// outside.
Routine Main::ContinueInitialization() {
  std::string reason;
  try {
    ServerConnection connection;
    if (AppInfo::CheckInternet()) co_await connection.CheckConnection();
    if (AppInfo::CheckInternet() && AppInfo::IsMobile()) co_await connection.CheckVersion();
    co_await InitLibraries();
    co_await ShowLogos();
    co_await connection.DoConnectServer(co_await connection.DoLoadServers());
    co_await connection.DoServerLogin();
    // Taken only after the server login: if an earlier stage throws, the choice still stands for
    // the next start. Once taken it is back to true, so a failure further down makes the next
    // start load everything anew.
    bool loadsGameData = std::exchange(GameData::instance().RELOAD_SERVER_XML_FILES, true);

    AccountLogin login(*this);
    ServerObject player = co_await login.InitLoginProcess();

    GameEntry entry;
    if (loadsGameData) {  // else the books of the former session serve
      ServerObject documents = co_await entry.DoLoadXMLs();
      if (BACKGROUND) BACKGROUND->StartFamiliarsParade();
      co_await entry.InitDLC();
      co_await entry.InitXML(std::move(documents));
    }
    // Runs with reused books too, as the hero comes from this login's reply and not from the game
    // data.
    if (co_await entry.ProcessLogin(std::move(player), login.firstTimeInitSharedObjectsObtained))
      ContinueToTown();
    else
      windows().NewHeroSelectWindow(nullptr, false);  // leads on by itself
    co_return;
  } catch (const Way::Barred& barred) {
    // This text is meant for the player and is passed on as it is. Other exceptions are logged in
    // detail, and the player gets a general text instead.
    reason = barred.what();
  } catch (const std::exception& error) {
    D::LogError(D::ALL, fmt::format("The way into the game: {}", error.what()), true);
    reason = Language::GetString(LanguageLink::UI_GETTING_SERVER_DATA_ERROR);
  }
  HideLoading();
  ServerExtension::instance().Disconnect({.error = reason});
}

// ---- the services

Routine Main::AsyncLoadScenes() {
  using Scenes = Const::Scenes;
  for (auto scene : {Scenes::SCENE_DUNGEON, Scenes::SCENE_BATTLE, Scenes::SCENE_FISHING, Scenes::SCENE_TOWN,
                     Scenes::SCENE_GUILD, Scenes::SCENE_ARMORY, Scenes::SCENE_PLAYER_ARMORY}) {
    // One scene a frame, so the seven are spread over seven frames and the picture can move in
    // between.
    Scene::LoadBeside(scene);
    co_await FrameEnd();
  }
}

void Main::InitServices() {
  auto& root = GameData::instance();
  AppInfo::Init();
  AsianLanguageManager::Use(AppInfo::GetLanguage());
  // Found first, since the audio manager and the pool of battle texts are both attached to its
  // object.
  mainCamera = Camera::Main();
  if (auto* seesWindows = Scene::FindObject("UICamera")) uiCamera = seesWindows->Get<Camera>();
  root.tutorialManager = Object::New("TutorialManager")->Add<TutorialManager>();
  root.audioManager = mainCamera->object()->GetOrAdd<AudioManager>();
  root.battleTextPool = Object::New("BattleTextPool", mainCamera->object());
  DISPATCHER = object()->Add<GameDispatcher>();
}

void Main::InitServer() {
  // The flag is only looked at here; ContinueInitialization resets it later. When it is false, the
  // texts of the former session stay in use.
  if (GameData::instance().RELOAD_SERVER_XML_FILES)
    if (auto texts = Resources::Instance().Read(ResourceType::Layout, "lang/ClientLanguage"))
      Language::Init(*texts);
  auto& server = ServerExtension::instance();
  server.Init();
  server.AddEventListener(CustomServerEvent::CLOSE, this, &Main::OnConnectionClosedEvent);
  AddBreadcrumb("ServerExtension:InitComplete");
  windows().SetCurrencyTiles(currencyCreditsTile.get(), currencyGoldTile.get(), currencyEnergyTile.get(),
                             currencyTicketsTile.get());
  windows().ShowCurrencies(false);
  UpdateBounds();
}

void Main::UpdateBounds() {
  // The longer side counts as the width, so turning the device changes nothing here. The braces
  // make minmax return values and not references.
  auto [shorter, longer] = std::minmax({Screen::Size().x, Screen::Size().y});
  float width = longer / DEFAULT_BOUNDS.width, height = shorter / DEFAULT_BOUNDS.height;
  // Were the default bounds 800 by 480, a screen of 1600 by 1200 would give a width of 2 and a
  // height of 2.5. The stage scale is then 2, the screen scale 1.25, and the bounds grow to 800 by
  // 600: the tighter side sets the scale and the other gains room.
  STAGE_SCALE = std::min(width, height);
  SCREEN_SCALE = std::max(width, height) / STAGE_SCALE;
  WIDTH_SCALE = width / STAGE_SCALE;
  HEIGHT_SCALE = height / STAGE_SCALE;
  BORDER_SCALE = std::min(WIDTH_SCALE, HEIGHT_SCALE);
  BOUNDS = {0, 0, DEFAULT_BOUNDS.width * WIDTH_SCALE, DEFAULT_BOUNDS.height * HEIGHT_SCALE};
  CENTER = BOUNDS.Center();
}

// ---- before the server

Routine Main::InitLibraries() {
  AddBreadcrumb("InitLibraries");
  if (AppInfo::platform == AppInfo::PLATFORM_STEAM) EnableSteamManager(true);
  AppInfo::InitLibraries();
  if (AppInfo::IsMobile() || AppInfo::platform == AppInfo::PLATFORM_PEMBROLT)
    CreatePurchaseBehaviourCallback();
  PlatformLoginHandler::instance().Init();
  co_await NextFrame();
  // Ends the measurement that StartUp began under the same name.
  Way::SendLoadingEnds("init_complete");
  co_await NextFrame();
}

void Main::EnableSteamManager(bool enable) {
  if (steamManager) steamManager->SetActive(enable);
}

void Main::CreatePurchaseBehaviourCallback() {
  paymentUtilityBehaviour = Object::New("PurchaseHelperBehaviour")->Add<PaymentUtilityBehaviour>();
}

template <class Logo>
static Routine Played(Logo* logo) {
  Later<> complete;
  logo->COMPLETE.Add(logo, complete);
  // The logo is destroyed only after it reports its end, so ShowLogos plays the two strictly in
  // turn.
  co_await complete;
  logo->object()->Destroy();
}

// Once per run of the program.
Routine Main::ShowLogos() {
  if (GameData::instance().DISPLAY_LOGOS && !Current::device().logosDisabled) {
    HideLoading();
    co_await Played(windows().AddPembroltLogo());
    ShowBackground();
    co_await Played(windows().AddGameLogo2022());
  }
  // Needed where the logos are skipped; after them the background is already there and this does
  // nothing.
  ShowBackground();
}

// ---- what shows meanwhile

void Main::ShowLoading(const std::string& text) {
  if (!loadingWindow) return;
  // Without a text the window keeps the words it has, since Show doesn't touch them.
  if (!text.empty()) return UpdateLoading(text);
  loadingWindow->Show();
}

void Main::UpdateLoading(const std::string& text) {
  if (!loadingWindow) return;
  // A window that already shows only gets new words. Calling Show for each progress text would
  // restart the fade and take the keyboard from a selected field.
  if (!loadingWindow->visible) loadingWindow->Show();
  loadingWindow->SetText(text);
}

void Main::HideLoading() {
  if (!loadingWindow) return;
  // Hides the description and resets the title, so the next wait without a text doesn't show old
  // words.
  loadingWindow->SetText("");
  loadingWindow->Hide();
}

void Main::ShowBackground() {
  // Adds one only while there is none, so several stages may ask for it without stacking
  // backgrounds.
  if (!BACKGROUND) BACKGROUND = windows().AddGameBackground();
}

void Main::HideBackground() {
  entering.Stop();
  if (BACKGROUND) BACKGROUND->object()->Destroy();
  DestroyBackground();
}

void Main::DestroyBackground() {
  if (background) background->Destroy();
}

void Main::AddBreadcrumb(std::string_view step) { LogManager::AddStep(step); }

}  // namespace stelmaran
