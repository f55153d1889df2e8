/*
 * Plain records for one event document, from the root's lists down to single rewards and map
 * nodes. Event is the hub: it carries dates, entry costs and fight settings, and reaches its
 * rewards either directly through Rewards or through Segmented, which holds only texts that lead
 * to pools in another book. Bonuses, tiers, zones and level pools stand beside the events at the
 * root. Pointers start as null and no record here frees what they point to, so readers test them
 * first and leave the memory alone.
 */
#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// The dated events of one kind: "PvPEventBook.xml" and its six likes, of which each fills what its kind
// needs.
struct BaseEventBookData : BaseBook {
  // Some kinds sell a higher reward for a multiple of the entry cost.
  struct Bonus : BaseBookItem {
    int multiplier = 0, rolls = 0;
    const GameModifiersData* modifiers = nullptr;
    // Modifiers can arrive in two ways, as a block behind the pointer or as single entries in this
    // list, so a reader that looks at one of them misses the other.
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Bonus, BaseBookItem, multiplier, rolls, modifiers, lstModifier)
  };

  struct Reward {
    int id = 0;
    RawText min, max;  // ranks or points
    RawList<RawCountedItem> lstItem;
    MEMBERS(Reward, id, min, max, lstItem)
  };

  struct Rewards {
    RawList<Reward> ranks, points;
    // Both lists use the element name "reward"; only the enclosing "ranks" or "points" tells them
    // apart.
    MEMBERS(Rewards, (ranks, "ranks/reward"), (points, "points/reward"))
  };

  // Reward tables that stand in a book of their own, by the links of their pools.
  struct Segmented {
    RawText ranksReward, pointsReward;
    MEMBERS(Segmented, (ranksReward, "ranksReward/pool"), (pointsReward, "pointsReward/pool"))
  };

  // Invasions reward the points that all players gather together.
  struct InvasionTierData : BaseBookItem {
    // Needs 64 bits because the points are a sum over players: 3,000 players with 1,000,000 each
    // make 3,000,000,000, past the 2,147,483,647 that a 32-bit int can hold.
    int64_t points = 0;
    const Rewards* rewards = nullptr;
    MEMBERS_OF(InvasionTierData, BaseBookItem, points, rewards)
  };

  struct Event : BaseBookItem {
    int tickets = 0, tokens = 0, badges = 0, zoneID = 0;
    float divider = 0;
    // Dates, switches and lists stay as text; a malformed one goes unnoticed until somebody parses
    // it.
    RawText battleBG, battleMusic, startDate, endDate, slots, size, allowFamiliars, allowFriends,
        allowGuildmates, familiarMult, familiarRarities, familiarsAdded, statBalance, book, levels, loot,
        completeLoot, allowSwitch;
    const GameModifierData* modifier = nullptr;
    const Rewards *rewards = nullptr, *guildRewards = nullptr;
    const Segmented *segmented = nullptr, *notSegmented = nullptr;
    RawList<InvasionTierData> lstTier;
    MEMBERS_OF(Event, BaseBookItem, tickets, tokens, badges, zoneID, divider, battleBG, battleMusic,
               startDate, endDate, slots, size, allowFamiliars, allowFriends, allowGuildmates, familiarMult,
               familiarRarities, familiarsAdded, statBalance, book, loot, completeLoot, allowSwitch, modifier,
               (levels, "levels/pool"), rewards, guildRewards, segmented, notSegmented, lstTier)
  };

  struct Tier : BaseBookItem {
    int difficulty = 0;
    RawText lootNPC, lootNPCBoss;
    MEMBERS_OF(Tier, BaseBookItem, difficulty, lootNPC, lootNPCBoss)
  };

  struct Level {
    int id = 0;
    int64_t points = 0;
    RawList<GameModifierData> lstModifier;
    MEMBERS(Level, id, points, lstModifier)
  };

  struct LevelPool {
    RawText link;
    // The link belongs to the pool and not to a level, so levels are found in two steps: the pool
    // by its link, then the level inside it.
    RawList<Level> lstLevel;
    MEMBERS(LevelPool, link, lstLevel)
  };

  struct Path {
    RawText points;
    MEMBERS(Path, points)
  };

  struct Node : BaseBookItem {
    int points = 0;
    // Nodes name each other in requiredNodes and unlockNodes as text, so the graph between them
    // has to be resolved by the reader, and a name may match no node.
    RawText position, asset, assetOffset, hidden, requiredNodes, unlockNodes, dungeons;
    RawList<RawItem> lstReward;
    RawList<Path> lstPath;
    MEMBERS_OF(Node, BaseBookItem, points, position, asset, assetOffset, hidden, requiredNodes, unlockNodes,
               dungeons, (lstReward, "rewards/item"), (lstPath, "paths/path"))
  };

  struct Zone : BaseBookItem {
    RawText asset;
    RawList<Node> lstNode;
    MEMBERS_OF(Zone, BaseBookItem, asset, (lstNode, "nodes/node"))
  };

  RawList<Bonus> bonuses;
  RawList<Event> events;
  RawList<Tier> tiers;
  RawList<Zone> zones;
  RawList<LevelPool> levelPools;
  RawText encounters;
  MEMBERS(BaseEventBookData, (bonuses, "bonuses/bonus"), (events, "events/event"), (tiers, "tiers/tier"),
          (zones, "zones/zone"), (levelPools, "levelPools/pool"), (encounters, "encounters/links"))
};

}  // namespace stelmaran
