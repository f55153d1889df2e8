#pragma once
#include "data/records/GameModifierData.h"
#include "data/records/SummonedData.h"

namespace stelmaran {

// "RaidBook.xml".
struct RaidBookData : BaseBook {
  struct Difficulty : BaseBookItem {
    RawText shards, dungeon, slots, size, allowFamiliars, allowFriends, allowGuildmates, statBalance;
    const GameModifiersData* modifiers = nullptr;
    MEMBERS_OF(Difficulty, BaseBookItem, shards, dungeon, slots, size, allowFamiliars, allowFriends,
               allowGuildmates, statBalance, modifiers)
  };

  struct Raid : SummonedData {
    int requiredZone = 0;
    RawText items;
    RawList<Difficulty> lstDifficulty;
    MEMBERS_OF(Raid, SummonedData, requiredZone, (items, "items/"),
               (lstDifficulty, "difficulties/difficulty"))
  };

  RawList<Raid> lstRaid;
  MEMBERS(RaidBookData, lstRaid)
};

// "LeaderboardBook.xml".
struct LeaderboardBookData : BaseBook {
  struct Leaderboard : BaseBookItem {
    RawText listType, dataType, value, query;
    MEMBERS_OF(Leaderboard, BaseBookItem, listType, dataType, value, query)
  };

  RawList<Leaderboard> lstLeaderboard;
  MEMBERS(LeaderboardBookData, (lstLeaderboard, "leaderboards/leaderboard"))
};

}  // namespace stelmaran
