/*
 * Keeps the state of a fight and answers questions about it. Read takes the identity, the team
 * data and the queued actions from the server's push, and the settings from the device. The
 * lookups go through the fighters in list order and give the first that fits, or null. Speed, lock
 * and turn are worked out anew at each call, partly from the interface, the hero and the open
 * requests.
 */
#include "battle/BattleRecord.h"

#include "battle/fighters/BattleEntity.h"
#include "battle/hud/BattleUI.h"
#include "character/model/Character.h"
#include "data/AppInfo.h"
#include "net/areas/BattleDALC.h"
#include "net/store/PersistentPlayerData.h"
#include "startup/Current.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

constexpr float TESTING_SPEED = 3;

struct BattleKind {
  const char* identifier;
  bool statistics;
};
// Indexed by BattleRecord::Type, so the rows must keep the order of that enum: TYPE_PVP_DUEL is 3
// and finds "Duel", with statistics.
constexpr BattleKind battleKinds[] = {{"???", false},      {"Zone", true},  {"PvP", true},
                                      {"Duel", true},      {"Raid", true},  {"Rift", true},
                                      {"Gauntlet", false}, {"GvG", false},  {"Invasion", false},
                                      {"Brawl", true},     {"Test", false}, {"GvE", true}};

const BattleKind& KindOfBattle(int type) {
  return battleKinds[type >= 0 && type < std::ssize(battleKinds) ? type : BattleRecord::TYPE_NONE];
}

BattleEntity* FirstFighter(const BattleRecord::Fighters& fighters, auto test) {
  // Each entry is dereferenced for the test, so the list must not hold empty references.
  auto found = std::ranges::find_if(fighters, [&](auto& fighter) { return test(*fighter); });
  return found == fighters.end() ? nullptr : found->get();
}

}  // namespace

std::optional<BattleTeamData> BattleTeamData::fromServerObject(const ServerObject& params) {
  // What counts is whether the flag is there, not its value: a defending side sends false and
  // still gets its data.
  if (!params.Has(BATTLE_TEAM_ATTACKER)) return std::nullopt;
  return BattleTeamData{params.GetBool(BATTLE_TEAM_ATTACKER), params.GetInt(BATTLE_TEAM_POOL_CURRENT),
                        params.GetInt(BATTLE_TEAM_POOL_TOTAL)};
}

void BattleRecord::Read(const ServerObject& push) {
  id = push.GetInt(BATTLE_ID);
  battleType = push.GetInt(BATTLE_TYPE);
  replay = push.GetBool(BATTLE_REPLAY);
  battleRules.allowSwitch = push.GetBool(BATTLE_ALLOW_SWITCH);
  attackerData = BattleTeamData::fromServerObject(push.GetObject(BATTLE_TEAM_ATTACKER_DATA));
  defenderData = BattleTeamData::fromServerObject(push.GetObject(BATTLE_TEAM_DEFENDER_DATA));
  // Appended behind what is already waiting, in the order of the push, since the actions are to be
  // shown one after another.
  std::ranges::move(push.GetObjects(BATTLE_QUEUE), std::back_inserter(queue));

  auto& device = Current::device();
  battleText = device.battleText;
  // Both must allow it: the general switch of the device and the battle setting among the
  // animation types stored for this hero.
  battleAnimations = device.animations && HeroRecords::GetAnimationsType(HeroRecords::ANIMATION_TYPE_BATTLE,
                                                                         device.GetAnimationsTypes(heroID()));
  battleEffects = !device.reducedEffects;
  autoEnrage = device.autoEnrage;
  autoPilotDeathDisable = device.autoPilotDeathDisable;
}

std::string BattleRecord::GetTypeIdentifier(int type) { return KindOfBattle(type).identifier; }
bool BattleRecord::MustSaveBattleStats() const { return KindOfBattle(battleType).statistics; }

// ---- the fighters

BattleEntity* BattleRecord::GetEntity(int index) const {
  return FirstFighter(fighters, [&](auto& fighter) { return fighter.index == index; });
}

BattleEntity* BattleRecord::FighterOf(const ServerObject& action) const {
  return GetEntity(action.GetInt(BATTLE_ENTITY_INDEX));
}

BattleEntity* BattleRecord::getEntityByID(int id) const {
  return FirstFighter(fighters, [&](auto& fighter) { return fighter.id == id; });
}

BattleEntity* BattleRecord::GetEnemy(const BattleEntity& of) const {
  // With the list running front first, this is the foremost fighter of the other side.
  return FirstFighter(fighters, [&](auto& fighter) { return fighter.attacker != of.attacker; });
}

BattleEntity* BattleRecord::GetPlayerEntity() const {
  return FirstFighter(fighters, [](auto& fighter) { return fighter.isMe(); });
}

BattleRecord::Fighters BattleRecord::Select(const std::function<bool(const BattleEntity&)>& test) const {
  Fighters chosen;
  std::ranges::copy_if(fighters, std::back_inserter(chosen), [&](auto& fighter) { return test(*fighter); });
  return chosen;
}

BattleRecord::Fighters BattleRecord::GetTeam(bool attacker) const {
  return Select([&](auto& fighter) { return fighter.attacker == attacker; });
}

BattleRecord::Fighters BattleRecord::GetControlledEntities() const { return Select(&BattleEntity::isMine); }

bool BattleRecord::GetAttackerFocus() const {
  auto* own = FirstFighter(fighters, [](auto& fighter) { return fighter.isMine(); });
  return !own || own->attacker;
}

// ---- the state of play

float BattleRecord::GetSpeed(std::optional<int> speedIndex) const {
  // A given index goes before the one chosen in the interface; without either it is 0.
  int index = speedIndex ? *speedIndex : battleUI ? battleUI->speedIndex() : 0;
  // An index outside the table falls back to the first speed, which is 1.
  float speed = BATTLE_SPEEDS[index >= 0 && index < std::ssize(BATTLE_SPEEDS) ? index : 0];
  if (AppInfo::TESTING) speed *= TESTING_SPEED;
  // The hero's bonus is left out at index 0, so the slowest setting stays the same for everyone.
  auto* hero = index != 0 ? Character::Playing() : nullptr;
  float haste = hero ? hero->getGameModifierValueTotal(GameModifier::TYPE_MOVEMENT_SPEED_MULT) : 0;
  // At index 1 a bonus of 0.2 gives 3 + 0.2 * 3 = 3.6, before any testing factor. A negative total
  // counts as 0 and can't slow the fight.
  return speed + std::max(haste, 0.f) * speed;
}

bool BattleRecord::GetLocked() const {
  // Any one of these is enough. As movement starts out true, a fresh record is locked until that
  // is cleared.
  return movement || completed || !queue.empty() || BattleDALC::instance().waiting() ||
         !captureEntities.empty() || abilityTween;
}

// The current fighter stays set between turns, so true doesn't yet mean that the player can act;
// GetLocked must be asked as well.
bool BattleRecord::GetMyTurn() const { return current && current->isMine(); }

}  // namespace stelmaran
