#pragma once
#include "practice/World.h"

namespace practice {

// What everybody may see of a hero.
ServerObject PublicHero(const ServerObject& hero);

// The other heroes of the sample world. They stroll about the town, and stand wherever a list needs people.
const std::vector<ServerObject>& Folk();

}  // namespace practice
