#include "events/model/LeaderboardData.h"

#include "character/model/others/CharacterData.h"
#include "core/Util.h"
#include "core/util/Literal.h"
#include "net/ServerConstants.h"
#include "store/model/AdGor.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

// The server may put a colour around a name. All within is what a player wrote.
std::string RankedName(const std::string& sent) {
  constexpr std::string_view before = "<font color='#", after = "</font>";
  size_t end = sent.find_first_not_of("0123456789abcdefABCDEF", before.size());
  if (!sent.starts_with(before) || !sent.ends_with(after) || end == sent.npos ||
      sent.compare(end, 2, "'>") != 0)
    return Util::Literal(sent);
  size_t from = end + 2;
  auto name = Util::Literal(sent.substr(from, sent.size() - after.size() - from));
  return AdGor::ConvertNameplateAS3ToLocal(fmt::format("{}{}{}", sent.substr(0, from), name, after));
}

}  // namespace

LeaderboardData LeaderboardData::fromServerObject(const ServerObject& row) {
  return {.id = row.GetInt(LEADERBOARD_DATA_ID),
          .name = RankedName(row.GetText(LEADERBOARD_DATA_NAME)),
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

std::string LeaderboardData::parsedName() const {
  return Util::ParseName(name, Util::Literal(guildInitials), true);
}

std::optional<PastEventData> PastEventData::Read(const ServerObject& event) {
  if (!event.Has(EVENT_ID)) return {};
  return PastEventData{event.GetInt(EVENT_ID), LeaderboardData::listFromServerObject(event)};
}

}  // namespace stelmaran
