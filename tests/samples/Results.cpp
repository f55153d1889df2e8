// The ends of battles and dungeons.
#include "battle/results/BattleResultsWindowOld.h"
#include "battle/results/BattleStatsWindow.h"
#include "battle/results/DefeatableVictoryWindow.h"
#include "battle/results/DungeonVictoryWindow.h"
#include "character/model/Levels.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

// Also sets up the hero whom the windows show, so some samples need the call even if they have no
// use for the loot.
ItemData::List Spoils() {
  PlaySampleHero();
  Character& hero = *Character::Playing();
  // Halfway between two levels: if they began at 100 and 200, the hero would have 150. That way a
  // bar of experience is neither empty nor full.
  hero.exp = (Levels::getLevelExp(hero.level) + Levels::getLevelExp(hero.level + 1)) / 2;
  ItemData::List loot{{ConsumableBook::Lookup(2), 2}};
  for (int id : {3, 9, 20, 30, 41}) loot.emplace_back(EquipmentBook::Lookup(id), 1);
  return loot;
}

std::vector<BattleStat> Deeds() {
  PlaySampleHero();
  constexpr int beast = BattleStat::TYPE_FAMILIAR;
  // The two sides add up: the attackers deal 412 + 188 = 600, and the others take 150 + 450 = 600.
  // In return these deal 104 + 232 = 336, and the attackers take 96 + 240 = 336. Whoever changes
  // one number has to adjust its counterpart.
  return {{.id = Character::Playing()->id, .attacker = true, .damageDone = 412, .damageTaken = 96},
          {.id = 1, .type = beast, .idx = 1, .attacker = true, .damageDone = 188, .damageTaken = 240},
          {.id = 3, .type = beast, .idx = 2, .damageDone = 104, .damageTaken = 150},
          {.type = beast, .idx = 3, .damageDone = 232, .damageTaken = 450, .npcID = 12}};
}

const Sample resultSamples[] = {
    {"VictoryWindow",
     [](auto& windows) {
       windows.NewVictoryWindow(
           VictoryDetails{.type = 1, .exp = 40, .gold = 85, .items = Spoils(), .battleStats = Deeds()});
     }},
    {"DefeatableVictoryWindow",
     [](auto& windows) {
       // Called only for the hero it prepares; a defeat shows no loot, so the list is dropped.
       Spoils();
       windows.NewDefeatableVictoryWindow(VictoryDetails{.type = 1, .isVictorious = false});
     }},
    {"DungeonVictoryWindow",
     [](auto& windows) {
       auto loot = Spoils();
       windows.NewDungeonVictoryWindow()->LoadDetails(0, loot, true, {});
     }},
    {"BattleResultsWindowOld",
     [](WindowGenerator& windows) {
       windows.Open<BattleResultsWindowOld>(WindowGenerator::BATTLE, {}, true, 40, 85, Spoils());
     }},
    {"BattleStatsWindow", [](auto& windows) { windows.NewBattleStatsWindow(Deeds()); }},
    {"VictoryTween",
     [](WindowGenerator& windows) {
       windows.MakeOverlay<VictoryTween>(WindowGenerator::VICTORY)->ShieldAnimation(nullptr, true);
     }},
};

}  // namespace
