#include "session/ProjectScenes.h"

#include "audio/AudioManager.h"
#include "battle/Battle.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "data/language/Language.h"
#include "dungeon/Dungeon.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "net/areas/GameDALC.h"
#include "net/store/PersistentPlayerData.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/TransitionScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/MenuInterfaceAutoPilotTile.h"
#include "world/town/Instance.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void ProjectScenes::ChangeScene(const std::string& sceneName, const std::string& oldScene, Call toggle,
                                Call complete) {
  auto before = currentTransitionScreen;
  currentTransitionScreen = windows()->NewTransitionScreen(
      sceneName, oldScene, whileAlive(std::move(complete)), whileAlive(std::move(toggle)));
  if (before && currentTransitionScreen) currentTransitionScreen->Relieve(*before);
}

std::string ProjectScenes::instanceScene() const { return instance ? instance->instanceRef->typeName : ""; }

// Without a first place there is nothing to go back to, so the start begins anew; the session ends at once.
static bool EndFirstEntry(const std::string& why) {
  auto& main = GameData::instance().main;
  if (!main || !main->HasBackground()) return false;
  ServerExtension::instance().Disconnect(why);
  return true;
}

static bool EndsFirstEntry(const ServerObject& push) {
  return push.Has(ERROR_CODE) && EndFirstEntry(ErrorCode::getErrorMessage(push.GetInt(ERROR_CODE)));
}

void ProjectScenes::ShowUnknownPlace(const std::string& what) {
  D::LogError(D::WORLD, "The server leads to an unknown " + what);
  std::string text = Language::GetString("ui_getting_server_data_error");
  if (!EndFirstEntry(text)) windows()->ShowError(text);
}

// ---- into a battle

void ProjectScenes::onEnterBattle(const ServerObject& push) {
  HideLoading();
  if (EndsFirstEntry(push)) return;
  if (refused(push)) {
    if (dungeon) dungeon->OnEncounterRefused();
    return;
  }
  clearBattle();  // first, or the last one's result would lead home as it is swept away
  windows()->ClearAllWindows({}, false);
  if (auto* card = windows()->GetDialogByClass("CharacterProfileWindow"))  // one above the chat is spared
    card->CloseWithoutConfirmation();
  battle = Battle::fromServerObject(push);
  battle->complete.Add(&project(), &Project::onCompleteBattle);
  battle->object()->SetActive(false);
  currentTransitionScreen =
      windows()->NewBattleTransitionScreen("Battle", "", whileAlive([this] {
                                             if (battle) battle->DoStart();
                                           }),
                                           whileAlive([this] { onEnterBattleTransitionToggle(); }));
  PlayMusic(battle->music);
}

void ProjectScenes::onEnterBattleTransitionToggle() {
  if (dungeon) {
    dungeon->ShowDungeon(false);
  } else {
    ClearInstance(false, false);
    windows()->ShowCurrencies(false);
    windows()->ShowBattleUI();
  }
  if (battle) {
    battle->object()->SetActive(true);
    battle->MoveToScene();
  }
  project().hideMenuContainer();
  if (auto& main = GameData::instance().main) main->HideBackground();
}

void ProjectScenes::clearBattle() {
  if (battle) battle->Clear();
  battle = nullptr;
}

// ---- into a dungeon

void ProjectScenes::onEnterDungeon(const ServerObject& push) {
  auto& returns = Current::device().isComingFromDungeon;
  if (!returns && character) character->clearDungeonLootItems();  // else it is still the loot of this dungeon
  returns = true;
  HideLoading();
  if (EndsFirstEntry(push)) return;
  if (refused(push)) {
    D::LogError(fmt::format("Project::OnEnterDungeon::{}", push.GetInt(ERROR_CODE)));
    return;
  }
  auto* dungeonRef = Dungeon::DungeonRefFromServerObject(push);
  if (!dungeonRef) return ShowUnknownPlace(fmt::format("dungeon {}", push.GetInt(DUNGEON_ID)));
  windows()->ClearAllWindows({}, false);
  clearDungeon();
  ChangeScene(
      "Dungeon", instanceScene(), [this, push] { onEnterDungeonTransitionToggle(push); },
      [this] { onEnterDungeonTransitionComplete(); });
  PlayMusic(dungeonRef->music);
  if (auto& audio = GameData::instance().audioManager) audio->PlaySoundLink("dungeonenter");
}

void ProjectScenes::onEnterDungeonTransitionToggle(const ServerObject& push) {
  dungeon = Dungeon::FromServerObject(push);
  dungeon->COMPLETE.Add(&project(), &Project::OnCompleteDungeon);
  CheckInitialLogin();
  ClearInstance(false, true);
  dungeon->AddedToStage("Dungeon");
  if (auto& main = GameData::instance().main) main->HideBackground();
  windows()->ShowCurrencies(false);
  windows()->ShowBattleUI();
}

void ProjectScenes::onEnterDungeonTransitionComplete() {
  if (!dungeon) return;
  dungeon->CheckTutorial();
  if (auto* tile = windows()->GetBattleUI<MenuInterfaceAutoPilotTile>()) tile->CheckTutorial();
}

void ProjectScenes::clearDungeon() {
  if (!dungeon) return;
  if (character) character->clearDungeonLootItems();
  dungeon->COMPLETE.RemoveAll(this);
  dungeon->DoDestroy();
  dungeon = nullptr;
}

// ---- into the town and the like

void ProjectScenes::OnEnterInstance(const ServerObject& push) {
  Current::device().isComingFromDungeon = false;
  if (EndsFirstEntry(push) || refused(push)) return;
  auto* instanceRef = Instance::GetInstanceRefFromServerObject(push);
  if (!instanceRef) return ShowUnknownPlace(fmt::format("place {}", push.GetInt(INSTANCE_ID)));
  if (instance) instance->allowMovement = false;  // he has left its room, which would answer no walk
  PlayMusic(instanceRef->musicRef());
  auto room = std::make_shared<InstanceExtension>(push);  // hears who comes and goes meanwhile
  ChangeScene(
      instanceRef->typeName, instanceScene(),
      [this, push, room] { OnEnterInstanceTransitionToggle(push, room); },
      [] { EndFirstEntry(Language::GetString("ui_getting_server_data_error")); });  // if it couldn't be built
}

void ProjectScenes::OnEnterInstanceTransitionToggle(const ServerObject& push,
                                                    std::shared_ptr<InstanceExtension> room) {
  engine::Ref<Instance> before = instance;
  if (before) before->SetFishingInterface(false);
  Instance* entered = Instance::FromServerObject(push, std::move(room));
  CheckInitialLogin();
  instance = entered;
  if (before) before->object()->Destroy();
  if (entered) entered->AddedToStage(entered->instanceRef->typeName);
}

void ProjectScenes::DoEnterInstance(const InstanceRef* instanceRef, bool transition) {
  DoEnterArmoryInstance(instanceRef, transition, nullptr);
}

// The scene itself comes through OnEnterInstance, which hears the same reply and shows its error.
void ProjectScenes::DoEnterArmoryInstance(const InstanceRef* instanceRef, bool transition,
                                          std::shared_ptr<CharacterData> characterData) {
  if (!instanceRef) return;
  std::optional<int> charID;
  if (characterData) {
    charID = characterData->charID;
    lastArmory = std::move(characterData);
  }
  requestRaw(GameDALC::instance().doEnterInstance(*instanceRef, transition, charID),
             [](const ServerObject& reply) {
               if (reply.Has(ERROR_CODE))
                 D::LogError(fmt::format("OnEnterInstanceResponse Error {}", reply.GetInt(ERROR_CODE)));
             });
}

void ProjectScenes::CheckInitialLogin() {
  auto& main = GameData::instance().main;
  if (!main || !main->HasBackground()) return;
  main->HideBackground();
  windows()->ShowCurrencies(true);
  project().AddMenuInterface();
  windows()->ShowChatUI();
  project().CheckCharacter();
}

void ProjectScenes::ClearInstance(bool exit, bool clear) {
  if (!instance) return;
  if (project().guildHallEditMode()) project().ToggleGuildHallEditMode();
  instance->ShowInstance(false);
  if (exit && instance->extension) instance->extension->DoPlayerExit();
  if (clear) instance = nullptr;
}

void ProjectScenes::addInstance() {
  if (instance) instance->ShowInstance(true);
}

void ProjectScenes::UpdateTransitionScreenProgress(float percent) {
  if (currentTransitionScreen) currentTransitionScreen->IncreaseProgress(percent);
}

// ---- pause

void ProjectScenes::PauseDungeon() {
  if (!dungeon || !character) return;
  paused = false;
  autopilot = character->autoPilot;
  if (auto* tile = windows()->GetBattleUI<MenuInterfaceAutoPilotTile>()) {
    if (autopilot) tile->ForceClick();
    tile->AddGrayscale();
  }
  paused = true;
}

void ProjectScenes::ResumeDungeon() {
  if (!std::exchange(paused, false)) return;
  bool wasOn = std::exchange(autopilot, false);
  if (!dungeon) return;
  if (auto* tile = windows()->GetBattleUI<MenuInterfaceAutoPilotTile>()) {
    if (wasOn && !character->autoPilot) tile->ForceClick();  // the settings may have switched it on
    tile->ClearGrayscale();
  }
}

// ---- back to an unfinished dungeon on another instance of the server

void ProjectScenes::OnReconnectDungeon(const ServerObject& push) {
  auto* server = ServerBook::Lookup(Current::device().serverID);
  auto* found = server && push.Has(SERVER_RECONNECT_ID)
                    ? server->GetInstance(push.GetText(SERVER_RECONNECT_ID))
                    : nullptr;
  if (!found) return;
  reconnectRef = *found;
  project().checkTutorial();
}

bool ProjectScenes::askReconnect() {
  if (!reconnectRef) return false;
  DoReconnectDungeonConfirm(*std::exchange(reconnectRef, {}));
  return true;
}

void ProjectScenes::DoReconnectDungeonConfirm(const ServerInstanceRef& server) {
  windows()->NewPromptMessageWindow({.title = windows()->GetErrorName(),
                                     .description = Language::GetString("dungeon_reconnect_confirm"),
                                     .onConfirm =
                                         [id = server.id] {
                                           Current::device().isComingFromDungeon = true;
                                           ServerExtension::instance().Disconnect("", true, id);
                                         },
                                     .onCancel = [] { GameDALC::instance().doReconnectDungeon(true); }});
}

}  // namespace stelmaran
