#pragma once
#include <array>

#include "core/ObjectEvent.h"
#include "engine/draw/Camera.h"
#include "engine/input/PointerHandler.h"
#include "engine/motion/Tween.h"
#include "world/grid/Gridpathfinder.h"

namespace stelmaran {

class GridObject;

// A map to walk on: tiles over a picture, whatever stands on them, and the camera that follows one of them.
// The world's unit is a pixel of the map; its upper left corner is the origin and y grows upwards, so all of
// it lies at negative y.
class GridMap : public engine::Component, public engine::PointerHandler {
 public:
  // How much the camera shows: at 1 as much as the design's stage is high.
  static constexpr float SCALE_MIN = 0.75f, SCALE_MAX = 1.25f, SCALE_DEFAULT = 1, SCALE_THRESHOLD = 0.25f;
  ObjectEvent<GridMap*> SCALE_UPDATE;

  // With the camera locked, nothing beyond the map is ever shown.
  struct Measures {
    int width = 0, height = 0, size = 0;  // the last of a tile
  };
  void LoadDetails(Measures measures, bool lockCamera, const SoundPoolRef* footstepsDefault);

  // None outside the map.
  Tile* getTileByPosition(int x, int y);
  Tile* getTileByID(int id);
  Tile* getTileFromPoint(engine::Vector2 point);
  Tile* getTileFromMouse();
  // Itself, then its neighbours: those beside it, then those at its corners.
  std::array<Tile*, 9> GetNearbyTiles(const Tile& tile);
  // Of those nearest to the tile, the one nearest to the focus; none when the whole map is blocked.
  Tile* GetNearestWalkableTile(const Tile& tile);
  // To the tile, or next to it when it is blocked. Empty when there is no way, or none is needed.
  std::vector<Tile*> GeneratePath(const GridObject& walker, Tile* tile);
  void ShowClickPoint(engine::Vector2 place);
  // For those who make maps: the tiles as they are now, written as the game data wants them.
  std::string PrintData() const;

  void SetFocus(GridObject* object);
  void SetScale(float wanted);
  void AdjustScale(int steps) { SetScale(scale + float(steps) * SCALE_THRESHOLD); }
  void UpdateCamera(bool tween);
  // Draws whoever stands further down in front.
  void UpdateObjects(bool clear);

  // Objects live, hide and go with their map.
  void AddObject(GridObject* object, bool updateObjects = true);
  void RemoveObject(GridObject* object);         // and destroys it
  void RemoveDungeonObject(GridObject* object);  // from the list only
  virtual void UpdateObjectCollision(GridObject&, bool /*added*/) {}

  int Takes() const override;
  void OnWheel(const engine::PointerEvent& event) override;

  int width = 0, height = 0;
  int size = 0, xCount = 0, yCount = 0;  // of a tile; columns and rows
  float scale = 0;
  const SoundPoolRef* footstepsDefault = nullptr;
  engine::Ref<GridObject> focus;
  std::vector<Tile> tiles;
  std::vector<engine::Ref<GridObject>> objects;
  float hearingDistance = 0;  // from the focus to the last walker whose steps are heard

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void AddDungeonObject(GridObject* object);

 protected:
  void OnFirstFrame() override;
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override { cameraMove.Kill(); }
  virtual std::vector<engine::Ref<GridObject>>& objectsByDepth() { return objects; }

  std::vector<engine::Ref<GridObject>> dungeonObjects;  // which a dungeon orders in place of the others

 private:
  void TakeIn(GridObject& object, bool updateObjects);
  void FitView();
  void ClampCamera();
  void UpdateHearing();
  void ShowSeen();

  bool lockCamera = false;
  float wantedScale = 0;     // before it is made to fit
  engine::Vector2 fittedTo;  // the size of the screen
  Gridpathfinder pathfinder{*this};
  engine::Tween cameraMove;

  COMPONENT(GridMap, engine::Component)
};

}  // namespace stelmaran
