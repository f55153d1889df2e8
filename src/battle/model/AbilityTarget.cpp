/*
 * Translates the name of a target in the data into its number. AbilityRef uses it for whom the
 * player chooses.
 */
#include "battle/model/AbilityTarget.h"

#include "data/records/RecordValues.h"

namespace stelmaran {
int AbilityTarget::getType(std::string_view name) {
  // Parallel to the enum, as the place in this list is the result: "selfteam" stands at 5, which
  // is TYPE_SELF_TEAM. Inserting or moving a name on one side only would shift the meaning of
  // those behind it.
  constexpr std::string_view TYPES[] = {"none",
                                        "all",
                                        "self",
                                        "selffront",
                                        "selfback",
                                        "selfteam",
                                        "selfteamothers",
                                        "enemyfront",
                                        "enemyback",
                                        "enemyteam",
                                        "enemyteamothers",
                                        "select",
                                        "selectteam",
                                        "selectteamothers"};
  return RecordValues::PlaceOf(name, TYPES);
}

}  // namespace stelmaran
