#pragma once
#include "practice/battle/Combat.h"

namespace practice {

// A fight and the players who are in it, each until he has his result.
struct Fight {
  Fight(World& world, FightPlan plan);
  static std::shared_ptr<Fight> Of(World& world, int hero);  // none while he doesn't fight

  bool Attacks(int hero) const { return players.at(hero); }
  void SendActions();      // those since the last time, to all of them
  void Release(int hero);  // he has his result, or has gone

  World& world;
  FightPlan plan;
  Combat combat;
  std::map<int, bool> players;  // by hero: whether he attacks
};

}  // namespace practice
