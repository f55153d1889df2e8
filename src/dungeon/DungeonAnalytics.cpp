/*
 * Reports a run to the analytics: its start with the party's loadout, and its end with the result
 * and the currency gained. TrackStart has to come first, because it makes the uid and notes the
 * energy, tickets and event that TrackEnd later uses. In between, Count adds the gold and credits
 * of loot to the totals that TrackEnd sends.
 */
#include "dungeon/DungeonAnalytics.h"

#include "character/model/others/CharacterData.h"
#include "character/model/slots/Runes.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/analytics/PembroltAnalytics.h"
#include "core/util/Random.h"
#include "core/util/Saturating.h"
#include "dungeon/Dungeon.h"
#include "dungeon/map/DungeonPlayer.h"
#include "events/model/EventMode.h"
#include "events/model/EventRef.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/goods/CurrencyBook.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

namespace {

using Schema = PembroltAnalyticsSchema;

// A template, because the start and the end record share the same three fields. A dungeon that
// belongs to no zone node gets its record back unchanged.
template <class Play>
Play AtItsNode(Play play, const DungeonRef& dungeon) {
  auto* played = ZoneBook::GetDungeonZoneNodeDifficultyRef(dungeon);
  if (!played) return play;
  if (played->difficultyRef) play.mastery_number = played->difficultyRef->id;
  if (auto* node = played->getNodeRef()) {
    play.map_name = node->statName();
    play.mission_number = node->missionID;
  }
  return play;
}

// Without a party, or with one that is not the player's own, the list is empty and the callers'
// loops do nothing.
DungeonPlayer::Entities OwnMembers(const Dungeon& dungeon) {
  return dungeon.party() && dungeon.party()->isMe() ? dungeon.party()->entities : DungeonPlayer::Entities();
}

bool IsHero(const DungeonEntity& member) {
  return member.type == DungeonEntity::TYPE_PLAYER && member.characterData;
}

}  // namespace

std::string DungeonAnalytics::GetTypeIdentifier(int dungeonType) {
  constexpr const char* names[] = {"???", "Zone", "Raid", "Trial", "GvE"};
  // Type 2 gives "Raid". A negative type turns into a huge size_t, so -1 fails the bound just as 5
  // does and gives an empty text.
  return size_t(dungeonType) < std::size(names) ? names[dungeonType] : "";
}

void DungeonAnalytics::TrackStart() {
  AnalyticsHero hero = AnalyticsSources::CurrentHero();
  // The same uid goes into the start and the end record and joins the two.
  uid = Util::RandomString(30);
  pveEnergyStart = hero.energy;
  pvpEnergyStart = hero.tickets;
  auto* mode = EventMode::Find(&EventMode::dungeonType, dungeon.dungeonType);
  const EventRef* event = mode ? mode->GetCurrentEventRef() : nullptr;
  // Stays 0 when the dungeon type has no event mode or no event is current.
  eventID = event ? event->id : 0;
  StatLoudout();
  PembroltAnalytics::trackPlayStarts(
      AtItsNode(Schema::PlayStarts{.play_id = uid, .mode = GetTypeIdentifier(dungeon.dungeonType)},
                *dungeon.dungeonRef));
}

void DungeonAnalytics::StatLoudout() const {
  Schema::LoadOutStats loadout{.mode = dungeon.dungeonType,
                               .loadout_context = "Dungeon_" + GetTypeIdentifier(dungeon.dungeonType)};
  const Character* own = Character::Playing();
  for (const auto& member : OwnMembers(dungeon)) {
    if (member->type == DungeonEntity::TYPE_FAMILIAR)
      loadout.familiars.push_back(member->statEntityFamiliar());
    if (!IsHero(*member)) continue;
    const CharacterData& hero = *member->characterData;
    // Every hero in the party except the player's own is listed as a friend.
    if (hero.charID != own->id) {
      // The number is taken before the entry is added, so the first friend gets 1 and the second
      // 2.
      loadout.friends.push_back({int(loadout.friends.size()) + 1, hero.getTotalStats()});
      continue;
    }
    loadout.player_total_stats = hero.getTotalStats();
    if (hero.runes) loadout.runes = hero.runes->statAllRunes();
    if (hero.equipment()) loadout.gear = hero.equipment()->statAllEquipement();
    loadout.boosts = own->inventory.statItems(own, ItemRef::ITEM_TYPE_CONSUMABLE);
  }
  PembroltAnalytics::Send("loadouts", ToJson(loadout));
}

void DungeonAnalytics::Count(const ItemData::List& loot) {
  for (const ItemData& stack : loot) {
    // The type is tested before the ID, so an item of another kind whose ID happens to equal that
    // of gold is not counted.
    if (!stack.itemRef() || stack.itemRef()->itemType() != ItemRef::ITEM_TYPE_CURRENCY) continue;
    if (stack.id() == CurrencyRef::CURRENCY_GOLD) goldGained = Util::Sum(goldGained, stack.qty());
    if (stack.id() == CurrencyRef::CURRENCY_CREDITS) creditsGained = Util::Sum(creditsGained, stack.qty());
  }
}

void DungeonAnalytics::TrackEnd(std::string_view completeType) {
  // exchange sets the flag and returns its old value: the first call sees false and goes on, a
  // later one sees true and stops.
  if (std::exchange(trackedEnd, true)) return;
  AnalyticsHero hero = AnalyticsSources::CurrentHero();
  int type = dungeon.dungeonType;
  // Energy used is the difference between start and now: 50 at the start and 42 now gives 8.
  // Energy regained during the run lowers it, even below zero: 50 and then 53 gives -3.
  Schema::PlayEnds play{.play_id = uid,
                        .mode = GetTypeIdentifier(type),
                        .end_type = std::string(completeType),
                        .hard_currency_change = creditsGained,
                        .soft_currency_change = goldGained,
                        .pve_energy_used = pveEnergyStart - hero.energy,
                        .pvp_energy_used = pvpEnergyStart - hero.tickets,
                        .TS_friend_max = GetHighestPlayerTeammateStats(),
                        .event_id = eventID};
  PembroltAnalytics::trackPlayEnds(AtItsNode(play, *dungeon.dungeonRef));
  // The same totals go out a second time, as an economy transaction of earned currency.
  PembroltAnalytics::trackEconomyTransaction({.type = PembroltAnalytics::getDungeonEconomyType(type),
                                              .context = PembroltAnalytics::getDungeonEconomyContext(type),
                                              .currencyType = PembroltAnalytics::CURRENCY_TYPE_EARNED},
                                             "", creditsGained, goldGained);
}

// The player's own hero is skipped by ID. With teammates at 900 and 1200 the result is 1200; with
// none it is 0.
int DungeonAnalytics::GetHighestPlayerTeammateStats() const {
  int highest = 0;
  for (const auto& member : OwnMembers(dungeon))
    if (IsHero(*member) && member->id != Character::Playing()->id)
      highest = std::max(highest, member->characterData->getTotalStats());
  return highest;
}

}  // namespace stelmaran
