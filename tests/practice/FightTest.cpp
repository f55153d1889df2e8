/*
 * Runs practice battles in a small world and checks how fighters are built, what a fight allows
 * and how it pays out. The fixture makes one hero and a plan with a deliberately strong copy of
 * him. Meet starts a fight from that plan, Ask sends battle requests the way a client would, and
 * Win plays the fight out. A finished fight stays readable until RESULTS closes it, so captives
 * are handled between Win and RESULTS. Tests that need exact control over turns build a Combat
 * from the plan directly and read its actions instead.
 */
#include <gmock/gmock.h>

#include "net/areas/BattleDALC.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/GameDALC.h"
#include "practice/Answers.h"
#include "practice/GearSets.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/battle/Fight.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using enum stelmaran::BattleActionCode;
using stelmaran::BattleDALC;

namespace {

struct FightTest : testing::Test {
  void SetUp() override {
    player.hero = NewHero(world, 1, {{CHARACTER_NAME, "Nela"}});
    world.sessions.push_back(&player);
    Fighter fighter = Fighter::OfHero(world, player.hero, hero());
    // Strengthened only in the plan's copy, so tests that call OfHero again still see the hero's
    // plain numbers.
    fighter.power = 1000;
    fighter.agility = 100;
    plan = {.attackers = {fighter}, .rewards = {.gold = 70}};
    plan.onEnd = [this](auto& outcome) { outcomes.push_back(outcome.won); };
  }

  int hero() const { return player.hero.GetInt(CHARACTER_ID); }
  // Needs a running or just finished fight, so call it after Meet and before RESULTS.
  Combat& combat() { return Fight::Of(world, hero())->combat; }
  int Owned(int id, int type) { return Ledger(player).Count(id, type); }
  // Changes to the plan have to be made before this call. The ASSERT leaves only this helper when
  // it fails, not the test that called it.
  void Meet(const char* encounter) {
    plan.waves = {Fighter::OfEncounter(world, encounter, 2)};
    ASSERT_EQ(StartFight(world, plan), 0);
  }
  // A request without a reply is read as an empty object, so 0 covers both no answer and an answer
  // without an error.
  int Ask(int action, ServerObject keys = {}) {  // its error
    return Answers::To(player, stelmaran::ServerExtension::BATTLE_DALC, action, keys)
        .value_or(ServerObject())
        .GetInt(ERROR_CODE);
  }
  // Lets the server choose each move until nobody has the turn, which is how a finished combat
  // shows itself. The fight itself remains, with its captive and unpaid rewards.
  void Win() {
    while (combat().turn()) Ask(BattleDALC::AUTO);
  }

  // Declared before the session because the session is built from it.
  World world{"", "practice/world", 1};
  Session player{world};
  FightPlan plan;
  // Gets one entry per call of onEnd, so its length also tells whether a fight ended more than
  // once.
  std::vector<bool> outcomes;
};

TEST_F(FightTest, NobodyChangesHisMountInAFight) {
  auto dismount = [&] {
    ServerObject request{{DALC_ID, stelmaran::ServerExtension::CHARACTER_DALC},
                         {ACTION_TYPE, int(stelmaran::CharacterDALC::MOUNT_EQUIP)},
                         {MOUNT_UID, int64_t{-1}}};
    return Answers::To(player, "ServerExtension", request)->GetInt(ERROR_CODE);
  };
  // The same request succeeds outside a fight, so the 110 below can only come from the fight.
  EXPECT_EQ(dismount(), 0);
  Meet("goblins");
  EXPECT_EQ(dismount(), 110);
}

// Compares a plain fighter with one built after enchants and mounts are put on the hero, so each
// difference is what the additions bring. Two enchants and two mounts are owned, but just one of
// each is in use.
TEST_F(FightTest, SlottedEnchantsAndTheRiddenMountCount) {
  Fighter bare = Fighter::OfHero(world, player.hero, hero());
  auto enchant = [](int64_t uid) { return ServerObject{{ENCHANT_UID, uid}, {ENCHANT_AGILITY, 5}}; };
  constexpr int yakID = 1, polarBear = 5;
  auto mount = [](int64_t uid, int id) {
    return ServerObject{{MOUNT_UID, uid},
                        {MOUNT_ID, id},
                        {MOUNT_RANK, 1},
                        {MOUNT_POWER_MULT, 0.3f},
                        {MOUNT_STAMINA_MULT, 0.4f},
                        {MOUNT_AGILITY_MULT, 0.3f}};
  };
  // Slot value 2 picks the second enchant, and 0 is an empty slot. The equipped uid 4 is the yak,
  // while the bear with uid 3 is merely owned.
  player.hero.Put(CHARACTER_ZONE_COMPLETED, 0)
      .Put(ENCHANTS, ServerObject{{ENCHANT_SLOTS, std::vector<int64_t>{2, 0}},
                                  {ENCHANT_LIST, std::vector{enchant(1), enchant(2)}}})
      .Put(MOUNTS, ServerObject{{MOUNT_EQUIPPED, int64_t{4}},
                                {MOUNT_LIST, std::vector{mount(3, polarBear), mount(4, yakID)}}});
  Fighter rider = Fighter::OfHero(world, player.hero, hero());
  EXPECT_EQ(rider.power - bare.power, 2);
  EXPECT_EQ(rider.stamina - bare.stamina, 4) << "with the eighth point, which the rounding lost";
  // The mount brings 2 and the slotted enchant 5. If the enchant lying in the list counted too,
  // this would be 12.
  EXPECT_EQ(rider.agility - bare.agility, 2 + 5);
  EXPECT_EQ(rider.abilities, bare.abilities);
  // Only the equipped uid changes, from the yak to the bear, so the additional ability must come
  // from the mount.
  player.hero.Put(MOUNTS, player.hero.GetObject(MOUNTS).Put(MOUNT_EQUIPPED, int64_t{3}));
  EXPECT_EQ(Fighter::OfHero(world, player.hero, hero()).abilities.size(), bare.abilities.size() + 1)
      << "a bear tramples";
}

TEST_F(FightTest, RunesSetsAndALoadoutCount) {
  constexpr int oldOak = 4, odilesLamp = 10;
  Fighter bare = Fighter::OfHero(world, player.hero, hero());
  player.hero.Put(CHARACTER_LEVEL, 25).Put(RUNE_SLOTS, std::vector{oldOak, odilesLamp});
  Fighter runed = Fighter::OfHero(world, player.hero, hero());
  EXPECT_GT(runed.health, bare.health);
  EXPECT_EQ(runed.abilities.size(), bare.abilities.size() + 1);

  // Fills two of the eight places with pieces 70 and 71. Passing the returned id to OfHero makes
  // it read this set instead of what the hero wears.
  int twoOfTheGuard = GearSets::Unlock(player.hero, 1, {"Guard", {0, 0, 70, 71, 0, 0, 0, 0}}).GetInt(AE_ID);
  Fighter guard = Fighter::OfHero(world, player.hero, hero(), twoOfTheGuard);
  EXPECT_EQ(guard.modifiers["blockchance"], 10);
  EXPECT_EQ(guard.modifiers["damagereceivebonus"], 0) << "that takes three pieces";
  EXPECT_EQ(guard.modifiers["staminamult"], 0) << "the set has runes of its own";
}

TEST_F(FightTest, FrostTakesATurnAndAPetJoinsIn) {
  int icicle = FindLink(world.books["AbilityBook"], "ability", "staff_icicle").second;
  // A reference into the plan, so the changes below reach the Combat built from it.
  Fighter& mage = plan.attackers[0];
  // Weak blows and a large health pool keep both sides standing for all twenty turns. Health is
  // set after stamina because healthTotal depends on it.
  mage.power = 1;
  mage.stamina = 10'000;
  mage.health = mage.healthTotal();
  mage.abilities = {icicle};
  // With a chance of 100 the pet joins in on each use, which makes the count of 20 below exact.
  mage.modifiers.triggers = {{100, "pet"}};
  plan.waves = {Fighter::OfEncounter(world, "wolves", 100)};
  Combat combat(world.books, plan, 1);
  combat.Start();

  std::vector<int> ofTheWolf;
  int pet = 0;
  for (int turn = 0; turn < 20; ++turn) {
    // A full meter lets the mage use the same ability every time, without having to earn it first.
    combat.turn()->meter = Fighter::METER_TOTAL;
    ASSERT_TRUE(combat.Use(icicle, 1));
    // Actions are handed over once, so each pass sees just what happened since the last one.
    // Otherwise the pet would be counted again and again.
    for (auto& action : combat.TakeActions()) {
      int code = action.GetInt(ACTION_TYPE);
      pet += code == ACTION_TRIGGER_ABILITY;
      bool turns = code == ACTION_SKIP_TURN || code == ACTION_RESTORE_TURN || code == ACTION_TURN_START;
      if (turns && action.GetInt(BATTLE_ENTITY_INDEX) == 1) ofTheWolf.push_back(code);
    }
  }
  EXPECT_EQ(pet, 20);
  auto frozen = std::ranges::find(ofTheWolf, int(ACTION_SKIP_TURN));
  // Guards the read of frozen[1]. A skip in the last place fails here, and so does no skip at all,
  // since find then returns the end and the left side becomes the size plus one.
  ASSERT_LT(frozen - ofTheWolf.begin() + 1, std::ssize(ofTheWolf));
  EXPECT_EQ(frozen[1], ACTION_RESTORE_TURN);
}

// With the stats at INT_MAX, sums and products have to stop at that limit. An overflow would wrap
// to a negative number and turn a blow into healing.
TEST_F(FightTest, TheStrongestHeroesFightWithTheLargestNumbers) {
  for (auto stat : {CHARACTER_POWER, CHARACTER_STAMINA, CHARACTER_AGILITY}) player.hero.Put(stat, INT_MAX);
  Fighter giant = Fighter::OfHero(world, player.hero, hero());
  for (int number : {giant.power, giant.total(), giant.healthTotal()}) EXPECT_EQ(number, INT_MAX);
  plan.attackers = {giant};
  // Changed after the attacker was copied into the plan, so only the copy placed in the wave has
  // controller 0.
  giant.controller = 0;
  plan.waves = {{giant}};
  Combat combat(world.books, plan, 1);
  combat.Start();
  while (combat.turn()) combat.Auto(true);

  int64_t hardest = 0;
  for (auto& action : combat.TakeActions()) {
    if (action.GetInt(ACTION_TYPE) != ACTION_HEALTH_CHANGE) continue;
    EXPECT_GE(action.GetInt(BATTLE_ENTITY_HEALTH_CURRENT), 0);
    EXPECT_GE(action.GetInt(BATTLE_ENTITY_VALUE), 0) << "a blow never heals";
    hardest = std::max<int64_t>(hardest, action.GetInt(BATTLE_ENTITY_VALUE));
  }
  EXPECT_EQ(hardest, INT_MAX);
}

TEST_F(FightTest, WhatIsAgainstTheRulesIsRefused) {
  Meet("wolves");
  // The running fight blocks a second one with 110, the same code the mount request gets.
  EXPECT_EQ(StartFight(world, plan), 110);
  int finish = FindLink(world.books["AbilityBook"], "ability", "sword_finish").second;
  EXPECT_EQ(Ask(BattleDALC::ABILITY, {{BATTLE_ABILITY_ID, finish}, {BATTLE_ENTITY_INDEX, 1}}), 1);
  EXPECT_EQ(Ask(BattleDALC::ABILITY, {{BATTLE_ABILITY_ID, 9999}}), 1);
  EXPECT_EQ(Ask(BattleDALC::ORDER, {{BATTLE_ENTITIES, std::vector{1}}}), 1);
  EXPECT_EQ(Ask(BattleDALC::CONSUMABLE, {{ITEM_ID, 2}}), 69);
  // These belong to the end of a fight and are refused while it still runs.
  for (int early : {BattleDALC::USE_DAMAGE_GAIN, BattleDALC::RESULTS, BattleDALC::CAPTURE_DECLINE})
    EXPECT_EQ(Ask(early), 1);
}

TEST_F(FightTest, APotionMustBeNeededOwnedAndAllowed) {
  plan.potions = true;
  // Health 1 leaves room to heal, and the single potion allowed is what the last request runs
  // into.
  plan.attackers[0].health = 1;
  plan.attackers[0].potions = 1;
  Meet("wolves");
  constexpr int HEALING = 2, REVIVING = 3;
  Ledger(player).Set({HEALING, ItemRef::ITEM_TYPE_CONSUMABLE, 0});
  // None is owned yet, so the refusal comes from the ledger and uses up nothing of the allowance.
  EXPECT_EQ(Ask(BattleDALC::CONSUMABLE, {{ITEM_ID, HEALING}}), 1);
  Ledger(player).Set({HEALING, ItemRef::ITEM_TYPE_CONSUMABLE, 2});
  EXPECT_EQ(Ask(BattleDALC::CONSUMABLE, {{ITEM_ID, REVIVING}}), 78);
  EXPECT_EQ(Ask(BattleDALC::CONSUMABLE, {{ITEM_ID, HEALING}}), 0);
  // Half of the total is added to the 1 he had. The turn stays with the drinker, which is why
  // turn() still gives him here.
  EXPECT_EQ(combat().turn()->health, 1 + combat().turn()->healthTotal() / 2);
  // One potion is left in the bag, but the fight's allowance of one is spent. The ledger then
  // confirms that 2 became 1 and the refusals took nothing.
  EXPECT_EQ(Ask(BattleDALC::CONSUMABLE, {{ITEM_ID, HEALING}}), 31);
  EXPECT_EQ(Owned(HEALING, ItemRef::ITEM_TYPE_CONSUMABLE), 1);
}

// The lessons hide the chance, and there is no way past them.
TEST_F(FightTest, WhileTheTutorialLastsPersuasionSucceeds) {
  // One success could be luck, but eight in a row would hardly survive a hidden chance.
  for (int caught = 1; caught <= 8; ++caught) {
    Meet("wolves");
    Win();
    ASSERT_TRUE(combat().captive);
    int wolf = combat().captive->familiar;
    // Set anew each round so that the price of 50 is covered whatever was spent before.
    Ledger(player).Set(Money(CurrencyRef::CURRENCY_GOLD, 250));
    EXPECT_EQ(Ask(BattleDALC::CAPTURE_ACCEPT, {{BATTLE_ENTITY_INDEX, combat().captive->index},
                                               {ITEM_ID, 20},
                                               {CURRENCY_ID, 1},
                                               {CURRENCY_COST, 50}}),
              0);
    EXPECT_EQ(Owned(wolf, ItemRef::ITEM_TYPE_FAMILIAR), caught);
    // Closes the fight. Without this the next Meet would be refused with 110.
    EXPECT_EQ(Ask(BattleDALC::RESULTS), 0);
  }
}

TEST_F(FightTest, ACaptiveAndTheRewardsAreWonOnce) {
  Meet("kobolds");
  Win();
  ASSERT_TRUE(combat().captive);
  Ledger(player).Set(Money(CurrencyRef::CURRENCY_CREDITS, 200));
  ServerObject bribe{
      {BATTLE_ENTITY_INDEX, combat().captive->index}, {ITEM_ID, 31}, {CURRENCY_ID, 2}, {CURRENCY_COST, 1}};
  EXPECT_EQ(Ask(BattleDALC::CAPTURE_ACCEPT, bribe), 1) << "at his own price";
  int price = world.books.Item(31, ItemRef::ITEM_TYPE_SERVICE).attribute("costCredits").as_int();
  // Put changes the bribe itself, so the next request offers the right price too and is refused
  // because the captive is already won.
  EXPECT_EQ(Ask(BattleDALC::CAPTURE_ACCEPT, bribe.Put(CURRENCY_COST, price)), 0);
  EXPECT_EQ(Ask(BattleDALC::CAPTURE_ACCEPT, bribe), 1);
  EXPECT_EQ(Owned(5, ItemRef::ITEM_TYPE_FAMILIAR), 1);

  // Read after the bribe and before RESULTS, so the difference is exactly the plan's 70 gold, paid
  // once although RESULTS is asked twice.
  int gold = player.hero.GetInt(CHARACTER_GOLD);
  EXPECT_EQ(Ask(BattleDALC::RESULTS), 0);
  EXPECT_EQ(Ask(BattleDALC::RESULTS), 1);
  EXPECT_EQ(player.hero.GetInt(CHARACTER_GOLD), gold + 70);
  EXPECT_THAT(outcomes, testing::ElementsAre(true));
}

TEST_F(FightTest, ATeamIsTriedUnseen) {
  ServerObject trial{{BATTLE_RESULTS_BATTLES, 8},
                     {TEAMMATES, std::vector{stelmaran::TeammateData(hero(), 1).toServerObject()}}};
  // Plays eight battles at the given difficulty and returns how many were won. The team is named
  // by hero id, so the fixture's strengthened fighter takes no part.
  auto won = [&](int difficulty) {
    auto reply =
        Answers::To(player, stelmaran::ServerExtension::GAME_DALC, stelmaran::GameDALC::TEST_RESPONSE,
                    trial.Put(BATTLE_RESULTS_DIFFICULTY, difficulty));
    EXPECT_EQ(reply->GetInt(BATTLE_RESULTS_BATTLES), 8);
    return reply->GetInt(BATTLE_RESULTS_SUCCESS);
  };
  EXPECT_GT(won(0), 0);
  EXPECT_EQ(won(1000), 0);
  // Trial battles must not stay behind as fights, or the hero would count as fighting.
  EXPECT_TRUE(world.fights.empty());
}

// Nobody asks for AUTO or RESULTS here. Forgetting the session must itself play the fight to its
// end, report the outcome once and remove the fight.
TEST_F(FightTest, TheServerFinishesForAPlayerWhoHasGone) {
  Meet("goblins");
  world.Forget(player);
  EXPECT_THAT(outcomes, testing::ElementsAre(true));
  EXPECT_TRUE(world.fights.empty());
}

}  // namespace
