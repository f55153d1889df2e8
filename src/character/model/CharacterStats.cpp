/*
 * Looks up stats by id and finds or changes the highest one.
 */
#include "character/model/CharacterStats.h"

namespace stelmaran {

int CharacterStats::get(int stat) const {
  return stat == STAT_POWER ? power : stat == STAT_STAMINA ? stamina : stat == STAT_AGILITY ? agility : 0;
}

// Strict comparisons send every tie at the top to power: even 5, 9, 9 gives power.
int CharacterStats::getHighestStat() const {
  if (stamina > power && stamina > agility) return STAT_STAMINA;
  if (agility > power && agility > stamina) return STAT_AGILITY;
  return STAT_POWER;
}

void CharacterStats::adjustHighestStat(int change) {
  int highest = getHighestStat();
  (highest == STAT_POWER ? power : highest == STAT_STAMINA ? stamina : agility) += change;
}

}  // namespace stelmaran
