/*
 * Carries out the changes of scene that the server pushes. A push for a dungeon or an instance
 * becomes a Journey, which Travel stores and Arrive takes out again when the transition screen
 * asks through `hasScene`; its last step then waits in `begin` until the screen uncovers. A battle
 * doesn't travel: it lies over the current place, and while it exists a stored journey stays where
 * it is. All of this turns on the shared `battle`, `dungeon` and `instance`, so the order in which
 * they are set and cleared decides what isNowhere reports.
 */
#include "session/ProjectScenes.h"

#include "audio/AudioManager.h"
#include "audio/PlaySoundLink.h"
#include "battle/Battle.h"
#include "battle/BattleTransitionScreen.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/Dungeon.h"
#include "engine/scene/Lifecycle.h"
#include "net/Patience.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "net/areas/GameDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "startup/Main.h"
#include "ui/framework/TransitionScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/MenuInterfaceAutoPilotTile.h"
#include "world/town/Instance.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void ProjectScenes::ChangeScene(const std::string& sceneName, const std::string& oldScene, Call toggle,
                                Call complete) {
  // The caller's `complete` comes before the place's own `begin`. The exchange empties `begin`
  // before running it, so it runs once, and a new one set during the call is kept.
  auto uncovered = [this, complete = std::move(complete)] {
    if (complete) complete();
    if (auto play = std::exchange(begin, {})) play();
  };
  // Kept aside because the member is about to be overwritten, and the new screen still has to
  // relieve the old one.
  auto before = currentTransitionScreen;
  auto* gates = windows()->NewTransitionScreen(sceneName, oldScene, whileAlive(uncovered),
                                               whileAlive(std::move(toggle)));
  currentTransitionScreen = gates;
  if (!gates) return;
  if (before) gates->Relieve(*before);
  // Each question from the screen is another attempt to arrive. When the session itself is gone
  // the answer is true, or the screen would wait for a scene that can't come.
  gates->hasScene = [self = engine::Ref(this)] { return !self || self->Arrive(); };
  engine::Routines::Start(
      gates, Patience::DisconnectAfter([self = engine::Ref(this)] { return self && self->isNowhere(); }));
}

// ---- from place to place

void ProjectScenes::Travel(Journey to) {
  // A second journey simply replaces the first, whose `arrive` then never runs. During a battle
  // the journey is only stored, and `waits` records that its `setOut` is still due. Otherwise it
  // sets out at once; a screen from ChangeScene that is still closed is kept, since it finds the
  // new journey through Arrive.
  if (instance) instance->LeaveRoom();
  journey = std::move(to);
  journey->waits = bool(battle);
  if (battle) return;
  journey->setOut();
  if (!currentTransitionScreen || currentTransitionScreen->opens()) ChangeScene("", "", {}, {});
}

bool ProjectScenes::Arrive() {
  // Then `setOut` runs a second time after the fight. For a dungeon, for example, it had started
  // the dungeon's music, onEnterBattle replaced that with the battle's, and the repeat brings it
  // back.
  if (journey && battle) journey->waits = true;  // it began on the way
  if (!journey || battle) return !isNowhere();
  // Taken out before its steps run, so that the next question from the screen doesn't build the
  // place twice.
  Journey to = *std::exchange(journey, {});
  if (to.waits) to.setOut();
  // Set before `arrive`, so that it is in place even if building the scene fails. The journey to
  // an instance relies on that.
  begin = to.begin;
  engine::Lifecycle::Guard(to.arrive);
  return !isNowhere();
}

void ProjectScenes::LeaveInstance() {
  // ClearInstance needs `instance` to hide it and then empties the member, so this second
  // reference is what is left to destroy.
  engine::Ref left = instance;
  ClearInstance({.clear = true});
  if (left) left->object()->Destroy();
}

// After a dungeon the server sends the hero to his next place, and until then there is nothing to see. When
// he repeats the dungeon it doesn't: the client asks for it, so that is no reason to wait.
bool ProjectScenes::isNowhere() const {
  // For example, a dungeon with hasLeft() true and rerunDungeon false doesn't count; with no
  // battle and no instance the hero is nowhere, and the screen stays closed. The background of the
  // start counts as something to see, so while it shows the answer is false.
  auto& main = GameData::instance().main;
  bool inDungeon = dungeon && (!dungeon->extension.hasLeft() || dungeon->extension.rerunDungeon);
  return character && !battle && !instance && !inDungeon && !(main && main->HasBackground());
}

// Without a first place there is nothing to go back to, so the start begins anew; the session ends at once.
static bool EndFirstEntry(const std::string& why) {
  auto& main = GameData::instance().main;
  // The background stands until CheckInitialLogin hides it. Without it a first place has been
  // reached, and false tells the caller to show the error itself.
  if (!main || !main->HasBackground()) return false;
  ServerExtension::instance().Disconnect({.error = why});
  return true;
}

// False for a push without an error as well as for one that fails later in the session, so callers
// go on to ask refused(push).
static bool IsRefusedAtFirst(const ServerObject& push) {
  return push.Has(ERROR_CODE) && EndFirstEntry(ErrorCode::getErrorMessage(push.GetInt(ERROR_CODE)));
}

// The place is named only in the log. The player gets the general text once, either as the reason
// for the session's end or in an error window.
void ProjectScenes::ShowUnknownPlace(const std::string& what) {
  D::LogError(D::WORLD, "The server leads to an unknown " + what);
  std::string text = Language::GetString(LanguageLink::UI_GETTING_SERVER_DATA_ERROR);
  if (!EndFirstEntry(text)) windows()->ShowError(text);
}

// ---- into a battle

void ProjectScenes::onEnterBattle(const ServerObject& push) {
  HideLoading();
  if (IsRefusedAtFirst(push)) return;
  if (refused(push)) {
    if (dungeon) dungeon->OnEncounterRefused();
    return;
  }
  clearBattle();  // first, or the last one's result would lead home as it is swept away
  battle = Battle::fromServerObject(push);  // also before the windows go, or what follows them would open
  if (instance) project().OnCompleteDungeonTransitionToggleCheck();  // of one whose rewards he still looks at
  if (dungeon) dungeon->extension.SetPaused(true);  // refused coins may have ended the encounter's pause
  windows()->ClearAllWindows({.chat = true});
  battle->complete.Add(&project(), &Project::onCompleteBattle);
  // It exists from here on, so that a journey pushed meanwhile waits, but it stays invisible until
  // the screen has covered the old scene.
  battle->object()->SetActive(false);
  // Both callbacks run later and look at `battle` again, because it may have been cleared in the
  // meantime.
  currentTransitionScreen =
      windows()->NewBattleTransitionScreen("Battle", "", whileAlive([this] {
                                             if (battle) battle->DoStart();
                                           }),
                                           whileAlive([this] { onEnterBattleTransitionToggle(); }));
  PlayMusic(battle->music);
}

// The place under the battle is only hidden. A dungeon already has the battle interface from its
// own entry; an instance has to switch to it here. CheckInitialLogin must come first, since it
// shows the currencies and adds the menu that are hidden further down.
void ProjectScenes::onEnterBattleTransitionToggle() {
  CheckInitialLogin();  // it may come before the first place
  if (dungeon) {
    dungeon->ShowDungeon(false);
  } else {
    // With neither flag set the instance stays in its member, and addInstance can show it again.
    ClearInstance({});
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
  // The flag stays true from one dungeon push to the next, until OnEnterInstance resets it. A
  // first push finds false and empties the loot; a push after a confirmed reconnect finds true and
  // keeps it.
  auto& returns = Current::device().isComingFromDungeon;
  if (!returns && character) character->clearDungeonLootItems();  // else it is still the loot of this dungeon
  returns = true;
  HideLoading();
  if (IsRefusedAtFirst(push)) return;
  if (refused(push)) {
    D::LogError(fmt::format("Project::OnEnterDungeon::{}", push.GetInt(ERROR_CODE)));
    return;
  }
  auto* dungeonRef = Dungeon::DungeonRefFromServerObject(push);
  if (!dungeonRef) return ShowUnknownPlace(fmt::format("dungeon {}", push.GetInt(DUNGEON_ID)));
  // The old dungeon goes in `setOut`, but the instance stays until `arrive`. The transition screen
  // is named in the clearing because Arrive may also run `setOut`, while that screen covers
  // everything.
  Travel({.setOut =
              [this, music = dungeonRef->music] {
                windows()->ClearAllWindows({.windows = "TransitionScreen", .chat = true});
                clearDungeon();
                PlayMusic(music);
                PlaySoundLink("dungeonenter");
              },
          .arrive = [this, push] { onEnterDungeonTransitionToggle(push); },
          .begin = [this] { onEnterDungeonTransitionComplete(); }});
}

void ProjectScenes::onEnterDungeonTransitionToggle(const ServerObject& push) {
  dungeon = Dungeon::FromServerObject(push);
  dungeon->COMPLETE.Add(&project(), &Project::OnCompleteDungeon);
  // Before the interface is switched below: on a first entry it shows the currencies, which a
  // dungeon hides.
  CheckInitialLogin();
  LeaveInstance();
  dungeon->AddedToStage("Dungeon");
  if (auto& main = GameData::instance().main) main->HideBackground();
  windows()->ShowCurrencies(false);
  windows()->ShowBattleUI();
}

void ProjectScenes::onEnterDungeonTransitionComplete() {
  // The dungeon may be over before the gates open.
  if (!dungeon) return;
  dungeon->CheckTutorial();
  if (auto* tile = windows()->GetBattleUI<MenuInterfaceAutoPilotTile>()) tile->CheckTutorial();
}

void ProjectScenes::clearDungeon() {
  // A journey may run `setOut` twice; the second time `dungeon` is already null and nothing
  // happens.
  if (!dungeon) return;
  dungeon->COMPLETE.RemoveAll(this);
  dungeon->extension.Abandon();
  if (character) character->clearDungeonLootItems();
  dungeon->DoDestroy();
  dungeon = nullptr;
}

// ---- into the town and the like

void ProjectScenes::OnEnterInstance(const ServerObject& push) {
  // Reset even if the entry is then refused, so the next dungeon push starts with empty loot.
  Current::device().isComingFromDungeon = false;
  if (IsRefusedAtFirst(push) || refused(push)) return;
  auto* instanceRef = Instance::GetInstanceRefFromServerObject(push);
  if (!instanceRef) return ShowUnknownPlace(fmt::format("place {}", push.GetInt(INSTANCE_ID)));
  // The `arrive` step holds it until the instance takes it over. If a later journey replaces this
  // one, it goes with it.
  auto room = std::make_shared<InstanceExtension>(push);  // hears who comes and goes meanwhile
  // If building fails on a first entry, the background is still up, so isNowhere is false, the
  // gates open, and `begin` ends the session. After a normal arrival the background is gone and
  // `begin` does nothing.
  Travel({.instanceType = instanceRef->type,
          .setOut = [instanceRef] { PlayMusic(instanceRef->musicRef()); },
          .arrive = [this, push, room] { OnEnterInstanceTransitionToggle(push, room); },
          // If it couldn't be built.
          .begin = [] { EndFirstEntry(Language::GetString(LanguageLink::UI_GETTING_SERVER_DATA_ERROR)); }});
}

void ProjectScenes::OnEnterInstanceTransitionToggle(const ServerObject& push,
                                                    std::shared_ptr<InstanceExtension> room) {
  if (dungeon && !dungeon->extension.leaving()) {  // from which the server has taken him
    clearDungeon();
    windows()->ShowCurrencies(true);
    windows()->HideBattleUI();
  }
  // Built before the background is hidden and the old instance destroyed, so an exception here
  // leaves both as they were.
  Instance* entered = Instance::FromServerObject(push, std::move(room));
  CheckInitialLogin();
  LeaveInstance();
  instance = entered;
  if (entered) entered->AddedToStage(entered->instanceRef->typeName);
}

// A journey outweighs the present place. On the way from a town of type 1 to one of type 3,
// isIn(3) is true and isIn(1) false. A journey to a dungeon keeps the type -1.
bool ProjectScenes::isIn(int instanceType) const {
  return journey ? journey->instanceType == instanceType
                 : instance && instance->instanceRef->type == instanceType;
}

bool ProjectScenes::IsArmoryLoaded(const CharacterData& hero) const {
  return instance && instance->instanceRef->type == InstanceRef::INSTANCE_TYPE_PLAYER_ARMORY &&
         instance->playerID == hero.charID;
}

void ProjectScenes::DoEnterInstance(const InstanceRef* instanceRef, bool transition, Call refused) {
  // Without a ref nothing is sent, and `refused` isn't called either.
  if (instanceRef) AwaitEntry(GameDALC::instance().doEnterInstance(*instanceRef, transition), refused);
}

void ProjectScenes::DoEnterArmoryInstance(const InstanceRef* instanceRef, bool transition,
                                          std::shared_ptr<CharacterData> characterData) {
  if (!instanceRef) return;
  auto charID = characterData ? std::optional(characterData->charID) : std::nullopt;
  AwaitEntry(GameDALC::instance().doEnterInstance(*instanceRef, transition, charID));
}

// The scene itself comes through OnEnterInstance, which hears the same reply and shows its error.
void ProjectScenes::AwaitEntry(Request request, Call refused) {
  requestRaw(std::move(request), [refused = std::move(refused)](const ServerObject& reply) {
    if (!reply.Has(ERROR_CODE)) return;
    D::LogError(fmt::format("OnEnterInstanceResponse Error {}", reply.GetInt(ERROR_CODE)));
    Instance::ResetAutoTravelType();
    if (refused) refused();
  });
}

void ProjectScenes::CheckInitialLogin() {
  auto& main = GameData::instance().main;
  // Each kind of arrival calls this. Hiding the background makes the work happen once: later calls
  // return here.
  if (!main || !main->HasBackground()) return;
  main->HideBackground();
  windows()->ShowCurrencies(true);
  project().AddMenuInterface();
  windows()->ShowChatUI();
  project().CheckCharacter();
}

void ProjectScenes::ClearInstance(Leaving how) {
  if (!instance) return;
  // The toggle works on `instance` and brings the interface back, so it has to come before the
  // instance is hidden or dropped.
  if (project().guildHallEditMode()) project().ToggleGuildHallEditMode();
  instance->ShowInstance(false);
  if (how.exit && instance->extension) instance->extension->DoPlayerExit();
  if (how.clear) instance = nullptr;
}

void ProjectScenes::addInstance() {
  if (instance) instance->ShowInstance(true);
}

void ProjectScenes::UpdateTransitionScreenProgress(float percent) {
  if (currentTransitionScreen) currentTransitionScreen->IncreaseProgress(percent);
}

// ---- pause

ProjectScenes::Pause ProjectScenes::PauseDungeon() {
  // All callers share one handle. If two windows open over a running auto-pilot, the first
  // remembers true and switches it off; a handle of its own would make the second remember false.
  // The dungeon resumes once, when the last holder lets go.
  if (auto held = pause.lock()) return held;
  if (!dungeon || !character) return nullptr;
  auto* tile = windows()->GetBattleUI<MenuInterfaceAutoPilotTile>();
  bool autoPilot = tile && character->autoPilot;
  // The pointer owns nothing. Its deleter is what matters: it resumes the dungeon.
  Pause held(this,
             [resume = whileAlive([this, autoPilot] { ResumeDungeon(autoPilot); })](auto) { resume(); });
  // Stored before the click, so gameIsPaused() is already true while the click is handled.
  pause = held;
  if (autoPilot) tile->ForceClick();
  if (tile) tile->AddGrayscale();
  return held;
}

// The settings may have switched it on meanwhile, and the dungeon with its tile may be over.
void ProjectScenes::ResumeDungeon(bool autoPilot) {
  if (!windows()) return;
  if (auto* tile = windows()->GetBattleUI<MenuInterfaceAutoPilotTile>()) tile->ClearGrayscale();
  if (autoPilot && !character->autoPilot) MenuInterfaceAutoPilotTile::ForceClick();
}

// ---- back to an unfinished dungeon on another instance of the server

void ProjectScenes::OnReconnectDungeon(const ServerObject& push) {
  auto* server = ServerBook::Lookup(Current::device().serverID);
  auto* found = server && push.Has(SERVER_RECONNECT_ID)
                    ? server->GetInstance(push.GetText(SERVER_RECONNECT_ID))
                    : nullptr;
  // An unknown server or ID leaves an earlier offer as it was.
  if (!found) return;
  reconnectRef = *found;
  project().checkTutorial();
}

bool ProjectScenes::askReconnect() {
  if (!reconnectRef) return false;
  // Emptied before the window opens, so the same offer is put to the player once.
  DoReconnectDungeonConfirm(*std::exchange(reconnectRef, {}));
  return true;
}

void ProjectScenes::DoReconnectDungeonConfirm(const ServerInstanceRef& server) {
  windows()->NewPromptMessageWindow(
      {.title = windows()->GetErrorName(),
       .description = Language::GetString(LanguageLink::DUNGEON_RECONNECT_CONFIRM),
       .onConfirm =
           [id = server.id] {
             // Tells onEnterDungeon, after the change of server, that the hero returns to a
             // dungeon, so his loot is kept.
             Current::device().isComingFromDungeon = true;
             ServerExtension::instance().ChangeServerInstance(id);
           },
       .onCancel = [] { GameDALC::instance().doReconnectDungeon(true).Forget(); }});
}

}  // namespace stelmaran
