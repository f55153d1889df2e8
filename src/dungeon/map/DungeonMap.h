#pragma once
#include "dungeon/map/DungeonNode.h"
#include "world/grid/GridMap.h"

namespace stelmaran {

class DungeonPlayer;
struct DungeonRef;

// The rooms of a dungeon over the tiles of its map, the parties in them, and the fog that lifts around the
// one that the camera follows.
class DungeonMap : public GridMap {
 public:
  static constexpr int NODE_SIZE = 280, TILE_DENSITY = 7;  // a room's edge, in units and in tiles
  static constexpr float NODE_BOUNDS = 180;                // between its walls
  static constexpr float NODE_SCALE = 2, OBJECT_SCALE = 2;

  void Build(const DungeonRef& ref, const ServerObject& enterPush);
  void ReloadAssets();  // the rooms are drawn anew

  // None where there is no room.
  DungeonNode* GetNode(int row, int column) const;
  DungeonNode* GetNodeByPoint(engine::Vector2 point) const;
  DungeonNode* GetObjectNode(const GridObject& object) const;
  // How many rooms away each is that can be reached; across a ring the opposite one is next.
  static std::map<const DungeonNode*, int> GetRoomDistances(const DungeonNode& start);

  DungeonPlayer* party() const;  // the own one, else the first
  DungeonPlayer* GetPlayer(int charID) const;
  void RemovePlayer(int charID);

  engine::Color darkness() const;  // of the fog, and around the rooms
  void ShowText(const std::string& text, const std::string& color, const GridObject& below);
  void UpdateVisibility();  // as seen from focusNode

  const DungeonRef* dungeonRef = nullptr;
  int rows = 0, columns = 0;
  DungeonNode::Nodes nodeList;       // by rows
  DungeonNode::Nodes objectNodes;    // those of them that held an object at the start
  DungeonNode* focusNode = nullptr;  // where the party is
  std::vector<engine::Ref<DungeonPlayer>> players;

 protected:
  void OnEnabled() override;
  std::vector<engine::Ref<GridObject>>& objectsByDepth() override { return dungeonObjects; }

 private:
  void CreateNodes(const std::vector<ServerObject>& records);
  void CreatePlayers(const std::vector<ServerObject>& records);
  void SetTiles();

  DungeonNode::Nodes nodes;  // one for each cell, row by row

  COMPONENT(DungeonMap, GridMap)
};

}  // namespace stelmaran
