#pragma once
#include "practice/World.h"

namespace practice {

// The hero gets a stack of each piece that it wears without owning it.
void OwnWhatIsWorn(ServerObject& hero);
// Gives a hero enough to try all of its own screens: points, spare gear, mounts, runes, enchants, quills, and
// the gold for a second set of gear.
void OutfitVeteran(World& world, ServerObject& hero);

}  // namespace practice
