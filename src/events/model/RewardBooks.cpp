/*
 * Turns the reward records of two books into tables that are found by link. Each Init first
 * indexes the book's item pools, then builds rewards that copy item stacks out of them, so the
 * pools are needed only while loading. Segmented rewards add their rows to a table that the caller
 * passes to AddRows, picked by a zone or a tier. Guild rewards are finished tables and are handed
 * out as they are.
 */
#include "events/model/RewardBooks.h"

#include "core/Util.h"
#include "data/Catalogue.h"
#include "data/records/RewardBookData.h"
#include "items/model/ItemBook.h"

namespace stelmaran {

namespace {

// Segmented rewards and pools are both stored under this lower-case key, so a lookup has to lower
// its link in the same way or it finds nothing.
std::string RewardKey(RawText link) { return Util::ToLower(link.value_or("")); }

// The pools of a book, which only its own rewards need.
class SegmentedPools {
 public:
  explicit SegmentedPools(const RawList<RewardBookData::Pool>& records) {
    // Only pointers to the records are kept, so they must outlive this object. When two pools
    // share a link, the first one stays, as try_emplace doesn't overwrite.
    for (const auto& raw : records) pools.try_emplace(RewardKey(raw.link), &raw);
  }
  // So many of each item in that pool.
  void AddTo(ItemData::List& stacks, RawText link, int qty) const {
    // The quantity goes to each item and isn't shared out: a pool of three known items with qty 2
    // gives three stacks of 2. An unknown pool adds nothing, and an item that ItemBook doesn't
    // know is left out.
    auto pool = pools.find(RewardKey(link));
    if (pool == pools.end()) return;
    for (const auto& raw : pool->second->lstItem)
      if (auto* item = ItemBook::Lookup(raw.id, raw.type)) stacks.emplace_back(item, qty);
  }

 private:
  std::map<std::string, const RewardBookData::Pool*> pools;
};

// The ranks of this book may have a bound that is written but empty: it counts as absent.
RawText Bound(RawText text) { return text == "" ? RawText() : text; }

class RewardByZone : public SegmentedRewardRef {
 public:
  RewardByZone(const RewardBookData::Reward& raw, const SegmentedPools& pools) {
    for (const auto& rank : raw.lstRank) {
      EventRewards byZone;
      for (const auto& band : rank.lstZoneCompleted) {
        // The row goes in before its items, and the pools then fill it through back(). A band
        // whose pools give nothing still has its row, with no items.
        byZone.rewards.push_back({{band.min, band.max}});
        for (const auto& pool : band.lstPool) pools.AddTo(byZone.rewards.back().items, pool.link, pool.qty);
      }
      ranks.emplace_back(EventRange::Read(Bound(rank.min), Bound(rank.max)), std::move(byZone));
    }
  }
  void AddRows(int zone, EventRewards& table) const override {
    // The outer ranges are ranks and the inner ones zones, so the zone picks one band within each
    // rank. With ranks 1 and 2-10, each split into zones 1-3 and 4-6, zone 5 gives two rows, for 1
    // and for 2-10, both with the items of 4-6. A rank without a band for the zone adds no row.
    for (const auto& [range, byZone] : ranks)
      if (auto* band = byZone.getRewardRef(zone)) table.Merge({range, band->items});
  }

 private:
  std::vector<std::pair<EventRange, EventRewards>> ranks;
};

class RewardByTier : public SegmentedRewardRef {
 public:
  RewardByTier(const EventRewardBookData::EventReward& raw, const SegmentedPools& pools) {
    for (const auto& tier : raw.lstTier) {
      EventRewards byRank;
      for (const auto& rank : tier.lstRanks) {
        byRank.rewards.push_back({EventRange::Read(rank.min, rank.max)});
        // A pool that states no quantity gives one of each item.
        for (const auto& pool : rank.lstPools)
          pools.AddTo(byRank.rewards.back().items, pool.link, pool.qty ? Util::ParseInt(*pool.qty) : 1);
      }
      tiers.emplace_back(EventRange::Read(tier.min, tier.max), std::move(byRank));
    }
  }
  void AddRows(int tier, EventRewards& table) const override {
    // Here the tier is the outer choice: the first range that holds it supplies its whole table of
    // ranks, and later ranges that overlap it aren't looked at. Without a match the table stays as
    // it was.
    auto found = std::ranges::find_if(tiers, [tier](auto& entry) { return entry.first.Holds(tier); });
    if (found == tiers.end()) return;
    for (const auto& row : found->second.rewards) table.Merge(row);
  }

 private:
  std::vector<std::pair<EventRange, EventRewards>> tiers;
};

Catalogue<RewardByZone, std::string> rewardsByZone;
Catalogue<RewardByTier, std::string> rewardsByTier;
Catalogue<EventRewards, std::string> guildRewards;

EventRewards ReadGuildRewards(const EventRewardBookData::EventReward& raw) {
  auto table = EventRewards::FromRecords(raw.ranks);
  // With two rows of ranks and three of points, the ranks end up at 0 and 1 and the points at 2 to
  // 4.
  std::ranges::move(EventRewards::FromRecords(raw.points).rewards, std::back_inserter(table.rewards));
  return table;
}

}  // namespace

void RewardBook::Clear() { rewardsByZone.clear(); }

engine::Routine RewardBook::Init(XMLBook::Progress onUpdatedProgress) {
  const auto& book = *XMLBook::instance().rewardBook;
  SegmentedPools pools(book.lstPool);
  Clear();
  for (const auto& raw : book.lstReward) rewardsByZone.Add(RewardKey(raw.link), raw, pools);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const SegmentedRewardRef* RewardBook::GetSegmentedRewardByLink(std::string_view link) {
  return rewardsByZone.Find(Util::ToLower(link));
}

void EventRewardBook::Clear() {
  rewardsByTier.clear();
  guildRewards.clear();
}

engine::Routine EventRewardBook::Init(XMLBook::Progress onUpdatedProgress) {
  const auto& book = *XMLBook::instance().eventRewardBook;
  SegmentedPools pools(book.lstPool);
  Clear();
  for (const auto& raw : book.lstReward) {
    // Having no tiers is what marks a guild's reward. Its link is stored in its own letter case,
    // unlike the tiered ones, and LookupGuildReward searches for it unchanged.
    if (raw.lstTier.empty())
      guildRewards.Add(std::string(raw.link.value_or("")), ReadGuildRewards(raw));
    else
      rewardsByTier.Add(RewardKey(raw.link), raw, pools);
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const SegmentedRewardRef* EventRewardBook::GetSegmentedRewardByLink(std::string_view link) {
  return rewardsByTier.Find(Util::ToLower(link));
}
const EventRewards* EventRewardBook::LookupGuildReward(std::string_view link) {
  return guildRewards.Find(link);
}

}  // namespace stelmaran
