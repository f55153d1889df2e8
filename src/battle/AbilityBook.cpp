/*
 * Finds a named list of abilities and returns a reference to it, or to one shared empty list if
 * there is none.
 */
#include "battle/AbilityBook.h"

#include "core/D.h"

namespace stelmaran {

const AbilityBook::Abilities& AbilityBook::LookupAbilities(std::optional<std::string_view> link) {
  static const Abilities none;
  if (!link) return none;
  auto found = abilityList.find(std::string(*link));
  if (found != abilityList.end()) return found->second;
  D::LogError(D::BATTLE, fmt::format("AbilityBook null abilities for link {}", *link));
  return none;
}

}  // namespace stelmaran
