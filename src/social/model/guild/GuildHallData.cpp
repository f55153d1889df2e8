/*
 * Reads how a guild's hall is furnished, and answers which cosmetics and items are in place.
 * Cosmetics are held by type number, items as pointers into GuildBook.
 */
#include "social/model/guild/GuildHallData.h"

#include "net/ServerConstants.h"
#include "social/model/guild/GuildBook.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::optional<GuildHallData> GuildHallData::fromServerObject(const ServerObject& params) {
  if (!params.Has(GUILD_ID)) return {};
  auto item = [&](auto key) { return params.Has(key) ? GuildBook::LookupItem(params.GetInt(key)) : nullptr; };
  return GuildHallData{params.GetInt(GUILD_ID), params.GetInts(GUILD_HALL_COSMETICS), item(GUILD_HALL_THRONE),
                       item(GUILD_HALL_LEFT_ROOM), item(GUILD_HALL_RIGHT_ROOM)};
}

void GuildHallData::setCosmetic(int type, int cosmetic) {
  if (type < 0) return;
  // Setting type 3 in a list of two grows it to four, and type 2 gets 0, just what getCosmetic
  // gives for types beyond the list.
  if (std::ssize(cosmetics) <= type) cosmetics.resize(type + 1);
  cosmetics[type] = cosmetic;
}

bool GuildHallData::getEquipped(const GuildItemRef* item) const {
  return std::ranges::any_of(getItems(), [&](auto* placed) { return placed->Equals(item); });
}

std::vector<const GuildItemRef*> GuildHallData::getItems() const {
  std::vector items{throne, leftRoom, rightRoom};
  // Empty places are dropped, so getEquipped can call Equals on each item.
  std::erase(items, nullptr);
  return items;
}

}  // namespace stelmaran
