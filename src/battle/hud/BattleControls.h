#pragma once
#include "battle/stage/BattleStage.h"

namespace stelmaran {

class AbilityRef;
class AbilityTile;
class BattleUI;
class WindowGenerator;
class WindowsMain;
struct BattleRecord;

// The player's side of a battle: what he can choose while he has the word, and the requests that follow. With
// each of them the word is gone.
class BattleControls : public engine::Component {
 public:
  using Fighters = BattleStage::Fighters;

  void LoadDetails(const BattleRecord& battle);  // and opens the HUD, once the fighters are there
  void GiveWord();                               // or to his auto-pilot
  void TakeWord();
  bool GetLocked() const { return !hasWord || abilityTween; }  // he can choose nothing now

  // ---- Abilities (BattleControls.cpp)
  void AddAbilityTiles();  // of a turn that begins
  void ClearAbilityTiles();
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
  engine::Event<> quits;
  engine::Ref<WindowsMain> exitQuestion;

  const BattleRecord* record = nullptr;
  engine::Ref<BattleStage> stage;
  engine::Ref<BattleUI> battleUI;

 protected:
  void OnFrame() override { ReadKeys(); }

 private:
  static WindowGenerator& windows();
  BattleEntity* current() const { return stage->currentEntity.get(); }

  void OnWaitingChanged(bool waiting);
  void OnAutoPilotChange();
  void ClearWindows();
  void CheckAutoPilot();
  void UpdateButtons(bool tutorial);
  void UpdateAbilityTiles();
  void TweenAbilityTiles(bool inward);
  engine::Routine WaitForTiles(float seconds);
  void DoUseDamageGain();
  void ShowFighter(BattleEntity* fighter);  // the profile or the card of one that he has clicked on

  void OnConsumablesSelect(BattleEntity* patient);
  void ReadKeys();
  void DoDigit(int digit);
  bool TakesKeys() const;

  void CheckTutorial();  // BattleTutorial.cpp
  AbilityTile* GetFirstAbilityTile(bool cost) const;

  engine::Ref<WindowsMain> noTargets;                  // the message that there are none
  std::vector<engine::Ref<AbilityTile>> abilityTiles;  // borrowed from the fighter whose turn it is
  engine::RoutineHandle tilesSlide;
  bool hasWord = false, abilityTween = false;  // the tiles slide
  bool turnTimerStarted = false, autoEnrage = false;
  COMPONENT(BattleControls, Component, stage)
};

}  // namespace stelmaran
