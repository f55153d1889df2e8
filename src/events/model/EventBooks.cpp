/*
 * Fills the event books of the modes from their documents and answers calendar questions over
 * their events. Each mode's Init hands its document to Convert, which replaces the events and
 * bonuses; modes with tiers, level pools or maps fill those beforehand. The catalogues are static,
 * and the event lists hold pointers into them, so such a list must not be kept across a Clear or a
 * new Init.
 */
#include "events/model/EventBooks.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "events/model/EventMode.h"

namespace stelmaran {

namespace {

Catalogue<InvasionEventPoolRef, std::string> levelPools;
Catalogue<GvEZoneRef> expeditionMaps;

DateRef::Date StartOf(const EventRef* event) { return event->dateRef.startDate; }

const EventRef* FirstEvent(const EventBook::Events& events, auto test) {
  auto found = std::ranges::find_if(events, test);
  return found == events.end() ? nullptr : *found;
}

}  // namespace

// ---- the calendar

EventBook::Events EventBook::GetEvents(int eventType) {
  auto* mode = EventMode::Find(&EventMode::eventType, eventType);
  // An unknown event type gives an empty list, which the calendar methods answer with null or with
  // another empty list.
  return mode ? mode->book.events() : Events();
}

const EventRef* EventBook::GetCurrentEventRef(const Events& events) {
  // The time is taken once, when the test is made, so all events are judged by the same moment.
  return FirstEvent(events, [now = DateRef::Now()](auto* event) { return event->dateRef.getActive(now); });
}

const EventRef* EventBook::GetNextEventRef(const Events& events) {
  Events coming = events;
  // Only events that start later than now are left. GetSortedEvents keeps those that started
  // before now, so one that starts at this very moment is in neither.
  std::erase_if(coming, [now = DateRef::Now()](auto* event) { return StartOf(event) <= now; });
  return coming.empty() ? nullptr : std::ranges::min(coming, {}, StartOf);
}

const EventRef* EventBook::GetPreviousEventRef(const Events& events) {
  Events started = GetSortedEvents(events);
  // The list is sorted with the newest start first, so its front is the one that started last.
  return started.empty() ? nullptr : started.front();
}

const EventRef* EventBook::GetEventRefByID(const Events& events, int id) {
  return FirstEvent(events, [id](auto* event) { return event->id == id; });
}

EventBook::Events EventBook::GetSortedEvents(Events events) {
  std::erase_if(events, [now = DateRef::Now()](auto* event) { return StartOf(event) >= now; });
  // The sort has to be stable: events with the same start keep their order in the list, and
  // GetPreviousEventRef then takes the first of them.
  std::ranges::stable_sort(events, std::greater(), StartOf);
  return events;
}

EventBook::Events EventBook::GetSortedEvents(int eventType, size_t count) {
  Events started = GetSortedEvents(GetEvents(eventType));
  // The smaller size is taken because resize would otherwise add null pointers: asking for 5 when
  // 3 have started gives 3.
  started.resize(std::min(started.size(), count));
  return started;
}

// ---- the books

engine::Routine EventBook::Init(XMLBook::Progress onUpdatedProgress) {
  // The books are filled one after another with an empty callback; the caller's own is passed on
  // once, after the last.
  for (const EventMode& mode : EventMode::All()) co_await mode.book.Init({});
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

void EventBook::Clear() {
  for (const EventMode& mode : EventMode::All()) mode.book.Clear();
}

template <class Event>
engine::Routine ModeEventBook<Event>::Convert(Book<BaseEventBookData> book,
                                              XMLBook::Progress onUpdatedProgress) {
  // Emptied here because several Init methods call Convert without a Clear; otherwise a second
  // Init would add to the old events.
  records.clear();
  for (const auto& raw : book->events) records.Add(raw.id, raw);
  bonuses = CurrencyBonusRef::FromXMLData(book->bonuses);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

template <class Event>
engine::Routine TieredEventBook<Event>::Convert(Book<BaseEventBookData> book,
                                                XMLBook::Progress onUpdatedProgress) {
  tiers.clear();
  // This function only returns the base's routine and is no coroutine itself, so the tiers are
  // filled during the call. The book is moved on only after the loop has read it.
  for (const auto& raw : book->tiers) tiers.Add(raw.id, raw);
  return ModeEventBook<Event>::Convert(std::move(book), std::move(onUpdatedProgress));
}

template <class Event>
const EventTierRef* TieredEventBook<Event>::getDifficultyTierLimitedByCharTier(int difficulty) {
  // Needs a hero in play, as his tier is read without a test.
  return TierOf(difficulty, Character::Playing()->tier());
}

template <class Event>
const EventTierRef* TieredEventBook<Event>::TierOf(int difficulty, int heroTier) {
  const EventTierRef* held = nullptr;
  for (const auto& tier : tiers) {
    if (tier.tierName > heroTier) continue;
    // The first tier open to the hero is held whatever its difficulty, which gives low
    // difficulties an answer. With tiers at 10, 20 and 30, a difficulty of 25 moves from 10 to 20
    // and stops, and 5 stays at 10. This relies on the first open tier being the lowest, since a
    // held tier gives way only to a higher one. If none is open to the hero, the result is null.
    if (!held || (held->difficulty < tier.difficulty && tier.difficulty <= difficulty)) held = &tier;
  }
  return held;
}

// The header declares these two instantiations extern, so other sources link to the ones made
// here, where the member bodies are visible.
template class TieredEventBook<RiftEventRef>;
template class TieredEventBook<GauntletEventRef>;

engine::Routine PvPEventBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().PVPEventBook, std::move(onUpdatedProgress));
}
engine::Routine RiftEventBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().riftEventBook, std::move(onUpdatedProgress));
}
engine::Routine GauntletEventBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().gauntletEventBook, std::move(onUpdatedProgress));
}
engine::Routine GvGEventBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().GVGEventBook, std::move(onUpdatedProgress));
}
engine::Routine FishingEventBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().fishingEventBook, std::move(onUpdatedProgress));
}

void InvasionEventBook::Clear() {
  ModeEventBook::Clear();
  levelPools.clear();
}

engine::Routine InvasionEventBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().invasionEventBook;
  // Convert replaces only events and bonuses, so the level pools have to be emptied here before
  // they are filled again.
  Clear();
  // Links are filed in lower case, and LookupPool lowers its argument in the same way; both sides
  // must agree or a pool isn't found. When Add returns null, that entry's levels are skipped.
  for (const auto& raw : book->levelPools)
    if (auto* pool = levelPools.Add(Util::ToLower(raw.link.value_or(""))))
      for (const auto& level : raw.lstLevel) pool->levels.emplace_back(level);
  return Convert(book, std::move(onUpdatedProgress));
}
const InvasionEventPoolRef* InvasionEventBook::LookupPool(std::string_view link) {
  return levelPools.Find(Util::ToLower(link));
}

void GvEEventBook::Clear() {
  ModeEventBook::Clear();
  expeditionMaps.clear();
}

engine::Routine GvEEventBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().GVEEventBook;
  // As with the invasion's pools, the maps are outside Convert's reach, so this Clear is what
  // removes the old ones.
  Clear();
  for (const auto& raw : book->zones) expeditionMaps.Add(raw.id, raw);
  return Convert(book, std::move(onUpdatedProgress));
}
const GvEZoneRef* GvEEventBook::LookupZone(int id) { return expeditionMaps.Find(id); }

}  // namespace stelmaran
