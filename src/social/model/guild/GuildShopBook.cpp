/*
 * Keeps the guild shop's offers in the order of the data, and finds them by index or by item.
 */
#include "social/model/guild/GuildShopBook.h"

#include "data/records/GuildBookData.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

namespace {

// A deque leaves its elements in place when more are added at the end, so pointers from the
// lookups hold until Clear.
std::deque<GuildShopRef> guildOffers;

}  // namespace

void GuildShopBook::Clear() { guildOffers.clear(); }

engine::Routine GuildShopBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  for (const auto& raw : XMLBook::instance().guildShopBook->lstItem)
    guildOffers.push_back({ItemBook::Lookup(raw.id, raw.type), raw.costHonor, raw.guildLvlReq});
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

int GuildShopBook::size() { return int(guildOffers.size()); }

const GuildShopRef* GuildShopBook::Lookup(int index) {
  return index >= 0 && index < size() ? &guildOffers[index] : nullptr;
}

// Returns the first offer whose item equals this one; a null item matches none.
const GuildShopRef* GuildShopBook::LookupItem(const ItemRef* item) {
  auto found = std::ranges::find_if(
      guildOffers, [&](const GuildShopRef& offer) { return item && item->Equals(offer.itemRef); });
  return found == guildOffers.end() ? nullptr : &*found;
}

}  // namespace stelmaran
