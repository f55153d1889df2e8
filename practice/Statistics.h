#pragma once
#include "practice/World.h"

namespace practice {

// Adds to one of the figures of a hero's life, which its "Info" shows. The figure is as wide as the amount.
template <std::integral Number = int>
void CountUp(ServerObject& hero, std::string_view key, Number amount = 1) {
  hero.Put(key, Number(hero.GetLong(key) + amount));
}

}  // namespace practice
