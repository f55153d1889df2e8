#pragma once
#include "battle/BattleRecord.h"
#include "battle/stage/BattleBackground.h"

namespace stelmaran {

class BattleText;

// The arena: where the fighters stand, how they come and go, who is drawn before whom, and the texts that
// float above them. Its middle is the screen's, and the viewer's side is the left one.
class BattleStage : public BattleRecord {
 public:
  using Vector2 = engine::Vector2;
  static constexpr float ASSET_SCALE = 3, ENTITY_DEFAULT_MOVEMENT_SPEED = 0.5f;
  static constexpr float TEXT_OFFSET = 30, TEXT_STACK_OFFSET = 75, TEXT_SCALE = 0.8f, TEXT_SCALE_SMALL = 0.6f,
                         TEXT_DISTANCE = -30;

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
  static Vector2 GetCenterPoint(const Fighters& fighters);

  void MoveToScene();

 protected:
  // Fighters join a side as if they were alone on it, and wait beyond the screen's edge.
  Fighters AddEntities(const ServerObject& record);
  void RemoveEntity(BattleEntity& fighter);
  engine::Routine TweenEntityPositions(Fighters comers);
  engine::Routine DoScreenMove();

  struct Caption {
    std::string text, color;
    float height = 0;  // above the fighter's feet
    float scale = TEXT_SCALE, delay = 0, spread = 0, duration = 3;
    bool hangs = false;  // below its height, where the others stand on theirs
  };
  void ShowText(const BattleEntity& fighter, const Caption& caption);
  float TakeNumberRow(const BattleEntity& fighter);  // how much lower its next number is clear of the others
  BattleText* AddBattleTextObj();

  void OnLateFrame() override;
  void OnDestroyed() override;

  engine::Ref<engine::Object> arenaContainer, effectsContainer;
  engine::Ref<BattleBackground> background;

 private:
  void SetEntityPositions(const Fighters& side, bool focused);
  void UpdateEntityParents();
  void FillScreen();

  std::optional<bool> attackerFocus;  // decided by the first fighters
  bool barsAboveAll = false;
  std::map<int, std::array<double, 4>> numberRows;  // by fighter: until when each is taken
  COMPONENT(BattleStage, BattleRecord, arenaContainer, effectsContainer, background)
};

}  // namespace stelmaran
