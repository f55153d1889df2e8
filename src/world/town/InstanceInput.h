#pragma once
#include "world/grid/GridMap.h"
#include "world/grid/KeyDirection.h"

namespace stelmaran {

class InstanceObject;

// Lets the player walk: to a tap, after a pointer that is held down, or by keys. Who taps an object walks
// there and uses it; the server hears of each walk before it begins.
class InstanceInput : public GridMap {
 public:
  static constexpr int OBJECT_DISTANCE = 2;  // tiles between the hero and what he uses
  static constexpr int MOUSE_TIME_LIMIT =
      60'000;                 // milliseconds, after which a held pointer leads no further
  bool allowMovement = true;  // not while fishing

  struct Walk {
    int distance = 0;  // steps before the end that he stops
    bool showPoint = false, executeIfThere = false;
  };
  void moveToTile(Tile* tile) { moveToTile(tile, {}); }  // or to the free one nearest to it
  void moveToTile(Tile* tile, Walk how);
  void moveToMouse();
  static int GetDistance(const InstanceObject& object);  // how many tiles before it the hero stops
  bool IsOnWayToPier() const;

  // To the nearest object of that type, or to any when `random`; `execute` uses it from afar. False without
  // one.
  struct Journey {
    bool random = false, execute = false, closest = false, executeIfThere = false;
  };
  bool MoveToObjectRefType(int type, Journey how);
  InstanceObject* GetObjectByRefType(int type, bool random) const;
  InstanceObject* GetNearestObjectByRefType(const GridObject& source, int type) const;
  // Those that aren't heroes: all of them, or those of a type.
  std::vector<engine::Ref<InstanceObject>> placedObjects(std::optional<int> type = {}) const;

  void OnPointerDown(const engine::PointerEvent& event) override;
  void OnPointerUp(const engine::PointerEvent&) override { mouseDown = false; }

 protected:
  void OnFrame() override;
  void OnDisabled() override;
  void OnFocusMovementEnd();  // the hero has arrived

  virtual void ExecuteObject(InstanceObject& object) = 0;
  virtual void DoPlayerMovement(const Tile& tile, float speedMult) = 0;  // tells the server

  engine::Ref<InstanceObject> target;  // used on arrival

 private:
  void TapObject(InstanceObject& object);
  void OnRightMouseDown();
  void ExecuteTarget();

  void SetDirection(KeyDirection held);
  bool CheckDirectionMovement();
  void CheckMouseMovement();

  Tile* selectedTile = nullptr;  // the last one that was asked for, walkable or not
  bool mouseDown = false;        // held, and nothing was under it but ground
  double mouseTime = 0;          // when it went down
  Tile* mouseTile = nullptr;
  KeyDirection direction;
  Tile* directionTile = nullptr;

  COMPONENT(InstanceInput, GridMap)
};

}  // namespace stelmaran
