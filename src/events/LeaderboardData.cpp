/*
 * Turns server objects into leaderboard rows: each row reads the entry's own fields and the
 * character's from the same object, and a past event is an id with a list of such rows.
 */
#include "events/LeaderboardData.h"

#include "character/CharacterData.h"
#include "core/Util.h"
#include "net/ServerConstants.h"
#include "store/AdGor.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

LeaderboardData LeaderboardData::fromServerObject(const ServerObject& row) {
  return {.id = row.GetInt(LEADERBOARD_DATA_ID),
          .name = AdGor::ConvertNameplateAS3ToLocal(row.GetText(LEADERBOARD_DATA_NAME)),
          .guildInitials = row.GetText(GUILD_INITIALS),
          .data = CharacterData::fromServerObject(row),
          .type = row.GetInt(LEADERBOARD_DATA_TYPE),
          .rank = row.GetInt(LEADERBOARD_RANK),
          .value = row.GetInt(LEADERBOARD_VALUE)};
}

std::vector<LeaderboardData> LeaderboardData::listFromServerObject(const ServerObject& params) {
  std::vector<LeaderboardData> rows;
  for (auto& row : params.GetObjects(LEADERBOARD_LIST)) rows.push_back(fromServerObject(row));
  return rows;
}

std::string LeaderboardData::parsedName() const { return Util::ParseName(name, guildInitials, true); }

// An object without EVENT_ID gives an empty optional, which differs from an event whose list came
// back with no rows: that one still carries its id.
std::optional<PastEventData> PastEventData::Read(const ServerObject& event) {
  if (!event.Has(EVENT_ID)) return {};
  return PastEventData{event.GetInt(EVENT_ID), LeaderboardData::listFromServerObject(event)};
}

}  // namespace stelmaran
