#pragma once
#include <span>
#include "practice/World.h"

namespace practice {

// What a hero has, in a few words: the lines of the cast, and of a walk that says "hero Mara gold 500".
//   level 30                    with the experience that fits it
//   earns 5000                  more experience, as from a fight
//   gold 500                    and so on for each currency of the hero
//   item consumable 12x5 20     stacks by their id; one unless it says more, and 0 for "has had it"
//   wears 12 0 32 41 0 0 0 0    by slot; it owns these, too
//   stats 12 18 36              spent points: power, stamina, agility
//   looks F 5 8 0               gender, hair, its colour, skin
//   zones 1 6                   so many whole zones, and nodes of the next
//   tutorial all -12 -13        its flags: all, none, and single ones with their sign
//   set cha15 true              any key, with its value as JSON
// A feature adds its words in its own file:
//   const SetUp mount{"mount", [](World& world, ServerObject& hero, SetUp::Words ids) { … }};
struct SetUp {
  using Words = std::span<const std::string>;
  using Change = std::function<void(World&, ServerObject& hero, Words words)>;
  SetUp(const std::string& word, Change change);

  // Throws for a word that nobody knows, or a line that makes no sense.
  static void Apply(World& world, ServerObject& hero, Words line);
  static std::vector<int> Numbers(Words words);
};

}  // namespace practice
