#pragma once
#include "tests/samples/driver/Reach.h"

namespace driver {

// What the random player remembers of the things that he has used, and what he wants to use next: first what
// he has never tried, then the ways to such things.
class Curiosity {
 public:
  const Reachable& Choose(const std::vector<Reachable>& atHand, bool isHomesick, std::mt19937& luck);
  void LoseTrack() { lastUsed = nullptr; }  // what is at hand next doesn't come from the last choice

 private:
  struct Memory {
    int tries = 0;
    std::set<std::string> kindsTried;
    std::vector<Memory*> reveals;  // what came within reach after it
    int lastAtHand = -1, promiseOfTurn = -1;
    double promise = 0;
  };
  void LookAround(const std::vector<Reachable>& atHand);
  double Appeal(const Reachable& thing);
  double Promise(Memory& thing, int depth);

  std::map<std::string, Memory> things;
  Memory* lastUsed = nullptr;
  int turn = 0;
};

}  // namespace driver
