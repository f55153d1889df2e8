#pragma once
#include "practice/Ledger.h"

namespace practice {

// Gear, and the familiars that can be won there. None for an unknown raid or difficulty.
std::optional<Stacks> PossibleRaidLoot(World& world, int raid, int difficulty);

}  // namespace practice
