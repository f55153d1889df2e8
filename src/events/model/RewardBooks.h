#pragma once
#include "data/XMLBook.h"
#include "events/model/EventRewards.h"

namespace stelmaran {

// Rewards whose ranges are fixed, and whose items go by the zone that the player has completed.
class RewardBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const SegmentedRewardRef* GetSegmentedRewardByLink(std::string_view link);  // in any letter case
};

// Rewards with a table for each tier, and the tables of guilds.
class EventRewardBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const SegmentedRewardRef* GetSegmentedRewardByLink(std::string_view link);  // in any letter case
  // Exactly as it is written. The rows of points follow those of ranks.
  static const EventRewards* LookupGuildReward(std::string_view link);
};

}  // namespace stelmaran
