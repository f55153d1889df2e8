#include "battle/Battle.h"

#include "battle/fighters/BattleEntity.h"
#include "battle/hud/BattleUI.h"
#include "battle/model/BattleActionCodes.h"
#include "battle/model/BattleSetting.h"
#include "battle/stage/BattleBackground.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Layout.h"
#include "net/Patience.h"
#include "net/areas/BattleDALC.h"
#include "startup/GameData.h"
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
  Read(push);
  LogManager::Instance().AddBreadcrumb(fmt::format("Battle::OnEnterBattle::ID:{}/type:{}", id, battleType));
  if (auto& tutorial = GameData::instance().tutorialManager) tutorial->ClearTutorial();
  BattleSetting setting = BattleSetting::fromServerObject(push);
  music = setting.music;
  background->LoadDetails(setting.background);

  std::set<int> players;
  for (auto& fighter : AddEntities(push))
    if (fighter->controller > 0) players.insert(fighter->controller);
  realtime = players.size() > 1;
  StartStatistics();
  report.StatLoudout(setting.eventID);

  windows().NewBattleUI(this)->LoadAditionalSettings();
  UpdateButtons(true);
  ListenToRequests();
  auto& area = BattleDALC::instance();
  area.doingResult = false;
  area.waitingChanged.Add(this, [this](bool waiting) { actionsOwed |= waiting; });
  area.AddEventListener(BattleDALC::QUEUE, this, &Battle::OnQueue);
  for (int request = BattleDALC::ABILITY; request <= BattleDALC::USE_DAMAGE_GAIN; ++request)
    if (request != BattleDALC::CAPTURE_ACCEPT) area.AddEventListener(request, this, &Battle::OnRefusal);
}

void Battle::DoStart() {
  if (std::exchange(started, true)) return;
  if (battleUI) battleUI->Show(true);
  report.TrackStart();
  playing = StartRoutine(Play(fighters));
  StartRoutine(Patience::DisconnectAfter([this] { return WaitsForServer(); }));
}

void Battle::Clear() {
  if (battleUI) battleUI->DoDestroy();
  D::Log(D::BATTLE, "REMOVE RemoveEventListener OnQueue!!!!");
  object()->Destroy();
}

void Battle::OnFrame() {
  ReadKeys();
  if (!timeout || engine::Clock::Now() < *timeout) return;
  D::LogWarning(D::BATTLE, "An action of the battle took too long, and the next one follows");
  playing.Stop();
  RunQueue();
}

// ---- what the server sends

void Battle::OnQueue(const DALCEvent& event) {
  std::ranges::move(event.serverObject.GetObjects(BATTLE_QUEUE), std::back_inserter(queue));
  RunQueue();
}

// Nothing is sent again by itself: the server would refuse it as often.
void Battle::OnRefusal(const DALCEvent& event) {
  if (!event.serverObject.Has(ERROR_CODE)) return RunQueue();
  int error = event.serverObject.GetInt(ERROR_CODE);
  actionsOwed = event.serverObject.GetInt(ACTION_TYPE) == BattleDALC::QUIT;  // else he can choose anew
  if (completed && event.serverObject.GetInt(ACTION_TYPE) == BattleDALC::RESULTS) return EndWithError(error);
  windows().ShowErrorCode(error);
  UpdateButtons(false);
  if (movement || captureEntities.empty() || windows().HasDialogByClass("BattleCaptureWindow")) return;
  captureEntities.front()->object()->SetActive(true);
  OfferCapture(*captureEntities.front(), false);
}

// ---- the queue

void Battle::RunQueue() {
  if (started && !replayOver && !playing.IsRunning()) playing = StartRoutine(Play());
}

engine::Routine Battle::Play(Fighters walkIn) {
  // An action is done at once, or takes time.
  using Apply = void (Battle::*)(Action);
  using Show = engine::Routine (Battle::*)(ServerObject);
  static const std::map<int, std::variant<Apply, Show>> handlers{
      {ACTION_DELAY, &Battle::DoActionDelay},
      {ACTION_HEALTH_CHANGE, &Battle::DoActionHealthChange},
      {ACTION_METER_CHANGE, &Battle::DoActionMeterChange},
      {ACTION_METER_GAIN, &Battle::DoActionMeterGain},
      {ACTION_BEGIN, &Battle::DoActionBegin},
      {ACTION_ABILITY, &Battle::DoActionAbility},
      {ACTION_TURN_START, &Battle::DoActionTurnStart},
      {ACTION_TURN_END, &Battle::DoActionTurnEnd},
      {ACTION_DEATH_CHANGE, &Battle::DoActionDeathChange},
      {ACTION_COMPLETE, &Battle::DoActionComplete},
      {ACTION_VICTORY, &Battle::DoActionVictory},
      {ACTION_DEFEAT, &Battle::DoActionDefeat},
      {ACTION_ITEM_USED, &Battle::DoActionItemUsed},
      {ACTION_ORDER, &Battle::DoActionOrder},
      {ACTION_CAPTURE_SET, &Battle::DoActionCaptureSet},
      {ACTION_CAPTURE_COMPLETE, &Battle::DoActionCaptureComplete},
      {ACTION_ENTITY_VALUES, &Battle::DoActionEntityValues},
      {ACTION_ENTITIES_REMOVE, &Battle::DoActionEntitiesRemove},
      {ACTION_ENTITIES_ADD, &Battle::DoActionEntitiesAdd},
      {ACTION_TEAM_DATA_CHANGE, &Battle::DoActionTeamDataChange},
      {ACTION_RESULTS, &Battle::DoActionResults},
      {ACTION_ABILITY_DATA, &Battle::DoActionAbilityData},
      {ACTION_STACK_APPLIED, &Battle::DoActionStatus},
      {ACTION_SKIP_TURN, &Battle::DoActionStatus},
      {ACTION_RESTORE_TURN, &Battle::DoActionStatus},
      {ACTION_BLOCK_SKILLS, &Battle::DoActionStatus},
      {ACTION_BARRIER_DAMAGE, &Battle::DoActionStatus},
      {ACTION_ROOT_SKILLS, &Battle::DoActionStatus},
      {ACTION_DEFENSE_IGNORE_SKILLS, &Battle::DoActionStatus},
      {ACTION_TRIGGER_ABILITY, &Battle::DoActionStatus},
      {ACTION_BUFF_DAMAGE, &Battle::DoActionStatus},
  };

  movement = true;
  if (!queue.empty()) UpdateButtons(false);
  if (!walkIn.empty()) co_await TweenEntityPositions(std::move(walkIn));
  while (!queue.empty() && !replayOver) {
    ServerObject action = std::move(queue.front());
    queue.pop_front();
    BattleDALC::instance().doingResult = actionsOwed = false;
    D::Log(fmt::format("------------- RunQueue Parsing {}", action.GetInt(ACTION_TYPE)));
    auto handler = handlers.find(action.GetInt(ACTION_TYPE));
    if (handler == handlers.end()) continue;

    timeout = engine::Clock::Now() + ACTION_SECONDS;
    if (auto* apply = std::get_if<Apply>(&handler->second)) {
      (this->**apply)(action);
    } else {
      co_await (this->*std::get<Show>(handler->second))(std::move(action));
    }
  }
  timeout.reset();
  if (replayOver) co_return;
  movement = false;
  OnQueueEmpty();
}

// Not for a player: neither for this one, nor for another in whose turn it is.
bool Battle::WaitsForServer() const {
  if (playing.IsRunning() || results || replayOver) return false;
  if (windows().HasDialogByClass("BattleCaptureWindow")) return false;
  return actionsOwed || !(GetMyTurn() || (realtime && current));
}

// Whose word it is now.
void Battle::OnQueueEmpty() {
  auto& area = BattleDALC::instance();
  if (windows().HasDialogByClass("BattleCaptureWindow")) return;
  if (!captureEntities.empty()) {
    if (!area.waiting()) OfferCapture(*captureEntities.front(), true);
  } else if (completed && !results && !area.waiting()) {
    if (!area.doingResult) area.doResults();
  } else {
    CheckAutoPilot();
    UpdateButtons(true);
  }
}

}  // namespace stelmaran
