/*
 * Reads reward rows from records and finds the row that a rank or a number of points earns.
 * Segmented rewards first resolve their links, then let each part add its rows for the asked
 * segment to a fresh table.
 */
#include "events/model/EventRewards.h"

#include "core/D.h"
#include "core/Util.h"
#include "items/model/ItemBook.h"

namespace stelmaran {

// A minimum of 10 without a maximum holds 10 and everything above it.
EventRange EventRange::Read(RawText min, RawText max) {
  EventRange range;
  if (min) range.min = Util::ParseInt(*min);
  if (max) range.max = Util::ParseInt(*max);
  return range;
}

EventRewards EventRewards::FromRecords(const RawList<BaseEventBookData::Reward>& rows) {
  EventRewards table;
  for (const auto& raw : rows) {
    EventRewardRef row{EventRange::Read(raw.min, raw.max)};
    // An item that the book doesn't know is left out, but its row stays, even if empty, and still
    // hides later rows that overlap it.
    for (const auto& stack : raw.lstItem)
      if (auto* item = ItemBook::Lookup(stack.id, stack.type)) row.items.emplace_back(item, stack.qty);
    table.rewards.push_back(std::move(row));
  }
  return table;
}

// The pointer leads into this table's vector, so it is good only while the table lives and gets no
// new rows.
const EventRewardRef* EventRewards::getRewardRef(int value) const {
  auto found = std::ranges::find_if(rewards, [value](auto& row) { return row.Holds(value); });
  return found == rewards.end() ? nullptr : &*found;
}

// The lambda takes the rows as EventRange so that only the ends are compared, not the items. A row
// for 1 to 10 joins another for 1 to 10, while one for 1 to 5 is appended and, being later, loses
// to it.
void EventRewards::Merge(const EventRewardRef& row) {
  auto same = std::ranges::find_if(rewards, [&](const EventRange& range) { return range == row; });
  if (same != rewards.end()) return same->AddItems(row.items);
  rewards.push_back(row);
}

// A link that isn't found is logged and skipped, and the rest still count. The parts aren't owned,
// so what the finder returns must outlive this object.
SegmentedRewards::SegmentedRewards(std::string_view links, Find find) {
  for (const auto& link : Util::Split(links, ',')) {
    if (auto* reward = find(link))
      parts.push_back(reward);
    else
      D::LogWarning(fmt::format("WARNING: Error when getting SegmentedRewardRef for link: {}", link));
  }
}

EventRewards SegmentedRewards::GetEventRewards(int segment) const {
  EventRewards table;
  for (auto* reward : parts) reward->AddRows(segment, table);
  return table;
}

}  // namespace stelmaran
