#pragma once
#include <optional>

#include "data/GameModifier.h"

namespace stelmaran {

class ServerObject;

// How far a guild has raised each of its perks.
struct GuildPerks {
  static std::optional<GuildPerks> fromServerObject(const ServerObject& params);
  int getPerkRank(int perk) const { return size_t(perk) < ranks.size() ? ranks[size_t(perk)] : 0; }
  GameModifiers getModifiers() const;  // which every member has

  std::vector<int> ranks;  // by perk
};

}  // namespace stelmaran
