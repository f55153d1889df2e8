#include "practice/battle/Combat.h"

#include "battle/model/BattleRecord.h"
#include "items/model/ItemRef.h"
#include "net/ServerConstants.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using enum stelmaran::BattleActionCode;

namespace {

ServerObject UnitRecord(const Combat::Unit& unit) {
  ServerObject record = unit.hero;
  record.Put(BATTLE_ENTITY_ATTACKER, unit.attacker)
      .Put(BATTLE_ENTITY_ID, unit.id)
      .Put(BATTLE_ENTITY_TYPE, unit.type)
      .Put(BATTLE_ENTITY_CONTROLLER, unit.controller)
      .Put(BATTLE_ENTITY_INDEX, unit.index)
      .Put(BATTLE_ENTITY_POWER, unit.power)
      .Put(BATTLE_ENTITY_STAMINA, unit.stamina)
      .Put(BATTLE_ENTITY_AGILITY, unit.agility)
      .Put(BATTLE_ENTITY_COOLDOWN, int64_t{unit.cooldown})
      .Put(BATTLE_ENTITY_METER, unit.meter)
      .Put(BATTLE_ENTITY_METER_TOTAL, Fighter::METER_TOTAL)
      .Put(BATTLE_ENTITY_HEALTH_CURRENT, unit.health)
      .Put(BATTLE_ENTITY_HEALTH_TOTAL, unit.healthTotal())
      .Put(BATTLE_ENTITY_SHIELD_CURRENT, unit.shield)
      .Put(BATTLE_ENTITY_SHIELD_TOTAL, unit.shieldTotal)
      .Put(BATTLE_ENTITY_DAMAGE_GAINED, 0)
      .Put(BATTLE_ENTITY_CONSUMABLES, unit.potions)
      .Put(BATTLE_ENTITY_SPECIAL_BAHAVIOUR, 0)
      .Put(CHARACTER_ARMORY_ID, unit.loadout)
      .Put(BATTLE_ABILITY_IDS, unit.abilities);
  if (unit.familiar) record.Put(BATTLE_ENTITY_CAPTURE_FAMILIAR_ID, unit.familiar);
  return record;
}

}  // namespace

Combat::Combat(Documents& books, const FightPlan& plan, unsigned seed)
    : books(books),
      rules(books),
      random(seed),
      attackers(plan.attackers),
      waves(plan.waves),
      countsUp(plan.type == stelmaran::BattleRecord::TYPE_INVASION_EVENT) {}

ServerObject Combat::Start() {
  auto fighters = Join(attackers, true);
  std::ranges::move(Join(waves.at(0), false), std::back_inserter(fighters));
  ServerObject keys{{BATTLE_ENTITIES, fighters}};
  if (waves.size() > 1 || countsUp) keys.Put(BATTLE_TEAM_DEFENDER_DATA, Pool());
  if (Side(true).empty()) End(false);
  NextTurn();
  PlayOn();
  return keys;
}

std::vector<ServerObject> Combat::Join(const std::vector<Fighter>& fighters, bool attacker) {
  constexpr int QUICKEST = 400;
  int slowest = books.Variable("battleMilliseconds").text().as_int();
  std::vector<ServerObject> records;
  for (const Fighter& fighter : fighters) {
    int cooldown = std::max(int(slowest * 10 / (10 + int64_t{fighter.agility})), QUICKEST);
    units.push_back({fighter, int(units.size()), attacker, cooldown});
    lines[attacker].push_back(&units.back());
    records.push_back(UnitRecord(units.back()));
  }
  return records;
}

ServerObject Combat::Pool() const {
  int total = 0, left = int(Side(false).size());
  for (size_t i = 0; i < waves.size(); ++i) {
    total += int(waves[i].size());
    if (i > wave) left += int(waves[i].size());
  }
  return {{BATTLE_TEAM_ATTACKER, false},
          {BATTLE_TEAM_POOL_CURRENT, countsUp ? int(wave) + 1 : left},
          {BATTLE_TEAM_POOL_TOTAL, countsUp ? int(waves.size()) : total}};
}

void Combat::Tell(stelmaran::BattleActionCode code, const Unit* unit, ServerObject keys) {
  if (unit) keys.Put(BATTLE_ENTITY_INDEX, unit->index);
  actions.push_back(keys.Put(ACTION_TYPE, code));
}

Combat::Unit* Combat::Find(int index) {
  return index >= 0 && index < std::ssize(units) ? &units[index] : nullptr;
}

// Fallen enemies are gone for good.
Combat::Units Combat::Side(bool attacker, bool dead) const {
  Units side = lines[attacker];
  std::erase_if(side,
                [&](Unit* unit) { return unit->alive() == dead || (dead && unit->type == Fighter::NPC); });
  return side;
}

// ---- turns

void Combat::PlayOn() {
  while (current && !current->controller) ActByItself();
}

void Combat::NextTurn() {
  if (attackersWon) return;
  auto waits = [](const Unit& unit) {
    return unit.alive() ? unit.cooldown - unit.elapsed : std::numeric_limits<int>::max();
  };
  current = &*std::ranges::min_element(units, {}, waits);
  int wait = waits(*current);
  for (Unit& unit : units)
    if (unit.alive()) unit.elapsed += wait;
  felled.clear();
  Tell(ACTION_DELAY, current, {{BATTLE_DELAY, wait}});
  if (std::exchange(current->frozen, false)) {
    current->elapsed = 0;
    Tell(ACTION_RESTORE_TURN, current);
    return NextTurn();
  }
  Tell(ACTION_TURN_START, current);
}

// Healers alone would go on for ever: then the attackers have failed.
void Combat::EndTurn() {
  constexpr int METER_OF_A_TURN = 25, MOST_TURNS = 2000;
  Unit& acted = *current;
  acted.elapsed = 0;
  Tell(ACTION_TURN_END, &acted, {{BATTLE_TURN_COMPLETED, true}});
  if (waves.size() > 1 && !felled.empty()) Tell(ACTION_TEAM_DATA_CHANGE, nullptr, Pool());
  if (Side(true).empty() || ++turns == MOST_TURNS) return End(false);
  if (Side(false).empty() && wave + 1 == waves.size()) {
    ChooseCaptive();
    return End(true);
  }
  if (Side(false).empty()) NextWave();
  if (acted.alive()) {
    acted.meter = std::min(acted.meter + METER_OF_A_TURN, Fighter::METER_TOTAL);
    Tell(ACTION_METER_GAIN, &acted, {{BATTLE_ENTITY_METER, METER_OF_A_TURN}});
  }
  NextTurn();
}

void Combat::NextWave() {
  std::vector<int> remains;
  for (Unit* unit : Side(false, true)) remains.push_back(unit->index);
  lines[false].clear();
  Tell(ACTION_ENTITIES_REMOVE, nullptr, {{BATTLE_ENTITIES, remains}});
  ++wave;
  auto comers = Join(waves[wave], false);
  Tell(ACTION_TEAM_DATA_CHANGE, nullptr, Pool());
  Tell(ACTION_ENTITIES_ADD, nullptr, {{BATTLE_ENTITIES, comers}});
}

void Combat::End(bool won) {
  attackersWon = won;
  current = nullptr;
  Tell(ACTION_COMPLETE);
}

// Only where one player fights. The captive stays on its feet: its death is taken back from the actions.
void Combat::ChooseCaptive() {
  auto willing = std::ranges::find_if(felled, &Unit::familiar);
  bool alone =
      std::ranges::all_of(lines[true], [&](Unit* unit) { return unit->controller == current->controller; });
  if (willing == felled.end() || !alone || !current->controller) return;
  auto familiar = books.Item((*willing)->familiar, stelmaran::ItemRef::ITEM_TYPE_FAMILIAR);
  auto rarity = FindLink(books["RarityBook"], "rarity", familiar.attribute("rarity").value()).first;
  if (!(*willing)->guaranteeCapture && !Chance(rarity.attribute("captureChancePerc").as_float())) return;

  captive = *willing;
  std::erase_if(actions, [&](const ServerObject& action) {
    return action.GetInt(ACTION_TYPE) == ACTION_DEATH_CHANGE &&
           action.GetInt(BATTLE_ENTITY_INDEX) == captive->index;
  });
  Tell(ACTION_CAPTURE_SET, captive, {{BATTLE_ENTITY_CAPTURE_ENABLED, true}});
}

// ---- choices that keep the turn

bool Combat::Enrage() {
  if (current->damageGained <= 0) return false;
  current->fury = Saturated(int64_t{current->fury} + std::exchange(current->damageGained, 0));
  Tell(ACTION_ENTITY_VALUES, current,
       {{BATTLE_ENTITY_HEALTH_CURRENT, current->health},
        {BATTLE_ENTITY_SHIELD_CURRENT, current->shield},
        {BATTLE_ENTITY_DAMAGE_GAINED, 0},
        {BATTLE_ENTITY_METER, current->meter},
        {BATTLE_ENTITY_TIME_ELAPSED, int64_t{current->elapsed}}});
  return true;
}

std::vector<int> Combat::Formation() const {
  std::vector<int> indexes;
  for (const Unit* unit : lines[true]) indexes.push_back(unit->index);
  return indexes;
}

bool Combat::Reorder(const std::vector<int>& indexes) {
  Units &line = lines[current->attacker], order;
  for (int index : indexes) order.push_back(Find(index));
  if (!std::ranges::is_permutation(order, line)) return false;
  line = order;
  Tell(ACTION_ORDER, nullptr, {{BATTLE_ENTITIES, indexes}});
  return true;
}

void Combat::Drink(Unit& unit, float percent, bool shieldToo) {
  Change(unit, {.health = Saturated(int64_t(float(unit.healthTotal()) * percent / 100)),
                .shield = shieldToo ? unit.shieldTotal : 0});
}

// ---- players who leave

void Combat::GiveUp(bool attackers) {
  if (!attackersWon) End(!attackers);
}

void Combat::TakeOver(int controller) {
  for (Unit& unit : units)
    if (unit.controller == controller) unit.controller = 0;
  PlayOn();
}

}  // namespace practice
