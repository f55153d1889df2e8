/*
 * Turns a server record into a room and works out what depends on the rooms around it. Two rooms
 * are joined when both have the exit between them; CheckConnectedNodes stores this, and the fog
 * and the map's search for distances read it. The number and position of the exits select a piece
 * of the dungeon's art, which is copied, turned into place and set to a variant. The fog follows
 * vis and seen, so SetVisible goes before UpdateFog. An object is made along with its room, but
 * gets its tile only through SetObject, once the tiles are known.
 */
#include "dungeon/map/DungeonNode.h"

#include "assets/AssetLoader.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/map/DungeonMap.h"
#include "dungeon/map/DungeonObject.h"
#include "dungeon/model/DungeonRef.h"
#include "net/ServerConstants.h"
#include "startup/Current.h"
#include "ui/framework/widgets/lists/FrameNavigator.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using namespace engine;

namespace {

// These are added to the orders within a piece, so its parts keep their relation to each other.
// Connectors start two above the rooms.
constexpr int pieceOrder = -5000, connectorOrder = -4998;
// This is up and left of the middle; a turn by -90 brings it to (115, 115), up and right.
constexpr Vector2 connectorPlace{-115, 115};  // before it is turned into its corner

// A way out of a room, to the right and down, and how far a picture turns that is drawn for up, or up and
// left.
struct Heading {
  int column, row;
  float rotation;
};
// Positive angles turn counterclockwise, so a picture drawn for up needs 90 to face left.
constexpr Heading roomSides[] = {{-1, 0, 90}, {1, 0, -90}, {0, -1, 0}, {0, 1, 180}};
constexpr Heading roomCorners[] = {{-1, -1, 0}, {1, -1, -90}, {1, 1, 180}, {-1, 1, 90}};

template <class T>
T AnyOf(const std::vector<T>& all) {
  // For pointers an empty list gives null, which the pickers of rooms and tiles below pass on to
  // their callers.
  return all.empty() ? T() : all[size_t(Util::randomInt(0, int(all.size()) - 1))];
}

bool ShowsAds() { return !Current::device().adsDisabled && AppInfo::allowAds() && AppInfo::adsAvailable(); }

}  // namespace

DungeonNode* DungeonNode::FromServerObject(const ServerObject& record, DungeonMap& map) {
  int row = record.GetInt(DUNGEON_NODE_ROW), column = record.GetInt(DUNGEON_NODE_COLUMN);
  auto* node = Object::New(fmt::format("NODE-R{}-C{}", row, column), map.object())->Add<DungeonNode>();
  node->dungeon = &map;
  node->row = row;
  node->column = column;
  node->up = record.GetBool(DUNGEON_NODE_UP);
  node->down = record.GetBool(DUNGEON_NODE_DOWN);
  node->left = record.GetBool(DUNGEON_NODE_LEFT);
  node->right = record.GetBool(DUNGEON_NODE_RIGHT);
  node->seen = record.GetBool(DUNGEON_NODE_SEEN);
  node->object()->SetLocalPosition(node->point());

  node->fog = Object::New("fog", node->object())->Add<SpriteRenderer>();
  node->fog->sortingOrder = FOG_ORDER;
  node->fog->object()->SetLocalScale(DungeonMap::NODE_SCALE);

  bool isAd = record.GetInt(DUNGEON_OBJECT_TYPE) == DungeonObject::TYPE_AD;
  // One record describes both the room and its object. The object is stored without SetNode,
  // because the room has no tiles yet. An ad that may not show is never made, which leaves the
  // room empty.
  if (record.Has(DUNGEON_OBJECT_ID) && (!isAd || ShowsAds()))
    node->obj = DungeonObject::FromServerObject(record, map);
  return node;
}

// ---- neighbours

Vector2 DungeonNode::point() const {
  // Row 1, column 2 has its middle at (2.5 * 280, -1.5 * 280) = (700, -420).
  return Vector2(float(column) + 0.5f, -float(row) - 0.5f) * DungeonMap::NODE_SIZE;
}

DungeonNode* DungeonNode::Neighbour(int columnStep, int rowStep) const {
  return dungeon->GetNode(row + rowStep, column + columnStep);
}

// An exit on one side only does not join two rooms. The swap makes source the upper or left one,
// so the order of the arguments does not matter. Whether the rooms touch is not checked: callers
// must pass neighbours. A diagonal pair shares neither row nor column and fails.
bool DungeonNode::AreSidesConnected(const DungeonNode* source, const DungeonNode* target) {
  if (!source || !target) return false;
  if (target->row < source->row || target->column < source->column) std::swap(source, target);
  if (source->row == target->row) return source->right && target->left;
  return source->column == target->column && source->down && target->up;
}

bool DungeonNode::AreCornersConnected(const DungeonNode* topLeft, const DungeonNode* topRight,
                                      const DungeonNode* bottomLeft, const DungeonNode* bottomRight) {
  // Each room takes part in two of the four pairs, so a single missing room or closed side breaks
  // the ring.
  return AreSidesConnected(topLeft, topRight) && AreSidesConnected(topLeft, bottomLeft) &&
         AreSidesConnected(topRight, bottomRight) && AreSidesConnected(bottomLeft, bottomRight);
}

// A ring is one however it is mirrored.
bool DungeonNode::HasLoop(int columnStep, int rowStep) const {
  return AreCornersConnected(this, Neighbour(columnStep, 0), Neighbour(0, rowStep),
                             Neighbour(columnStep, rowStep));
}

void DungeonNode::CheckConnectedNodes() {
  // Both lists are emptied so that a repeated call does not double them.
  connectedNodes.clear();
  nearbyNodes.clear();
  // Sides go in before corners. UpdateFog takes the first room that fits, so a straight neighbour
  // wins over a diagonal one.
  for (const Heading& side : roomSides)
    if (DungeonNode* other = Neighbour(side.column, side.row)) {
      nearbyNodes.push_back(other);
      if (AreSidesConnected(this, other)) connectedNodes.push_back(other);
    }
  for (const Heading& corner : roomCorners)
    if (DungeonNode* other = Neighbour(corner.column, corner.row)) {
      nearbyNodes.push_back(other);
      if (HasLoop(corner.column, corner.row)) connectedNodes.push_back(other);
    }
}

DungeonNode* DungeonNode::GetRandomConnectedNode() const { return AnyOf(connectedNodes); }

// ---- picture

std::string_view DungeonNode::GetDefinitionName() const {
  constexpr std::string_view byExits[] = {"", "End", "Corner", "Directional", "Intersection"};
  // With two exits, up == down means both or neither of them, so the way runs straight up or
  // across. A room without exits gets an empty name, for which CopyPiece makes nothing.
  return points() == 2 && up == down ? "Straight" : byExits[points()];
}

// The pieces are drawn with their exits up; up and down; up and left; and everywhere but to the right.
float DungeonNode::GetDefinitionRotation() const {
  // Where several turns fit, one is drawn at random, so a second call can give another angle.
  switch (points()) {
    case 1:
      return up ? 0 : right ? -90 : down ? 180 : 90;
    case 2:
      // Up and down gives 0 or 180, left and right gives -90 or 90.
      if (up == down) return float(Util::randomInt(0, 1) * 180 - (up ? 0 : 90));
      return up ? (left ? 0 : -90) : (right ? 180 : 90);
    case 3:
      // The closed side is drawn at the right; a quarter turn clockwise, -90, brings it down.
      return !right ? 0 : !down ? -90 : !left ? 180 : 90;
    default:
      return float(Util::randomInt(0, 3) * -90);
  }
}

// What the art lacks leaves a hole.
Object* DungeonNode::CopyPiece(const Object& art, std::string_view name, Object* parent, int order) {
  const Object* piece = name.empty() ? nullptr : art.child(name);
  if (!piece) return nullptr;
  Object* copy = piece->Copy(parent);
  copy->SetActive(true);
  copy->SetLocalScale(DungeonMap::NODE_SCALE);
  for (auto* drawn : copy->GetAllBelow<Drawable>(true)) drawn->sortingOrder += order;
  return copy;
}

void DungeonNode::UpdateAsset(const Object& art) {
  if (asset) asset->Destroy();
  // The list is emptied before the old connectors go, and CreateCorner fills it again.
  for (auto& connector : std::exchange(connectors, {})) connector->Destroy();
  for (const Heading& corner : roomCorners)
    if (HasLoop(corner.column, corner.row)) CreateCorner(art, corner.rotation);

  asset = CopyPiece(art, GetDefinitionName(), object(), pieceOrder);
  if (!asset) return;
  // The angle is kept, because it may be random and the props must be turned back by the same
  // amount.
  float rotation = GetDefinitionRotation();
  asset->SetLocalRotation({0, 0, rotation});
  auto* variants = asset->Get<FrameNavigator>();
  if (!variants) return;
  // Frames count from 1, so without any there is no variant to choose and the piece goes again.
  if (variants->GetTotalFrames() == 0) return asset->Destroy();
  variants->GoToAndStop(GetAvailableFrame(variants->GetTotalFrames()));
  for (Object* prop : Util::GetChildsWithTag(variants->FrameObject(), "prop"))
    prop->SetLocalRotation({0, 0, -rotation});  // flames burn upwards
  UpdateOverlays();
}

// One that no room of its shape shows around it, as long as there is one.
int DungeonNode::GetAvailableFrame(int totalFrames) const {
  // With 3 frames, and neighbours with as many exits showing 1 and 3, only 2 is left. If all are
  // taken, any frame will do.
  std::vector<int> free(size_t(totalFrames), 0);
  std::iota(free.begin(), free.end(), 1);
  // When the rooms are first drawn, those later in the list have no asset and rule nothing out;
  // they avoid this room's frame in their turn.
  for (const DungeonNode* other : nearbyNodes) {
    auto* variants = other->asset ? other->asset->Get<FrameNavigator>() : nullptr;
    if (variants && other->points() == points()) std::erase(free, variants->currentFrame());
  }
  return free.empty() ? Util::randomInt(1, totalFrames) : AnyOf(free);
}

void DungeonNode::CreateCorner(const Object& art, float rotation) {
  // The holder sits in the middle of the room, so its turn swings the piece into the right corner.
  // Each of the four rooms of a ring makes its own connector towards the point they share.
  Object* holder = Object::New("corner", object());
  holder->SetLocalRotation({0, 0, rotation});
  // Stored even if the art has no connector, so that the next UpdateAsset clears the holder away.
  connectors.push_back(holder);
  Object* piece = CopyPiece(art, "Connector", holder, connectorOrder);
  if (!piece) return;
  piece->SetLocalPosition(connectorPlace);
  auto* variants = piece->Get<FrameNavigator>();
  if (!variants || variants->GetTotalFrames() == 0) return;
  variants->GoToAndStop(Util::randomInt(1, variants->GetTotalFrames()));
  Util::PlayChildren(piece, dungeon->dungeonRef->playRandom, true);
  Util::RotateChildrenByName(variants->FrameObject(), -rotation, "prop");
}

// What hangs above the walkers would hide an object.
void DungeonNode::UpdateOverlays() {
  // The asset and its navigator are used unchecked here, since UpdateAsset calls this only after
  // it has tested both.
  for (Object* part : Util::GetChildrenByName(asset->Get<FrameNavigator>()->FrameObject(), "overlay")) {
    part->SetActive(empty());
    part->GetOrAdd<SortingGroup>()->sortingLayer = "Overall";
  }
}

// ---- fog

void DungeonNode::SetVisible(bool visible) {
  vis = visible;
  seen |= visible;
  // A room that the server reports as seen reveals its object here, even if it is not lit now.
  UpdateObject();
}

// It thins out towards the first visible room that it opens on.
void DungeonNode::UpdateFog(const DungeonNode& partyRoom) {
  auto opensOn = [this](const DungeonNode* other) { return other->NodeIsConnected(this); };
  // Besides the party's own room only those joined to it are lit, so it is enough to search these.
  // If none fits, the fog is full and unturned.
  auto lit = std::ranges::find_if(partyRoom.connectedNodes, opensOn);
  bool partial = lit != partyRoom.connectedNodes.end();
  fog->sprite =
      AssetLoader::GetSpriteAsset(AssetURL::DUNGEON_OVERLAY, partial ? "NodeFogPartial" : "NodeFog");
  fog->object()->SetLocalRotation({0, 0, partial ? GetFogRotation(**lit) : 0});
  fog->color = dungeon->darkness();
  // The alpha is set after the colour, whose assignment replaces it: 0.5 for a room once seen, 1
  // for one never seen.
  fog->color.a = vis ? ALPHA_VISIBLE : seen ? ALPHA_SEEN : ALPHA_HIDDEN;
  fog->object()->SetActive(!vis);
}

float DungeonNode::GetFogRotation(const DungeonNode& target) const {
  // A room that is joined only across a corner matches no side, and the angle stays 0.
  for (const Heading& side : roomSides)
    if (Neighbour(side.column, side.row) == &target && AreSidesConnected(this, &target)) return side.rotation;
  return 0;
}

// ---- object

bool DungeonNode::empty() const { return !obj || obj->disabled; }
bool DungeonNode::forced() const { return !empty() && !obj->objectRef; }

void DungeonNode::SetObject(DungeonObject* newObject, bool destroy) {
  // To place the same object again, pass false; otherwise it is destroyed here and used below.
  if (obj && destroy) obj->DoDestroy();
  obj = newObject;
  // The object gets its tile before UpdateObject may reveal it. Null just leaves the room without
  // one.
  if (obj) obj->SetNode(*this);
  UpdateObject();
}

void DungeonNode::DisableObject() {
  if (obj) obj->DisableObject();
}

void DungeonNode::UpdateObject() {
  if (obj && seen) obj->Reveal();
}

// ---- tiles

Tile* DungeonNode::GetTile() const { return dungeon->getTileFromPoint(point()); }

Tile* DungeonNode::GetRandomCenterTile(const Tile* exclude) const {
  // Seven tiles to a side leave exactly one in the middle. It must exist, as it is dereferenced
  // here.
  auto nine = dungeon->GetNearbyTiles(*GetTile());
  std::vector<Tile*> others(nine.begin(), nine.end());
  // Wander passes the tile that the object stands on, so that a stroll leads to another one.
  std::erase(others, exclude);
  return AnyOf(others);
}

Tile* DungeonNode::GetRandomWalkableTile() const {
  // The list is copied because a tile that is blocked now can be freed later. The result is null
  // if none is walkable.
  auto walkable = tiles;
  std::erase_if(walkable, [](const Tile* tile) { return !tile->walkable; });
  return AnyOf(walkable);
}

}  // namespace stelmaran
