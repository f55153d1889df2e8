#pragma once
#include "practice/World.h"

namespace practice {

// The accounts that every world knows, and their heroes: the cast, as the files of world/cast/ tell it. Their
// password is "lantern". An account's heroes are made when it is first asked for.
ServerObject SampleAccount(World& world, const std::string& email);  // its record, or an empty one
void MakeWholeCast(World& world);                                    // for whoever searches all heroes

std::string Digest(const std::string& password);  // as the client sends it

// The id of the first stored hero of that name, after making it if it is of the cast; 0 for none.
int HeroNamed(World& world, const std::string& name);

}  // namespace practice
