/*
 * Works out which difficulties are offered: a preference function picks the starting one, Ranges
 * splits the open ones by rarity, and Steps lists the entries of one range.
 */
#include "events/model/Difficulties.h"

namespace stelmaran::Difficulties {

namespace {

// Two below, but at least 1: 10 gives 8, and 2 gives 1.
int Gentler(int difficulty) { return std::max(difficulty - 2, 1); }
bool HasChosen(const EventCharacterData& standing, int stored) { return standing.points >= 1 && stored >= 1; }

}  // namespace

int LikeCampaign(const EventCharacterData& standing, int stored, int campaign) {
  return HasChosen(standing, stored) ? stored : Gentler(std::max(campaign, stored));
}

int LikeCampaignOnceItIsAhead(const EventCharacterData& standing, int stored, int campaign) {
  if (HasChosen(standing, stored)) return stored;
  // With 12 stored and a standing of 10, a campaign of 9 gives 10 and so 8; a campaign of 15 gives
  // 13.
  return Gentler(campaign > stored ? campaign : std::min(stored, standing.difficulty));
}

int HighestOpen(const EventCharacterData& standing, int stored, int /*campaign*/) {
  if (HasChosen(standing, stored)) return stored;
  return standing.points >= 1 ? standing.difficulty : Gentler(standing.difficulty);
}

std::vector<EventRange> Ranges(int highest, int heroTier, TierOf tierOf) {
  if (highest < 1) return {};
  std::vector<EventRange> ranges{{1, highest}};
  const EventTierRef* above = nullptr;
  for (int difficulty = highest; difficulty >= 1; --difficulty) {
    const EventTierRef* tier = tierOf(difficulty);
    if (!tier || heroTier < tier->tierName) continue;
    // With 30 as the highest and another rarity from 20 down, {1, 30} becomes {21, 30} and {1,
    // 20}. Skipped tiers leave above unchanged, so their difficulties stay in the range around
    // them.
    if (above && above->rarityRef != tier->rarityRef) {
      ranges.back().min = difficulty + 1;
      ranges.push_back({1, difficulty});
    }
    above = tier;
  }
  return ranges;
}

std::vector<int> Steps(EventRange range, int tierName) {
  // At tier 11, a range of 1 to 12 gives 12, 7 and 2; the range's lowest need not appear.
  int step = tierName >= 13 ? 10 : tierName >= 11 ? 5 : 1;
  std::vector<int> steps;
  for (int difficulty = range.max; difficulty >= range.min; difficulty -= step) steps.push_back(difficulty);
  return steps;
}

}  // namespace stelmaran::Difficulties
