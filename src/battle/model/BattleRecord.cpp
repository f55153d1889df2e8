#include "battle/model/BattleRecord.h"

#include <set>

#include "net/ServerConstants.h"
#include "net/ServerObject.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

struct BattleKind {
  const char* identifier;
  bool statistics;
};
constexpr BattleKind battleKinds[] = {{"???", false},      {"Zone", true},  {"PvP", true},
                                      {"Duel", true},      {"Raid", true},  {"Rift", true},
                                      {"Gauntlet", false}, {"GvG", false},  {"Invasion", false},
                                      {"Brawl", true},     {"Test", false}, {"GvE", true}};

const BattleKind& KindOfBattle(int type) {
  return battleKinds[type >= 0 && type < std::ssize(battleKinds) ? type : BattleRecord::TYPE_NONE];
}

}  // namespace

std::optional<BattleTeamData> BattleTeamData::fromServerObject(const ServerObject& params) {
  if (!params.Has(BATTLE_TEAM_ATTACKER)) return std::nullopt;
  return BattleTeamData{params.GetBool(BATTLE_TEAM_ATTACKER), params.GetInt(BATTLE_TEAM_POOL_CURRENT),
                        params.GetInt(BATTLE_TEAM_POOL_TOTAL)};
}

BattleRecord BattleRecord::fromServerObject(const ServerObject& push) {
  std::set<int> players;
  for (const auto& fighter : push.GetObjects(BATTLE_ENTITIES))
    if (int player = fighter.GetInt(BATTLE_ENTITY_CONTROLLER); player > 0) players.insert(player);
  return {.id = push.GetInt(BATTLE_ID),
          .battleType = push.GetInt(BATTLE_TYPE),
          .battleRules = {.allowSwitch = push.GetBool(BATTLE_ALLOW_SWITCH)},
          .replay = push.GetBool(BATTLE_REPLAY),
          .realtime = players.size() > 1,
          .attackerData = BattleTeamData::fromServerObject(push.GetObject(BATTLE_TEAM_ATTACKER_DATA)),
          .defenderData = BattleTeamData::fromServerObject(push.GetObject(BATTLE_TEAM_DEFENDER_DATA))};
}

std::string BattleRecord::GetTypeIdentifier(int type) { return KindOfBattle(type).identifier; }
bool BattleRecord::MustSaveBattleStats() const { return KindOfBattle(battleType).statistics; }

}  // namespace stelmaran
