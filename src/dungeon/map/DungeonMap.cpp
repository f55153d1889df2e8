/*
 * Builds the dungeon from the server's record and decides which rooms are lit. Build goes in a
 * fixed order: cells, art, parties, tiles, and last the places of the objects, since these depend
 * on the tiles that their rooms were given. Rooms are kept both in a grid with null gaps, for
 * lookup by row and column, and in a list sorted by row. UpdateVisibility starts from focusNode,
 * lights it and the rooms joined to it, fogs the others and rebuilds the list that is sorted by
 * depth.
 */
#include "dungeon/map/DungeonMap.h"

#include "assets/AssetLoader.h"
#include "battle/text/BattleText.h"
#include "core/D.h"
#include "core/Util.h"
#include "dungeon/map/DungeonObject.h"
#include "dungeon/map/DungeonOverlay.h"
#include "dungeon/map/DungeonPlayer.h"
#include "dungeon/model/DungeonRef.h"
#include "engine/draw/HitBox.h"
#include "engine/scene/Layout.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using namespace engine;

// ---- building

void DungeonMap::Build(const DungeonRef& ref, const ServerObject& enterPush) {
  // It comes first because the background, the art and the fog all read it.
  dungeonRef = &ref;
  constexpr int longestSide = 100;  // far beyond any maze; every cell costs its tiles
  rows = std::clamp(enterPush.GetInt(DUNGEON_ROWS), 0, longestSide);
  columns = std::clamp(enterPush.GetInt(DUNGEON_COLUMNS), 0, longestSide);
  // A tile is 280 / 7 = 40 units wide; 3 rows and 4 columns of rooms make 1120 by 840 units.
  LoadDetails({columns * NODE_SIZE, rows * NODE_SIZE, NODE_SIZE / TILE_DENSITY}, false, ref.footstepsDefault);
  auto* ground = object()->Add<HitBox>();
  ground->size = {float(width), float(height)};
  // The map hangs down from its origin at the top left, so the middle of the ground has a negative
  // y.
  ground->offset = {ground->size.x / 2, -ground->size.y / 2};
  // Called by hand, because the background is left alone as long as dungeonRef is null.
  OnEnabled();

  CreateNodes(enterPush.GetObjects(DUNGEON_NODES));
  // The rooms must hold their objects by now, since the art hides its overlays where one stands.
  ReloadAssets();
  CreatePlayers(enterPush.GetObjects(DUNGEON_PLAYERS));
  SetTiles();
  // With true, each object would be destroyed just before it is placed in its own room again.
  for (DungeonNode* node : objectNodes) node->SetObject(node->obj.get(), false);  // now it can find a tile
  for (const auto& overlay : ref.overlays)
    Object::New(overlay.asset, object())->Add<DungeonOverlay>()->LoadDetails(*this, overlay);
  UpdateCamera(false);
}

void DungeonMap::CreateNodes(const std::vector<ServerObject>& records) {
  nodes.assign(size_t(rows * columns), nullptr);
  for (const auto& record : records) {
    int row = record.GetInt(DUNGEON_NODE_ROW), column = record.GetInt(DUNGEON_NODE_COLUMN);
    // A second record for a taken cell is dropped like one outside the grid, so the first one
    // wins.
    if (row < 0 || row >= rows || column < 0 || column >= columns || GetNode(row, column)) {
      D::LogWarning(D::WORLD, fmt::format("The dungeon has no place for a room at {}, {}", row, column));
      continue;
    }
    // With 4 columns, row 2 and column 3 give cell 2 * 4 + 3 = 11.
    nodeList.push_back(nodes[size_t(row * columns + column)] = DungeonNode::FromServerObject(record, *this));
  }
  std::ranges::stable_sort(nodeList, {}, &DungeonNode::row);
  // This needs a pass of its own, as a neighbour may come later in the records. It also leaves
  // objectNodes sorted by row.
  for (DungeonNode* node : nodeList) {
    node->CheckConnectedNodes();
    if (!node->empty()) objectNodes.push_back(node);
  }
}

void DungeonMap::ReloadAssets() {
  // Before Build there are no rooms and dungeonRef is null, so it must not be read.
  if (nodeList.empty()) return;
  if (Prefab art = AssetLoader::GetGameObjectPrefabAsset(AssetURL::DUNGEON, dungeonRef->asset))
    for (DungeonNode* node : nodeList) node->UpdateAsset(*art);
}

void DungeonMap::CreatePlayers(const std::vector<ServerObject>& records) {
  for (const auto& record : records) {
    auto* player = DungeonPlayer::FromServerObject(record, *this);
    if (!player) continue;
    players.push_back(player);
    // The first party holds the focus until the own one turns up. party() casts the focus to a
    // DungeonPlayer, so it relies on nothing else being focused.
    if (!focus || player->isMe()) SetFocus(player);
  }
}

// One can walk where the party would stand.
void DungeonMap::SetTiles() {
  for (Tile& tile : tiles) {
    Vector2 place = tile.GetPosition();
    DungeonNode* node = GetNodeByPoint(place);
    tile.walkable = node;
    if (!node) continue;
    node->AddTile(tile);
    // Down is positive here: in room 0, 0 with its middle at (140, -140), a tile at (180, -100)
    // has the offset (40, -40).
    Vector2 offset{place.x - node->point().x, node->point().y - place.y};
    // The two points must match to the last bit. Without a party, every tile inside a room stays
    // walkable.
    if (party()) tile.walkable = party()->GetNodeTargetPoint(*node, offset) == place;
  }
}

// A battle has had the camera meanwhile.
void DungeonMap::OnEnabled() {
  GridMap::OnEnabled();
  if (Camera* camera = Camera::Main(); camera && dungeonRef) camera->background = darkness();
}

// ---- rooms

DungeonNode* DungeonMap::GetNode(int row, int column) const {
  // Null stands for a cell outside the grid as well as for a gap in it, so callers may ask beyond
  // the edge.
  bool inside = row >= 0 && row < rows && column >= 0 && column < columns;
  return inside ? nodes[size_t(row * columns + column)] : nullptr;
}

DungeonNode* DungeonMap::GetNodeByPoint(Vector2 point) const {
  // Taking off a half and rounding also works below zero: 300 gives 0.57 and so cell 1, -10 gives
  // -0.54 and so cell -1, which is outside. A bare cast of -10 / 280 would yield cell 0.
  auto cell = [](float distance) { return int(std::nearbyint(distance / NODE_SIZE - 0.5f)); };
  return GetNode(cell(-point.y), cell(point.x));
}

DungeonNode* DungeonMap::GetObjectNode(const GridObject& object) const {
  return GetNodeByPoint(object.position());
}

std::map<const DungeonNode*, int> DungeonMap::GetRoomDistances(const DungeonNode& start) {
  // A breadth-first search: try_emplace takes a room only the first time, which is by a shortest
  // way. Rooms out of reach are missing from the result.
  std::map<const DungeonNode*, int> distances{{&start, 0}};
  // The front is removed only after its neighbours are queued, so it stays valid throughout the
  // inner loop.
  for (std::deque<const DungeonNode*> open{&start}; !open.empty(); open.pop_front())
    for (const DungeonNode* next : open.front()->connectedNodes)
      if (distances.try_emplace(next, distances[open.front()] + 1).second) open.push_back(next);
  return distances;
}

// ---- parties

DungeonPlayer* DungeonMap::party() const { return static_cast<DungeonPlayer*>(focus.get()); }

DungeonPlayer* DungeonMap::GetPlayer(int charID) const {
  auto found = std::ranges::find_if(players, [&](auto& player) { return player->charID == charID; });
  return found == players.end() ? nullptr : found->get();
}

void DungeonMap::RemovePlayer(int charID) {
  DungeonPlayer* player = GetPlayer(charID);
  if (!player) return;
  // It leaves the list first, so that UpdateVisibility no longer meets it.
  std::erase(players, player);
  player->DoDestroy();
}

// ---- what shows

Color DungeonMap::darkness() const { return Util::GetColorFromHex("#" + dungeonRef->color); }

// Only what stands in the light is ordered by depth.
void DungeonMap::UpdateVisibility() {
  if (!focusNode) return;
  dungeonObjects.clear();
  for (auto& player : players) {
    dungeonObjects.insert(dungeonObjects.end(), player->followers.rbegin(), player->followers.rend());
    dungeonObjects.push_back(player);  // on one tile the leader is in front
  }
  for (DungeonNode* node : nodeList) {
    // SetVisible has to come first, as UpdateFog and the test of vis below read what it sets.
    node->SetVisible(node == focusNode || focusNode->NodeIsConnected(node));
    node->UpdateFog(*focusNode);
    if (!node->obj) continue;
    if (node->vis)
      dungeonObjects.push_back(node->obj);
    else
      node->obj->setPosition(DungeonNode::BELOW_FOG);
  }
  UpdateObjects(true);
}

void DungeonMap::ShowText(const std::string& text, const std::string& color, const GridObject& below) {
  constexpr float seconds = 3, height = 70, rise = 30;
  Object* made = Layout::Open("ui/battle/BattleTextFix", object());
  if (!made) return;
  Vector2 place = below.position() + Vector2(0, height);
  made->Get<BattleText>()->LoadDetails({.text = text, .color = color, .duration = seconds, .distance = -rise},
                                       place);
  // The text lasts 3 seconds and its holder 4, so it is not cut short.
  made->DestroyAfter(seconds + 1);
}

}  // namespace stelmaran
