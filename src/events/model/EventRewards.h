#pragma once
#include <limits>
#include "data/records/BaseEventBookData.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// Ranks, points, tiers or zones, with both ends. An end that a document leaves out is open.
struct EventRange {
  static EventRange Read(RawText min, RawText max);
  bool Holds(int value) const { return min <= value && value <= max; }
  bool operator==(const EventRange&) const = default;

  int min = std::numeric_limits<int>::min(), max = std::numeric_limits<int>::max();
};

// What a range of ranks or points earns.
struct EventRewardRef : EventRange {
  bool operator==(const EventRewardRef& other) const {
    return EventRange::operator==(other) && std::ranges::equal(items, other.items, &ItemData::Equals);
  }
  void AddItems(const ItemData::List& more) { items.insert(items.end(), more.begin(), more.end()); }
  ItemData::List items;
};

// A table of rewards. Where ranges overlap, the earlier row counts.
struct EventRewards {
  static EventRewards FromRecords(const RawList<BaseEventBookData::Reward>& rows);
  const EventRewardRef* getRewardRef(int value) const;
  bool operator==(const EventRewards&) const = default;
  void Merge(const EventRewardRef& row);  // into the row of the same range, else at the end

  std::vector<EventRewardRef> rewards;
};

// Rewards that differ with how far a player has come: by zone or by tier, as their book has it.
class SegmentedRewardRef {
 public:
  virtual ~SegmentedRewardRef() = default;
  virtual void AddRows(int segment, EventRewards& table) const = 0;
};

// The tables that an event makes of several segmented rewards, named by links with commas between.
class SegmentedRewards {
 public:
  using Find = const SegmentedRewardRef* (*)(std::string_view link);
  SegmentedRewards(std::string_view links, Find find);
  EventRewards GetEventRewards(int segment) const;

 private:
  std::vector<const SegmentedRewardRef*> parts;
};

}  // namespace stelmaran
