#pragma once
#include "battle/hud/BattleControls.h"
#include "battle/replay/BattleReplay.h"

namespace stelmaran {

class AbilityPositionRef;

// Shows on the stage what the fighters do. An action that names no fighter changes nothing.
class BattleActions : public engine::Component {
 public:
  void LoadDetails(BattleRecord& record);  // once the fighters are there

  static std::string GetChangePercText(float fraction);  // " (+25%)", or nothing
  engine::Vector2 GetPosition(const BattleEntity& fighter, const AbilityPositionRef* position) const;

 private:
  using Vector2 = engine::Vector2;
  using Fighter = BattleStage::Fighter;
  using Action = const ServerObject&;

  // ---- Time, turns and the line-up (BattleTurnActions.cpp)
  engine::Routine DoActionDelay(ServerObject action);
  void PassTime(float milliseconds);
  void DoActionMeterChange(Action action);
  void DoActionMeterGain(Action action);
  void DoActionTurnStart(Action action);
  engine::Routine DoActionTurnEnd(ServerObject action);
  static engine::Routine DoWaitTillIdle(Fighter fighter);
  engine::Routine DoActionDeathChange(ServerObject action);
  void DoActionItemUsed(Action action);
  void DoActionOrder(Action action);
  void DoActionEntityValues(Action action);
  void DoActionEntitiesRemove(Action action);
  engine::Routine DoActionEntitiesAdd(ServerObject action);
  engine::Routine DoActionTeamDataChange(ServerObject action);
  void DoActionAbilityData(Action action);

  // ---- Abilities (BattleAbilityActions.cpp)
  engine::Routine DoActionAbility(ServerObject action);
  engine::Routine DoActionBegin(ServerObject action);
  BattleEntity* GetNextEffectedEntity() const;

  // ---- What they do (BattleHealthChange.cpp, BattleStatusActions.cpp)
  struct HealthChange;
  engine::Routine DoActionHealthChange(ServerObject action);
  engine::Routine DoActionStatus(ServerObject action);
  void StartStatistics();
  void Count(const BattleEntity& target, const HealthChange& change);
  float ShowLabels(BattleEntity& target, const HealthChange& change);  // the delay for what follows them
  void ShowAmount(BattleEntity& target, const HealthChange& change, float delay);
  static float CaptionHeight(const BattleEntity& fighter);

  BattleRecord* record = nullptr;
  // The player's settings, as they were when it began
  bool battleText = true, battleAnimations = true, battleEffects = true, autoPilotDeathDisable = false;

  engine::Ref<BattleStage> stage;
  engine::Ref<BattleReplay> replay;
  engine::Ref<BattleControls> controls;
  COMPONENT(BattleActions, Component, stage, replay, controls)
};

}  // namespace stelmaran
