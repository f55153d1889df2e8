/*
 * Carries a run's talk with the server. Requests go out through Send; answers arrive in
 * OnExtensionResponse, and ParseServerObject hands them to their handlers. While the room is
 * paused, answers collect in a queue that RunQueue plays in order afterwards. The stage decides
 * what may be sent and handled, and a refused exit brings it back from LEAVING to PLAYING.
 * SetDungeon has to come first, because without a dungeon nothing is sent or handled.
 */
#include "dungeon/DungeonExtension.h"

#include "character/model/others/CharacterData.h"
#include "dungeon/Dungeon.h"
#include "dungeon/dialogs/DungeonObjectWindow.h"
#include "net/Patience.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void DungeonExtension::SetDungeon(Dungeon& dungeon, int roomID) {
  // A second call is ignored, so neither the listener nor the watching routine is added twice.
  if (this->dungeon) return;
  this->dungeon = &dungeon;
  this->roomID = roomID;
  if (auto* client = ServerExtension::instance().client())
    client->extensionResponse.Add(this, &DungeonExtension::OnExtensionResponse);
  engine::Routines::Start(this, Patience::DisconnectAfter([this] { return WaitsForServer(); }));
}

void DungeonExtension::Abandon() {
  // Set before RunQueue, which would stop at once if the stage were still PAUSED.
  stage = LEFT;
  RunQueue();
}

void DungeonExtension::Clear() {
  if (auto* client = ServerExtension::instance().client()) client->extensionResponse.RemoveAll(this);
  queue.clear();
  // With no dungeon, Send does nothing and WaitsForServer answers false.
  dungeon = nullptr;
}

// ---- what the player does

void DungeonExtension::DoObjectActivate(const std::vector<DungeonNode*>& path, bool wait, int currencyID,
                                        int currencyCost) {
  // The path travels as two parallel lists: nodes at row 2, column 1 and row 3, column 1 become
  // rows 2, 3 and columns 1, 1.
  std::vector<int> rows, columns;
  for (const DungeonNode* node : path) {
    rows.push_back(node->row);
    columns.push_back(node->column);
  }
  ServerObject params{{DUNGEON_ROWS, rows}, {DUNGEON_COLUMNS, columns}};
  if (Character* hero = Character::Playing(); hero && hero->toCharacterData()->nftIsAdFree())
    params.Put(CHARACTER_AD_FREE, true);
  // Dungeon::FREE is -1 and -1, so both fields stay out; DECLINED is 0 and 0, so both are sent as
  // zeros.
  if (currencyID >= 0) params.Put(CURRENCY_ID, currencyID);
  if (currencyCost >= 0) params.Put(CURRENCY_COST, currencyCost);
  Send(OBJECT_ACTIVATE, params, wait);
}

void DungeonExtension::DoEntityOrder(const std::vector<int>& order) {
  Send(ENTITY_ORDER, {{DUNGEON_ENTITIES, order}});
}

void DungeonExtension::DoUseConsumable(int consumableID, int index) {
  Send(USE_CONSUMABLE, {{ITEM_ID, consumableID}, {DUNGEON_ENTITY_INDEX, index}});
}

// What is still queued happens first: it may be the completion.
void DungeonExtension::DoPlayerExit() {
  if (!dungeon || leaving()) return;
  // Ends a pause too, so that RunQueue below can play what waited. Anything those handlers try to
  // send is held back by Send.
  stage = LEAVING;
  pause = nullptr;
  if (dialog) dialog->DESTROYED.RemoveAll(this);  // once is enough, also when it is refused
  dungeon->Halt();
  RunQueue();
  // A queued message may itself have ended the run, and then there is no exit left to ask for.
  if (!dungeon || hasLeft()) return;
  Send(PLAYER_EXIT, {});
  // Comes after the queue, so GetCompleteType sees what the queued messages changed.
  dungeon->analytics.TrackEnd(GetCompleteType());
  ShowLoading();
}

void DungeonExtension::Send(Action action, ServerObject params, bool wait) {
  if (!dungeon || (leaving() && action != PLAYER_EXIT)) return;
  auto& server = ServerExtension::instance();
  server.Send(params.Put(ACTION_TYPE, int(action)), true, server.GetRoom(roomID),
              ServerExtension::DUNGEON_EXTENSION);
  if (!wait) return;
  asked = action;
  server.startTimeoutTimer();
  SetWaiting(true);
}

// ---- what the server says

void DungeonExtension::OnExtensionResponse(const ServerObject& message) {
  if (message.GetText("cmd") != ServerExtension::DUNGEON_EXTENSION || !dungeon) return;
  auto params = message.GetObject("params");
  // Any message of this extension ends the wait, even one that is about to be queued or has no
  // ACTION_TYPE.
  ServerExtension::instance().stopTimeoutTimer();
  SetWaiting(false);
  if (!params.Has(ACTION_TYPE)) return;
  if (paused())
    queue.push_back(params);
  else
    ParseServerObject(params);
  // Runs at once even in a paused room, where the error message itself waits in the queue for
  // OnError.
  if (params.GetInt(ACTION_TYPE) == ERROR) OnRefusal();
}

// The run goes on, and nothing is asked again by itself. Where a dialog stays open the player has the word.
void DungeonExtension::OnRefusal() {
  auto dialogs = Current::windows().GetDialogsByClass<DungeonObjectWindow>();
  if (stage == LEAVING) {
    // The stage goes back before the broadcast, so listeners that ask busy() get the new answer.
    stage = PLAYING;
    rerunDungeon = false;
    HideLoading();
    Broadcast(CHANGE);
    dungeon->GoOnAfterRefusal();
  } else if (asked == OBJECT_ACTIVATE && std::ranges::all_of(dialogs, &WindowsMain::scrollingOut)) {
    // Also reached with no dialog at all, since all_of is true for an empty list.
    dungeon->OnObjectRefused();
  }
}

void DungeonExtension::SetWaiting(bool wait) {
  waiting = wait;
  Broadcast(CHANGE);
}

void DungeonExtension::SetPaused(bool pause) {
  if (!leaving()) stage = pause ? PAUSED : PLAYING;
  Broadcast(CHANGE);
  // Does nothing when the room has just been paused; otherwise it plays what has collected.
  RunQueue();
}

// A message that waited may pause the room again, and then the others wait on.
void DungeonExtension::RunQueue() {
  while (!paused() && !queue.empty()) {
    // Taken out before it is handled, because a handler may get back here through SetPaused or
    // empty the queue through Clear.
    ServerObject message = std::move(queue.front());
    queue.pop_front();
    ParseServerObject(message);
  }
}

bool DungeonExtension::QueueContains(int action) const {
  return std::ranges::any_of(queue, [&](auto& message) { return message.GetInt(ACTION_TYPE) == action; });
}

// A battle has its own patience, and behind a window the room may be paused as long as the player likes.
bool DungeonExtension::WaitsForServer() const {
  auto& root = GameData::instance();
  if (!dungeon || hasLeft() || (root.PROJECT && root.PROJECT->battle)) return false;
  // On the way out, or before there is a party, the wait counts even behind a window or a
  // tutorial.
  if (leaving() || !dungeon->party()) return true;
  return busy() && !TutorialManager::IsShowing() &&
         root.windowGenerator->GetDialogCountWithout({"DungeonUI"}) == 0;
}

void DungeonExtension::ParseServerObject(const ServerObject& message) {
  using Self = DungeonExtension;
  // OBJECT_ACTIVATE has no entry, as it is only sent. A message with an action that is not in the
  // table passes without effect.
  static constexpr std::pair<Action, void (Self::*)(const ServerObject&)> answers[] = {
      {PLAYER_EXIT, &Self::OnPlayerExit},
      {PLAYER_DEFEAT, &Self::OnPlayerDefeat},
      {OBJECT_ADD, &Self::OnObjectAdd},
      {OBJECT_REMOVE, &Self::OnObjectRemove},
      {ENTITY_VALUES, &Self::OnEntityValues},
      {ENTITY_UPDATE, &Self::OnEntityUpdate},
      {ENTITY_ORDER, &Self::OnEntityOrder},
      {DUNGEON_COMPLETE, &Self::OnDungeonComplete},
      {USE_CONSUMABLE, &Self::OnUseConsumable},
      {ITEMS_ADDED, &Self::OnItemsAdded},
      {ITEMS_REMOVED, &Self::OnItemsRemoved},
      {OBJECT_DISABLE, &Self::OnObjectDisable},
      {ERROR, &Self::OnError},
      {CURRENCY, &Self::OnCurrency},
  };
  // Each action stands in the table once, so at most one handler runs, and it can rely on a
  // dungeon and a playing hero being there when it starts.
  for (auto [action, answer] : answers)
    if (action == message.GetInt(ACTION_TYPE) && dungeon && Character::Playing()) (this->*answer)(message);
}

}  // namespace stelmaran
