#pragma once
#include "data/records/BaseEventBookData.h"

namespace stelmaran {

// "RewardBook.xml": rewards by rank and by the player's zone, made of pools of items.
struct RewardBookData : BaseBook {
  struct ZonePool {
    int qty = 0;
    RawText link;
    MEMBERS(ZonePool, qty, link)
  };

  struct ZoneCompleted {
    int min = 0, max = 0;
    RawList<ZonePool> lstPool;
    MEMBERS(ZoneCompleted, min, max, lstPool)
  };

  struct Rank {
    RawText min, max;
    RawList<ZoneCompleted> lstZoneCompleted;
    MEMBERS(Rank, min, max, (lstZoneCompleted, "zonecomplete"))
  };

  struct Reward {
    RawText link;
    RawList<Rank> lstRank;
    MEMBERS(Reward, link, (lstRank, "ranks/rank"))
  };

  struct Pool {
    RawText link;
    RawList<RawItem> lstItem;
    MEMBERS(Pool, link, lstItem)
  };

  RawList<Reward> lstReward;
  RawList<Pool> lstPool;
  MEMBERS(RewardBookData, (lstReward, "rewards/reward"), (lstPool, "pools/pool"))
};

// "EventRewardBook.xml": the same for events, by the tier in which the player takes part. A reward without
// tiers is one for guilds.
struct EventRewardBookData : BaseBook {
  struct ZonePool {
    RawText link, qty;
    MEMBERS(ZonePool, link, qty)
  };

  struct Rank {
    RawText min, max;
    RawList<ZonePool> lstPools;
    MEMBERS(Rank, min, max, (lstPools, "pool"))
  };

  struct Tier {
    RawText min, max;
    RawList<Rank> lstRanks;
    MEMBERS(Tier, min, max, (lstRanks, "rank"))
  };

  struct EventReward {
    RawText link;
    RawList<Tier> lstTier;
    RawList<BaseEventBookData::Reward> ranks, points;
    MEMBERS(EventReward, link, lstTier, (ranks, "ranks/reward"), (points, "points/reward"))
  };

  RawList<EventReward> lstReward;
  RawList<RewardBookData::Pool> lstPool;
  MEMBERS(EventRewardBookData, (lstReward, "rewards/reward"), (lstPool, "pools/pool"))
};

}  // namespace stelmaran
