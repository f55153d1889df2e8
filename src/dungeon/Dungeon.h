#pragma once
#include "dungeon/DungeonBook.h"
#include "dungeon/DungeonExtension.h"
#include "engine/scene/Component.h"

namespace stelmaran {

// A dungeon that the hero explores.
class Dungeon : public engine::Component {
 public:
  enum Type { TYPE_NONE, TYPE_ZONE, TYPE_RAID, TYPE_RIFT, TYPE_GVE };

  static const DungeonRef* DungeonRefFromServerObject(const ServerObject& push);  // none for an unknown one
  static Dungeon* FromServerObject(const ServerObject& push);
  void AddedToStage(const std::string& scene);
  void ShowDungeon(bool show) { object()->SetActive(show); }
  void AvoidDestruction();  // while its scene is cleaned
  void DoDestroy() { object()->Destroy(); }

  bool IsCleared() const { return false; }
  bool IsDead() const { return false; }  // the player's own party
  void AddGoldGained(int) {}
  void CheckAutoPilot() {}
  void CheckTutorial() {}
  bool DoBack() { return false; }  // whether it used the key
  bool DoForward() { return false; }
  void ReloadAssets() {}

  engine::Event<> COMPLETE;  // the server has let the player out
  const DungeonRef* dungeonRef = nullptr;
  DungeonExtension extension;
  int dungeonType = TYPE_NONE, musicPosition = 0;  // milliseconds

  COMPONENT(Dungeon, engine::Component)
};

}  // namespace stelmaran
