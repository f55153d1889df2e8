#pragma once
#include "data/GameModifier.h"

namespace stelmaran {

// A difficulty that all brawls share.
struct BrawlDifficultyRef {
  GameModifiers modifiers;
};

// A difficulty as one tier of a brawl offers it.
struct BrawlTierDifficultyRef {
  const BrawlDifficultyRef* difficultyRef = nullptr;
};

}  // namespace stelmaran
