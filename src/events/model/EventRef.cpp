/*
 * Turns the raw record of an event into the object that the game asks for costs, rank types and
 * rewards. The constructor settles what the record leaves open, with the mode's row in EventMode
 * deciding which currency counts. Player rewards are held as a plain table, as segmented links or
 * as nothing, and one private lookup hides that difference from callers. Guild tables are kept
 * apart from these. Invasions add a bar that all players climb, read from tiers or, with segmented
 * rewards, from levels.
 */
#include "events/model/EventRef.h"

#include "audio/MusicBook.h"
#include "character/model/teams/Teams.h"
#include "companions/model/FamiliarBook.h"
#include "core/D.h"
#include "core/Util.h"
#include "core/util/Saturating.h"
#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/model/EventBooks.h"
#include "events/model/EventMode.h"
#include "events/model/RewardBooks.h"
#include "items/model/goods/CurrencyBonusRef.h"
#include "items/model/goods/CurrencyBook.h"

namespace stelmaran {

namespace {

// The mode's currency picks the field of the record, and a price below 1 is raised to 1: a Rift
// record with 0 tokens costs 1. A mode without one of these currencies, such as fishing, gets -1.
int EntryCost(int eventType, const EventRef::Record& raw) {
  switch (EventMode::Of(eventType).currency) {
    case CurrencyRef::CURRENCY_TICKETS:
      return std::max(raw.tickets, 1);
    case CurrencyRef::CURRENCY_TOKENS:
      return std::max(raw.tokens, 1);
    case CurrencyRef::CURRENCY_BADGES:
      return std::max(raw.badges, 1);
    default:
      return -1;
  }
}

// A table of the reward book goes before the event's own rows.
std::optional<EventRewards> GuildTable(const RawList<BaseEventBookData::Reward>* rows, RawText pool) {
  // A pool name that the book doesn't know falls through to the event's own rows.
  if (auto* table = pool ? EventRewardBook::LookupGuildReward(*pool) : nullptr) return *table;
  // An empty list counts like a missing one, so the caller gets no table rather than one without
  // rows.
  if (rows && !rows->empty()) return EventRewards::FromRecords(*rows);
  return {};
}

// The steps may come in any order, as each is compared with the best so far. With steps at 500, 0
// and 100, 250 points give the one at 100. Among equal steps the first stays, and null means that
// none is reached or there are none.
template <class Step, class Points>
const Step* HighestReached(std::span<const Step> steps, Points points) {
  const Step* highest = nullptr;
  for (const auto& step : steps)
    if (step.points <= points && (!highest || step.points > highest->points)) highest = &step;
  return highest;
}

// Only the fishing book may write it in any case.
int RankTypeOf(int eventType, const EventRef::Record& raw) {
  std::string name(raw.type.value_or("highest"));
  // Other modes compare the word exactly as written: "Points" ranks a Rift event by the highest
  // result but a fishing event by points.
  if (eventType != EventRef::EVENT_TYPE_FISHING) return EventRef::GetEventRankType(name);
  name = Util::ToLower(name);
  // An unknown word is only logged; GetEventRankType then takes it as the highest result, which
  // for fishing is the weight.
  if (name != "highest" && name != "points")
    D::LogError(fmt::format("Fishing event {} ranks by \"{}\"; it will rank by weight", raw.id, name));
  return EventRef::GetEventRankType(name);
}

}  // namespace

// The event type must have a row in EventMode, since EntryCost looks it up. A divider of 0 becomes
// 1, so that shown values can be divided by it without a check.
EventRef::EventRef(int eventType, const Record& raw)
    : BaseRef(raw.id),
      eventType(eventType),
      rankType(RankTypeOf(eventType, raw)),
      divider(raw.divider == 0 ? 1 : raw.divider),
      dateRef(raw.startDate, raw.endDate),
      teamRules(TeamRules::FromRecord(raw)),
      tierRewards(raw.lstTier.begin(), raw.lstTier.end()),
      battleBGURL(raw.battleBG.value_or("")),
      battleMusic(MusicBook::Lookup(raw.battleMusic.value_or("battle"))),
      cost(EntryCost(eventType, raw)) {
  LoadDetails(raw);
  teamRules.setModifiers(
      Util::GetFloatFromStringProperty(raw.familiarMult, 1),
      RarityBook::LookupLinks(Util::GetStringArrayFromStringProperty(raw.familiarRarities)),
      FamiliarBook::LookupIDs(Util::GetIntListFromStringProperty(raw.familiarsAdded)));
  ReadRewards(raw);
  if (eventType == EVENT_TYPE_GVE) zoneRef = GvEEventBook::LookupZone(raw.zoneID);
}

// The event's own rows win over segmented links. If the record has neither, or names a book other
// than EVENT_REWARD_BOOK, both player tables stay unset and their getters return nothing.
void EventRef::ReadRewards(const Record& raw) {
  if (raw.rewards) {
    rankRewards = EventRewards::FromRecords(raw.rewards->ranks);
    pointRewards = EventRewards::FromRecords(raw.rewards->points);
  } else if (raw.segmented && (!raw.book || raw.book == EVENT_REWARD_BOOK)) {
    // A record that names its book is resolved in EventRewardBook; one that names none uses
    // RewardBook.
    auto find = raw.book ? EventRewardBook::GetSegmentedRewardByLink : RewardBook::GetSegmentedRewardByLink;
    rankRewards = SegmentedRewards(raw.segmented->ranksReward.value_or(""), find);
    pointRewards = SegmentedRewards(raw.segmented->pointsReward.value_or(""), find);
  }
  // Guild tables are worked out whichever way the player rewards were read, as they depend on
  // other fields of the record.
  auto pools = raw.notSegmented ? *raw.notSegmented : BaseEventBookData::Segmented();
  guildRankRewards = GuildTable(raw.guildRewards ? &raw.guildRewards->ranks : nullptr, pools.ranksReward);
  guildPointRewards = GuildTable(raw.guildRewards ? &raw.guildRewards->points : nullptr, pools.pointsReward);
}

std::string EventRef::getEventTypeName(int eventType) {
  return Language::GetString(fmt::format("event_type_{}_name", eventType));
}
std::string EventRef::getEventTypeNameShort(int eventType) {
  return Language::GetString(fmt::format("event_type_{}_short_name", eventType));
}

// Without a bonus the plain price holds; at a cost of 3, a multiplier of 5 makes it 15.
int EventRef::GetCurrencyCost(const CurrencyBonusRef* bonus) const {
  return bonus ? cost * bonus->multiplier : cost;
}

// What the choice of an opponent costs in words. The price of an entry is in the mode's own currency
// (EventMode::currency), which in an invasion and an expedition is another one.
int EventRef::getCurrencyID() const {
  if (eventType == EVENT_TYPE_PVP) return CurrencyRef::CURRENCY_TICKETS;
  return eventType == EVENT_TYPE_GVG ? CurrencyRef::CURRENCY_BADGES : CurrencyRef::CURRENCY_TOKENS;
}

// Only PvP and GvG name a team here. The others give TYPE_NONE even if their row in EventMode has
// a team type, as the Rift's does.
int EventRef::getTeamType() const {
  if (eventType == EVENT_TYPE_PVP) return TeamData::TYPE_PVP;
  return eventType == EVENT_TYPE_GVG ? TeamData::TYPE_GVG : TeamData::TYPE_NONE;
}

int EventRef::GetEventRankType(std::string_view name) {
  return name == "points" ? EVENT_RANK_TYPE_POINTS : EVENT_RANK_TYPE_HIGHEST;
}

// GetAltTypeName passes 1 - rankType, so the two rank types must keep the values 0 and 1.
std::string EventRef::GetEventRankTypeName(int rankType, int eventType) {
  if (rankType == EVENT_RANK_TYPE_POINTS) return Language::GetString(LanguageLink::UI_POINTS);
  return Language::GetString(eventType == EVENT_TYPE_FISHING ? LanguageLink::UI_WEIGHT
                                                             : LanguageLink::UI_HIGHEST);
}

// A plain table is copied whatever the segment is. A segmented one is put together anew at each
// call, so a caller who needs several rows should keep the result.
std::optional<EventRewards> EventRef::TableOf(const Rewards& rewards, int segment) {
  if (auto* plain = std::get_if<EventRewards>(&rewards)) return *plain;
  if (auto* segmented = std::get_if<SegmentedRewards>(&rewards)) return segmented->GetEventRewards(segment);
  return {};
}

// Takes at most one row from each table, the one whose range holds the value, and joins equal
// items across both. The range of the collecting row isn't used.
ItemData::List EventRef::getRewardItems(int segment, int rank, int points) const {
  EventRewardRef earned;
  for (const auto& [table, value] :
       {std::pair{getRankRewards(segment), rank}, {getPointRewards(segment), points}})
    if (auto* row = table ? table->getRewardRef(value) : nullptr) earned.AddItems(row->items);
  return condenseItems(earned.items);
}

// Stacks of 3 A, 1 B and 2 A become 5 A and 1 B, in the order in which the items first appear.
// Stacks without an item are dropped, since the comparison goes through their item.
ItemData::List EventRef::condenseItems(const ItemData::List& stacks) {
  ItemData::List condensed;
  for (const auto& stack : stacks) {
    if (!stack.itemRef()) continue;
    auto same =
        std::ranges::find_if(condensed, [&](auto& held) { return held.itemRef()->Equals(stack.itemRef()); });
    if (same == condensed.end())
      condensed.push_back(stack.copy());
    else
      same->setQty(Util::Sum(same->qty(), stack.qty()));
  }
  return condensed;
}

// The base constructor has read the rewards by now, so it is known whether they are segmented. The
// levels only view the pool's own vector, so the pool must outlive this event and keep its levels
// in place.
InvasionEventRef::InvasionEventRef(const Record& raw) : EventRef(EVENT_TYPE_INVASION, raw) {
  if (!hasSegmentedRewards()) return;
  if (auto* pool = InvasionEventBook::LookupPool(raw.levels.value_or(""))) levels = pool->levels;
}

// The points become a float like those of the tiers. Above 16777216 a float can't hold every whole
// number, so 16777217 counts as 16777216.
const InvasionEventTierRef* InvasionEventRef::GetTierRef(int64_t points) const {
  return hasSegmentedRewards() ? nullptr : HighestReached(std::span(tierRewards), float(points));
}
// Levels compare as 64-bit integers, without that rounding. An event without levels gives null.
const InvasionEventLevelRef* InvasionEventRef::GetLevelRef(int64_t points) const {
  return HighestReached(levels, points);
}

}  // namespace stelmaran
