/*
 * Reads the rows of a leaderboard, and past events with their leaders, from what the server sends.
 * Names are prepared for display as they are read, while the guild's initials stay as sent until
 * parsedName joins the two.
 */
#include "events/model/LeaderboardData.h"

#include "character/model/others/CharacterData.h"
#include "core/Util.h"
#include "core/util/Literal.h"
#include "core/util/Pattern.h"
#include "net/ServerConstants.h"
#include "store/model/AdGor.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

// The server may colour pieces of a name. All else in it is what a player wrote.
std::string RankedName(std::string sent) {
  // The four groups are the text before the first coloured piece, its colour, its text and the
  // rest.
  static const Pattern colored("(.*?)<font color='(#[0-9a-f]+)'>(.*?)</font>(.*)");
  std::string name;
  // Each round takes one coloured piece with the text before it, and goes on with the rest. For
  // Al, a red Bo, Cy and a blue Di, the first round takes Al and Bo, the second Cy and Di. What
  // follows the last coloured piece is added after the loop.
  while (auto pieces = colored.Match(sent)) {
    name += Util::Literal((*pieces)[1]);
    name += AdGor::ConvertNameplateAS3ToLocal(
        fmt::format("<font color='{}'>{}</font>", (*pieces)[2], Util::Literal((*pieces)[3])));
    sent = (*pieces)[4];
  }
  return name + Util::Literal(sent);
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
  // The name went through Literal in RankedName and may hold colour markup by now, so only the
  // initials still need it.
  return Util::ParseName(name, Util::Literal(guildInitials), true);
}

std::optional<PastEventData> PastEventData::Read(int eventType, const ServerObject& event) {
  if (!event.Has(EVENT_ID)) return {};
  return PastEventData{eventType, event.GetInt(EVENT_ID), LeaderboardData::listFromServerObject(event)};
}

}  // namespace stelmaran
