#pragma once
#include "battle/replay/BattleReport.h"
#include "battle/stage/BattleStage.h"

namespace stelmaran {

class AbilityRef;
class AbilityTile;
class WindowGenerator;
class WindowsMain;

// The player's side of a battle: what he can choose in his turn, and the requests that follow. Nothing here
// acts while the battle is locked.
class BattleControls : public BattleStage {
 public:
  // ---- Abilities (BattleControls.cpp)
  bool AllowAbility(const BattleEntity& fighter, const AbilityRef& ability) const;
  Fighters GetTargets(int type, const BattleEntity& user, bool dead, bool alive) const;  // of AbilityTarget
  void DoAbilitySelect(const AbilityRef& ability);
  void OnDamageGainSelect();
  void OnTurnTimer();

  // ---- Potions and the formation (BattleSupplies.cpp)
  bool GetConsumablesAllowed(const BattleEntity* fighter = nullptr) const;
  void DoConsumablesSelect();
  void DoFormationSelect();

  // ---- Keys and leaving (BattleKeys.cpp). Each tells whether it was used.
  bool DoBack();
  bool DoForward();
  bool DoExitConfirm(bool clicked);

 protected:
  static WindowGenerator& windows();

  void ListenToRequests();
  void UpdateButtons(bool tutorial);
  void CheckAutoPilot();
  void AddAbilityTiles();  // of a turn that begins
  void ClearAbilityTiles();
  void ReadKeys();

  BattleReport report{*this};

 private:
  void OnWaitingChanged(bool waiting);
  void ClearWindows();
  void UpdateAbilityTiles();
  void TweenAbilityTiles(bool inward);
  engine::Routine WaitForTiles(float seconds);
  void DoUseDamageGain();

  void OnConsumablesSelect(BattleEntity* patient);
  void DoDigit(int digit);
  bool TakesKeys() const;

  void CheckTutorial();  // BattleTutorial.cpp
  AbilityTile* GetFirstAbilityTile(bool cost) const;

  std::vector<engine::Ref<AbilityTile>> abilityTiles;  // borrowed from the fighter whose turn it is
  engine::RoutineHandle tilesSlide;
  bool turnTimerStarted = false;
  COMPONENT(BattleControls, BattleStage)
};

}  // namespace stelmaran
