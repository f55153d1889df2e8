#pragma once
#include <algorithm>

#include "character/model/CharacterStats.h"

namespace stelmaran {

// Points that the player is sharing out among the three stats. What was saved can't be taken back.
class StatAllocation {
 public:
  StatAllocation() = default;
  StatAllocation(CharacterStats saved, int points) : saved(saved), unspent(points) {}

  int allocated(int stat) const { return saved.get(stat) + added[stat]; }
  int points() const { return unspent; }
  bool changed() const { return added[0] + added[1] + added[2] > 0; }

  // How much of a step is possible; a negative one takes points back.
  int Allowed(int stat, int step) const { return std::clamp(step, -added[stat], std::max(unspent, 0)); }
  bool Move(int stat, int step) {
    int moved = Allowed(stat, step);
    added[stat] += moved;
    unspent -= moved;
    return moved != 0;
  }

 private:
  CharacterStats saved;
  int added[3] = {}, unspent = 0;
};

}  // namespace stelmaran
