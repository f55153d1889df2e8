#pragma once

namespace stelmaran {

// What one fighter has done and suffered in a battle. The client counts it as it replays.
struct BattleStat {
  enum : int { TYPE_PLAYER = 1, TYPE_FAMILIAR };  // enemies count as the familiars that they can become

  int id = 0;  // of the hero or the familiar; 0 for an enemy that becomes none
  int type = TYPE_PLAYER;
  int idx = 0;  // of the fighter
  bool attacker = false;
  int damageDone = 0, damageTaken = 0, healingDone = 0, healingTaken = 0, damageBlocked = 0, shielding = 0;
  int npcID = -1;  // of an enemy
};

}  // namespace stelmaran
