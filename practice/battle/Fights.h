#pragma once
#include "practice/battle/Fighter.h"

namespace practice {

// What a mode asks of a fight. The players attack, but in a duel; they are the controllers of the fighters.
struct FightPlan {
  struct Rewards {
    int exp = 0, gold = 0;
    std::vector<ServerObject> items;  // stacks
  };
  struct Outcome {
    bool won = false;            // by the attackers
    std::vector<Fighter> party;  // the attackers as they are now, in the order of the plan
    std::vector<int> formation;  // their places in it, front first
  };

  int type = 1;       // of the battle
  ServerObject keys;  // for its start: the id of its dungeon, event or brawl, and whether it is the boss
  std::vector<Fighter> attackers;
  std::vector<std::vector<Fighter>> waves;  // of defenders; at least one, and none empty
  bool allowSwitch = true;
  bool potions = false;  // in dungeons and gauntlets
  Rewards rewards;       // for each winner
  bool losingPays = false;
  // Once, right after the first player has been sent his result, or when the last one has gone.
  std::function<void(const Outcome&)> onEnd;
};

// Pushes the start to its players. Gives the error to refuse with, or 0.
int StartFight(World& world, FightPlan plan);
bool IsFighting(World& world, int hero);
std::map<int, Fighter> FightersAround(World& world, int hero);  // of his fight, by index
void LeaveFight(Session& session);  // of a player who has gone: the server takes his fighters over
void MissResults(Session& session);  // of a player who was refused them: they bring nothing, and he is free

}  // namespace practice
