#pragma once
#include "practice/World.h"

// Fights and runs live only as long as the server does. So what a hero has paid to enter stays noted in its
// record until the outcome is known, and one who finds nothing to go on with at its login gets it back.
namespace practice::Fee {

void Note(ServerObject& hero, Stack paid);
// It is gone for good, unless the hero is still at it. True if that has changed the record.
bool Settle(World& world, ServerObject& hero);

}  // namespace practice::Fee
