/*
 * Reads a guild's perk ranks and gathers the modifiers they give.
 */
#include "social/model/guild/GuildPerks.h"

#include "net/ServerConstants.h"
#include "social/model/guild/GuildBook.h"

namespace stelmaran {

std::optional<GuildPerks> GuildPerks::fromServerObject(const ServerObject& params) {
  if (!params.Has(ServerConstants::GUILD_PERKS)) return {};
  return GuildPerks{params.GetInts(ServerConstants::GUILD_PERKS)};
}

GameModifiers GuildPerks::getModifiers() const {
  GameModifiers all;
  // The index is the perk's id: ranks {0, 2} ask perk 1 for its rank 2. A perk or rank that the
  // book lacks adds nothing.
  for (int id = 0; id < std::ssize(ranks); ++id) {
    auto* perk = GuildBook::LookupPerk(id);
    if (auto* rank = perk ? perk->getPerkRank(ranks[id]) : nullptr)
      all.insert(all.end(), rank->modifiers.begin(), rank->modifiers.end());
  }
  return all;
}

}  // namespace stelmaran
