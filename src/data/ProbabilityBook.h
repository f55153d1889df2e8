#pragma once
#include <optional>
#include <vector>

#include "data/BaseRef.h"
#include "data/XMLBook.h"

namespace stelmaran {

class RarityRef;

struct ProbabilityRarityRef {
  float perc;                  // 0.25 is a quarter
  const RarityRef* rarityRef;  // none for a rarity that doesn't exist

  // ---- The game's own interface names these too, but nobody in the game calls them.
  std::string name() const;    // "12.50% Rare"
};

struct ProbabilityLine {
  float perc;
  std::string link;
};

// How likely an item comes in each rarity.
class ProbabilityRef : public BaseRef {
 public:
  using BaseRef::BaseRef;
  std::vector<ProbabilityRarityRef> rarities;
  std::vector<ProbabilityLine> lines;
};

class ProbabilityBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const ProbabilityRef* Lookup(std::optional<std::string_view> link);  // exactly as it is written

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static int size();
};

}  // namespace stelmaran
