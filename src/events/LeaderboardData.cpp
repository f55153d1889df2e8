#include "events/LeaderboardData.h"

#include "character/CharacterData.h"
#include "core/Util.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::vector<LeaderboardData> LeaderboardData::listFromServerObject(const ServerObject& params) {
  std::vector<LeaderboardData> rows;
  for (auto& row : params.GetObjects(LEADERBOARD_LIST))
    rows.push_back({row.GetInt(LEADERBOARD_DATA_ID), row.GetText(LEADERBOARD_DATA_NAME),
                    row.GetText(GUILD_INITIALS), CharacterData::fromServerObject(row)});
  return rows;
}

std::string LeaderboardData::parsedName() const { return Util::ParseName(name, guildInitials, true); }

std::optional<PastEventData> PastEventData::Read(const ServerObject& event) {
  if (!event.Has(EVENT_ID)) return {};
  return PastEventData{event.GetInt(EVENT_ID), LeaderboardData::listFromServerObject(event)};
}

}  // namespace stelmaran
