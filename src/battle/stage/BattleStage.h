#pragma once
#include "battle/stage/BattleBackground.h"
#include "net/ServerObject.h"

namespace stelmaran {

class BattleEntity;
class BattleText;

// The arena: who fights, where they stand, how they come and go, who is drawn before whom, and the texts that
// float above them. Its middle is the screen's, and the viewer's side is the left one.
class BattleStage : public engine::Component {
 public:
  using Vector2 = engine::Vector2;
  using Fighter = engine::Ref<BattleEntity>;
  using Fighters = std::vector<Fighter>;
  static constexpr std::array<float, 3> BATTLE_SPEEDS{1, 3, 5};
  static constexpr float ASSET_SCALE = 3, ENTITY_DEFAULT_MOVEMENT_SPEED = 0.5f;
  static constexpr float TEXT_OFFSET = 30, TEXT_STACK_OFFSET = 75, TEXT_SCALE = 0.8f, TEXT_SCALE_SMALL = 0.6f,
                         TEXT_DISTANCE = -30;

  void MoveToScene();
  float GetSpeed(std::optional<int> speedIndex = {}) const;  // by default the one that the player has chosen
  int speedIndex = 0;                                        // of BATTLE_SPEEDS

  // ---- The fighters, front first (BattleLineUp.cpp). Requests and actions name them by their index.
  const Fighters& entities() const { return fighters; }
  BattleEntity* GetEntity(int index) const;
  BattleEntity* FighterOf(const ServerObject& action) const;
  BattleEntity* GetEnemy(const BattleEntity& fighter) const;
  BattleEntity* GetPlayerEntity() const;  // the hero who plays
  Fighters Select(const std::function<bool(const BattleEntity&)>& test) const;
  Fighters GetTeam(bool attacker) const;
  Fighters GetControlledEntities() const;
  bool GetAttackerFocus() const;  // the viewer's side: his own, else the attackers'
  bool GetMyTurn() const;
  void Reorder(const std::vector<int>& indexes);
  void SwapPlaces(BattleEntity& one, BattleEntity& other);  // as the player wishes

  Fighter currentEntity;                  // whose turn it is, until the next one's begins
  engine::Event<BattleEntity*> lookedAt;  // the player has clicked on one

  // ---- Coming and going
  // Fighters join a side as if they were alone on it, and wait beyond the screen's edge.
  Fighters AddEntities(const ServerObject& record);
  void RemoveEntity(BattleEntity& fighter);
  engine::Routine TweenEntityPositions(Fighters comers);
  engine::Routine DoScreenMove();

  // Seconds for a way, of which 300 units take `duration`; the second at the battle's speed.
  static float GetBattleMovementDuration(Vector2 start, Vector2 end, float duration) {
    return Vector2::Distance(start, end) / 300 * duration;
  }
  float GetMovementDuration(Vector2 start, Vector2 end,
                            float duration = ENTITY_DEFAULT_MOVEMENT_SPEED) const {
    return GetBattleMovementDuration(start, end, duration) / GetSpeed();
  }
  static float GetOffscreenPosition(bool left);
  static Vector2 SideOf(bool focused);  // the middle of its formation

  // ---- Floating texts
  struct Caption {
    std::string text, color;
    float height = 0;  // above the fighter's feet
    float scale = TEXT_SCALE, delay = 0, spread = 0, duration = 3;
    bool hangs = false;  // below its height, where the others stand on theirs
  };
  void ShowText(const BattleEntity& fighter, const Caption& caption);
  float TakeNumberRow(const BattleEntity& fighter);  // how much lower its next number is clear of the others
  BattleText* AddBattleTextObj();

  engine::Ref<engine::Object> effectsContainer;
  engine::Ref<BattleBackground> background;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  BattleEntity* getEntityByID(int id) const;
  static Vector2 GetCenterPoint(const Fighters& fighters);

 protected:
  void OnLateFrame() override;
  void OnDestroyed() override;

 private:
  void SetEntityPositions(const Fighters& side, bool focused);
  void UpdateEntityParents();
  void FillScreen();

  Fighters fighters;
  std::optional<bool> attackerFocus;  // decided by the first fighters
  bool barsAboveAll = false;
  std::map<int, std::array<double, 4>> numberRows;  // by fighter: until when each is taken
  engine::Ref<engine::Object> arenaContainer;
  COMPONENT(BattleStage, Component, arenaContainer, effectsContainer, background)
};

}  // namespace stelmaran
