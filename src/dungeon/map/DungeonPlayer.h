#pragma once
#include "dungeon/map/DungeonEntity.h"
#include "dungeon/map/DungeonExclamationPoint.h"
#include "world/grid/GridObject.h"

namespace stelmaran {

class DungeonMap;
class DungeonNode;

// Shows one member of a party. The player taps through it.
class DungeonWalker : public GridObject {
 public:
  void AddCollidersAndHover() override { ChangeColliders(false); }
  void Show(const DungeonEntity& member);

  COMPONENT(DungeonWalker, GridObject)
};

// Stays one tile behind the walker before it.
class DungeonFollower : public DungeonWalker {
 public:
  void Create(DungeonMap& map, GridObject& target);

 private:
  void OnTargetMovementChange(Tile* reached);
  COMPONENT(DungeonFollower, DungeonWalker)
};

// A player's party: it shows the first member itself, and leads the others in a line.
class DungeonPlayer : public DungeonWalker {
 public:
  using Entities = std::vector<std::shared_ptr<DungeonEntity>>;

  static DungeonPlayer* FromServerObject(const ServerObject& record,
                                         DungeonMap& map);  // none outside the rooms
  void DoDestroy();                                         // with its followers
  bool isMe() const;

  // ---- Its members, by their indexes
  DungeonEntity* GetEntity(int index) const;
  void SetEntityOrder(const std::vector<int>& order);
  void UpdateFormation();  // the figures are made anew
  void AddShrinePrompts(int index, const std::string& color, const std::string& text);
  bool IsDead() const;
  bool CheckTeamFullHealth() const;
  bool CheckTeamFullSP() const;

  // ---- Walking
  void SetPath(std::vector<Tile*> path) override;
  void SetExclamation(bool shown) override { exclamationIcon->Show(shown); }
  // Where one stands who wants to be so far to the right and down from the middle of a room: no further
  // than its walls allow. A closed corner leads into the passage in which the party is.
  engine::Vector2 GetNodeTargetPoint(const DungeonNode& node, engine::Vector2 offset = {}) const;
  void AddFootstep(DungeonNode& node);

  int charID = 0;
  Entities entities;  // in the order in which they walk and fight
  std::vector<engine::Ref<DungeonFollower>> followers;
  std::vector<DungeonNode*> footsteps;  // the rooms since it last used an object

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool IsAlive() const { return !IsDead(); }

 private:
  void CreateFollowers();
  DungeonWalker& WalkerAt(size_t place);
  void UpdateMovementSpeedMult();

  DungeonMap* dungeon = nullptr;
  engine::Ref<DungeonExclamationPoint> exclamationIcon;
  COMPONENT(DungeonPlayer, DungeonWalker, exclamationIcon)
};

}  // namespace stelmaran
