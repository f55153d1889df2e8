/*
 * Composes battles as the server would send them and plays them in the client. Hero, Familiar and
 * Enemy add fighters, and Turn, Use, Hit, Fell and EndTurn queue actions that name fighters by
 * their index. Start hands fighters and actions over as a new battle; Push sends what was queued
 * since. The script keeps track of each fighter's health, so hits are written in the order in
 * which they are played, and a Use comes before its Hits, which take over its user and effect.
 */
#include "tests/samples/BattleScript.h"

#include "battle/Battle.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/model/AbilityRef.h"
#include "companions/model/FamiliarBook.h"
#include "net/areas/BattleDALC.h"
#include "practice/Folk.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/NPCBook.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

// Where both have a key, the value of more wins: the key is set to null in a copy of the first
// object before the two encodings are appended and decoded as one.
ServerObject Merged(const ServerObject& keys, const ServerObject& more) {
  std::string bytes(more.Encoded());
  ServerObject rest = keys;
  for (auto& key : more.Keys()) rest.Put(key, nullptr);
  return *ServerObject::Decode(bytes.append(rest.Encoded()));
}

std::vector<int> AbilityIDs(const AbilityBook::Abilities& abilities) {
  std::vector<int> ids;
  for (auto* ability : abilities) ids.push_back(ability->id);
  return ids;
}

}  // namespace

BattleScript::BattleScript()
    : record{{BATTLE_TYPE, Battle::TYPE_ZONE}, {DUNGEON_ID, 0}, {BATTLE_ALLOW_SWITCH, true}} {
  // Join takes the controller's id from the hero who is playing, so there has to be one before the
  // first fighter joins.
  PlaySampleHero();
}

// ---- the fighters

BattleScript& BattleScript::Join(ServerObject fighter, bool attacker, const ServerObject& more) {
  // The index comes from health and not from fighters, because Wave takes fighters out of that
  // list while their health stays. After 10 fighters the next two get 10 and 11, even if an
  // earlier wave has been moved.
  fighter = Merged(fighter, {{BATTLE_ENTITY_ATTACKER, attacker},
                             {BATTLE_ENTITY_CONTROLLER, attacker ? Character::Playing()->id : 0},
                             {BATTLE_ENTITY_INDEX, int(health.size())},
                             {BATTLE_ENTITY_COOLDOWN, int64_t(2000)},
                             {BATTLE_ENTITY_METER, 75},
                             {BATTLE_ENTITY_METER_TOTAL, 200},
                             {BATTLE_ENTITY_HEALTH_CURRENT, HEALTH},
                             {BATTLE_ENTITY_HEALTH_TOTAL, HEALTH},
                             {BATTLE_ENTITY_SHIELD_TOTAL, HEALTH / 2},
                             {BATTLE_ENTITY_CONSUMABLES, 1}});
  fighters.push_back(Merged(fighter, more));
  // Read back after merging, so a fighter whose keys give it 90 is counted down from 90 and not
  // from HEALTH.
  health.push_back(fighters.back().GetInt(BATTLE_ENTITY_HEALTH_CURRENT));
  return *this;
}

BattleScript& BattleScript::Hero(int folk, std::string_view abilities, const ServerObject& more) {
  ServerObject hero = practice::PublicHero(practice::Folk().at(folk));
  hero.Put(BATTLE_ENTITY_ID, hero.GetInt(CHARACTER_ID))
      .Put(BATTLE_ENTITY_TYPE, BattleEntity::TYPE_PLAYER)
      .Put(BATTLE_ABILITY_IDS, AbilityIDs(AbilityBook::LookupAbilities(abilities)));
  return Join(hero, true, more);
}

BattleScript& BattleScript::Familiar(int id, const ServerObject& more) {
  return Join({{BATTLE_ENTITY_ID, id},
               {BATTLE_ENTITY_TYPE, BattleEntity::TYPE_FAMILIAR},
               {BATTLE_ABILITY_IDS, AbilityIDs(FamiliarBook::Lookup(id)->abilities())}},
              true, more);
}

BattleScript& BattleScript::Enemy(std::string_view link, const ServerObject& more) {
  const NPCRef& npc = *NPCBook::LookupLink(link);
  return Join({{BATTLE_ENTITY_ID, npc.id},
               {BATTLE_ENTITY_TYPE, BattleEntity::TYPE_NPC},
               {BATTLE_ABILITY_IDS, AbilityIDs(npc.abilities)},
               {BATTLE_ENTITY_CAPTURE_FAMILIAR_ID, npc.familiar}},
              false, more);
}

// Takes those who joined from this index on out of the opening line-up and lets them enter by an
// action instead. With 12 joined and from at 10, the last two move. It must not reach back before
// an earlier wave, whose fighters have already left the list.
BattleScript& BattleScript::Wave(int from) {
  auto first = fighters.end() - (std::ssize(health) - from);
  std::vector<ServerObject> wave(first, fighters.end());
  fighters.erase(first, fighters.end());
  return Do(ACTION_ENTITIES_ADD, 0, {{BATTLE_ENTITIES, wave}});
}

// ---- the actions

BattleScript& BattleScript::Do(BattleActionCode code, int index, ServerObject keys) {
  actions.push_back(keys.Put(ACTION_TYPE, code).Put(BATTLE_ENTITY_INDEX, index));
  return *this;
}

BattleScript& BattleScript::Turn(int index, int milliseconds) {
  return Do(ACTION_DELAY, index, {{BATTLE_DELAY, milliseconds}}).Do(ACTION_TURN_START, index);
}

BattleScript& BattleScript::Use(int index, std::string_view link) {
  const AbilityRef& ability = *AbilityBook::LookupLink(link);
  user = index;
  // Finds the number of the ability's first action by asking the book for 0, 1, 2 and so on until
  // it returns that very object. The ability needs at least one action, and the book has to hold
  // it, for the loop to end.
  for (effect = 0; AbilityBook::LookupAction(effect) != &ability.actions.front();) ++effect;
  return Do(ACTION_ABILITY, index, {{BATTLE_ABILITY_ID, ability.id}, {BATTLE_ENTITY_METER, 50}});
}

BattleScript& BattleScript::Hit(int index, int change, const ServerObject& more) {
  // The health stays between 0 and HEALTH, but the message keeps the full change: a fighter at 40
  // who is hit for -46 is left with 0, while the change is -46 and the value 46.
  health.at(index) = std::clamp(health[index] + change, 0, HEALTH);
  Do(ACTION_BEGIN, user,
     {{BATTLE_ENTITY_ORIGIN_INDEX, user}, {BATTLE_ENTITY_TARGET_INDEX, index}, {BATTLE_ACTION_ID, effect}});
  ServerObject keys{{BATTLE_ENTITY_HEALTH_CURRENT, health[index]},
                    {BATTLE_ENTITY_HEALTH_CHANGE, change},
                    {BATTLE_ENTITY_VALUE, -change},
                    {BATTLE_ACTION_ID, effect}};
  return Do(ACTION_HEALTH_CHANGE, index, Merged(keys, more));
}

// The hit takes just what is left, so the health is 0 before the death is told.
BattleScript& BattleScript::Fell(int index) {
  return Hit(index, -health.at(index)).Do(ACTION_DEATH_CHANGE, index, {{BATTLE_ENTITY_DEATH, true}});
}

BattleScript& BattleScript::EndTurn(int index) {
  effect = -1;
  return Do(ACTION_TURN_END, index, {{BATTLE_TURN_COMPLETED, true}})
      .Do(ACTION_METER_GAIN, index, {{BATTLE_ENTITY_METER, 25}});
}

// ---- playing it

ServerObject BattleScript::TakePush() {
  // The record and the fighters are copied, but the actions are moved out, so a later Push sends
  // only what was queued after this.
  return ServerObject(record).Put(BATTLE_ENTITIES, fighters).Put(BATTLE_QUEUE, std::exchange(actions, {}));
}

Battle* BattleScript::Start(bool walkIn) {
  auto& root = GameData::instance();
  root.PROJECT->clearBattle();
  Battle* battle = Battle::fromServerObject(TakePush());
  // The battle is in the project before its windows open, and it starts last, once the fighters
  // are in the scene.
  root.PROJECT->battle = battle;
  root.windowGenerator->ShowBattleUI();
  battle->MoveToScene();
  // Setting each fighter to its own position puts it in place at once, without the walk in.
  if (!walkIn)
    for (auto& fighter : battle->entities()) fighter->SetPosition(fighter->position);
  battle->DoStart();
  return battle;
}

void BattleScript::Push() {
  BattleDALC::instance().parse(
      {{ACTION_TYPE, BattleDALC::QUEUE}, {BATTLE_QUEUE, std::exchange(actions, {})}});
}

// ---- scripts

BattleScript GreatBattle() {
  BattleScript script;
  // Those of the best staff, of three runes and of a mount: nobody has more.
  auto all = AbilityBook::LookupAbilities("staff_epic");
  for (auto further : {"thunder_call", "light_of_odile", "second_life", "stampede"})
    all.push_back(AbilityBook::LookupLink(further));
  script
      .Hero(0, "staff_epic",
            {{BATTLE_ABILITY_IDS, AbilityIDs(all)},
             {BATTLE_ENTITY_DAMAGE_GAINED, 12},
             {BATTLE_ENTITY_SHIELD_CURRENT, 60}})
      .Familiar(3, {{BATTLE_ENTITY_HEALTH_CURRENT, 90}})
      .Hero(1, "bow_epic", {{BATTLE_ENTITY_METER, 150}})
      .Hero(2, "sword_epic", {{BATTLE_ENTITY_HEALTH_CURRENT, 40}})
      .Familiar(7);
  // The heroes and familiars above have the indexes 0 to 4 in the order of joining, so these
  // enemies are 5 to 9; AddRound counts on that.
  for (auto npc : {"orc_raider", "ash_wolf", "grumash", "kobold", "orc_shaman"}) script.Enemy(npc);
  return script.Turn(0);
}

// Begins inside the turn of fighter 0 that GreatBattle or the round before has opened, and ends by
// opening it again, so rounds can be added one after another.
void AddRound(BattleScript& script) {
  ServerObject fire{{BATTLE_ENTITY_FIRE_HEALTH_CHANGE, true}};
  script.Use(0, "staff_fireball").Hit(5, -24, fire).Hit(6, -27, fire).Hit(7, -22, fire).EndTurn(0);
  script.Turn(5, 300).Use(5, "axe_chop").Hit(0, -46, {{BATTLE_CRIT, true}}).EndTurn(5);
  script.Turn(2, 300).Use(2, "bow_shot").Hit(5, -31).EndTurn(2);
  script.Turn(6, 300).Use(6, "bite").Hit(1, 0, {{BATTLE_EVADE, true}}).EndTurn(6);
  script.Turn(3, 300).Use(3, "sword_cleave").Hit(5, -18).Hit(6, -20).Hit(8, -19).EndTurn(3);
  // Fighter 5 has been hit for 24, 31 and 18 in this round, 73 together, so the mend of 60 has
  // something to give back.
  script.Turn(9, 300).Use(9, "mend_wounds").Hit(5, 60).EndTurn(9);
  script.Turn(0, 300);
}

}  // namespace stelmaran
