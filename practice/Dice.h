#pragma once
#include <algorithm>
#include <iterator>
#include <random>

namespace practice {

// The server's luck. The same seed gives the same throws with every standard library, which its distributions
// don't promise.
class Dice : public std::minstd_rand {
 public:
  using std::minstd_rand::minstd_rand;

  int Below(size_t count) { return int((*this)() % std::max<size_t>(count, 1)); }
  int Between(int least, int most) { return least + Below(std::max(0, most - least + 1)); }  // both included
  bool Chance(int percent) { return Below(100) < percent; }
  float Fraction() { return float(Below(10'000)) / 10'000; }  // from 0 to just below 1

  // Of a list that isn't empty.
  template <class List>
  auto OneOf(const List& choices) {
    return choices[Below(std::size(choices))];
  }
};

}  // namespace practice
