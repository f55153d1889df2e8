/*
 * Turns the name of an ability's target into its number, which is the position of the name in a
 * fixed table.
 */
#include "battle/AbilityTarget.h"

#include "core/Util.h"

namespace stelmaran {

int AbilityTarget::getType(std::string_view name) {
  // The order is the numbering, so a name inserted in the middle would shift all those behind it.
  constexpr std::string_view names[] = {"none",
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
  // Case doesn't matter: "SelfBack" is lowered to "selfback" and gives 4. An unknown name gives 0,
  // just like "none".
  auto found = std::ranges::find(names, Util::ToLower(name));
  return found == std::end(names) ? 0 : int(found - names);
}

}  // namespace stelmaran
