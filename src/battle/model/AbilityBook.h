#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/XMLBook.h"

namespace stelmaran {

class AbilityActionRef;
class AbilityPositionRef;
class AbilityRef;

// The abilities of heroes, familiars, items and enemies. Links are looked up exactly as they are written.
class AbilityBook {
 public:
  using Abilities = std::vector<const AbilityRef*>;
  using Link = std::optional<std::string_view>;

  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();

  static const AbilityRef* Lookup(int id);
  static Abilities LookupIDs(const std::vector<int>& ids);  // without those that don't exist
  static const AbilityRef* LookupLink(Link link);
  static Abilities LookupLinks(std::string_view links);  // with commas between; likewise
  // The abilities of a named list; no link gives none, and an unknown one is logged.
  static const Abilities& LookupAbilities(Link link);
  static const AbilityPositionRef* LookupPositionLink(Link link);
  static const AbilityActionRef* LookupAction(
      int id);  // among those of all abilities, as the replay counts them

 private:
  static void AddActionRef(const AbilityActionRef& action);
};

}  // namespace stelmaran
