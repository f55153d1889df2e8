#pragma once
#include "data/GameModifier.h"

namespace stelmaran {

// How far a guild has raised each of its perks.
struct GuildPerks {
  GameModifiers getModifiers() const { return {}; }

  std::vector<int> ranks;  // by perk
};

}  // namespace stelmaran
