#pragma once
#include "practice/World.h"

namespace practice {

// Accounts that every world knows. Their password is "lantern".
//   mara@example.org    three heroes, none of them chosen yet
//   aldric@example.org  one hero, who is on his way
//   vesper@example.org  an NFT hero, an avatar without a name, and a frozen hero
//   tamsin@example.org  one hero on her way, and a linked account with another
// The record of that one, or an empty one; its heroes are made when it is first asked for.
ServerObject SampleAccount(World& world, const std::string& email);

}  // namespace practice
