/*
 * Keeps one hero's counters in a map of its own, filled from PersistentPlayerData when the object
 * is made. setValue writes the whole map back at once, and tells the analytics only if asked to.
 */
#include "character/model/SRAnalytics.h"

#include "core/analytics/PembroltAnalytics.h"
#include "device/PersistentPlayerData.h"

namespace stelmaran {

SRAnalytics::SRAnalytics(int charID)
    : charID(charID), data(PersistentPlayerData::instance().GetAnalytics(charID)) {}

int SRAnalytics::getValue(int counter) const {
  // Uses find, as operator[] would add an entry for a counter that is merely read; a missing one
  // counts as 0.
  auto found = data.find(counter);
  return found == data.end() ? 0 : found->second;
}

void SRAnalytics::setValue(int counter, int value, bool update) {
  data[counter] = value;
  PersistentPlayerData::instance().SetAnalytics(charID, data);
  if (update) PembroltAnalytics::updateCommonFields();
}

std::string_view SRAnalytics::getName(int counter) {
  constexpr std::string_view NAMES[] = {
      "Gold Bought",    "Gold Spent",      "Gold Earned",  "Credits Bought",     "Credits Spent",
      "Credits Earned", "Dungeons Played", "Dungeons Won", "PvP Battles Played", "PvP Battles Won"};
  return counter >= 0 && counter < std::ssize(NAMES) ? NAMES[counter] : "";
}

}  // namespace stelmaran
