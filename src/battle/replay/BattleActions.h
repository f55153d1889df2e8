#pragma once
#include "battle/hud/BattleControls.h"
#include "battle/model/BattleStat.h"

namespace stelmaran {

class AbilityPositionRef;

// Shows the actions of a fight. A handler that takes time is a routine, and the replay goes on when it ends.
// An action that names no fighter changes nothing.
class BattleActions : public BattleControls {
 public:
  using Action = const ServerObject&;

  static std::string GetChangePercText(float fraction);  // " (+25%)", or nothing
  Vector2 GetPosition(const BattleEntity& fighter, const AbilityPositionRef* position) const;
  const std::vector<BattleStat>& battleStats() const { return stats; }

 protected:
  // ---- Time, turns and the line-up (BattleTurnActions.cpp)
  engine::Routine DoActionDelay(ServerObject action);
  void DoActionMeterChange(Action action);
  void DoActionMeterGain(Action action);
  void DoActionTurnStart(Action action);
  engine::Routine DoActionTurnEnd(ServerObject action);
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

  // ---- What they do (BattleHealthChange.cpp, BattleStatusActions.cpp)
  engine::Routine DoActionHealthChange(ServerObject action);
  engine::Routine DoActionStatus(ServerObject action);
  void StartStatistics();

  static float CaptionHeight(const BattleEntity& fighter);

 private:
  struct HealthChange;
  static engine::Routine DoWaitTillIdle(Fighter fighter);
  void PassTime(float milliseconds);
  BattleEntity* GetNextEffectedEntity() const;
  void Count(const BattleEntity& target, const HealthChange& change);
  float ShowLabels(BattleEntity& target, const HealthChange& change);  // the delay for what follows them
  void ShowAmount(BattleEntity& target, const HealthChange& change, float delay);

  std::vector<BattleStat> stats;  // of those who were there from the start
  COMPONENT(BattleActions, BattleControls)
};

}  // namespace stelmaran
