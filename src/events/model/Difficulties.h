#pragma once
#include "events/model/EventTiers.h"
#include "events/model/Standings.h"

// Which difficulties the Rift, the Gauntlet and the Invasion offer, and with which one they begin.
namespace stelmaran::Difficulties {

using TierOf = const EventTierRef* (*)(int difficulty);

// Before it is limited to the highest that is open. The campaign counts by its strongest dungeon won. Whoever
// has played and chosen keeps his choice.
using Preference = int (*)(const EventCharacterData& standing, int stored, int campaign);
int LikeCampaign(const EventCharacterData& standing, int stored, int campaign);
int LikeCampaignOnceItIsAhead(const EventCharacterData& standing, int stored, int campaign);
int HighestOpen(const EventCharacterData& standing, int stored, int campaign);
// Those of one rarity each, from the highest down. A tier above the hero's begins no range.
std::vector<EventRange> Ranges(int highest, int heroTier, TierOf tierOf);
// From the top down; late tiers go in fives and tens.
std::vector<int> Steps(EventRange range, int tierName);

}  // namespace stelmaran::Difficulties
