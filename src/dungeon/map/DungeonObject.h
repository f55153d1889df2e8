#pragma once
#include "dungeon/map/DungeonExclamationPoint.h"
#include "items/model/ItemData.h"
#include "world/grid/GridObject.h"

namespace stelmaran {

class DungeonMap;
class DungeonNode;
class DungeonObjectRef;
class NPCRef;

// What stands in a room. Enemies, the boss and merchants stroll about its middle until the party comes.
class DungeonObject : public GridObject {
 public:
  enum Type : int {
    TYPE_ENEMY,
    TYPE_TREASURE,
    TYPE_BOSS,
    TYPE_SHRINE,
    TYPE_LOOTABLE,
    TYPE_MERCHANT,
    TYPE_AD
  };
  static constexpr float SPEED = 125;
  static std::string GetTypeName(int type);

  static DungeonObject* FromServerObject(const ServerObject& record, DungeonMap& map);
  void SetNode(DungeonNode& room);  // it takes its place there, still unseen
  void Reveal();                    // its room was seen
  void DisableObject();             // spent, it stays
  void DoDestroy();

  void StartPathing();
  void StopPathing();
  void SetExclamation(bool shown) override { exclamationIcon->Show(shown); }

  bool fights() const { return objectType == TYPE_ENEMY || objectType == TYPE_BOSS; }
  bool CanPath() const;
  bool collision() const;
  bool clickable() const;
  bool instant() const;
  int distance() const;
  int pathDistance() const {
    return objectType == TYPE_MERCHANT ? 1 : 0;
  }                          // tiles before it where a tap leads
  bool ignorePath() const;   // the player has told the auto-pilot to leave it alone
  bool ignoreClear() const;  // and to count the dungeon as cleared without it
  const ItemData* GetFirstItem() const { return items.empty() ? nullptr : &items.front(); }

  int id = 0;  // of its definition, or an enemy's slot in this dungeon
  int objectType = TYPE_ENEMY;
  const DungeonObjectRef* objectRef = nullptr;  // none for those that fight
  DungeonNode* node = nullptr;
  ItemData::List items;  // what lies there, or is for sale
  bool disabled = false;
  bool refused = false;  // the server has, so the auto-pilot leaves it alone

 protected:
  void OnEnabled() override;

 private:
  void LoadAsset();
  engine::Object* GetNPCAsset();
  void ShowState();
  void BlockTile(Tile* newTile);
  engine::Routine Wander();

  DungeonMap* dungeon = nullptr;
  std::vector<const NPCRef*> npcs;
  Tile* blockedTile = nullptr;
  bool wanders = false;
  engine::RoutineHandle timer;

  engine::Ref<engine::Object> look, loadingIcon;
  engine::Ref<DungeonExclamationPoint> exclamationIcon;
  COMPONENT(DungeonObject, GridObject, look, loadingIcon, exclamationIcon)
};

}  // namespace stelmaran
