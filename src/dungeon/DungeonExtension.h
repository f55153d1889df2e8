#pragma once
#include <deque>

#include "core/Messenger.h"
#include "items/model/ItemData.h"

namespace stelmaran {

class Dungeon;
class DungeonEntity;
class DungeonNode;
class DungeonPlayer;
class WindowsMain;

// What is said in the server's room of a dungeon. From an encounter to the end of its battle, and behind the
// window that ends the run, the room is paused: its messages wait, and happen afterwards in their order.
class DungeonExtension : public engine::Mortal, public Messenger {
 public:
  enum Action : int {
    PLAYER_EXIT = 1,
    PLAYER_DEFEAT,
    OBJECT_ADD,
    OBJECT_REMOVE,
    OBJECT_ACTIVATE,
    ENTITY_VALUES,
    ENTITY_UPDATE,
    ENTITY_ORDER,
    DUNGEON_COMPLETE,
    USE_CONSUMABLE,
    ITEMS_ADDED,
    ITEMS_REMOVED,
    OBJECT_DISABLE,
    ERROR,
    CURRENCY,
  };
  static constexpr std::string_view CHANGE = "change";  // it began or ceased to wait, or to be paused

  void SetDungeon(Dungeon& dungeon, int roomID);  // once; from now on it listens
  void Abandon();  // the server has taken the hero out; what it has given him before counts
  void Clear();    // hears and says nothing more

  // ---- What the player does
  // Currency and cost are left out below 0.
  void DoObjectActivate(const std::vector<DungeonNode*>& path, bool wait, int currencyID, int currencyCost);
  void DoEntityOrder(const std::vector<int>& order);
  void DoUseConsumable(int consumableID, int index);
  void DoPlayerExit();  // once; nothing is sent after it

  // ---- What the server says
  void OnExtensionResponse(const ServerObject& message);
  void SetWaiting(bool wait);
  void SetPaused(bool pause);  // not on the way out
  bool paused() const { return stage == PAUSED; }
  bool leaving() const { return stage >= LEAVING; }
  bool hasLeft() const { return stage == LEFT; }
  bool QueueContains(int action) const;
  bool busy() const { return waiting || stage != PLAYING; }  // the party stands and takes no orders
  bool WaitsForServer() const;  // and nothing that the player does would end that

  // ---- How a run ends (DungeonEndings.cpp)
  void ShowComplete();  // the boss is beaten: go on, or leave?
  void ShowCleared();   // nothing is left
  void ShowDungeonCompleteWindow();
  void ShowQuitWindow();  // what a run has brought that was given up
  void OnExitYes();
  void OnExitRerun();
  bool repeatable() const;
  std::string_view GetCompleteType() const { return defeated ? "Lose" : complete ? "Win" : "Quit"; }

  bool waiting = false;      // from a request to the next message
  bool resolvingAd = false;  // which holds the auto-pilot
  bool complete = false, defeated = false, rerunDungeon = false;
  ItemData::List rewards;  // for completing it

 private:
  void Send(Action action, ServerObject params, bool wait = true);
  void RunQueue();
  void OnRefusal();
  void ParseServerObject(const ServerObject& message);
  void HaltBehind(WindowsMain& window);
  DungeonPlayer* PlayerOf(const ServerObject& message) const;
  DungeonNode* NodeOf(const ServerObject& record) const;

  // The messages (DungeonMessages.cpp)
  void OnPlayerExit(const ServerObject& message);
  void OnPlayerDefeat(const ServerObject& message);
  void OnObjectAdd(const ServerObject& message);
  void OnObjectRemove(const ServerObject& message);
  void OnObjectDisable(const ServerObject& message);
  void OnEntityValues(const ServerObject& message);
  bool ShowGains(DungeonPlayer& player, const DungeonEntity& member, const ServerObject& values);
  void OnEntityUpdate(const ServerObject& message);
  void OnEntityOrder(const ServerObject& message);
  void OnUseConsumable(const ServerObject& message);
  void OnDungeonComplete(const ServerObject& message);
  void OnItemsAdded(const ServerObject& message);
  void OnItemsRemoved(const ServerObject& message);
  void OnError(const ServerObject& message);
  void OnCurrency(const ServerObject& message);

  engine::Ref<Dungeon> dungeon;
  int roomID = 0;
  Action asked{};  // when it last began to wait: an error names no request
  std::deque<ServerObject> queue;
  enum { PLAYING, PAUSED, LEAVING, LEFT } stage = PLAYING;  // the server lets the player out
  engine::Ref<WindowsMain> dialog;                          // that tells of the end; there is one at a time
  std::shared_ptr<const void> pause;                        // of the auto-pilot, from there to the way out
};

}  // namespace stelmaran
