/*
 * Plays scripted actions through a real battle and checks what the player sees: places, flights,
 * floating texts, bars and the time it all takes. Start() and Push() deliver a script while the
 * test goes on frame by frame, whereas Play() runs it to its end and returns the seconds that it
 * took. Tests that look into the middle of an action therefore push first, look, and then play out
 * the rest. The last tests turn to the end of a battle, where the results change the hero or, in a
 * replay, leave him as he was.
 */
#include "battle/model/AbilityPositionRef.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/BattleProjectileRef.h"
#include "battle/replay/BattleProjectile.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/ServerExtension.h"
#include "tests/battle/BattleFixture.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using enum ServerExtension::Area;
using engine::Vector2;
using testing::ElementsAre;

namespace {

using ReplayTest = BattleFixture;

// Builds the same kind of pair as Floating() returns, a colour and its text.
std::pair<engine::Color, std::string> Coloured(const char* color, const char* text) {
  return {Util::GetColorFromHex(color), text};
}

TEST_F(ReplayTest, TheViewersSideStandsOnTheLeftAndWalksIn) {
  ServerObject defends{{BATTLE_ENTITY_ATTACKER, false}};
  BattleScript script;
  // The viewer is hero 0, who defends here and has the number 1. The other hero comes first and
  // has controller 0, so no second player takes part.
  script.Hero(1, "bow", {{BATTLE_ENTITY_CONTROLLER, 0}}).Hero(0, "sword", defends).Familiar(3, defends);
  // Put() changes the object that it is called on, so a copy takes the health of 0 and the shared
  // keys stay as they are.
  script.Familiar(4, ServerObject(defends).Put(BATTLE_ENTITY_HEALTH_CURRENT, 0)).Turn(1);
  Start(script, true);
  EXPECT_LT(At(1).point().x, -400) << "beyond the screen";
  EXPECT_EQ(At(3).point(), At(3).position) << "the dead don't walk";
  script.Do(ACTION_METER_CHANGE, 1, {{BATTLE_ENTITY_METER, 7}}).Push();
  EXPECT_EQ(At(1).meter(), 75) << "a batch waits for the walk-in";

  Play(script);
  std::vector<Vector2> places;
  for (auto& fighter : battle->entities()) places.push_back(fighter->point());
  // The attacker stands on the right because the viewer defends. The centre of the viewer's side
  // is the mean of its three places, the dead one included: x is (-114 - 201 - 288) / 3 = -201,
  // and y is (-75 - 107 - 43) / 3 = -75.
  EXPECT_THAT(places,
              ElementsAre(Vector2(200, -75), Vector2(-114, -75), Vector2(-201, -107), Vector2(-288, -43)));
  EXPECT_EQ(BattleStage::GetCenterPoint(battle->GetTeam(false)), Vector2(-201, -75));
  EXPECT_EQ(At(1).meter(), 7);
}

TEST_F(ReplayTest, ABlowFallsBesideItsTargetAndTheStrikerGoesHome) {
  BattleScript script;
  Play(script.Hero(0).Enemy("ash_wolf").Turn(0));
  script.Use(0, "sword_slash").Hit(1, -30).EndTurn(0).Turn(0).Push();
  // Stops at the first frame in which the blow has counted, when the striker must stand beside his
  // target. The limit of 200 frames keeps a blow that never lands from holding the test for ever.
  for (int frame = 0; frame < 200 && At(1).healthCurrent() == BattleScript::HEALTH; ++frame) Frame();
  EXPECT_EQ(At(0).point(), At(1).point() + AbilityBook::LookupPositionLink("melee")->offset);
  EXPECT_FALSE(At(0).figure->IsIdle()) << "in the middle of the swing";
  Play(script);
  EXPECT_EQ(At(0).point(), At(0).position);
  EXPECT_EQ(At(0).meter(), 75) << "what was left, and the gain of a turn";
}

TEST_F(ReplayTest, AnArrowPointsAlongItsFlight) {
  BattleScript script;
  Play(script.Hero(0, "bow").Enemy("grumash").Turn(0));
  script.Use(0, "bow_shot").Hit(1, -30).Push();
  ASSERT_TRUE(Wait([] { return engine::Scene::FindComponent<BattleProjectile>() != nullptr; }));
  // Held by a Ref, which turns empty when the arrow is destroyed, so that its end can be checked
  // below.
  engine::Ref<engine::Object> arrow = engine::Scene::FindComponent<BattleProjectile>()->object()->child(0);
  Vector2 from = arrow->position();
  Frame(3);
  // Compares the way covered in three frames with the direction of the arrow's own x axis. Their
  // angles may differ by 0.02 radians.
  Vector2 flight = Vector2(arrow->position()) - from,
          tip = arrow->ToWorld({1, 0}) - Vector2(arrow->position());
  EXPECT_GT(flight.y, 0.2) << "it climbs to the ogre's chest";
  EXPECT_NEAR(std::atan2(tip.y, tip.x), std::atan2(flight.y, flight.x), 0.02);
  EXPECT_EQ(At(1).healthCurrent(), BattleScript::HEALTH) << "not before it arrives";
  Play(script);
  EXPECT_FALSE(arrow);
  EXPECT_EQ(At(1).healthCurrent(), BattleScript::HEALTH - 30);
}

TEST_F(ReplayTest, EachChangeOfHealthHasItsWords) {
  BattleScript script;
  Play(script.Hero(0).Enemy("ash_wolf").Turn(0));
  struct Case {
    int health;
    ServerObject keys;
    std::vector<Painted> texts;
  };
  // A block hides the critical hit that comes with it. The shield shows its change of 40 and not
  // the value of -40. Damage to the water health shows the bonus twice, once in each colour,
  // before the number.
  const Case cases[] = {
      {-30, {{BATTLE_CRIT, true}}, {Coloured("#FFFF00", "Critical!"), Coloured("#FF0000", "-30")}},
      {0, {{BATTLE_CRIT, true}, {BATTLE_BLOCK, true}}, {Coloured("#FFFF00", "Block")}},
      {20, {}, {Coloured("#00FF00", "+20")}},
      {0, {{BATTLE_ENTITY_SHIELD_CHANGE, 40}, {BATTLE_ENTITY_VALUE, -40}}, {Coloured("#FF2FAA", "+40")}},
      {-5,
       {{BATTLE_BONUS, true}, {BATTLE_CHANGE_PERC, 0.25f}, {BATTLE_ENTITY_WATER_HEALTH_CHANGE, true}},
       {Coloured("#00CCFF", "Bonus (+25%)"), Coloured("#1342EF", "Bonus (+25%)"),
        Coloured("#1342EF", "-5 Water")}},
  };
  for (auto& [health, keys, texts] : cases) {
    Play(script.Hit(1, health, keys));
    Pass(0.5);
    EXPECT_EQ(Floating(), texts);
    // Lets the texts fade, so that the next case finds only its own.
    Pass(3);
  }
  // The five cases show eight texts, but no more than three at a time, so three objects are
  // enough.
  EXPECT_EQ(GameData::instance().battleTextPool->childCount(), 3) << "texts are used again";

  auto &striker = battle->record.battleStats[0], &wolf = battle->record.battleStats[1];
  // The damage is 30 + 5 = 35. The blocked blow and the shield add nothing to it, and the shield
  // has its own sum.
  EXPECT_EQ(std::tuple(striker.damageDone, striker.healingDone, striker.shielding), std::tuple(35, 20, 40));
  EXPECT_EQ(std::tuple(wolf.id, wolf.damageTaken, wolf.healingTaken), std::tuple(3, 35, 20));
}

TEST_F(ReplayTest, TextsThatTheEndCutsOffAreFreeAgain) {
  BattleScript script;
  Play(script.Hero(0).Enemy("ash_wolf").Turn(0).Do(ACTION_BUFF_DAMAGE, 0, {{BATTLE_ENTITY_BUFF_DAMAGE, 15}}));
  EXPECT_THAT(Floating(), ElementsAre(Coloured("#7979FF", "Fury"), Coloured("#7979FF", "+15")));
  battle->Clear();
  // Play() returns while the words still float. Clearing the battle cuts them off, and each must
  // be free again although it never reached its own end.
  for (auto* text : engine::Scene::FindComponents<BattleText>(true)) EXPECT_TRUE(text->readyForUse());
}

TEST_F(ReplayTest, AWordInAWindowAlsoMovesInParts) {
  auto open = [&] { return engine::Layout::Open("ui/battle/BattleTextUIFix", canvas)->Get<BattleTextUI>(); };
  engine::Ref grows = open(), drifts = open(), fades = open();
  for (auto& word : {grows, drifts, fades})
    word->LoadDetails({.text = "+5", .color = BattleText::COLOR_GREEN, .delay = 60}, {});
  grows->AnimateScale();
  drifts->AnimatePosition();
  fades->StartRoutine(fades->AnimateAlpha(1));
  // After 1.9 seconds the scale has reached its final size and the fading word is still full. At
  // 3.2 seconds it is invisible, and the drifting one has removed itself, while the one that only
  // grew remains.
  Pass(1.9);
  EXPECT_NEAR(grows->object()->localScale().x, 1.5 * BattleTextUI::SCALEX, 0.01);
  EXPECT_EQ(fades->displayTxt->color.a, 1);
  EXPECT_GT(drifts->object()->position().y, grows->object()->position().y);
  Pass(1.3);
  EXPECT_EQ(fades->displayTxt->color.a, 0);
  EXPECT_TRUE(grows && !drifts) << "one that has drifted away is gone";
}

TEST_F(ReplayTest, AnActionThatTakesTooLongIsGivenUpForGood) {
  BattleScript script;
  Play(script.Hero(0).Enemy("ash_wolf").Turn(0));
  // Delays are in milliseconds. The end of the first would come 12 seconds after its start, in the
  // middle of the second, so an action that was given up must not report its end any more.
  script.Do(ACTION_DELAY, 0, {{BATTLE_DELAY, 12'000}}).Do(ACTION_DELAY, 0, {{BATTLE_DELAY, 5'000}});
  EXPECT_NEAR(Play(script), BattleReplay::ACTION_SECONDS + 5, 0.2)
      << "the first one's end doesn't cut the second short";
}

TEST_F(ReplayTest, TheLineUpChanges) {
  BattleScript script;
  script.Hero(0).Familiar(3).Familiar(4).Enemy("kobold").Enemy("kobold").Turn(0);
  // The order names an unknown fighter and names 2 twice. The unknown one is passed over and the
  // repetition counts once, so 2 and 1 change places behind the hero.
  Play(script.Do(ACTION_ORDER, 0, {{BATTLE_ENTITIES, std::vector{2, 99, 1, 2}}}));
  EXPECT_THAT(Indexes(battle->entities()), ElementsAre(0, 2, 1, 3, 4)) << "no place stays empty";

  script.Fell(1).Fell(3).Do(ACTION_ENTITIES_REMOVE, 0, {{BATTLE_ENTITIES, std::vector{4, 99}}});
  Play(script.Enemy("treant").Wave(5));
  // The fallen kobold 3 leaves with the new wave, and 4 was removed by name. The treant, number 5,
  // takes the front place of its side.
  EXPECT_THAT(Indexes(battle->entities()), ElementsAre(0, 2, 1, 5))
      << "a fallen familiar stays, to be raised";
  EXPECT_EQ(At(5).point(), Vector2(200, -75));
}

TEST_F(ReplayTest, AnInvasionMarchesOnWithoutLeavingItsBackground) {
  BattleScript script;
  ServerObject wave{
      {BATTLE_TEAM_ATTACKER, false}, {BATTLE_TEAM_POOL_CURRENT, 1}, {BATTLE_TEAM_POOL_TOTAL, 1}};
  script.record = {
      {BATTLE_TYPE, Battle::TYPE_INVASION_EVENT}, {EVENT_ID, 2}, {BATTLE_TEAM_DEFENDER_DATA, wave}};
  Play(script.Hero(0).Turn(0));
  engine::Object* background = battle->stage->background->object();
  for (int count = 2; count < 6; ++count) {
    float before = background->localPosition().x;
    // Put() writes the new count into the same object, whose total stays 1. Each step has to move
    // the background, yet several in a row may not carry it further than 512 from the middle.
    EXPECT_NEAR(Play(script.Do(ACTION_TEAM_DATA_CHANGE, 0, wave.Put(BATTLE_TEAM_POOL_CURRENT, count))), 1.5,
                0.1);
    EXPECT_NE(background->localPosition().x, before);
    EXPECT_LE(std::abs(background->localPosition().x), 512);
    EXPECT_EQ(battle->controls->battleUI->object()->FindBelow("countTxt")->Get<engine::Text>()->text,
              std::to_string(count));
  }
}

TEST_F(ReplayTest, AReplayEndsAtItsResultAndChangesNothing) {
  BattleScript script;
  script.record.Put(BATTLE_REPLAY, true);
  script.Hero(0)
      .Enemy("kobold")
      .Do(ACTION_VICTORY, 0, {{BATTLE_ENTITY_ID, hero().id}, {CHARACTER_GOLD, 9}})
      .Hit(1, -5);
  Start(script);
  int ends = 0;
  battle->complete.Add(battle.get(), [&] { ++ends; });
  // Waits longer than one action may take, so that the blow behind the result would have been
  // shown if the replay had gone on.
  Pass(BattleReplay::ACTION_SECONDS + 2);
  EXPECT_EQ(Told(), Language::GetString("battle_replay_complete"));
  EXPECT_EQ(At(1).healthCurrent(), BattleScript::HEALTH);
  EXPECT_EQ(hero().gold, 1250);
  windows->GetLastDialog()->OnClose();
  Settle();
  EXPECT_EQ(ends, 1);
}

TEST_F(ReplayTest, TheResultsAreAskedForOnceAndOnlyHisOwnCount) {
  BattleScript script;
  Play(script.Hero(0).Enemy("kobold").Turn(0));
  EXPECT_EQ(Asked([&] { script.Do(ACTION_COMPLETE).Push(); }), Sent(BATTLE_DALC, BattleDALC::RESULTS));
  EXPECT_EQ(Asked([&] { script.Push(); }), Sent());

  ServerObject totals{{CHARACTER_GOLD, 2000}, {CHARACTER_LEVEL, 10}, {CHARACTER_EXP, hero().exp()}};
  // The loot names 750 gold and the total is 2000, which is the 1250 he had plus the loot. Adding
  // the loot to the total would give 2750.
  ItemData::listToServerObject(totals, {{CurrencyBook::Lookup(CurrencyRef::CURRENCY_GOLD), 750}});
  // The same totals under another id must leave this hero's gold alone.
  script.Do(ACTION_VICTORY, 0, totals.Put(BATTLE_ENTITY_ID, hero().id + 1)).Push();
  EXPECT_EQ(hero().gold, 1250);
  script.Do(ACTION_VICTORY, 0, totals.Put(BATTLE_ENTITY_ID, hero().id)).Push();
  EXPECT_EQ(hero().gold, 2000) << "with the gold that is among the loot";
}

}  // namespace
