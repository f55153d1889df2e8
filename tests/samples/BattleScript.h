#pragma once
#include "battle/model/BattleActionCodes.h"
#include "net/ServerObject.h"

namespace stelmaran {

class Battle;

// A battle written by hand, as a server would send it: for samples, tests and the benchmark. It follows the
// fighters' health, so that a script only tells the changes. Indexes count from 0 as the fighters join.
//   BattleScript script;
//   script.Hero(0).Enemy("ash_wolf").Turn(0).Use(0, "sword_slash").Hit(1, -30).EndTurn(0);
//   Battle* battle = script.Start();
class BattleScript {
 public:
  static constexpr int HEALTH = 200;

  ServerObject record;  // the keys of the start but for fighters and actions

  BattleScript();
  // `more` replaces keys. The first of the folk is the sample hero, and commands the attackers.
  BattleScript& Hero(int folk, std::string_view abilities = "sword_epic", const ServerObject& more = {});
  BattleScript& Familiar(int id, const ServerObject& more = {});
  BattleScript& Enemy(std::string_view npc, const ServerObject& more = {});
  BattleScript& Wave(int from);  // those from that index on come with an action, not with the start

  BattleScript& Do(BattleActionCode code, int index = 0, ServerObject keys = {});
  BattleScript& Turn(int index, int milliseconds = 0);
  BattleScript& Use(int index, std::string_view ability);
  BattleScript& Hit(int index, int health, const ServerObject& more = {});  // of that ability; negative hurts
  BattleScript& Fell(int index);
  BattleScript& EndTurn(int index);

  ServerObject TakePush();             // which starts it, with the actions so far as its first batch
  Battle* Start(bool walkIn = false);  // on the screen, and playing
  void Push();                         // those since then

 private:
  BattleScript& Join(ServerObject fighter, bool attacker, const ServerObject& more);

  std::vector<ServerObject> fighters, actions;
  std::vector<int> health;
  int user = 0, effect = -1;
};

// Five against five, at the hero's first turn.
BattleScript GreatBattle();
// A round of it in which every kind of fighter acts, and nobody falls.
void AddRound(BattleScript& script);

}  // namespace stelmaran
