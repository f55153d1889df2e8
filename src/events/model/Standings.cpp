/*
 * Reads from the server's objects where the player stands in an event, its leaderboard, past arena
 * battles and opponents on offer. For a standing, the event's mode decides which values are read
 * beyond rank and points. The parsed methods turn the raw fields of a battle into text for display
 * at each call.
 */
#include "events/model/Standings.h"

#include "character/model/others/CharacterData.h"
#include "core/Util.h"
#include "core/util/Literal.h"
#include "data/DateRef.h"
#include "events/model/EventMode.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

EventCharacterData EventCharacterData::fromServerObject(const ServerObject& params) {
  return fromServerObject(params, params.GetInt(EVENT_TYPE));
}

EventCharacterData EventCharacterData::fromServerObject(const ServerObject& params, int eventType) {
  // A type without a known mode gets default counts and no difficulty, so the checks below work
  // without a mode.
  const auto* mode = EventMode::Find(&EventMode::eventType, eventType);
  const bool hasDifficulty = mode && mode->difficulty.getter;
  const auto counts = mode ? mode->counts : EventMode::Counts();
  EventCharacterData standing{eventType, params.GetInt(EVENT_RANK), params.GetInt(EVENT_POINTS), 0};
  if (counts.startZone) standing.zone = params.GetInt(EVENT_START_ZONE);
  // A mode with difficulties has its best result read even if its counts don't ask for it.
  // Otherwise highest keeps UNKNOWN, as do the difficulty and guild fields when their own
  // conditions fail.
  if (counts.highest || hasDifficulty) standing.highest = params.GetInt(EVENT_HIGHEST);
  if (hasDifficulty) standing.difficulty = params.GetInt(EVENT_DIFFICULTY);
  if (counts.guild) {
    standing.guildRank = params.GetInt(EVENT_GUILD_RANK);
    standing.guildPoints = params.GetInt(EVENT_GUILD_POINTS);
  }
  // The points of a whole community are read as a 64-bit number, unlike the player's and the
  // guild's.
  if (counts.community) standing.communityPoints = params.GetLong(INVASION_EVENT_COMMUNITY_POINTS);
  return standing;
}

EventLeaderboardData EventLeaderboardData::fromServerObject(const ServerObject& params) {
  return {params.GetInt(EVENT_ID), LeaderboardData::listFromServerObject(params),
          EventCharacterData::fromServerObject(params)};
}

std::vector<EventHistoryData> EventHistoryData::listFromServerObject(const ServerObject& params) {
  std::vector<EventHistoryData> battles;
  // A battle whose date can't be read counts as fought now, so it stays in the list and its age
  // starts near zero.
  for (auto& row : params.GetObjects(EVENT_HISTORY))
    battles.push_back({row.GetInt(EVENT_HISTORY_ID),
                       Util::GetDateFromString(row.GetText(EVENT_DATE)).value_or(DateRef::Now()),
                       row.GetInt(CHARACTER_ID), row.GetText(CHARACTER_NAME), row.GetText(GUILD_INITIALS),
                       row.GetInt(EVENT_POINTS)});
  return battles;
}

std::string EventHistoryData::parsedName() const {
  // Both parts were stored as the server sent them, so both go through Literal here, unlike the
  // name of a leaderboard row.
  return Util::ParseName(Util::Literal(name), Util::Literal(guildInitials), true);
}

std::string EventHistoryData::parsedCreatedDate() const {
  return Util::TimeFormatClean(std::chrono::duration<float>(DateRef::Now() - createDate).count());
}

std::string EventHistoryData::parsedPoints() const {
  // The format writes a plus as well as a minus: 12 gives +12 and 0 gives +0, both green, while -5
  // is red.
  return fmt::format("<color={}>{:+}</color>", points < 0 ? "red" : "green", points);
}

std::vector<EventTargetData> EventTargetData::listFromServerObject(const ServerObject& params) {
  std::vector<EventTargetData> targets;
  // A row that yields no hero is dropped, so there may be fewer targets than rows, and each target
  // from here has the characterData that stats relies on.
  for (auto& row : params.GetObjects(EVENT_TARGETS))
    if (auto hero = CharacterData::fromServerObject(row))
      targets.push_back({hero, row.GetInt(EVENT_POINTS_WIN), row.GetInt(EVENT_POINTS_LOSE)});
  return targets;
}

int EventTargetData::stats() const { return characterData->getTotalStats(); }

}  // namespace stelmaran
