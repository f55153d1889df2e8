#pragma once
#include "core/Messenger.h"
#include "core/Tween.h"
#include "net/ServerObject.h"

namespace stelmaran {

class Instance;
struct InstanceFishingData;
class InstancePlayer;
class Tile;

// What is said in the server's room of a place: who comes and goes, and where everybody walks. It listens
// from the moment in which the server lets the hero in; until the place is built, the news wait.
class InstanceExtension : public engine::Mortal, public Messenger {
 public:
  enum Action : int {
    PLAYER_ENTER,
    PLAYER_EXIT,
    PLAYER_MOVEMENT,
    PLAYER_UPDATE,
    PLAYER_LIST,
    DATA_UPDATE,
    FISHING_START,
    FISHING_CASTING,
    FISHING_CAST,
    FISHING_CATCHING,
    FISHING_CATCH,
    FISHING_END,
  };
  static constexpr std::string_view CHANGE = "change";  // with every request, and all news of this room

  explicit InstanceExtension(const ServerObject& enterPush);
  void SetInstance(Instance& instance);  // once; tells it what has happened meanwhile
  void Clear();                          // hears and says nothing more

  void DoPlayerExit() { Send(PLAYER_EXIT); }
  void DoPlayerMovement(const Tile& tile, float speedMult);
  void DoFishingStart(int tileID, const InstanceFishingData& tackle, bool flipped);
  void DoFishingCasting() { Send(FISHING_CASTING); }
  void DoFishingCast(int distance);
  void DoFishingCatching() { Send(FISHING_CATCHING); }
  void DoFishingCatch(std::optional<int> chanceID);  // none for a miss
  void DoFishingEnd() { Send(FISHING_END); }

  bool waiting = false;  // from a request to the next news, whatever they answer

 private:
  void Send(Action action, ServerObject params = {});
  void OnExtensionResponse(const ServerObject& message);
  void Tell(const ServerObject& news);
  InstancePlayer* PlayerOf(const ServerObject& news) const;

  // The answers to the news of the room.
  void OnPlayerEnter(const ServerObject& news);
  void OnPlayerExit(const ServerObject& news);
  void OnPlayerMovement(const ServerObject& news);
  void OnPlayerUpdate(const ServerObject& news);
  void OnPlayerList(const ServerObject& news);
  void OnDataUpdate(const ServerObject& news);
  void OnFishingStart(const ServerObject& news);
  void OnFishingCasting(const ServerObject& news);
  void OnFishingCast(const ServerObject& news);
  void OnFishingCatching(const ServerObject& news);
  void OnFishingCatch(const ServerObject& news);
  void OnFishingEnd(const ServerObject& news);

  int roomID, zoneID;
  engine::Ref<Instance> instance;
  std::vector<ServerObject> early;  // news for a place that isn't built yet
  DelayFunction farewell;           // of the own hero
};

}  // namespace stelmaran
