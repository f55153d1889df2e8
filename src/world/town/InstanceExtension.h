#pragma once
#include "core/Tween.h"
#include "net/ServerObject.h"

namespace stelmaran {

class Instance;
class InstancePlayer;

// What is said in the server's room of a place: who comes and goes, and where everybody walks. It listens
// from the moment in which the server lets the hero in; until the place is built, the news wait.
class InstanceExtension : public engine::Mortal {
 public:
  explicit InstanceExtension(const ServerObject& enterPush);
  void SetInstance(Instance& instance);  // and tells it what has happened meanwhile

  void DoPlayerExit();
  void DoPlayerMovement(int tileID, float speedMult);

 private:
  void Send(int action, ServerObject params = {});
  void OnExtensionResponse(const ServerObject& message);
  void Tell(const ServerObject& news);

  // The answers to the news of the room.
  void OnPlayerEnter(const ServerObject& news);
  void OnPlayerExit(const ServerObject& news);
  void OnPlayerMovement(const ServerObject& news);
  void OnPlayerUpdate(const ServerObject& news);
  void OnPlayerList(const ServerObject& news);

  int roomID, zoneID;
  engine::Ref<Instance> instance;
  std::vector<ServerObject> waiting;
  DelayFunction farewell;  // of the own hero
};

}  // namespace stelmaran
