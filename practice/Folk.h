#pragma once
#include "practice/World.h"

namespace practice {

// What everybody may see of a hero.
ServerObject PublicHero(const ServerObject& hero);

// The other heroes of the sample world. They stroll about the town, and stand wherever a list needs people.
const std::vector<ServerObject>& Folk();
bool IsFolk(int id);
std::vector<ServerObject> Everybody(World& world);  // the folk and the players' heroes
// Whom a request names: by id, else by name or by name#herotag.
std::vector<ServerObject> HeroesMeant(World& world, const ServerObject& request);
ServerObject Namesakes(std::vector<ServerObject> heroes);  // the reply when that is more than one

}  // namespace practice
