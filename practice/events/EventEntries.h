#pragma once
#include "practice/Ledger.h"

namespace practice {

// What can be found in a kind of battle that belongs to an event; none for other kinds.
std::optional<Stacks> PossibleEventLoot(World& world, int battleType);

}  // namespace practice
