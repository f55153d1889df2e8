#pragma once
#include <array>

#include "engine/draw/SpriteRenderer.h"
#include "net/ServerObject.h"

namespace stelmaran {

class DungeonMap;
class DungeonObject;
class Tile;

// One room of a dungeon: its exits, the piece of art that shows it, the one object that may stand in it, and
// the fog over it. Rows are counted from the top.
class DungeonNode : public engine::Component {
 public:
  static constexpr float ALPHA_HIDDEN = 1, ALPHA_SEEN = 0.5f, ALPHA_VISIBLE = 0;  // of its fog
  static constexpr int FOG_ORDER = -1, BELOW_FOG = -2;
  using Nodes = std::vector<DungeonNode*>;  // rooms live as long as their map

  static DungeonNode* FromServerObject(const ServerObject& record, DungeonMap& map);

  // ---- Its neighbours
  int points() const { return up + down + left + right; }  // how many exits it has
  engine::Vector2 point() const;                           // its middle
  void CheckConnectedNodes();                              // once all rooms are there
  static bool AreSidesConnected(const DungeonNode* source, const DungeonNode* target);
  static bool AreCornersConnected(const DungeonNode* topLeft, const DungeonNode* topRight,
                                  const DungeonNode* bottomLeft, const DungeonNode* bottomRight);
  // Whether it and the three rooms around that corner form a ring. Steps are 1 or -1, to the right and down.
  bool HasLoop(int columnStep, int rowStep) const;
  bool NodeIsConnected(const DungeonNode* target) const { return std::ranges::count(connectedNodes, target); }
  DungeonNode* GetRandomConnectedNode() const;

  // ---- Its picture, from the dungeon's art
  std::string_view GetDefinitionName() const;  // of the piece with as many exits, lying alike
  float GetDefinitionRotation() const;         // of those that fit, any
  void UpdateAsset(const engine::Object& art);

  // ---- Its fog
  void SetVisible(bool visible);  // what is visible stays seen
  void UpdateFog(const DungeonNode& partyRoom);
  float GetFogRotation(const DungeonNode& target) const;

  // ---- Its object
  bool empty() const;                                             // also with one that is spent
  bool forced() const;                                            // an enemy or the boss lets nobody pass
  void SetObject(DungeonObject* newObject, bool destroy = true);  // the former one, else it is let go
  void DisableObject();

  // ---- Its tiles
  void AddTile(Tile& tile) { tiles.push_back(&tile); }
  Tile* GetTile() const;                                           // the one in the middle
  Tile* GetRandomCenterTile(const Tile* exclude = nullptr) const;  // of the nine there
  Tile* GetRandomWalkableTile() const;

  int row = 0, column = 0;
  bool up = false, down = false, left = false, right = false;
  bool seen = false, vis = false;
  Nodes connectedNodes;  // through an exit, or across the corner of a ring
  engine::Ref<DungeonObject> obj;
  engine::Ref<engine::Object> asset;
  engine::Ref<engine::SpriteRenderer> fog;
  std::vector<engine::Ref<engine::Object>> connectors;  // floor in the middle of a ring

 private:
  DungeonNode* Neighbour(int columnStep, int rowStep) const;
  engine::Object* CopyPiece(const engine::Object& art, std::string_view name, engine::Object* parent,
                            int order);
  int GetAvailableFrame(int totalFrames) const;
  void CreateCorner(const engine::Object& art, float rotation);
  void UpdateOverlays();
  void UpdateObject();

  DungeonMap* dungeon = nullptr;
  Nodes nearbyNodes;  // joined or not
  std::vector<Tile*> tiles;

  COMPONENT(DungeonNode, engine::Component)
};

}  // namespace stelmaran
