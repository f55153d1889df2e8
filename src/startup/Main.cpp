#include "startup/Main.h"

#include "assets/GameManager.h"
#include "audio/AudioManager.h"
#include "core/Benchmark.h"
#include "core/CrashReportManager.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "core/Lookups.h"
#include "core/Tween.h"
#include "data/AppInfo.h"
#include "data/XMLBook.h"
#include "data/config/BuildManifest.h"
#include "data/config/EnvironmentManager.h"
#include "data/language/AsianLanguageFontManager.h"
#include "data/language/Language.h"
#include "engine/draw/Camera.h"
#include "engine/system/Resources.h"
#include "engine/system/Screen.h"
#include "net/Const.h"
#include "net/ServerExtension.h"
#include "net/areas/GameDALC.h"
#include "net/areas/UserDALC.h"
#include "net/store/PersistentPlayerData.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/GameDispatcher.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

using namespace engine;

void Main::OnCreated() {
  GameData::instance().main = this;
  coroutineTimer = object()->GetOrAdd<CoroutineTimer>();
}

void Main::OnFirstFrame() {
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

  GameData::instance().Init();
  co_await AsyncLoadScenes();

  InitServices();
  co_await FrameEnd();

  auto& root = GameData::instance();
  if (root.RELOAD_SERVER_XML_FILES)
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
  if (!std::exchange(root.DISCONNECTED, false)) co_return ContinueInitialization();
  ShowBackground();
  root.RELOG ? ContinueInitialization() : ShowReconnect();
}

Routine Main::AsyncLoadScenes() {
  using Scenes = Const::Scenes;
  for (auto scene : {Scenes::SCENE_DUNGEON, Scenes::SCENE_BATTLE, Scenes::SCENE_FISHING, Scenes::SCENE_TOWN,
                     Scenes::SCENE_GUILD, Scenes::SCENE_ARMORY, Scenes::SCENE_PLAYER_ARMORY}) {
    Scene::LoadBeside(scene);
    co_await FrameEnd();
  }
}

void Main::InitServices() {
  auto& root = GameData::instance();
  AppInfo::Init();
  AsianLanguageManager::Use(AppInfo::GetLanguage());
  mainCamera = Camera::Main();
  if (auto* seesWindows = Scene::FindObject("UICamera")) uiCamera = seesWindows->Get<Camera>();
  root.tutorialManager = Object::New("TutorialManager")->Add<TutorialManager>();
  root.audioManager = mainCamera->object()->GetOrAdd<AudioManager>();
  root.battleTextPool = Object::New("BattleTextPool", mainCamera->object());
  DISPATCHER = object()->Add<GameDispatcher>();
}

void Main::ShowReconnect() {
  const auto& reason = GameData::instance().DISCONNECT_ERROR_MESSAGE;
  Confirm(windows().GetErrorName(), reason.empty() ? Language::GetString("ui_disconnected_error") : reason,
          Language::GetString("ui_reconnect"), [this] {
            AddBreadcrumb("OnClickReconnect");
            ContinueInitialization();
          });
}

void Main::UpdateBounds() {
  auto [shorter, longer] = std::minmax({Screen::Size().x, Screen::Size().y});
  float width = longer / DEFAULT_BOUNDS.width, height = shorter / DEFAULT_BOUNDS.height;
  STAGE_SCALE = std::min(width, height);
  SCREEN_SCALE = std::max(width, height) / STAGE_SCALE;
  WIDTH_SCALE = width / STAGE_SCALE;
  HEIGHT_SCALE = height / STAGE_SCALE;
  BORDER_SCALE = std::min(WIDTH_SCALE, HEIGHT_SCALE);
  BOUNDS = {0, 0, DEFAULT_BOUNDS.width * WIDTH_SCALE, DEFAULT_BOUNDS.height * HEIGHT_SCALE};
  CENTER = BOUNDS.Center();
}

void Main::StayAwake() {
  auto& project = GameData::instance().PROJECT;
  if (!project || !project->character) return;
  ServerExtension::instance().startPreventIdleTimer(true);
  GameDALC::instance().doIdleResponse();
}

// ---- the end of a session

void Main::OnConnectionClosedEvent() {
  D::Log("OnConnectionClosedEvent from Main");
  ServerExtension::instance().Disconnect();
}

void Main::OnConnectionClosed(const std::string& error, bool relog, const std::string& serverInstanceID,
                              int duelCharID, int brawlIndex) {
  auto& root = GameData::instance();
  if (std::exchange(root.DISCONNECTED, true)) return;
  root.DISCONNECT_ERROR_MESSAGE = error.empty() ? Language::GetString("ui_disconnected_error") : error;
  root.RELOG = relog;
  root.SERVER_INSTANCE_ID = serverInstanceID;
  root.DUEL_CHAR_ID = duelCharID;
  root.BRAWL_INDEX = brawlIndex;
  D::LogError(
      D::ALL,
      fmt::format("Main OnConnectionClosed - Error: {} - relog: {} - serverInstance: {} - duelCharID: {} - "
                  "brawlIndex: {}",
                  root.DISCONNECT_ERROR_MESSAGE, relog ? "True" : "False", serverInstanceID, duelCharID,
                  brawlIndex),
      true);
  stelmaran::Tween::ClearData();
  if (DISPATCHER) DISPATCHER->Destroy();
  StopRoutines();  // one may be reading the books
  if (GameManager::exists()) GameManager::instance().Restore();
  root.Clear();
  XMLBook::Clear();
  Benchmark::Clear();
  ReloadScene();
}

void Main::Logout(bool relog, bool reloadXMLfiles) {
  relogs = relog;
  reloads = reloadXMLfiles;
  // Also for a server that won't answer: who leaves isn't let in again by himself.
  if (!relog) Current::device().password = "";
  ShowLoading(Language::GetString("ui_logging_out"));
  UserDALC::instance().Once(UserDALC::LOGOUT, this, &Main::OnLogout);
  UserDALC::instance().doLogout();
  ServerExtension::instance().startTimeoutTimer();
}

void Main::OnLogout(const DALCEvent& event) {
  if (event.serverObject.Has(ServerConstants::ERROR_CODE)) {
    HideLoading();
    return windows().ShowErrorCode(event.serverObject.GetInt(ServerConstants::ERROR_CODE));
  }
  auto& root = GameData::instance();
  root.RELOG = relogs;
  root.RELOAD_SERVER_XML_FILES = reloads;
  ServerExtension::instance().ClearClient();  // that the server hangs up now is no lost connection
  root.Clear();
  ReloadScene();
}

void Main::ClearDuelCharID() { GameData::instance().DUEL_CHAR_ID = 0; }
void Main::ClearBrawlIndex() { GameData::instance().BRAWL_INDEX = 0; }

void Main::ReloadScene() { Scene::Load(Const::Scenes::SCENE_MAIN); }

Scene* Main::GetFirstInactiveScene() {
  for (Scene* scene : Scene::All())
    if (scene != Scene::Active()) return scene;
  return Scene::Find(Const::Scenes::SCENE_LOGIN);
}

}  // namespace stelmaran
