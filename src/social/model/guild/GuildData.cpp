/*
 * Converts guild state, guild lists, rank permissions and contributions from server objects, and
 * permissions back into a request. GuildData marks a missing inventory or hall with an empty
 * optional, which updateData relies on when it merges a newer state into a shared one.
 * GuildPermissions keeps one row of flags per rank and sends every row back in the same order,
 * since a row's place is its rank.
 */
#include "social/model/guild/GuildData.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

GuildData GuildData::fromServerObject(const ServerObject& params) {
  GuildData data{params.GetInt(GUILD_LEVEL), params.GetLong(GUILD_EXP), params.GetInt(GUILD_POINTS),
                 params.GetText(GUILD_MESSAGE), params.GetBool(GUILD_OPEN)};
  if (params.Has(CHARACTER_INVENTORY)) data.inventory = Inventory::fromServerObject(params);
  data.hallData = GuildHallData::fromServerObject(params);
  return data;
}

void GuildData::updateData(const GuildData& other) {
  // These five fields can't tell that a value was missing, so they are overwritten each time.
  level = other.level;
  exp = other.exp;
  points = other.points;
  message = other.message;
  open = other.open;
  if (other.inventory) inventory = other.inventory;
  if (other.hallData) hallData = other.hallData;
}

GuildInfo GuildInfo::fromServerObject(const ServerObject& params) {
  // GUILD_MEMBERS is a number here, while GuildContributionData reads a list of objects under the
  // same key.
  return {params.GetInt(GUILD_ID),      params.GetText(GUILD_NAME), params.GetText(GUILD_INITIALS),
          params.GetInt(GUILD_MEMBERS), params.GetInt(GUILD_LEVEL), params.GetBool(GUILD_OPEN)};
}

std::vector<GuildInfo> GuildInfo::listFromServerObject(const ServerObject& params) {
  std::vector<GuildInfo> guilds;
  std::ranges::transform(params.GetObjects(GUILD_LIST), std::back_inserter(guilds), fromServerObject);
  return guilds;
}

GuildPermissions GuildPermissions::fromServerObject(const ServerObject& params) {
  GuildPermissions table;
  for (const auto& rank : params.GetObjects(GUILD_PERMISSIONS))
    table.permissions.push_back(rank.GetBools(GUILD_RANK_PERMISSIONS));
  return table;
}

// The request comes by value, so a caller can fill in other fields first and get them back with
// the table added.
ServerObject GuildPermissions::toServerObject(ServerObject request) const {
  std::vector<ServerObject> ranks;
  for (const auto& flags : permissions) ranks.push_back({{GUILD_RANK_PERMISSIONS, flags}});
  return request.Put(GUILD_PERMISSIONS, ranks);
}

bool GuildPermissions::Holds(int rank, int permission) const {
  // A negative number becomes a huge size_t and fails the same test as one that is too high. The
  // rank is tested first because the second test indexes its row, and rows may differ in length.
  return size_t(rank) < permissions.size() && size_t(permission) < permissions[rank].size();
}

bool GuildPermissions::getRankPermission(int rank, int permission) const {
  return Holds(rank, permission) && permissions[rank][permission];
}

void GuildPermissions::setRankPermission(int rank, int permission, bool flag) {
  // With four rows, rank 4 is ignored and changed() keeps its value.
  if (!Holds(rank, permission)) return;
  permissions[rank][permission] = flag;
  wasSet = true;
}

GuildContributionData GuildContributionData::fromServerObject(const ServerObject& params) {
  return {params.GetInt(CHARACTER_ID), params.GetInt(GUILD_ID), params.GetText(CHARACTER_NAME),
          params.GetLong(GUILD_EXP)};
}

std::vector<GuildContributionData> GuildContributionData::listFromServerObject(const ServerObject& params) {
  std::vector<GuildContributionData> rows;
  std::ranges::transform(params.GetObjects(GUILD_MEMBERS), std::back_inserter(rows), fromServerObject);
  return rows;
}

}  // namespace stelmaran
