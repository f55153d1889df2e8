/*
 * Picks the random player's next thing by a weighted draw. Choose first has LookAround link newly
 * reachable things to the last one used, then weighs each by Appeal, which asks Promise how near
 * something untried lies along those links, and finally records the try. All of them share the
 * memories, kept by name, and the turn counter, which dates sightings and reckoned promises.
 */
#include "tests/samples/driver/Curiosity.h"

namespace driver {

const Reachable& Curiosity::Choose(const std::vector<Reachable>& atHand, bool isHomesick,
                                   std::mt19937& luck) {
  LookAround(atHand);
  std::map<std::string, int> namesakes;  // a hundred cells of one list count as one thing
  for (auto& thing : atHand) ++namesakes[thing.name];
  // He leaves when little here appeals to him any more.
  double appealOfLeaving = isHomesick ? 100 : 1.5;
  std::vector<double> weights;
  for (auto& thing : atHand)
    weights.push_back((thing.isWayOut && !thing.isAside ? appealOfLeaving : Appeal(thing)) /
                      namesakes[thing.name]);
  // The list must not be empty, and the result refers into it.
  const Reachable& chosen = atHand[std::discrete_distribution<size_t>(weights.begin(), weights.end())(luck)];

  // Memories point at each other, which works because a std::map never moves its entries.
  Memory& memory = things[chosen.name];
  ++memory.tries;
  memory.kindsTried.insert(chosen.kind);
  lastUsed = chosen.isWayOut ? nullptr : &memory;
  return chosen;
}

void Curiosity::LookAround(const std::vector<Reachable>& atHand) {
  ++turn;
  for (auto& thing : atHand) {
    if (thing.isWayOut || thing.isAside) continue;
    Memory& memory = things[thing.name];
    // In turn 5, a thing last at hand in turn 3 has come anew, but one from turn 4 was there
    // already.
    bool hasCome = lastUsed && memory.lastAtHand < turn - 1;
    if (hasCome && !std::ranges::count(lastUsed->reveals, &memory)) lastUsed->reveals.push_back(&memory);
    memory.lastAtHand = turn;
  }
}

double Curiosity::Appeal(const Reachable& thing) {
  constexpr int foresight = 4;
  Memory& memory = things[thing.name];
  if (thing.isAside) return 0.2 / (1 + memory.tries);
  if (memory.tries == 0) return 15;
  double ofItsOwn = memory.kindsTried.contains(thing.kind) ? 0.5 : 3;
  // After two tries of the same kind, with something untried right behind it: (0.5 + 12) / 2 =
  // 6.25, against 15 for a thing never tried.
  return (ofItsOwn + 12 * Promise(memory, foresight)) / memory.tries;
}

// 1 where it has revealed something that is still untried, and half of that for each further step.
double Curiosity::Promise(Memory& thing, int depth) {
  if (depth == 0) return 0;
  // Marked before the search goes deeper, so that things which reveal each other don't send it
  // round in circles.
  if (std::exchange(thing.promiseOfTurn, turn) == turn) return thing.promise;
  if (std::ranges::any_of(thing.reveals, [](Memory* next) { return next->tries == 0; }))
    return thing.promise = 1;
  thing.promise = 0;
  for (Memory* next : thing.reveals) thing.promise = std::max(thing.promise, Promise(*next, depth - 1) / 2);
  return thing.promise;
}

}  // namespace driver
