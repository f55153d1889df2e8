#pragma once
#include <climits>

#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "events/model/EventRef.h"
#include "events/model/GvEZoneRef.h"
#include "items/model/goods/CurrencyBonusRef.h"

namespace stelmaran {

// The calendar over the events of any mode, by the server's clock. Among equals the first of the list counts.
class EventBook {
 public:
  // The books of all modes.
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();

  using Events = std::vector<const EventRef*>;
  static Events GetEvents(int eventType);

  static const EventRef* GetCurrentEventRef(const Events& events);
  static const EventRef* GetNextEventRef(const Events& events);
  static const EventRef* GetPreviousEventRef(const Events& events);  // that started last; it may still run
  static const EventRef* GetEventRefByID(const Events& events, int id);
  // Those that have started, the newest first.
  static Events GetSortedEvents(Events events);
  static Events GetSortedEvents(int eventType, size_t count = SIZE_MAX);
};

// The events of one mode, and the dearer ways into them.
template <class Event>
class ModeEventBook {
 public:
  static const Event* Lookup(int id) { return records.Find(id); }
  static const CurrencyBonusRef* LookupBonus(int id) { return bonuses.Find(id); }
  static int sizeBonuses() { return bonuses.size(); }
  static void Clear() { records.clear(), bonuses.clear(); }
  static EventBook::Events events() {
    EventBook::Events all;
    for (const auto& event : records) all.push_back(&event);
    return all;
  }

  static const Event* GetCurrentEventRef() { return Own(EventBook::GetCurrentEventRef(events())); }
  static const Event* GetNextEventRef() { return Own(EventBook::GetNextEventRef(events())); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static const Event* GetPreviousEventRef() { return Own(EventBook::GetPreviousEventRef(events())); }

 protected:
  static engine::Routine Convert(Book<BaseEventBookData> book, XMLBook::Progress onUpdatedProgress);

 private:
  static const Event* Own(const EventRef* event) { return static_cast<const Event*>(event); }
  static inline Catalogue<Event> records;
  static inline Catalogue<CurrencyBonusRef> bonuses;
};

// Of a mode that is played at a difficulty.
template <class Event>
class TieredEventBook : public ModeEventBook<Event> {
 public:
  // Below every tier, the first.
  static const EventTierRef* GetDifficultyTier(int difficulty) { return TierOf(difficulty, INT_MAX); }
  static const EventTierRef* getDifficultyTierLimitedByCharTier(int difficulty);  // of those open to the hero
  static void Clear() { tiers.clear(), ModeEventBook<Event>::Clear(); }

 protected:
  static engine::Routine Convert(Book<BaseEventBookData> book, XMLBook::Progress onUpdatedProgress);

 private:
  static const EventTierRef* TierOf(int difficulty, int heroTier);
  static inline Catalogue<EventTierRef> tiers;
};
extern template class TieredEventBook<RiftEventRef>;
extern template class TieredEventBook<GauntletEventRef>;

struct PvPEventBook : ModeEventBook<PvPEventRef> {
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};
struct RiftEventBook : TieredEventBook<RiftEventRef> {
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};
struct GauntletEventBook : TieredEventBook<GauntletEventRef> {
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};
struct GvGEventBook : ModeEventBook<GvGEventRef> {
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};
struct InvasionEventBook : ModeEventBook<InvasionEventRef> {
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const InvasionEventPoolRef* LookupPool(std::string_view link);  // in any letter case
};
struct FishingEventBook : ModeEventBook<FishingEventRef> {
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
};
struct GvEEventBook : ModeEventBook<GvEEventRef> {
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const GvEZoneRef* LookupZone(int id);
};

}  // namespace stelmaran
