/*
 * Tells the analytics of one battle in three steps: the loadout, the start and the end.
 * StatLoudout has to come first, since it draws the uid that ties the later messages together and
 * notes the energy and tickets from which TrackEnd works out what was spent. In a replay neither
 * start nor end is sent. In a dungeon the start is silent too, and the end only adds its gold to
 * the run.
 */
#include "battle/replay/BattleReport.h"

#include "battle/fighters/BattleEntity.h"
#include "battle/model/BattleRecord.h"
#include "battle/stage/BattleStage.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/Augments.h"
#include "character/model/slots/Runes.h"
#include "companions/model/FamiliarBook.h"
#include "core/analytics/PembroltAnalytics.h"
#include "core/util/Random.h"
#include "dungeon/Dungeon.h"
#include "session/Project.h"
#include "startup/Current.h"

namespace stelmaran {

namespace {

// The augment decides the names of the keys, not the values: a familiar with at least one filled
// augment slot is sent under the familiar_aug_ keys, and one without, or whose hero has no
// augments at all, under the plain ones.
Json statEntityFamiliar(const FamiliarRef& familiar, const Character& hero) {
  bool augmented = hero.augments && !hero.augments->getFamiliarAugmentSlots(&familiar).empty();
  return {{"familiar_name", familiar.statName()},
          {augmented ? "familiar_aug_itemType" : "familiar_itemType", familiar.itemType()},
          {augmented ? "familiar_aug_rarity" : "familiar_rarity", familiar.rarity()}};
}

}  // namespace

void BattleReport::StatLoudout(int eventID) {
  Character& hero = *Character::Playing();
  uid = Util::RandomString(30);
  this->eventID = eventID;
  pveEnergyStart = hero.energy;
  pvpEnergyStart = hero.tickets;

  PembroltAnalyticsSchema::LoadOutStats stats{
      .mode = battle.battleType,
      .loadout_context = "Dungeon_" + BattleRecord::GetTypeIdentifier(battle.battleType)};
  for (auto& fighter : stage.entities()) {
    auto& snapshot = fighter->characterData;
    // The snapshot is matched by id, so the totals, runes and gear are those the hero fights with,
    // while the boosts come from the live inventory.
    if (snapshot && snapshot->charID == hero.id) {
      stats.player_total_stats = snapshot->getTotalStats();
      if (snapshot->runes) stats.runes = snapshot->runes->statAllRunes();
      if (snapshot->equipment()) stats.gear = snapshot->equipment()->statAllEquipement();
      stats.boosts = hero.inventory.statItems(&hero, ItemRef::ITEM_TYPE_CONSUMABLE);
    } else if (snapshot) {
      // The size is read before the entry goes in, so the numbering starts at 1.
      stats.friends.push_back({int(stats.friends.size()) + 1, snapshot->getTotalStats()});
    } else if (fighter->entityType == BattleEntity::TYPE_FAMILIAR && fighter->familiarRef()) {
      stats.familiars.push_back(statEntityFamiliar(*fighter->familiarRef(), hero));
    }
  }
  PembroltAnalytics::Send("loadouts", ToJson(stats));
}

void BattleReport::TrackStart() {
  if (battle.replay || Current::project().dungeon) return;
  PembroltAnalytics::trackPlayStarts({.play_id = uid,
                                      .mode = BattleRecord::GetTypeIdentifier(battle.battleType),
                                      .defender_id = GetEnemyCharID(),
                                      .mastery_number = -1});
}

void BattleReport::TrackEnd(const char* endType, int gold) {
  // A replay returns before the exchange. Otherwise the first call sets trackedEnd and a later one
  // stops here, so a battle that is quit after it was won isn't sent twice, nor is its gold added
  // twice to a dungeon's run.
  if (battle.replay || std::exchange(trackedEnd, true)) return;
  if (auto& dungeon = Current::project().dungeon) return dungeon->AddGoldGained(gold);
  Character& hero = *Character::Playing();
  // What was used is the start less the present: 12 energy at the start and 9 now gives 3. Energy
  // gained in between lowers the figure.
  PembroltAnalytics::trackPlayEnds({.play_id = uid,
                                    .mode = BattleRecord::GetTypeIdentifier(battle.battleType),
                                    .end_type = endType,
                                    .soft_currency_change = gold,
                                    .pve_energy_used = pveEnergyStart - hero.energy,
                                    .pvp_energy_used = pvpEnergyStart - hero.tickets,
                                    .TS_friend_max = GetHighestStats(true),
                                    .rival_total_stats = GetHighestStats(false),
                                    .event_id = eventID,
                                    .defender_id = GetEnemyCharID(),
                                    .mastery_number = -1});
}

// The first hero on the other side stands for the whole team. The answer is -1 if the player has
// no fighter on the stage or no enemy carries character data, as with a team of NPCs.
int BattleReport::GetEnemyCharID() const {
  auto* own = stage.GetPlayerEntity();
  if (!own) return -1;
  for (auto& enemy : stage.GetTeam(!own->attacker))
    if (enemy->characterData) return enemy->characterData->charID;
  return -1;
}

int BattleReport::GetHighestStats(bool mates) const {
  int highest = 0;
  // The comparison turns "mates or rivals" into "attackers or not". If the focus is on the
  // defenders (false), mates = true gives false, the defenders, and mates = false gives true, the
  // attackers. With no other hero on that side the result stays 0.
  for (auto& fighter : stage.GetTeam(stage.GetAttackerFocus() == mates))
    if (fighter->characterData && !fighter->isMe())
      highest = std::max(highest, fighter->characterData->getTotalStats());
  return highest;
}

}  // namespace stelmaran
