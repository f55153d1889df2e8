#pragma once
#include "character/model/teams/TeamRules.h"
#include "data/DateRef.h"
#include "events/model/EventTiers.h"

namespace stelmaran {

class CurrencyBonusRef;
class GvEZoneRef;
class MusicRef;

// One dated run of a mode: a season of PvP, a week of the Rift, a fishing contest.
class EventRef : public BaseRef {
 public:
  enum : int {
    EVENT_TYPE_NONE,
    EVENT_TYPE_PVP,
    EVENT_TYPE_RIFT,
    EVENT_TYPE_GAUNTLET,
    EVENT_TYPE_GVG,
    EVENT_TYPE_INVASION,
    EVENT_TYPE_FISHING,
    EVENT_TYPE_GVE
  };
  enum : int { EVENT_RANK_TYPE_HIGHEST, EVENT_RANK_TYPE_POINTS };
  static constexpr int MAX_EVENTS_HISTORY = 2;
  static constexpr std::string_view EVENT_REWARD_BOOK = "EventRewardBook";
  using Record = BaseEventBookData::Event;

  EventRef(int eventType, const Record& raw);
  static std::string getEventTypeName(int eventType);
  static std::string getEventTypeNameShort(int eventType);

  // ---- The way in
  int GetCurrency() const { return cost; }  // of one attempt
  int GetCurrencyCost(const CurrencyBonusRef* bonus) const;
  int getCurrencyID() const;
  int getTeamType() const;

  // ---- An event ranks by the best single result or by points; the other value is shown beside it.
  static int GetEventRankType(std::string_view name);
  static std::string GetEventRankTypeName(int rankType, int eventType);
  int GetCurrentValue(int highest, int points) const {
    return rankType == EVENT_RANK_TYPE_POINTS ? points : highest;
  }
  int GetAltValue(int highest, int points) const { return GetCurrentValue(points, highest); }
  std::string GetCurrentRankTypeName() const { return GetEventRankTypeName(rankType, eventType); }
  std::string GetAltTypeName() const { return GetEventRankTypeName(1 - rankType, eventType); }

  // ---- Rewards. The segment is a zone or a tier; plain tables ignore it.
  bool hasSegmentedRewards() const { return std::holds_alternative<SegmentedRewards>(rankRewards); }
  std::optional<EventRewards> getRankRewards(int segment) const { return TableOf(rankRewards, segment); }
  std::optional<EventRewards> getPointRewards(int segment) const { return TableOf(pointRewards, segment); }
  static ItemData::List condenseItems(const ItemData::List& stacks);  // one stack of each item

  int eventType, rankType;
  float divider;  // of its values, where they are shown; never 0
  DateRef dateRef;
  TeamRules teamRules;
  std::optional<EventRewards> guildRankRewards, guildPointRewards;
  std::vector<InvasionEventTierRef> tierRewards;
  const GvEZoneRef* zoneRef = nullptr;
  std::string battleBGURL;
  const MusicRef* battleMusic;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool hasRankRewards() const { return !std::holds_alternative<std::monostate>(rankRewards); }
  bool hasPointsRewards() const { return !std::holds_alternative<std::monostate>(pointRewards); }
  ItemData::List getRewardItems(int segment, int rank, int points) const;

 private:
  using Rewards = std::variant<std::monostate, EventRewards, SegmentedRewards>;
  static std::optional<EventRewards> TableOf(const Rewards& rewards, int segment);
  void ReadRewards(const Record& raw);

  int cost;
  Rewards rankRewards, pointRewards;
};

// Most modes add nothing but their number.
template <int type>
class EventOfMode : public EventRef {
 public:
  explicit EventOfMode(const Record& raw) : EventRef(type, raw) {}
};
using PvPEventRef = EventOfMode<EventRef::EVENT_TYPE_PVP>;
using RiftEventRef = EventOfMode<EventRef::EVENT_TYPE_RIFT>;
using GauntletEventRef = EventOfMode<EventRef::EVENT_TYPE_GAUNTLET>;
using GvGEventRef = EventOfMode<EventRef::EVENT_TYPE_GVG>;
using FishingEventRef = EventOfMode<EventRef::EVENT_TYPE_FISHING>;
using GvEEventRef = EventOfMode<EventRef::EVENT_TYPE_GVE>;

// The points of all players climb a bar: of tiers, or with segmented rewards of levels.
class InvasionEventRef : public EventRef {
 public:
  explicit InvasionEventRef(const Record& raw);

  // The highest that so many points have reached.
  const InvasionEventTierRef* GetTierRef(int64_t points) const;
  const InvasionEventTierRef* GetFirstTierRef() const { return GetTierRef(0); }
  const InvasionEventTierRef* GetLastTierRef() const { return GetTierRef(INT64_MAX); }
  const InvasionEventLevelRef* GetLevelRef(int64_t points) const;
  const InvasionEventLevelRef* GetFirstLevelRef() const { return GetLevelRef(0); }
  const InvasionEventLevelRef* GetLastLevelRef() const { return GetLevelRef(INT64_MAX); }

  std::span<const InvasionEventLevelRef> levels;
};

}  // namespace stelmaran
