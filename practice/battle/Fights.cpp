#include "practice/battle/Fights.h"

#include "net/areas/BattleDALC.h"
#include "net/areas/GameDALC.h"
#include "practice/Refusal.h"
#include "practice/Staff.h"
#include "practice/battle/Fight.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::ServerExtension;

Fight::Fight(World& world, FightPlan plan)
    : world(world), plan(std::move(plan)), combat(world.books, this->plan, unsigned(world.random())) {
  for (bool attacks : {true, false})
    for (const Fighter& fighter : attacks ? this->plan.attackers : this->plan.waves.at(0))
      if (fighter.controller) players[fighter.controller] = attacks;
}

std::shared_ptr<Fight> Fight::Of(World& world, int hero) {
  auto found = std::ranges::find_if(world.fights, [&](auto& fight) { return fight->players.contains(hero); });
  return found == world.fights.end() ? nullptr : *found;
}

void Fight::SendActions() {
  ServerObject batch{{BATTLE_QUEUE, combat.TakeActions()}};
  for (auto [hero, attacks] : players)
    if (Session* player = world.FindHero(hero))
      player->Push(ServerExtension::BATTLE_DALC, stelmaran::BattleDALC::QUEUE, batch);
}

void Fight::Release(int hero) {
  players.erase(hero);
  if (players.empty()) std::erase_if(world.fights, [this](auto& fight) { return fight.get() == this; });
  if (!combat.attackersWon || !plan.onEnd) return;
  FightPlan::Outcome outcome{*combat.attackersWon};
  outcome.party.assign(combat.all().begin(), combat.all().begin() + std::ssize(plan.attackers));
  for (int index : combat.Formation())
    if (index < std::ssize(plan.attackers)) outcome.formation.push_back(index);
  std::exchange(plan.onEnd, {})(outcome);
}

int StartFight(World& world, FightPlan plan) {
  constexpr int ALREADY_FIGHTING = 110;
  if (Staff::IsOff(world, BATTLE_DISABLED)) return Refusal::BATTLES_OFF;
  auto fight = std::make_shared<Fight>(world, std::move(plan));
  for (auto [hero, attacks] : fight->players)
    if (IsFighting(world, hero)) return ALREADY_FIGHTING;
  world.fights.push_back(fight);

  ServerObject start = fight->plan.keys, line = fight->combat.Start();
  start.Put(BATTLE_ID, ++world.lastFight)
      .Put(BATTLE_TYPE, fight->plan.type)
      .Put(BATTLE_ACTIVE, true)
      .Put(BATTLE_BOSS, start.GetBool(BATTLE_BOSS))
      .Put(BATTLE_REPLAY, false)
      .Put(BATTLE_ALLOW_SWITCH, fight->plan.allowSwitch)
      .Put(BATTLE_ENTITIES, line.GetObjects(BATTLE_ENTITIES))
      .Put(BATTLE_QUEUE, fight->combat.TakeActions());
  if (line.Has(BATTLE_TEAM_DEFENDER_DATA))
    start.Put(BATTLE_TEAM_DEFENDER_DATA, line.GetObject(BATTLE_TEAM_DEFENDER_DATA));
  for (auto [hero, attacks] : fight->players)
    if (Session* player = world.FindHero(hero))
      player->Push(ServerExtension::GAME_DALC, stelmaran::GameDALC::ENTER_BATTLE, start);
  return 0;
}

bool IsFighting(World& world, int hero) { return Fight::Of(world, hero) != nullptr; }

std::map<int, Fighter> FightersAround(World& world, int hero) {
  std::map<int, Fighter> fighters;
  if (auto fight = Fight::Of(world, hero))
    for (const auto& unit : fight->combat.all()) fighters[unit.index] = unit;
  return fighters;
}

void LeaveFight(Session& session) {
  int hero = session.heroID();
  auto fight = Fight::Of(session.world, hero);
  if (!fight) return;
  if (!fight->combat.attackersWon) {
    fight->players.erase(hero);
    fight->combat.TakeOver(hero);
    fight->SendActions();
  }
  fight->Release(hero);
}

void MissResults(Session& session) {
  auto fight = Fight::Of(session.world, session.heroID());
  if (!fight || !fight->combat.attackersWon) return;
  fight->players.erase(session.heroID());
  if (fight->players.empty()) std::erase(session.world.fights, fight);
}

}  // namespace practice
