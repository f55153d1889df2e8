/*
 * Keeps in one constexpr table the values and functions in which the event modes differ, so that
 * callers take a row and go through its pointers instead of branching on the type. Templates turn
 * each mode's request class and book into plain function pointers, and an optional ability that a
 * class lacks stays null. A row is found by its event, battle or dungeon type. The rows never
 * change: what does change lives in the singletons and the playing hero that they reach, as when a
 * loot reply is credited to him.
 */
#include "events/model/EventMode.h"

#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "character/model/teams/Teams.h"
#include "core/analytics/PembroltAnalytics.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/model/DungeonRef.h"
#include "events/model/EventBooks.h"
#include "items/model/ItemAnalytics.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/areas/EventDALC.h"

namespace stelmaran {

namespace {

// The lambdas capture nothing, so they convert to the plain function pointers of Requests and the
// result can be a constant. Each one asks for Area::instance() only when it is called, so building
// the table touches no request object.
template <class Area>
constexpr EventMode::Requests RequestsOf() {
  using Team = const std::vector<TeammateData>&;
  // These seven values have no field names and fill Requests from its top, so their order must
  // stay that of its declaration. The three loot and stats ids are all ints, and a swap among them
  // would still compile.
  EventMode::Requests requests{[]() -> BaseDALC& { return Area::instance(); },
                               Area::EVENT_STATS,
                               Area::EVENT_LOOT_CHECK,
                               Area::EVENT_LOOT_ITEMS,
                               [](int eventID) { return Area::instance().doEventStats(eventID); },
                               [] { return Area::instance().doEventLootCheck(); },
                               [](int eventID) { return Area::instance().doEventLootItems(eventID); }};
  // The requires expression only checks that such a call would compile; 1 and -1 stand for any
  // ints and nothing is sent. For an area without a matching doEventEnter the pointer stays null.
  if constexpr (requires(Area area, Team team) { area.doEventEnter(1, -1, team); })
    requests.doEventEnter = [](int difficulty, int bonusID, Team team) {
      return Area::instance().doEventEnter(difficulty, bonusID, team);
    };
  // Fleeing decides for battles too: an area with doEventFlee must also have EVENT_BATTLE and
  // doEventBattle, or the table won't compile. Otherwise battle stays -1 and both pointers null.
  if constexpr (requires(Area area) { area.doEventFlee(); }) {
    requests.battle = Area::EVENT_BATTLE;
    requests.doEventBattle = [](int charID, Team team) {
      return Area::instance().doEventBattle(charID, team);
    };
    requests.doEventFlee = [] { return Area::instance().doEventFlee(); };
  }
  return requests;
}

// Their ids count from 0; one beyond their number isn't offered.
template <class Book>
std::vector<const CurrencyBonusRef*> BonusesOf() {
  std::vector<const CurrencyBonusRef*> offered;
  // An id without a bonus is skipped, so a place in the list isn't an id: if of ids 0 to 2 the
  // book lacks 1, the bonus with id 2 stands at index 1.
  for (int id = 0; id < Book::sizeBonuses(); ++id)
    if (auto* bonus = Book::LookupBonus(id)) offered.push_back(bonus);
  return offered;
}

// BonusesOf is instantiated for every book in the table, so even the one for fishing, whose row
// has no bonus choice, must offer sizeBonuses and LookupBonus.
template <class Book>
constexpr EventMode::Book BookOf() {
  EventMode::Book book{Book::Init, Book::Clear, Book::events, BonusesOf<Book>};
  // A book with GetDifficultyTier must bring the limited lookup as well. For others both pointers
  // stay null, and callers have to test them before use.
  if constexpr (requires { Book::GetDifficultyTier(1); }) {
    book.GetDifficultyTier = Book::GetDifficultyTier;
    book.getDifficultyTierLimitedByCharTier = Book::getDifficultyTierLimitedByCharTier;
  }
  return book;
}

using Terms = AnalyticsTerms;
using Saved = PersistentPlayerData;

// Designated initializers must follow the order in which EventMode declares its fields. A field
// that a row leaves out takes its default: fishing thus has currency, team, battle and dungeon
// type 0 and null accessors for bonus and difficulty. A new event type needs a row here before Of
// or the constructor of EventRef can work with it.
constexpr EventMode eventModes[] = {
    {.eventType = EventRef::EVENT_TYPE_PVP,
     .name = "pvp",
     .requests = RequestsOf<PvPDALC>(),
     .book = BookOf<PvPEventBook>(),
     .loot = {&CharacterRecord::pvpEventLootID, Keys::PVP_EVENT_LOOT_ID, Terms::ECONOMY_TYPE_PVP_EVENT_REWARD,
              Terms::ECONOMY_CONTEXT_PVP_EVENT},
     .currency = CurrencyRef::CURRENCY_TICKETS,
     .teamType = TeamData::TYPE_PVP,
     .battleType = BattleRecord::TYPE_PVP_EVENT,
     .bonus = {&Saved::GetPvPEventBonus, &Saved::SetPvPEventBonus}},
    {.eventType = EventRef::EVENT_TYPE_RIFT,
     .name = "rift",
     .requests = RequestsOf<RiftDALC>(),
     .book = BookOf<RiftEventBook>(),
     .loot = {&CharacterRecord::riftEventLootID, Keys::RIFT_EVENT_LOOT_ID,
              Terms::ECONOMY_TYPE_RIFT_EVENT_REWARD, Terms::ECONOMY_CONTEXT_RIFT_EVENT},
     .currency = CurrencyRef::CURRENCY_TOKENS,
     .teamType = TeamData::TYPE_RIFT,
     .battleType = BattleRecord::TYPE_RIFT_EVENT,
     .dungeonType = DungeonRef::TYPE_RIFT,
     .bonus = {&Saved::GetRiftEventBonus, &Saved::SetRiftEventBonus},
     .difficulty = {&Saved::GetRiftEventDifficulty, &Saved::SetRiftEventDifficulty},
     .preferredDifficulty = Difficulties::LikeCampaignOnceItIsAhead},
    {.eventType = EventRef::EVENT_TYPE_GAUNTLET,
     .name = "gauntlet",
     .requests = RequestsOf<GauntletDALC>(),
     .book = BookOf<GauntletEventBook>(),
     .loot = {&CharacterRecord::gauntletEventLootID, Keys::GAUNTLET_EVENT_LOOT_ID,
              Terms::ECONOMY_TYPE_GAUNTLET_EVENT_REWARD, Terms::ECONOMY_CONTEXT_GAUNTLET_EVENT},
     .currency = CurrencyRef::CURRENCY_TOKENS,
     .teamType = TeamData::TYPE_GAUNTLET,
     .battleType = BattleRecord::TYPE_GAUNTLET_EVENT,
     .bonus = {&Saved::GetGauntletEventBonus, &Saved::SetGauntletEventBonus},
     .difficulty = {&Saved::GetGauntletEventDifficulty, &Saved::SetGauntletEventDifficulty}},
    {.eventType = EventRef::EVENT_TYPE_GVG,
     .name = "gvg",
     .requests = RequestsOf<GvGDALC>(),
     .book = BookOf<GvGEventBook>(),
     .loot = {&CharacterRecord::gvgEventLootID, Keys::GVG_EVENT_LOOT_ID, Terms::ECONOMY_TYPE_GVG_EVENT_REWARD,
              Terms::ECONOMY_CONTEXT_GVG_EVENT},
     .currency = CurrencyRef::CURRENCY_BADGES,
     .teamType = TeamData::TYPE_GVG,
     .battleType = BattleRecord::TYPE_GVG_EVENT,
     .bonus = {&Saved::GetGvGEventBonus, &Saved::SetGvGEventBonus},
     .counts = {.guild = true}},
    {.eventType = EventRef::EVENT_TYPE_INVASION,
     .name = "invasion",
     .requests = RequestsOf<InvasionDALC>(),
     .book = BookOf<InvasionEventBook>(),
     .loot = {&CharacterRecord::invasionEventLootID, Keys::INVASION_EVENT_LOOT_ID,
              Terms::ECONOMY_TYPE_INVASION_EVENT_REWARD, Terms::ECONOMY_CONTEXT_INVASION_EVENT},
     .currency = CurrencyRef::CURRENCY_BADGES,
     .teamType = TeamData::TYPE_INVASION,
     .battleType = BattleRecord::TYPE_INVASION_EVENT,
     .bonus = {&Saved::GetInvasionEventBonus, &Saved::SetInvasionEventBonus},
     .difficulty = {&Saved::GetInvasionEventDifficulty, &Saved::SetInvasionEventDifficulty},
     .preferredDifficulty = Difficulties::HighestOpen,
     .counts = {.community = true}},
    {.eventType = EventRef::EVENT_TYPE_FISHING,
     .name = "fishing",
     .requests = RequestsOf<FishingDALC>(),
     .book = BookOf<FishingEventBook>(),
     .loot = {&CharacterRecord::fishingEventLootID, Keys::FISHING_EVENT_LOOT_ID,
              Terms::ECONOMY_TYPE_FISHING_EVENT_REWARD, Terms::ECONOMY_CONTEXT_FISHING_EVENT},
     .counts = {.startZone = false, .highest = true}},
    {.eventType = EventRef::EVENT_TYPE_GVE,
     .name = "gve",
     .requests = RequestsOf<GvEDALC>(),
     .book = BookOf<GvEEventBook>(),
     .loot = {&CharacterRecord::gveEventLootID, Keys::GVE_EVENT_LOOT_ID, Terms::ECONOMY_TYPE_GVE_EVENT_REWARD,
              Terms::ECONOMY_CONTEXT_GVE_EVENT},
     .currency = CurrencyRef::CURRENCY_BADGES,
     .teamType = TeamData::TYPE_GVE,
     .battleType = BattleRecord::TYPE_GVE_EVENT,
     .dungeonType = DungeonRef::TYPE_GVE,
     .bonus = {&Saved::GetGvEEventBonus, &Saved::SetGvEEventBonus},
     .difficulty = {&Saved::GetGvEEventDifficulty, &Saved::SetGvEEventDifficulty},
     .counts = {.guild = true}},
};

}  // namespace

// The span views the static table, so it and pointers to its rows stay valid as long as the
// program runs.
std::span<const EventMode> EventMode::All() { return eventModes; }

// The column is a pointer to an int member, so one search serves eventType, battleType and
// dungeonType alike.
const EventMode* EventMode::Find(int EventMode::* column, int type) {
  // Type 0 must match nothing, because 0 also marks a column that a row leaves out. Without that
  // test, a search for dungeonType 0 would return the PvP row, the first without a dungeon.
  for (const EventMode& mode : eventModes)
    if (type != 0 && mode.*column == type) return &mode;
  return nullptr;
}

// The type must have a row, as the result of Find is dereferenced unchecked. EVENT_TYPE_NONE has
// none; where a type may be unknown, use Find and test for null.
const EventMode& EventMode::Of(int eventType) { return *Find(&EventMode::eventType, eventType); }

const EventRef* EventMode::GetCurrentEventRef() const { return EventBook::GetCurrentEventRef(book.events()); }
const EventRef* EventMode::GetNextEventRef() const { return EventBook::GetNextEventRef(book.events()); }

// Both accessors are null where a mode lacks the choice, as with difficulty in PvP, so test getter
// or setter before calling through them.
int EventMode::Choice::Get() const { return (PersistentPlayerData::instance().*getter)(); }
void EventMode::Choice::Set(int value) const { (PersistentPlayerData::instance().*setter)(value); }

// An error outweighs an event id in the same reply: both together still give -1, which pending
// reads as no loot waiting.
int EventMode::Loot::Waiting(const ServerObject& reply) {
  return reply.Has(Keys::EVENT_ID) && !reply.Has(Keys::ERROR_CODE) ? reply.GetInt(Keys::EVENT_ID) : -1;
}

void EventMode::Loot::Credit(const ServerObject& reply) const {
  if (!Character::Playing()) return;
  // This comes before the check for items, so a reply that brings none still replaces the old
  // claim, and an error sets it to -1.
  Character::Playing()->*pending = Waiting(reply);
  auto items = ItemData::listFromServerObject(reply);
  if (items.empty()) return;
  Character::Playing()->addItems(items);
  // The empty first list says that the hero gave nothing for these items, and the type and context
  // come from the mode's own row.
  PembroltAnalytics::checkEconomyTransaction(
      {.type = transaction, .context = context, .currencyType = AnalyticsTerms::CURRENCY_TYPE_EARNED},
      Traded({}, items), reply);
}

}  // namespace stelmaran
