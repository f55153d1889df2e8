#include "events/model/EventMode.h"

#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "character/model/teams/Teams.h"
#include "core/analytics/PembroltAnalytics.h"
#include "events/model/EventBooks.h"
#include "items/model/ItemAnalytics.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/areas/EventDALC.h"
#include "net/store/PersistentPlayerData.h"

namespace stelmaran {

namespace {

template <class Area>
constexpr EventMode::Requests RequestsOf() {
  return {[]() -> BaseDALC& { return Area::instance(); },
          Area::EVENT_STATS,
          Area::EVENT_LOOT_CHECK,
          Area::EVENT_LOOT_ITEMS,
          [](int eventID) { return Area::instance().doEventStats(eventID); },
          [] { return Area::instance().doEventLootCheck(); },
          [](int eventID) { return Area::instance().doEventLootItems(eventID); }};
}

// Their ids count from 0; one beyond their number isn't offered.
template <class Book>
std::vector<const CurrencyBonusRef*> BonusesOf() {
  std::vector<const CurrencyBonusRef*> offered;
  for (int id = 0; id < Book::sizeBonuses(); ++id)
    if (auto* bonus = Book::LookupBonus(id)) offered.push_back(bonus);
  return offered;
}

using Terms = AnalyticsTerms;
using Saved = PersistentPlayerData;

// clang-format off
const EventMode eventModes[] = {
    {EventRef::EVENT_TYPE_PVP, RequestsOf<PvPDALC>(),
     {&CharacterRecord::pvpEventLootID, Terms::ECONOMY_TYPE_PVP_EVENT_REWARD, "PvP Event"},
     BonusesOf<PvPEventBook>, CurrencyRef::CURRENCY_TICKETS, TeamData::TYPE_PVP, BattleRecord::TYPE_PVP_EVENT, "",
     {&Saved::GetPvPEventBonus, &Saved::SetPvPEventBonus}},
    {EventRef::EVENT_TYPE_RIFT, RequestsOf<RiftDALC>(),
     {&CharacterRecord::riftEventLootID, Terms::ECONOMY_TYPE_RIFT_EVENT_REWARD, "Trials Event"},
     BonusesOf<RiftEventBook>, CurrencyRef::CURRENCY_TOKENS, TeamData::TYPE_RIFT, BattleRecord::TYPE_RIFT_EVENT, "rift_help_desc",
     {&Saved::GetRiftEventBonus, &Saved::SetRiftEventBonus},
     {&Saved::GetRiftEventDifficulty, &Saved::SetRiftEventDifficulty}},
    {EventRef::EVENT_TYPE_GAUNTLET, RequestsOf<GauntletDALC>(),
     {&CharacterRecord::gauntletEventLootID, Terms::ECONOMY_TYPE_GAUNTLET_EVENT_REWARD, "Gauntlet Event"},
     BonusesOf<GauntletEventBook>, CurrencyRef::CURRENCY_TOKENS, TeamData::TYPE_GAUNTLET, BattleRecord::TYPE_GAUNTLET_EVENT, "gauntlet_help_desc",
     {&Saved::GetGauntletEventBonus, &Saved::SetGauntletEventBonus},
     {&Saved::GetGauntletEventDifficulty, &Saved::SetGauntletEventDifficulty}},
    {EventRef::EVENT_TYPE_GVG, RequestsOf<GvGDALC>(),
     {&CharacterRecord::gvgEventLootID, Terms::ECONOMY_TYPE_GVG_EVENT_REWARD, "GvG Event"},
     BonusesOf<GvGEventBook>, CurrencyRef::CURRENCY_BADGES, TeamData::TYPE_GVG, BattleRecord::TYPE_GVG_EVENT, "gvg_help_desc",
     {&Saved::GetGvGEventBonus, &Saved::SetGvGEventBonus}},
    {EventRef::EVENT_TYPE_INVASION, RequestsOf<InvasionDALC>(),
     {&CharacterRecord::invasionEventLootID, Terms::ECONOMY_TYPE_INVASION_EVENT_REWARD, "Invasion Event"},
     BonusesOf<InvasionEventBook>, CurrencyRef::CURRENCY_BADGES, TeamData::TYPE_INVASION, BattleRecord::TYPE_INVASION_EVENT, "invasion_help_desc",
     {&Saved::GetInvasionEventBonus, &Saved::SetInvasionEventBonus},
     {&Saved::GetInvasionEventDifficulty, &Saved::SetInvasionEventDifficulty}},
    {EventRef::EVENT_TYPE_FISHING, RequestsOf<FishingDALC>(),
     {&CharacterRecord::fishingEventLootID, Terms::ECONOMY_TYPE_FISHING_EVENT_REWARD, "Fishing Event"},
     BonusesOf<FishingEventBook>},
    {EventRef::EVENT_TYPE_GVE, RequestsOf<GvEDALC>(),
     {&CharacterRecord::gveEventLootID, Terms::ECONOMY_TYPE_GVE_EVENT_REWARD, "GvE Event"},
     BonusesOf<GvEEventBook>, CurrencyRef::CURRENCY_BADGES, TeamData::TYPE_GVE, BattleRecord::TYPE_GVE_EVENT, "gve_help_desc",
     {&Saved::GetGvEEventBonus, &Saved::SetGvEEventBonus},
     {&Saved::GetGvEEventDifficulty, &Saved::SetGvEEventDifficulty}},
};
// clang-format on

}  // namespace

const EventMode& EventMode::Of(int eventType) { return eventModes[eventType - EventRef::EVENT_TYPE_PVP]; }

const EventRef* EventMode::GetCurrentEventRef() const {
  return EventBook::GetCurrentEventRef(EventBook::GetEvents(eventType));
}
const EventRef* EventMode::GetNextEventRef() const {
  return EventBook::GetNextEventRef(EventBook::GetEvents(eventType));
}

int EventMode::Choice::Get() const { return (PersistentPlayerData::instance().*getter)(); }
void EventMode::Choice::Set(int value) const { (PersistentPlayerData::instance().*setter)(value); }

int EventMode::Loot::Waiting(const ServerObject& reply) {
  return reply.Has(Keys::EVENT_ID) && !reply.Has(Keys::ERROR_CODE) ? reply.GetInt(Keys::EVENT_ID) : -1;
}

void EventMode::Loot::Credit(const ServerObject& reply) const {
  if (!Character::Playing()) return;
  Character::Playing()->*pending = Waiting(reply);
  auto items = ItemData::listFromServerObject(reply);
  if (items.empty()) return;
  Character::Playing()->addItems(items);
  PembroltAnalytics::checkEconomyTransaction(
      {.type = transaction, .context = context, .currencyType = AnalyticsTerms::CURRENCY_TYPE_EARNED},
      Traded({}, items), reply);
}

}  // namespace stelmaran
