/*
 * Keeps what a hero paid to enter in its own record. Note stores it, Settle erases it once the
 * fight or run is over, and the login hook gives it back if it is still noted and nothing goes on.
 * There is a single key, so a second Note replaces the first.
 */
#include "practice/Fee.h"

#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/battle/Fights.h"
#include "practice/dungeon/Run.h"

namespace practice::Fee {

namespace {

constexpr auto feeKey = "_fee";

// If there is a run, it alone decides: it goes on until it is defeated or its lair is empty.
bool IsStillAtIt(World& world, const ServerObject& hero) {
  int id = hero.GetInt(stelmaran::ServerConstants::CHARACTER_ID);
  auto found = world.runs.find(id);
  if (found == world.runs.end()) return IsFighting(world, id);
  const Run& run = *found->second;
  return !run.defeated && run.things.contains(run.maze.lair);
}

const HeroHook refund{HeroHook::EachLogin, [](World& world, ServerObject& hero) {
                        if (!hero.Has(feeKey) || IsStillAtIt(world, hero)) return;
                        Ledger(world, hero).Give(FromList({hero.GetObject(feeKey)}));
                        hero.Put(feeKey, nullptr);
                      }};

}  // namespace

void Note(ServerObject& hero, Stack paid) { hero.Put(feeKey, paid.toServerObject()); }

bool Settle(World& world, ServerObject& hero) {
  if (!hero.Has(feeKey) || IsStillAtIt(world, hero)) return false;
  hero.Put(feeKey, nullptr);
  return true;
}

}  // namespace practice::Fee
