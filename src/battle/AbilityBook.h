#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace stelmaran {

class AbilityRef;

// The abilities of heroes, familiars, items and enemies.
class AbilityBook {
 public:
  using Abilities = std::vector<const AbilityRef*>;

  // The abilities of a named list; no link gives none, and an unknown one is logged.
  static const Abilities& LookupAbilities(std::optional<std::string_view> link);

 private:
  static inline std::unordered_map<std::string, Abilities> abilityList;
};

}  // namespace stelmaran
