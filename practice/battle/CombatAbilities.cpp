#include "battle/model/AbilityActionRef.h"
#include "battle/model/AbilityTarget.h"
#include "net/ServerConstants.h"
#include "practice/battle/Combat.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using enum stelmaran::BattleActionCode;
using stelmaran::AbilityActionRef;
using stelmaran::AbilityTarget;

namespace {

struct Element {
  int type;
  std::string_view key, bonus;  // of the message, and of the modifier that strengthens it
};
constexpr Element elements[] = {
    {AbilityActionRef::TYPE_FIRE_HEALTH_CHANGE, BATTLE_ENTITY_FIRE_HEALTH_CHANGE, "firedamage"},
    {AbilityActionRef::TYPE_WATER_HEALTH_CHANGE, BATTLE_ENTITY_WATER_HEALTH_CHANGE, "waterdamage"},
    {AbilityActionRef::TYPE_ELECTRIC_HEALTH_CHANGE, BATTLE_ENTITY_ELECTRIC_HEALTH_CHANGE, "electricdamage"},
    {AbilityActionRef::TYPE_EARTH_HEALTH_CHANGE, BATTLE_ENTITY_EARTH_HEALTH_CHANGE, "earthdamage"},
    {AbilityActionRef::TYPE_AIR_HEALTH_CHANGE, BATTLE_ENTITY_AIR_HEALTH_CHANGE, "airdamage"},
};

// At least 1, either way.
int Whole(float amount) {
  return Saturated(int64_t(std::copysign(std::max(std::round(std::abs(amount)), 1.f), amount)));
}

}  // namespace

// ---- choosing

bool Combat::Use(int id, std::optional<int> target) {
  if (std::ranges::count(current->abilities, id) == 0 || !CanPay(rules[id])) return false;
  const Ability& ability = rules[id];
  Unit* chosen = ability.select && target ? Find(*target) : nullptr;
  if (ability.select && std::ranges::count(Targets(ability.select, ability.selectDead), chosen) == 0)
    return false;
  Perform(ability, chosen);
  PlayOn();
  return true;
}

void Combat::Auto(bool enrage) {
  if (enrage) Enrage();
  ActByItself();
  PlayOn();
}

bool Combat::CanPay(const Ability& ability) const {
  auto used = current->uses.find(ability.id);
  return current->meter >= ability.cost && (used == current->uses.end() || used->second < ability.uses);
}

// The dearest ability that has a target: the worst off, and no mate who is unhurt. With none it punches.
void Combat::ActByItself() {
  if (!current->controller) Enrage();
  auto share = [](Unit* unit) { return float(unit->health) / float(unit->healthTotal()); };
  const Ability* best = nullptr;
  Unit* chosen = nullptr;
  for (int id : current->abilities) {
    const Ability& ability = rules[id];
    if (!CanPay(ability) || (best && best->cost >= ability.cost)) continue;
    Units targets = Targets(ability.select, ability.selectDead);
    std::erase_if(targets,
                  [&](Unit* unit) { return unit->attacker == current->attacker && share(unit) == 1; });
    if (ability.select && targets.empty()) continue;
    best = &ability;
    chosen = targets.empty() ? nullptr : std::ranges::min(targets, {}, share);
  }
  auto punch = [&] {
    return AbilityRules::InList(books, books.Variable("abilitiesDefault").text().get()).at(0);
  };
  Perform(best ? *best : rules[punch()], chosen);
}

Combat::Units Combat::Targets(int type, bool dead, Unit* chosen) const {
  Units mates = Side(current->attacker, dead), enemies = Side(!current->attacker, dead);
  auto end = [](const Units& side, bool front) {
    return side.empty() ? side : Units{front ? side.front() : side.back()};
  };
  auto without = [](Units side, Unit* spared) {
    std::erase(side, spared);
    return side;
  };
  switch (type) {
    case AbilityTarget::TYPE_ALL:
      mates.insert(mates.end(), enemies.begin(), enemies.end());
      return mates;
    case AbilityTarget::TYPE_SELF:
      return {current};
    case AbilityTarget::TYPE_SELF_FRONT:
    case AbilityTarget::TYPE_SELF_BACK:
      return end(mates, type == AbilityTarget::TYPE_SELF_FRONT);
    case AbilityTarget::TYPE_SELF_TEAM:
      return mates;
    case AbilityTarget::TYPE_SELF_TEAM_OTHERS:
      return without(mates, current);
    case AbilityTarget::TYPE_ENEMY_FRONT:
    case AbilityTarget::TYPE_ENEMY_BACK:
      return end(enemies, type == AbilityTarget::TYPE_ENEMY_FRONT);
    case AbilityTarget::TYPE_ENEMY_TEAM:
      return enemies;
    case AbilityTarget::TYPE_ENEMY_TEAM_OTHERS:
      return without(enemies, enemies.empty() ? nullptr : enemies.front());
    case AbilityTarget::TYPE_SELECT:
      return chosen ? Units{chosen} : Units();
    case AbilityTarget::TYPE_SELECT_TEAM:
    case AbilityTarget::TYPE_SELECT_TEAM_OTHERS:
      if (!chosen) return {};
      return without(Side(chosen->attacker), type == AbilityTarget::TYPE_SELECT_TEAM ? nullptr : chosen);
    default:
      return {};
  }
}

// ---- using

void Combat::Cast(const Ability& ability, Unit* chosen, bool triggered) {
  Tell(ACTION_ABILITY, current,
       {{BATTLE_ABILITY_ID, ability.id},
        {BATTLE_ENTITY_METER, current->meter},
        {BATTLE_ABILITY_PROC, triggered}});
  for (const Effect& effect : ability.effects) {
    bool fellMeanwhile = chosen && !chosen->alive() && !ability.selectDead;
    Apply(effect, Targets(effect.target, false, fellMeanwhile ? nullptr : chosen));
  }
}

void Combat::Perform(const Ability& ability, Unit* chosen) {
  Unit& user = *current;
  user.meter -= ability.cost;
  Cast(ability, chosen);
  for (auto& trigger : user.modifiers.triggers) {
    if (Side(!user.attacker).empty() || !Chance(trigger.percent)) continue;
    for (int further : AbilityRules::InList(books, trigger.abilities)) {
      Tell(ACTION_TRIGGER_ABILITY, &user, {{BATTLE_ABILITY_NAME_INDEX, rules[further].name}});
      Cast(rules[further], nullptr, true);
    }
  }
  if (ability.uses > 0) {
    ++user.uses[ability.id];
    std::vector<ServerObject> list;
    for (auto [id, count] : user.uses)
      list.push_back({{BATTLE_ABILITY_ID, id}, {BATTLE_ABILITY_USES, count}});
    Tell(ACTION_ABILITY_DATA, &user, {{BATTLE_ABILITY_DATA_LIST, list}});
  }
  EndTurn();
}

void Combat::Apply(const Effect& effect, Units targets) {
  if (targets.empty()) return;
  if (effect.random > 0) {
    for (int hit = 0; hit < effect.random && !targets.empty(); ++hit) {
      Strike(effect, *current, *random.OneOf(targets));
      std::erase_if(targets, [](Unit* unit) { return !unit->alive(); });
    }
    return;
  }

  Units line = Side(targets.back()->attacker);
  auto behind = std::ranges::find(line, targets.back());
  for (int more = effect.pierce; more > 0 && behind != line.end() && ++behind != line.end(); --more)
    targets.push_back(*behind);
  for (Unit* target : targets) Strike(effect, *current, *target);

  Unit* last = targets.back();
  for (int bounce = 0; bounce < effect.bounces; ++bounce) {
    Units others = Side(last->attacker);
    std::erase(others, last);
    if (others.empty()) return;
    Unit* next = random.OneOf(others);
    Strike(effect, last->alive() ? *last : *current, *next);
    last = next;
  }
}

void Combat::Strike(const Effect& effect, const Unit& source, Unit& target) {
  Tell(ACTION_BEGIN, &source,
       {{BATTLE_ENTITY_ORIGIN_INDEX, current->index},
        {BATTLE_ENTITY_TARGET_INDEX, target.index},
        {BATTLE_ACTION_ID, effect.id}});
  if (effect.type == AbilityActionRef::TYPE_METER_CHANGE) {
    target.meter = std::clamp(target.meter + int(effect.value), 0, Fighter::METER_TOTAL);
    return Tell(ACTION_METER_CHANGE, &target, {{BATTLE_ENTITY_METER, target.meter}});
  }
  if (effect.type == AbilityActionRef::TYPE_SKIP_TURN) return Freeze(target, effect.value);

  ServerObject keys{{BATTLE_ACTION_ID, effect.id}};
  float exact =
      effect.value / 100 * float(current->power) * (1 + effect.spread * (2 * random.Fraction() - 1));
  exact *= 1 + current->modifiers["powermult"];
  switch (effect.type) {
    case AbilityActionRef::TYPE_SHIELD_CHANGE:
      return Change(target, {.shield = Whole(exact)}, keys);
    case AbilityActionRef::TYPE_DAMAGE_GAIN_CHANGE:
      return Change(target, {.gain = Whole(exact)}, keys);
    case AbilityActionRef::TYPE_BUFF_DAMAGE:
      target.fury = Saturated(int64_t{target.fury} + Whole(exact));
      return Tell(ACTION_BUFF_DAMAGE, &target, {{BATTLE_ENTITY_BUFF_DAMAGE, Whole(exact)}});
    case AbilityActionRef::TYPE_HEALTH_PERC_CHANGE:
      return Change(target, {.health = Whole(effect.value / 100 * float(target.healthTotal()))}, keys);
    case AbilityActionRef::TYPE_HEALTH_CHANGE:
      return Hit(target, exact, keys);
  }
  auto element = std::ranges::find(elements, effect.type, &Element::type);
  if (element == std::end(elements)) return;
  Hit(target, exact * (1 + current->modifiers[element->bonus]), keys.Put(element->key, true));
}

void Combat::Freeze(Unit& target, float percent) {
  if (target.frozen) return;
  target.frozen = Chance(percent);
  if (target.frozen) return Tell(ACTION_SKIP_TURN, &target);
  Tell(ACTION_STACK_APPLIED, &target,
       {{BATTLE_ENTITY_STACK_TYPE, AbilityActionRef::STACK_TYPE_FREEZE},
        {BATTLE_ENTITY_STACK_COUNT, 0},
        {BATTLE_ENTITY_STACK_STATUS, AbilityActionRef::STACK_STATUS_UNAVAILABLE}});
}

// A blow, which may miss; or healing, above 0.
void Combat::Hit(Unit& target, float exact, ServerObject keys) {
  constexpr float CRITICAL_PERCENT = 10, EVADED_PERCENT = 2.5f;
  const Modifiers &own = current->modifiers, &theirs = target.modifiers;
  if (exact < 0 && Chance(EVADED_PERCENT + theirs["evadechance"]))
    return Change(target, {}, keys.Put(BATTLE_EVADE, true));
  if (exact < 0) {
    exact *= (1 + own["damagegivebonus"]) * (1 - theirs["damagereceivebonus"]);
    exact -= float(std::exchange(current->fury, 0));
  }
  if (exact < 0 && theirs["blockchance"] > 0 && Chance(theirs["blockchance"])) {
    exact /= 2;
    keys.Put(BATTLE_BLOCK, true);
  }
  if (own["doublehitchance"] > 0 && Chance(own["doublehitchance"])) {
    exact *= 2;
    keys.Put(BATTLE_DOUBLE_HIT, true);
  }
  bool critical = Chance(CRITICAL_PERCENT + own["critchance"]);
  int amount = Whole(critical ? exact * 1.5f : exact);
  int onShield = std::clamp(amount, -target.shield, 0);
  Change(target, {.health = amount - onShield, .shield = onShield}, keys.Put(BATTLE_CRIT, critical));
}

// A blow is told in full, also beyond the health that was left; a gain only as far as there was room.
void Combat::Change(Unit& target, Amounts by, ServerObject keys) {
  auto [health, shield, gain] = by;
  bool wasAlive = target.alive();
  health = std::min(health, target.healthTotal() - target.health);
  shield = std::clamp(shield, -target.shield, target.shieldTotal - target.shield);
  target.health = std::max(target.health + health, 0);
  target.shield += shield;
  target.damageGained = Saturated(int64_t{target.damageGained} + gain);
  target.received.Add(health, shield);
  current->given.Add(health, shield);
  keys.Put(BATTLE_ENTITY_HEALTH_CURRENT, target.health)
      .Put(BATTLE_ENTITY_SHIELD_CURRENT, target.shield)
      .Put(BATTLE_ENTITY_DAMAGE_GAINED, target.damageGained)
      .Put(BATTLE_ENTITY_HEALTH_CHANGE, health)
      .Put(BATTLE_ENTITY_SHIELD_CHANGE, shield)
      .Put(BATTLE_ENTITY_DAMAGE_GAINED_CHANGE, gain)
      .Put(BATTLE_ENTITY_VALUE, -Saturated(int64_t{health} + shield + gain));
  Tell(ACTION_HEALTH_CHANGE, &target, keys);
  if (target.alive() == wasAlive) return;
  if (wasAlive) felled.push_back(&target);
  if (wasAlive && target.attacker != current->attacker) ++current->kills;
  Tell(ACTION_DEATH_CHANGE, &target, {{BATTLE_ENTITY_DEATH, wasAlive}});
}

}  // namespace practice
