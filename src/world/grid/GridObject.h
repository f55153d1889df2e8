#pragma once
#include <deque>

#include "core/ObjectEvent.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Component.h"
#include "world/grid/Tile.h"

namespace stelmaran {

class GridMap;
class HoverAndGlowEntity;
class SWFAsset;

// Whatever stands on a tile of a map. It may walk, one tile at a time.
class GridObject : public engine::Component {
 public:
  static constexpr float DEFAULT_SPEED = 250;     // in pixels a second; legs move at their normal pace
  static constexpr int DEFAULT_POSITION = -1;     // in the drawing order, until the map has sorted it
  static constexpr int FOOTSTEP_FRAMES = 10;      // between two footsteps, at thirty a second
  static constexpr float FOOTSTEP_VOLUME = 0.4f;  // of another's, right beside the focus

  // One after the other: START, PATH and POSITION when a step to the next tile begins; UPDATE in each frame
  // of it and at its end; END only with the last step; STOP; and once the next one has begun, CHANGE with the
  // tile reached.
  ObjectEvent<GridObject*> MOVEMENT_START, PATH_UPDATE, POSITION_UPDATE, MOVEMENT_UPDATE, MOVEMENT_END,
      MOVEMENT_STOP;
  ObjectEvent<Tile*> MOVEMENT_CHANGE;
  ObjectEvent<GridObject*> ENTER_FRAME;  // for derived classes to raise

  void LoadDetails(GridMap& map, Tile* tile, float speed, bool clickable);

  // A step that has begun ends first.
  virtual void SetPath(std::vector<Tile*> tiles);
  void ClearPath(bool finish = false);  // `finish` tells the walk's end at once
  Tile* GetTargetTile() const { return path.empty() ? nullptr : path.back(); }
  void SetTile(Tile* tile, bool walking);  // who doesn't walk there jumps, and stands
  void StopTween();
  bool moving() const { return inStep; }

  void SetSpeedMult(float multiplier) { speedMult = multiplier; }
  float GetSpeed() const { return speed * speedMult; }
  void SetOffset(engine::Vector2 offset);  // from the tile, to the right and down
  engine::Vector2 GetTargetPoint() const;  // where the tile wants it
  engine::Vector2 position() const { return object()->position(); }
  virtual engine::Vector2 GetCameraPoint() const { return position(); }
  float DistanceFromFocus() const;

  // Its picture, which it owns. The new one looks the same way as the old, and walks on.
  void SetAsset(engine::Object* picture);
  engine::Rect reach() const;      // nothing of the picture shows beyond
  void SetYRotation(float angle);  // 0 to the right, 180 to the left
  bool flipped() const { return lastYRotation != 0; }
  void SetScale(float scale);  // -1 mirrors the picture
  // False when the picture has no such clip. One that doesn't loop tells its end by OnAnimationEnd.
  bool PlayAnimation(std::string_view label, bool loop = true, std::string_view endLabel = "");
  void SetClickable(bool clickable);
  void ChangeColliders(bool enabled);
  virtual void AddCollidersAndHover();  // again, when something has joined the picture
  void setPosition(int layerPosition);
  virtual void SetExclamation(bool /*shown*/) {}

  engine::Ref<GridMap> grid;
  Tile* tile = nullptr;  // where it stands, or walks to at the moment
  engine::Ref<engine::Object> asset;
  float speedMult = 1;
  int layerPosition = DEFAULT_POSITION;
  std::vector<engine::Ref<HoverAndGlowEntity>> hoverSprites;

 protected:
  void OnFrame() override;
  void OnDestroyed() override { StopTween(); }
  virtual SWFAsset* ActorOf(std::string_view label) const;  // what plays that clip
  virtual void OnAnimationEnd() {}
  virtual bool glowsAsOne() const { return false; }  // else each hit box glows with what is below it

 private:
  engine::Vector2 PointOn(const Tile* place) const;
  void StartMovement();
  void EndMovement();
  void OnMovement();
  void CheckFootstep();

  float speed = DEFAULT_SPEED;
  bool clickable = false, inStep = false;
  engine::Vector2 offset;
  std::deque<Tile*> path;  // still to walk
  float sinceFootstep = 0;
  float lastYRotation = 0, lastScale = 1;
  engine::Rect extent;  // of the picture, around its place
  engine::Ref<SWFAsset> animation;
  engine::Ref<engine::SortingGroup> sortingGroup;

  COMPONENT(GridObject, engine::Component, OnAnimationEnd)
};

}  // namespace stelmaran
