#pragma once
#include "battle/model/BattleRecord.h"
#include "battle/replay/BattleActions.h"
#include "battle/replay/BattleEnding.h"

namespace stelmaran {

class MusicRef;
struct DALCEvent;

// A fight, which the server decides. It has a record of what it is, a stage with the fighters, a replay of
// the server's actions and the player's controls, and decides who has the word.
class Battle : public engine::Component {
 public:
  using enum BattleRecord::Type;
  using Fighters = BattleStage::Fighters;

  static Battle* fromServerObject(const ServerObject& push);
  void MoveToScene();
  void DoStart();  // once the screen shows it
  void Clear();

  engine::Event<> complete;  // the player has seen it all
  const MusicRef* music = nullptr;
  int battleType() const { return record.battleType; }
  bool defeated() const { return record.defeated; }

  // ---- The fighters
  const Fighters& entities() const { return stage->entities(); }

  // ---- The player
  bool GetMyTurn() const { return stage->GetMyTurn(); }
  bool GetLocked() const { return controls->GetLocked(); }
  bool DoBack() { return controls->DoBack(); }
  bool DoForward() { return controls->DoForward(); }

  BattleRecord record;
  engine::Ref<BattleStage> stage;
  engine::Ref<BattleControls> controls;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void OnDialogRerun();  // the player wants to run the dungeon again
  BattleEntity* GetEntity(int index) const { return stage->GetEntity(index); }
  Fighters GetTeam(bool attacker) const { return stage->GetTeam(attacker); }
  Fighters GetControlledEntities() const { return stage->GetControlledEntities(); }

 private:
  void LoadDetails(const ServerObject& push);
  void OnQueue(const DALCEvent& event);
  void OnRefusal(const DALCEvent& event);
  engine::Routine Enter();
  void GoOn();
  engine::Routine Offer(engine::Ref<BattleEntity> creature);
  bool WaitsForServer() const;

  bool started = false;
  bool answerDue = false;    // a request is out, and neither its actions nor a refusal have come
  bool exitRefused = false;  // and the server has told nothing of the fight since

  engine::Ref<BattleReplay> replay;
  engine::Ref<BattleActions> actions;
  engine::Ref<BattleEnding> ending;
  COMPONENT(Battle, Component, stage, controls, replay, actions, ending)
};

}  // namespace stelmaran
