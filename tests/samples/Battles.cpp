// Battles without a server. `./play --open BattleReplay` shows all that a replay can hold.
#include "battle/Battle.h"
#include "battle/BattleTestWindow.h"
#include "battle/abilities/AbilityListWindow.h"
#include "battle/capture/BattleCaptureWindow.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/hud/BattleEntitySelectWindow.h"
#include "battle/model/AbilityActionRef.h"
#include "data/language/Language.h"
#include "dungeon/model/DungeonBook.h"
#include "net/ServerConstants.h"
#include "tests/samples/BattleScript.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

// The stage's backdrop belongs to its canvas, and would hide the arena.
Battle* StageBattle(WindowGenerator& windows, BattleScript script, std::string_view dungeon,
                    bool walkIn = false) {
  // Silently skips the step when the canvas has no child of that name, so the battle also opens on
  // a stage without one.
  if (Object* backdrop = windows.canvas->child("backdrop")) backdrop->SetActive(false);
  // The playing hero is dereferenced untested, so one has to exist by now. The script is an
  // argument and so was built before this body began.
  Character::Playing()->level = 10;
  // Has to come before Start, which sends the record. The link must be in the dungeon book, as the
  // result of the lookup is followed without a test.
  script.record.Put(DUNGEON_ID, DungeonBook::LookupLink(dungeon)->id);
  return script.Start(walkIn);
}

// A script of every kind of action in one battle. GreatBattle gives the heroes indexes 0 to 4 and
// the enemies 5 to 9, and each index below counts on that order of joining.
BattleScript EveryAction() {
  BattleScript script = GreatBattle();
  script.record.Put(BATTLE_REPLAY, true);
  AddRound(script);

  ServerObject share{{BATTLE_CHANGE_PERC, 0.25f}};
  script.Use(0, "staff_chain")
      .Hit(5, -20, {{BATTLE_DOUBLE_HIT, true}, {BATTLE_ENTITY_ELECTRIC_HEALTH_CHANGE, true}})
      .Hit(9, -8, {{BATTLE_BLOCK, true}, {BATTLE_ENTITY_WATER_HEALTH_CHANGE, true}})
      .EndTurn(0);
  // The change of health is 0 here and the flag alone tells what happened.
  script.Turn(7, 900).Use(7, "throw_rock").Hit(0, 0, {{BATTLE_DEFLECT, true}});
  // Still a hit of throw_rock: a hit belongs to the last Use, so no other Use may come between
  // them. The extra keys go onto a copy of share.
  script.Hit(4, -30, ServerObject(share).Put(BATTLE_BONUS, true).Put(BATTLE_ENTITY_EARTH_HEALTH_CHANGE, true))
      .EndTurn(7);
  script.Turn(4, 900).Use(4, "ember_spit").Hit(5, -9, {{BATTLE_REDUCE, true}, {BATTLE_CHANGE_PERC, -0.1f}});
  script.Hit(9, -9, {{BATTLE_REDIRECT, true}, {BATTLE_ENTITY_AIR_HEALTH_CHANGE, true}}).EndTurn(4);
  script.Turn(3, 900).Use(3, "sword_guard");
  // Health stays as it is, and the 40 points travel in the shield's keys and in the value instead.
  script.Hit(0, 0,
             {{BATTLE_ABSORB, true},
              {BATTLE_ENTITY_SHIELD_CURRENT, 40},
              {BATTLE_ENTITY_SHIELD_CHANGE, 40},
              {BATTLE_ENTITY_VALUE, -40}});
  // This opens the turn of fighter 6, which goes on until the EndTurn(6) after savage_bite. In
  // between, Turn(6) is told again with milliseconds of its own, and no other fighter takes over.
  script.EndTurn(3).Turn(6, 900);

  script.Do(
      ACTION_STACK_APPLIED, 5,
      {{BATTLE_ENTITY_STACK_TYPE, AbilityActionRef::STACK_TYPE_FREEZE}, {BATTLE_ENTITY_STACK_COUNT, 2}});
  script.Do(ACTION_BUFF_DAMAGE, 3, {{BATTLE_ENTITY_BUFF_DAMAGE, 15}}).Turn(6, 1500);
  script.Do(ACTION_TRIGGER_ABILITY, 0,
            {{BATTLE_ABILITY_NAME_INDEX, "ability_thunder_call_name"}, {BATTLE_ABILITY_DAMAGE_INDEX, "120"}});
  int onWhom = 0;
  // Steps of 7, taken modulo 10, give the six statuses to six different fighters: 7, 4, 1, 8, 5
  // and 2. Three of them are heroes and three are enemies.
  for (auto status : {ACTION_SKIP_TURN, ACTION_RESTORE_TURN, ACTION_BLOCK_SKILLS, ACTION_BARRIER_DAMAGE,
                      ACTION_ROOT_SKILLS, ACTION_DEFENSE_IGNORE_SKILLS})
    script.Do(status, (onWhom += 7) % 10).Turn(6, 700);

  script.Use(6, "savage_bite").Fell(3).EndTurn(6).Turn(2, 600).Use(2, "bow_rain");
  // Fells all five enemies of the first wave before the next one comes.
  for (int enemy = 5; enemy < 10; ++enemy) script.Fell(enemy);
  // Ten fighters have joined so far, so the dragon gets index 10. Wave must name that same index,
  // or the dragon would belong to the start rather than come in the middle.
  script.EndTurn(2).Enemy("storm_dragon").Wave(10).Turn(0, 400).Use(0, "staff_icicle").Fell(10).EndTurn(0);
  return script.Do(ACTION_COMPLETE).Do(ACTION_VICTORY);
}

// The sample in this table of windows that lets the fighters walk in.
const Sample battleReplay{"BattleReplay",
                          [](auto& windows) { StageBattle(windows, EveryAction(), "ashvale_caves", true); }};

// Adds no actions, so the battle stays where GreatBattle leaves it, with the hero to move. The
// defenders' team starts with 8 of the 12 points in its pool.
const Sample battleTurn{"BattleUI", [](auto& windows) {
                          BattleScript script = GreatBattle();
                          script.record.Put(BATTLE_TEAM_DEFENDER_DATA,
                                            ServerObject{{BATTLE_TEAM_ATTACKER, false},
                                                         {BATTLE_TEAM_POOL_CURRENT, 8},
                                                         {BATTLE_TEAM_POOL_TOTAL, 12}});
                          StageBattle(windows, script, "ashvale_bridge");
                        }};

// Two riders, against the clock.
const Sample battleDuel{
    "BattleDuel", [](auto& windows) {
      // Given as `more`, these keys replace those that Hero and Familiar would set themselves,
      // which moves a fighter to the defenders and under the second controller.
      ServerObject rival{{BATTLE_ENTITY_ATTACKER, false}, {BATTLE_ENTITY_CONTROLLER, 1}};
      BattleScript script;
      script.record.Put(BATTLE_TYPE, Battle::TYPE_PVP_DUEL);
      // The order of joining makes the hero 0, his familiar 1, the rival 2 and the rival's
      // familiar 3.
      script.Hero(8, "bow_epic").Familiar(11).Hero(5, "axe_rare", rival).Familiar(9, rival);
      // The rival begins, fells the hero's familiar and hands the turn over to the hero.
      script.Turn(2).Use(2, "axe_chop").Fell(1).EndTurn(2).Turn(0, 300);
      StageBattle(windows, script, "ashvale_bridge");
    }};

const Sample battleTargets{"BattleEntitySelectWindow", [](auto& windows) {
                             // The battle has to be running first, as the window takes its targets
                             // from the live team.
                             Battle* battle = StageBattle(windows, GreatBattle(), "ashvale_throne");
                             windows.NewBattleEntitySelectWindow(
                                 battle->GetTeam(false), Language::GetString("battle_select_ability_target"));
                           }};

const Sample battleCapture{"BattleCaptureWindow", [](auto& windows) {
                             // One hero and one enemy: the ghost joins second, which makes it
                             // entity 1 below.
                             Battle* battle = StageBattle(windows, BattleScript().Hero(0).Enemy("ghost"),
                                                          "wintermarsh_gate");
                             windows.NewBattleCaptureWindow(battle->GetEntity(1));
                           }};

const Sample battleTest{"BattleTestWindow", [](auto& windows) {
                          // No battle is started here, so the hero has to be set up by hand before
                          // the window opens.
                          PlaySampleHero();
                          windows.NewBattleTestWindow();
                        }};

const Sample abilityList{
    "AbilityListWindow", [](auto& windows) {
      PlaySampleHero();
      // The five abilities are given as one text, their links parted by commas.
      windows.NewAbilityListWindow(
          AbilityBook::LookupLinks("bow_rain,bow_shot,second_life,bow_venom,staff_chain"), AbilityPower{48});
    }};

}  // namespace

}  // namespace stelmaran
