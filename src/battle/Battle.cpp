/*
 * Leads a fight from the server's first push to its results. LoadDetails fills the record, the
 * stage and the other parts and subscribes to their events; DoStart shows the controls and lets
 * the fighters enter before the replay starts. From then on OnQueue feeds the server's actions to
 * the replay. GoOn runs when the replay's queue is empty, after a refusal or after a capture
 * offer, and picks the next step: offer a creature, give the player the word, or ask for the
 * results.
 */
#include "battle/Battle.h"

#include "battle/fighters/BattleEntity.h"
#include "battle/hud/BattleUI.h"
#include "battle/model/BattleSetting.h"
#include "core/Const.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/LogManager.h"
#include "dungeon/Dungeon.h"
#include "engine/scene/Layout.h"
#include "net/Patience.h"
#include "net/ServerExtension.h"
#include "net/areas/BattleDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/Stage.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

using namespace ServerConstants;

// ---- its life

Battle* Battle::fromServerObject(const ServerObject& push) {
  auto* battle = engine::Layout::Open("ui/battle/BattleArena")->Get<Battle>();
  battle->LoadDetails(push);
  return battle;
}

void Battle::LoadDetails(const ServerObject& push) {
  // The record has to be read first, since the actions, the ending and the controls are loaded
  // from it below.
  record = BattleRecord::fromServerObject(push);
  LogManager::Instance().AddBreadcrumb(
      fmt::format("Battle::OnEnterBattle::ID:{}/type:{}", record.id, record.battleType));
  if (auto& tutorial = GameData::instance().tutorialManager) tutorial->ClearTutorial();
  BattleSetting setting = BattleSetting::fromServerObject(push);
  music = setting.music;
  stage->background->LoadDetails(setting.background);
  stage->AddEntities(push);

  actions->LoadDetails(record);
  ending->LoadDetails(record);
  ending->report->StatLoudout(setting.eventID);
  ending->complete.Add(this, [this] { complete.Raise(); });
  controls->LoadDetails(record);
  controls->quits.Add(this, [this] { ending->report->TrackEnd(BattleReport::COMPLETE_TYPE_QUIT); });
  replay->Add(push.GetObjects(BATTLE_QUEUE));
  replay->queueEmpty.Add(this, &Battle::GoOn);

  auto& area = BattleDALC::instance();
  area.doingResult = false;
  // This only sets the flag. The end of waiting doesn't clear it, as the actions may still be on
  // their way; OnQueue and OnRefusal do.
  area.waitingChanged.Add(this, [this](bool waiting) { answerDue |= waiting; });
  area.AddEventListener(BattleDALC::QUEUE, this, &Battle::OnQueue);
  // OnRefusal hears only the requests in this range, so each one that it tells apart must lie
  // between these two numbers.
  for (int request = BattleDALC::ABILITY; request <= BattleDALC::USE_DAMAGE_GAIN; ++request)
    area.AddEventListener(request, this, &Battle::OnRefusal);
}

void Battle::MoveToScene() {
  PutOnStage(object(), Const::Scenes::SCENE_BATTLE);
  stage->MoveToScene();
}

void Battle::DoStart() {
  // A second call ends here, or the start would be tracked twice and both routines would run
  // twice.
  if (std::exchange(started, true)) return;
  if (controls->battleUI) controls->battleUI->Show(true);
  ending->report->TrackStart();
  StartRoutine(Enter());
  StartRoutine(Patience::DisconnectAfter([this] { return WaitsForServer(); }));
}

engine::Routine Battle::Enter() {
  co_await stage->TweenEntityPositions(stage->entities());
  // LoadDetails has already handed over the first actions, but the replay is started only when the
  // entrance is finished.
  replay->Start();
}

void Battle::Clear() {
  if (controls->battleUI) controls->battleUI->DoDestroy();
  D::Log(D::BATTLE, "REMOVE RemoveEventListener OnQueue!!!!");
  object()->Destroy();
}

void Battle::OnDialogRerun() {
  ending->OnDialogClose();
  if (auto& dungeon = Current::project().dungeon) dungeon->extension.OnExitRerun();
}

// ---- what the server says

void Battle::OnQueue(const DALCEvent& event) {
  auto batch = event.serverObject.GetObjects(BATTLE_QUEUE);
  // Even an empty batch counts as an answer. It also forgets a refused exit, so the next refusal
  // to quit shows a message again, and only a second one in a row disconnects.
  answerDue = exitRefused = false;
  // New actions mean that the results may have to be asked for again, which GoOn doesn't do while
  // this flag is set.
  if (!batch.empty()) BattleDALC::instance().doingResult = false;
  controls->TakeWord();
  replay->Add(std::move(batch));
}

// Success shows in the actions that follow, and a reply that comes before them says nothing.
void Battle::OnRefusal(const DALCEvent& event) {
  if (!event.serverObject.Has(ERROR_CODE)) return;
  int request = event.serverObject.GetInt(ACTION_TYPE), error = event.serverObject.GetInt(ERROR_CODE);
  // Cleared before any of the returns below, because GoOn stops as long as it is set.
  answerDue = false;
  if (request == BattleDALC::CAPTURE_ACCEPT) return;  // its window tells
  // There is no other way out.
  if (request == BattleDALC::QUIT && std::exchange(exitRefused, true))
    return ServerExtension::instance().Disconnect({.error = ErrorCode::getErrorMessage(error)});
  if (record.completed && request == BattleDALC::RESULTS) return ending->EndWithError(error);
  // Otherwise GoOn, called below, could find the same captive and offer it once more.
  if (request == BattleDALC::CAPTURE_DECLINE) ending->ForgetCaptive();
  if (request == BattleDALC::AUTO) Character::Playing()->autoPilot = false;  // or it would ask without end
  Current::windows().ShowErrorCode(error);
  GoOn();
}

// ---- whose word it is

void Battle::GoOn() {
  auto& area = BattleDALC::instance();
  if (record.completed && controls->exitQuestion) controls->exitQuestion->CloseWithoutConfirmation();
  // Nothing is decided while actions are shown, an answer is due or the results are in. The
  // emptied queue and OnRefusal both call this method again.
  if (replay->moving() || answerDue || record.results) return;
  if (Current::windows().HasDialogByClass("BattleCaptureWindow")) return;
  // A captive comes before the turn and before the results, so these are asked for only when no
  // creature is left to offer.
  if (auto* creature = ending->captive()) {
    StartRoutine(Offer(creature));
  } else if (!record.completed) {
    controls->GiveWord();
  } else if (!area.doingResult) {
    area.doResults().Forget();
  }
}

// Its actions may also come before the reply that closes the window.
engine::Routine Battle::Offer(engine::Ref<BattleEntity> creature) {
  Ref<WindowsMain> window = ending->OfferCapture(*creature);
  if (!window) co_return;
  while (window) co_await engine::NextFrame();
  // Goes on only if the creature is gone or no longer the captive. If it still is, GoOn would open
  // the window again, so the server's answer has to lead on.
  if (!creature || ending->captive() != creature.get()) GoOn();
}

// Not for a player: neither for this one, nor for another in whose turn it is.
bool Battle::WaitsForServer() const {
  if (replay->moving() || record.results) return false;
  if (Current::windows().HasDialogByClass("BattleCaptureWindow")) return false;
  // Unlocked controls on the player's own turn mean that he is thinking, as does a current fighter
  // in a realtime fight. When it isn't realtime, another's turn counts as waiting for the server.
  return GetLocked() || !(GetMyTurn() || (record.realtime && stage->currentEntity));
}

}  // namespace stelmaran
