#pragma once
#include "dungeon/DungeonExtension.h"
#include "dungeon/map/DungeonMap.h"
#include "world/grid/KeyDirection.h"

namespace stelmaran {

// Leads the party: to a tap, after a pointer that is held down, by keys, or by the auto-pilot from one object
// to the nearest next. The server hears nothing of it until an object is used.
class DungeonInput : public DungeonMap {
 public:
  // To that tile, or the free one nearest to it, but for the last `distance` steps. The player's own choice
  // ends the auto-pilot.
  void MoveToTile(Tile* tile, int distance = 0, bool showPoint = false);
  void Halt();  // after the step that has begun, and with nothing in mind

  // Stops the party and decides anew: the dungeon is cleared, or the auto-pilot has another object to go to.
  void CheckAutoPilot();
  DungeonNode* GetNearestObjectNode() const;  // that the auto-pilot would go to
  bool IsCleared() const;                     // the party's own room doesn't count
  bool IsDead() const;                        // all of the party

  void OnPointerDown(const engine::PointerEvent& event) override;
  void OnPointerUp(const engine::PointerEvent&) override { EndMouseDown(); }

  DungeonExtension extension;
  engine::Ref<DungeonObject> target;  // used on arrival

 protected:
  void OnFrame() override;
  void OnDisabled() override;
  void OnAutoPilotChange();
  engine::Routine EnableAutoPilot();  // again, once the party has its breath back
  void EndMouseDown();
  void ExecuteTarget();

  virtual void ExecuteObject(DungeonObject& object, bool wait) = 0;
  virtual void CheckPlayerTile() = 0;  // takes what lies there

 private:
  void GoOn();
  void CheckDirection();
  bool CheckDirectionMovement();
  void CheckMouseMovement();

  bool late = false;       // the next step was due while the server had the word
  bool mouseDown = false;  // held, and nothing was under it but ground
  Tile* mouseTile = nullptr;
  KeyDirection direction;
  bool letGoBelow = false;  // the key of that direction, below a window
  Tile* directionTile = nullptr;

  COMPONENT(DungeonInput, DungeonMap)
};

}  // namespace stelmaran
