/*
 * Holds the table of what each type of battle allows, and reads a battle's starting state from a
 * server message. The record stores just the type and asks BattleKind::Of whenever a rule depends
 * on it, so a new type needs a row in the table rather than further cases elsewhere. The sides are
 * read separately and may be absent.
 */
#include "battle/model/BattleRecord.h"

#include <set>

#include "device/HeroRecords.h"
#include "net/ServerConstants.h"
#include "net/ServerObject.h"

namespace stelmaran {

using namespace ServerConstants;

const BattleKind& BattleKind::Of(int type) {
  using enum BattleRecord::Type;
  using Saved = HeroRecords;
  // Fields that a row leaves out keep their defaults from the header, so the test battle has no
  // stats, no potions and no offer to equip. The table is static, so the references handed out
  // stay valid.
  static constexpr BattleKind kinds[] = {
      {.type = TYPE_NONE, .identifier = "???"},
      {.type = TYPE_ZONE,
       .identifier = "Zone",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_DUNGEONS,
       .hasStats = true},
      {.type = TYPE_PVP_EVENT,
       .identifier = "PvP",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_DUNGEONS,
       .hasStats = true,
       .leadsToTown = true,
       .awaitsPlayer = true},
      {.type = TYPE_PVP_DUEL,
       .identifier = "Duel",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_DUNGEONS,
       .hasStats = true,
       .leadsToTown = true},
      {.type = TYPE_RAID,
       .identifier = "Raid",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_RAID,
       .hasStats = true},
      {.type = TYPE_RIFT_EVENT,
       .identifier = "Rift",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_RIFT,
       .hasStats = true},
      {.type = TYPE_GAUNTLET_EVENT,
       .identifier = "Gauntlet",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_GAUNTLET,
       .allowsPotions = true,
       .leadsToTown = true},
      {.type = TYPE_GVG_EVENT,
       .identifier = "GvG",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_GVG,
       .leadsToTown = true},
      {.type = TYPE_INVASION_EVENT,
       .identifier = "Invasion",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_INVASION,
       .endless = true},
      {.type = TYPE_BRAWL,
       .identifier = "Brawl",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_BRAWL,
       .hasStats = true,
       .leadsToTown = true,
       .awaitsPlayer = true},
      {.type = TYPE_TEST, .identifier = "Test"},
      {.type = TYPE_GVE_EVENT,
       .identifier = "GvE",
       .equipSwitch = Saved::EQUIP_ON_RESULTS_GVE,
       .hasStats = true},
  };
  auto found = std::ranges::find(kinds, type, &BattleKind::type);
  // Rows are found by their type and not by their place, so they may stand in any order, except
  // that the first must remain TYPE_NONE: it answers for unknown types.
  return found != std::end(kinds) ? *found : kinds[0];
}

std::optional<BattleTeamData> BattleTeamData::fromServerObject(const ServerObject& params) {
  // The presence of this key tells whether there is a side at all; its value, which may well be
  // false, tells which one.
  if (!params.Has(BATTLE_TEAM_ATTACKER)) return std::nullopt;
  return BattleTeamData{params.GetBool(BATTLE_TEAM_ATTACKER), params.GetInt(BATTLE_TEAM_POOL_CURRENT),
                        params.GetInt(BATTLE_TEAM_POOL_TOTAL)};
}

BattleRecord BattleRecord::fromServerObject(const ServerObject& push) {
  // A set, since one player may control several fighters. Controllers 7, 7 and 0 make one player,
  // so the battle isn't realtime; 7, 0 and 9 make two, so it is. Controllers of 0 or below count
  // as no player.
  std::set<int> players;
  for (const auto& fighter : push.GetObjects(BATTLE_ENTITIES))
    if (int player = fighter.GetInt(BATTLE_ENTITY_CONTROLLER); player > 0) players.insert(player);
  // Fields not named here keep their defaults, so a new record has no stats yet and is neither
  // completed nor defeated.
  return {.id = push.GetInt(BATTLE_ID),
          .battleType = push.GetInt(BATTLE_TYPE),
          .battleRules = {.allowSwitch = push.GetBool(BATTLE_ALLOW_SWITCH)},
          .replay = push.GetBool(BATTLE_REPLAY),
          .realtime = players.size() > 1,
          .attackerData = BattleTeamData::fromServerObject(push.GetObject(BATTLE_TEAM_ATTACKER_DATA)),
          .defenderData = BattleTeamData::fromServerObject(push.GetObject(BATTLE_TEAM_DEFENDER_DATA))};
}

}  // namespace stelmaran
