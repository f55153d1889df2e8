/*
 * Holds the map of a place: its tiles, the objects on them, and the camera that follows the focus.
 * Tiles lie in one vector, column by column, and their ids are the indices into it. World y runs
 * downwards into the negative, while tile rows count up. Each late frame fits the view if the
 * screen has changed, moves the camera, sorts the objects by depth, finds out who is heard and
 * hides what lies outside the view. That order matters, as the last step uses the camera's view.
 */
#include "world/grid/GridMap.h"

#include "data/AppInfo.h"
#include "engine/draw/HitBox.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Layout.h"
#include "engine/system/Screen.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "world/grid/GridObject.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr Vector2 stage{800, 480};  // what windows and views are designed for
constexpr float focusRadius = 9;    // the camera rests while it is nearer than this to its focus
constexpr float cameraSeconds = 0.5f;
constexpr size_t walkersHeard = 8;
constexpr int lowestStairs = 20;  // in the drawing order: over the floor and all that lies on it

int RoundEven(float value) { return int(std::nearbyint(value)); }

bool IsGuildStairs(const GridObject& object) {
  Object* picture = object.object()->child(0);
  return picture && picture->name.find("GuildStairs") != std::string::npos;
}

// Shows for a moment where the hero goes.
class ClickPoint : public Component {
  void OnEnd() { object()->Destroy(); }
  COMPONENT(ClickPoint, Component, OnEnd)
};

}  // namespace

void GridMap::LoadDetails(Measures measures, bool lockCamera, const SoundPoolRef* footstepsDefault) {
  GameData::instance().grid = this;
  width = measures.width;
  height = measures.height;
  size = measures.size;
  this->lockCamera = lockCamera;
  this->footstepsDefault = footstepsDefault;
  xCount = width / size;
  yCount = height / size;
  tiles.clear();
  tiles.reserve(size_t(xCount * yCount));
  for (int x = 0; x < xCount; ++x)
    for (int y = 0; y < yCount; ++y) tiles.emplace_back(x * yCount + y, x, y, size);
  // Zero keeps the guard in SetScale from taking a new map for one that already stands at the
  // limit.
  scale = 0;
  SetScale(AppInfo::IsMobile() ? Main::SCREEN_SCALE : SCALE_DEFAULT);
}

// By this name a layout shows a map that nobody walks on.
void GridMap::OnFirstFrame() {
  if (object()->name != "Map") return;
  for (Component* part : std::initializer_list<Component*>{Get<SpriteRenderer>(), Get<HitBox>(), this})
    if (part) part->SetEnabled(false);
}

// ---- tiles

Tile* GridMap::getTileByPosition(int x, int y) {
  if (x < 0 || y < 0 || x >= xCount || y >= yCount) return nullptr;
  // With ten rows, column 2 and row 3 give index 23, the same number that LoadDetails passed as
  // the id.
  return &tiles[size_t(x * yCount + y)];
}
Tile* GridMap::getTileByID(int id) {
  return id < 0 || id >= int(tiles.size()) ? nullptr : &tiles[size_t(id)];
}

Tile* GridMap::getTileFromPoint(Vector2 point) {
  if (tiles.empty()) return nullptr;
  float half = float(size / 2), edge = float(size);
  // Takes off half a tile and rounds, which finds the tile whose centre is nearest. With a size of
  // 32 the point (48, -48) gives (1, 1).
  return getTileByPosition(RoundEven((point.x - half) / edge), std::abs(RoundEven((half + point.y) / edge)));
}

Tile* GridMap::getTileFromMouse() {
  Camera* camera = Camera::Main();
  if (!camera || tiles.empty()) return nullptr;
  Vector2 point = camera->ScreenToWorld(Input::Point()) / float(size);
  return getTileByPosition(int(std::floor(point.x)), int(std::floor(-point.y)));
}

std::array<Tile*, 9> GridMap::GetNearbyTiles(const Tile& tile) {
  constexpr std::pair<int, int> around[] = {{0, 0},  {1, 0},  {-1, 0}, {0, 1},  {0, -1},
                                            {1, -1}, {-1, 1}, {1, 1},  {-1, -1}};
  std::array<Tile*, 9> nearby;
  std::ranges::transform(around, nearby.begin(), [&](auto step) {
    // Entries beyond the edge are null, so a caller must test each one. The tile itself comes
    // first.
    return getTileByPosition(tile.xPos + step.first, tile.yPos + step.second);
  });
  return nearby;
}

Tile* GridMap::GetNearestWalkableTile(const Tile& tile) {
  Vector2 from = focus ? focus->position() : tile.GetPosition();
  // Searches square rings outwards, and the first ring with a walkable tile wins. Within it the
  // tile nearest to the focus is taken, which need not be the one nearest to the given tile. Ring
  // 1 visits 8 places, ring 2 visits 16; the given tile itself isn't looked at.
  for (int ring = 1; ring <= std::max(xCount, yCount); ++ring) {
    Tile* nearest = nullptr;
    float best = 0;
    int x = tile.xPos - ring, y = tile.yPos - ring;
    for (auto [dx, dy] : {std::pair{1, 0}, {0, 1}, {-1, 0}, {0, -1}})  // clockwise from the upper left
      for (int i = 0; i < 2 * ring; ++i, x += dx, y += dy) {
        Tile* met = getTileByPosition(x, y);
        if (!met || !met->walkable) continue;
        float distance = Vector2::Distance(from, {float(met->x), float(met->y)});
        if (nearest && distance >= best) continue;
        nearest = met;
        best = distance;
      }
    if (nearest) return nearest;
  }
  return nullptr;
}

std::vector<Tile*> GridMap::GeneratePath(const GridObject& walker, Tile* tile) {
  if (!tile || !walker.tile || tile == walker.tile) return {};
  // A blocked goal is opened for the search, so that the pathfinder can reach it, and closed again
  // right after. The path then loses its last step, and the walker stops beside the goal.
  bool blocked = !std::exchange(tile->walkable, true);
  auto path = pathfinder.getPath(walker.tile, tile);
  tile->walkable = !blocked;
  if (!path.empty() && !path.back()->walkable) path.pop_back();
  return path;
}

void GridMap::ShowClickPoint(Vector2 place) {
  if (auto* point = Layout::Open("ui/instance/ClickPoint", object())) point->SetPosition(place);
}

std::string GridMap::PrintData() const {
  std::string walkable, footsteps, spawns;
  for (const Tile& tile : tiles) {
    walkable += tile.walkable ? '0' : '1';
    footsteps += std::to_string(tile.footstepID);
    if (tile.spawn) spawns += (spawns.empty() ? "" : ",") + std::to_string(tile.id);
  }
  return fmt::format(R"(walkable="{}" footsteps="{}" spawns="{}")", walkable, footsteps, spawns);
}

// ---- objects

void GridMap::AddObject(GridObject* object, bool updateObjects) {
  objects.push_back(object);
  TakeIn(*object, updateObjects);
}

void GridMap::AddDungeonObject(GridObject* object) {
  dungeonObjects.push_back(object);
  TakeIn(*object, true);
}

void GridMap::TakeIn(GridObject& added, bool updateObjects) {
  added.object()->SetParent(object(), true);
  UpdateObjectCollision(added, true);
  if (updateObjects) UpdateObjects(true);
}

// Just forgets the object: unlike RemoveObject it neither clears the collision nor destroys
// anything.
void GridMap::RemoveDungeonObject(GridObject* object) { std::erase(dungeonObjects, object); }

void GridMap::RemoveObject(GridObject* object) {
  auto found = std::ranges::find(objects, Ref<GridObject>(object));
  if (!object || found == objects.end()) return;
  objects.erase(found);
  UpdateObjectCollision(*object, false);
  object->object()->Destroy();
  UpdateObjects(true);
}

// What stands on no tile keeps the order that it was given.
void GridMap::UpdateObjects(bool clear) {
  auto& all = objectsByDepth();
  std::erase_if(all, [](auto& object) { return !object; });
  struct Place {
    float y;
    GridObject* object;
  };
  std::vector<Place> order;
  order.reserve(all.size());
  for (auto& object : all) order.push_back({object->position().y, object.get()});
  // Highest y first, so what stands further back is drawn earlier: y of -10, -50 and -30 give
  // places 0, 2 and 1. The sort is stable, or figures at the same height could change places from
  // frame to frame.
  std::ranges::stable_sort(order, std::greater(), &Place::y);
  for (int i = 0; i < int(order.size()); ++i) {
    GridObject& object = *order[size_t(i)].object;
    int place = object.tile ? i : object.layerPosition;
    if (place < 1 && IsGuildStairs(object)) place = lowestStairs;
    if (clear || object.layerPosition != place) object.setPosition(place);
  }
}

// ---- camera

void GridMap::SetFocus(GridObject* object) { focus = object; }

int GridMap::Takes() const { return Press | (AppInfo::TESTING ? Wheel : 0); }

void GridMap::OnWheel(const PointerEvent& event) {
  if (event.wheel.y != 0) AdjustScale(event.wheel.y > 0 ? -1 : 1);
}

void GridMap::SetScale(float wanted) {
  if ((wanted <= SCALE_MIN && scale <= SCALE_MIN && scale > 0) || (wanted >= SCALE_MAX && scale >= SCALE_MAX))
    return;
  wantedScale = std::clamp(wanted, SCALE_MIN, SCALE_MAX);
  FitView();
  SCALE_UPDATE.Raise(this);
}

void GridMap::FitView() {
  // Starts from the wish, not from the last fitted scale, so a larger screen gets back what a
  // smaller one had cut off.
  scale = wantedScale;
  fittedTo = Screen::Size();
  Camera* camera = Camera::Main();
  if (lockCamera) {  // a small map is seen from further away, but never beyond its edges
    Vector2 map{float(width), float(height)};
    scale = std::max({scale, stage.x / map.x, stage.y / map.y});
    Vector2 screen = camera ? camera->view().Size() : stage;
    // Has the last word, to keep the view within the map: on a map 480 high a wanted scale of 1.5
    // comes down to 1 at most. The camera's view serves for its proportions alone, so its old size
    // does no harm.
    scale = std::min({scale, map.y / stage.y, map.x / (stage.y * screen.x / screen.y)});
  }
  if (camera) camera->halfHeight = stage.y / 2 * scale;
  UpdateCamera(false);
}

void GridMap::UpdateCamera(bool tween) {
  Camera* camera = Camera::Main();
  if (!focus || !camera) return;
  Vector2 target = focus->GetCameraPoint();
  // Within the radius a running move isn't killed but may finish; beyond it, a new one starts from
  // where the camera is now.
  if (Vector2::Distance(camera->object()->position(), target) < focusRadius) return ClampCamera();
  cameraMove.Kill();
  Vector3 place(target, camera->object()->position().z);
  if (tween) {
    cameraMove =
        Tween::Position(camera->object(), place, cameraSeconds).EachStep(this, &GridMap::ClampCamera);
  } else {
    camera->object()->SetPosition(place);
    ClampCamera();
  }
}

void GridMap::ClampCamera() {
  Camera* camera = Camera::Main();
  if (!lockCamera || !camera) return;
  Vector2 half = camera->view().Size() / 2, map{float(xCount * size), float(yCount * size)};
  Vector3 at = camera->object()->position();
  // On a map 1600 wide with a view of 800 the centre stays between 400 and 1200. A view wider than
  // the map is centred, as clamp needs a lower bound that isn't above the upper one.
  at.x = half.x * 2 > map.x ? map.x / 2 : std::clamp(at.x, half.x, map.x - half.x);
  at.y = half.y * 2 > map.y ? -map.y / 2 : std::clamp(at.y, half.y - map.y, -half.y);
  camera->object()->SetPosition(at);
}

// ---- every frame

// A battle has had the camera meanwhile.
void GridMap::OnEnabled() {
  if (!tiles.empty()) FitView();
}

// After everybody has moved: a move of the camera that begins now takes its first step in the next frame.
void GridMap::OnLateFrame() {
  if (!tiles.empty() && fittedTo != Screen::Size()) FitView();
  UpdateCamera(true);
  UpdateObjects(false);
  UpdateHearing();
  ShowSeen();
}

// A figure is many moving parts: nobody needs them outside the picture.
void GridMap::ShowSeen() {
  Camera* camera = Camera::Main();
  if (!camera) return;
  // Just the asset is switched below: the object stays in the list and is tested again in the next
  // frame.
  Rect view = camera->view();
  for (auto& object : objects)
    if (object && object->asset) object->asset->SetActive(view.Overlaps(object->reach()));
}

// A crowd would drown everything: only those who walk nearest are heard.
void GridMap::UpdateHearing() {
  std::vector<float> distances;
  for (auto& object : objects)
    if (focus && object && object->moving()) distances.push_back(object->DistanceFromFocus());
  // Infinity lets all be heard, as long as eight or fewer walk.
  hearingDistance = std::numeric_limits<float>::infinity();
  if (distances.size() <= walkersHeard) return;
  // Puts the eighth smallest distance at index 7 without sorting the rest: for nine walkers at 1
  // to 9 the limit is 8.
  std::ranges::nth_element(distances, distances.begin() + walkersHeard - 1);
  hearingDistance = distances[walkersHeard - 1];
}

}  // namespace stelmaran
