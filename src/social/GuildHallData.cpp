/*
 * Reads a guild's hall from a server object and lists the items in it. Without a guild id there is
 * no hall; a missing item only leaves its place null.
 */
#include "social/GuildHallData.h"

#include "net/ServerConstants.h"
#include "social/GuildBook.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::optional<GuildHallData> GuildHallData::fromServerObject(const ServerObject& params) {
  if (!params.Has(GUILD_ID)) return {};
  auto item = [&](auto key) { return params.Has(key) ? GuildBook::LookupItem(params.GetInt(key)) : nullptr; };
  return GuildHallData{params.GetInt(GUILD_ID), params.GetInts(GUILD_HALL_COSMETICS), item(GUILD_HALL_THRONE),
                       item(GUILD_HALL_LEFT_ROOM), item(GUILD_HALL_RIGHT_ROOM)};
}

std::vector<const GuildItemRef*> GuildHallData::getItems() const {
  std::vector items{throne, leftRoom, rightRoom};
  // The rest keep their order: throne, left room, right room.
  std::erase(items, nullptr);
  return items;
}

}  // namespace stelmaran
