/*
 * Leads a player from the login into the town, keeps the session awake, and ends it. The login is
 * handed to accountLogin as a routine, and ContinueToTown goes on with the hero of the game state.
 * A session ends in one of two ways: Logout asks the server first, while OnConnectionClosed acts
 * on an end that has already come. Both write what the next start needs into GameData, clear the
 * rest and load the main scene again, so GameData is the bridge between two sessions.
 */
#include "assets/GameManager.h"
#include "core/Benchmark.h"
#include "core/Const.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "core/Tween.h"
#include "data/AppInfo.h"
#include "data/XMLBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "engine/scene/Layout.h"
#include "engine/text/Text.h"
#include "items/model/armory/Armory.h"
#include "net/Patience.h"
#include "net/ServerExtension.h"
#include "net/areas/GameDALC.h"
#include "net/areas/UserDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameEntry.h"
#include "startup/Main.h"
#include "startup/Way.h"
#include "startup/login/AccountLogin.h"
#include "ui/framework/GameDispatcher.h"
#include "ui/framework/WindowGenerator.h"
#include "world/town/InstanceInterface.h"

// A session, from the login to its end.
namespace stelmaran {

using namespace engine;
using Current::windows;

void Main::DoLoginEmail(const std::string& email, const std::string& digest) {
  if (accountLogin) Routines::Start(accountLogin.get(), accountLogin->DoLoginEmail(email, digest));
}
void Main::DoCreateEmailUser(const std::string& email, const std::string& password) {
  if (accountLogin) Routines::Start(accountLogin.get(), accountLogin->DoCreateEmailUser(email, password));
}

// ---- the town

// The title stays until the town covers it.
void Main::ContinueToTown() {
  Current::project().ContinueSetCharacter();
  AddBreadcrumb("EnteringTown");
  GameEntry::LinkGuest();
  if (version)
    engine::Tween::Alpha(version, 0, 0.5f).Ease(Easing::Linear).Then(version.get(), [this] {
      version->object()->Destroy();
    });
  Way::SendLoadingEnds("town_enter");
  // Called by its name, which is why CheckArmory is listed in COMPONENT in the header.
  CallLater("CheckArmory", 5);
  // The server may never say where the hero is.
  entering = StartRoutine(
      Patience::DisconnectAfter([this] { return HasBackground() && !Current::windows().hasPopup(); }));
}

void Main::CheckArmory() {
  Character* hero = Character::Playing();
  if (!hero || !hero->armory || !hero->armory->CheckArmoryEquipmentSlotState(*hero)) return;
  const Project& project = Current::project();
  if (!project.dungeon || !project.battle)
    windows().ShowError(Language::GetString(LanguageLink::UI_ARMORY_CHANGE_ITEMS_REMOVED));
}

void Main::InitCurrencies() { windows().ShowCurrencies(true); }

InstanceInterface* Main::AddInstanceInterface() {
  auto* layout = Layout::Open(InstanceInterface::LAYOUT, windows().canvas.get());
  auto* interface = layout->Get<InstanceInterface>();
  interface->LoadDetails();
  return interface;
}

void Main::ReCheckAdsAvailability() {
  // A handle other than 0 means that a check is planned, and further calls change nothing until it
  // has run.
  if (adReCheckTimer) return;
  AddBreadcrumb("CheckAdsAvailability");
  adReCheckTimer = coroutineTimer->AddTimer(this, 10, CoroutineTimer::SECONDS, [this] {
    AddBreadcrumb("CheckAdsAvailability Timer");
    // Reset before the check, so that a call from then on can plan the next one.
    adReCheckTimer = 0;
    AppInfo::CheckMediatorAvailable();
  });
}

void Main::StayAwake() {
  auto& project = GameData::instance().PROJECT;
  // Focus and pause can change before a hero is there; then there is nothing to keep awake.
  if (!project || !project->character) return;
  ServerExtension::instance().startPreventIdleTimer(true);
  GameDALC::instance().doIdleResponse().Forget();
}

// ---- the end

void Main::Logout(NextStart next) {
  // Also for a server that won't answer: who leaves isn't let in again by himself.
  if (!next.relog) Current::device().password = "";
  ShowLoading(Language::GetString(LanguageLink::UI_LOGGING_OUT));
  UserDALC::instance().doLogout().Await(WhileAlive(this, [=, this](const ServerObject& reply) {
    // When the server refuses, the session goes on: neither flag is set and the client is kept.
    if (reply.Has(ServerConstants::ERROR_CODE)) {
      HideLoading();
      return windows().ShowErrorCode(reply.GetInt(ServerConstants::ERROR_CODE));
    }
    auto& root = GameData::instance();
    // Both must be set before the reload, and Clear() has to leave them alone, since they tell the
    // next start what to do.
    root.RELOG = next.relog;
    root.RELOAD_SERVER_XML_FILES = next.reloadXMLfiles;
    ServerExtension::instance().ClearClient();  // that the server hangs up now is no lost connection
    root.Clear();
    ReloadScene();
  }));
}

void Main::OnConnectionClosedEvent() {
  D::Log("OnConnectionClosedEvent from Main");
  ServerExtension::instance().Disconnect();
}

void Main::OnConnectionClosed(const ServerExtension::Ending& ending) {
  auto& root = GameData::instance();
  // The exchange sets the flag and gives its former value, so a second ending returns here before
  // it can overwrite the stored reason.
  if (std::exchange(root.DISCONNECTED, true)) return;
  root.DISCONNECT_ERROR_MESSAGE =
      ending.error.empty() ? Language::GetString(LanguageLink::UI_DISCONNECTED_ERROR) : ending.error;
  root.RELOG = ending.relog;
  // ServerConnection::DoLoadServer takes this one out and empties it, so it steers a single start;
  // the two below stay until ClearDuelCharID and ClearBrawlIndex set them to 0.
  root.SERVER_INSTANCE_ID = ending.serverInstance;
  root.DUEL_CHAR_ID = ending.duelCharID;
  root.BRAWL_INDEX = ending.brawlIndex;
  D::LogError(
      D::ALL,
      fmt::format("Main OnConnectionClosed - Error: {} - relog: {} - serverInstance: {} - duelCharID: {} - "
                  "brawlIndex: {}",
                  root.DISCONNECT_ERROR_MESSAGE, ending.relog ? "True" : "False", ending.serverInstance,
                  ending.duelCharID, ending.brawlIndex),
      true);
  stelmaran::Tween::ClearData();
  if (DISPATCHER) DISPATCHER->Destroy();
  StopRoutines();  // one may be reading the books
  if (GameManager::exists()) GameManager::instance().Restore();
  // The data may go only after the routines are stopped. The reload comes last, so that the new
  // scene starts on cleared books.
  root.Clear();
  XMLBook::Clear();
  Benchmark::Clear();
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
