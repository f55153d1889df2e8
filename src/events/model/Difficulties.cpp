#include "events/model/Difficulties.h"

#include "events/model/EventRef.h"

namespace stelmaran::Difficulties {

int Preferred(int eventType, const EventCharacterData& standing, int stored, int campaign) {
  auto gentler = [](int difficulty) { return std::max(difficulty - 2, 1); };
  bool hasPlayed = standing.points >= 1;
  if (hasPlayed && stored >= 1) return stored;
  if (eventType == EventRef::EVENT_TYPE_INVASION)
    return hasPlayed ? standing.difficulty : gentler(standing.difficulty);
  if (eventType == EventRef::EVENT_TYPE_RIFT && campaign <= stored)
    return gentler(std::min(stored, standing.difficulty));
  return gentler(std::max(campaign, stored));
}

std::vector<EventRange> Ranges(int highest, int heroTier, TierOf tierOf) {
  if (highest < 1) return {};
  std::vector<EventRange> ranges{{1, highest}};
  const EventTierRef* above = nullptr;
  for (int difficulty = highest; difficulty >= 1; --difficulty) {
    const EventTierRef* tier = tierOf(difficulty);
    if (!tier || heroTier < tier->tierName) continue;
    if (above && above->rarityRef != tier->rarityRef) {
      ranges.back().min = difficulty + 1;
      ranges.push_back({1, difficulty});
    }
    above = tier;
  }
  return ranges;
}

std::vector<int> Steps(EventRange range, int tierName) {
  int step = tierName >= 13 ? 10 : tierName >= 11 ? 5 : 1;
  std::vector<int> steps;
  for (int difficulty = range.max; difficulty >= range.min; difficulty -= step) steps.push_back(difficulty);
  return steps;
}

}  // namespace stelmaran::Difficulties
