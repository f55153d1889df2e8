#pragma once
#include "data/ProbabilityBook.h"
#include "data/XMLBook.h"
#include "data/records/AdBookData.h"

namespace stelmaran {

// The odds of a video's reward, for heroes of some tiers.
struct AdItemRef {
  explicit AdItemRef(const AdBookData::AdItem& raw);
  bool Holds(int tier) const { return minTier <= tier && (maxTier == -1 || tier <= maxTier); }

  int minTier, maxTier;                // -1: no upper end
  std::vector<ProbabilityLine> items;  // in percent
};

class AdBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const AdItemRef* lookupTier(int tier);       // of the town's free reward
  static const AdItemRef* lookupChestTier(int tier);  // of the chest in dungeons
};

}  // namespace stelmaran
