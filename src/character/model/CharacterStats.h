#pragma once
#include <algorithm>

namespace stelmaran {

// A level, a zone or stat points as the server names them, within bounds that no sum of them overflows.
inline int Plausible(int count) { return std::clamp(count, -10'000'000, 10'000'000); }

// The three stats of whoever fights. Their ids are the same everywhere.
struct CharacterStats {
  enum : int { STAT_POWER, STAT_STAMINA, STAT_AGILITY };

  int get(int stat) const;  // 0 for any other id
  int total() const { return power + stamina + agility; }
  int getHighestStat() const;  // power when two share the top
  void adjustHighestStat(int change);
  void balance(int target) { adjustHighestStat(target - total()); }  // so that they add up to it

  int power = 0, stamina = 0, agility = 0;
  bool operator==(const CharacterStats&) const = default;
};

}  // namespace stelmaran
