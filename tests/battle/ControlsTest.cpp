/*
 * Tests what the player's side of a battle sends when keys, clicks, drags, clocks and replies
 * reach it. A BattleScript lines up fighters and actions, the fixture feeds them to the client,
 * and the request that comes out is compared with an expected Sent, where an empty Sent() means
 * that nothing went out. Fighters are numbered from 0 in the order in which the script adds them,
 * and At() finds them by that number. Refuse() plays the server's refusal, after which the
 * controls must be usable again. The second half does the same for the window that offers a beaten
 * creature.
 */
#include "battle/abilities/AbilityTile.h"
#include "battle/capture/BattleCaptureWindow.h"
#include "battle/hud/BattleControls.h"
#include "battle/hud/BattleEntitySelectWindow.h"
#include "battle/hud/BattleHudTiles.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/AbilityTarget.h"
#include "companions/familiars/FamiliarWindow.h"
#include "companions/model/FamiliarBook.h"
#include "items/model/RarityRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/ServiceRef.h"
#include "net/ServerExtension.h"
#include "startup/Current.h"
#include "tests/battle/BattleFixture.h"
#include "tests/support/Clicks.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using enum ServerExtension::Area;
using testing::ElementsAre;

namespace {

struct ControlsTest : BattleFixture {
  // One entry for each ability tile of fighter 0, in the order of the digit keys, so that a test
  // can compare the whole row at once.
  std::vector<bool> Clickable() {
    std::vector<bool> states;
    for (auto& tile : At(0).GetAbilityTiles(*battle->controls->battleUI)) states.push_back(tile->clickable());
    return states;
  }
  // The result of the lookup is dereferenced at once, so the link must be one that the book has.
  static int IdOf(const char* ability) { return AbilityBook::LookupLink(ability)->id; }
};

TEST_F(ControlsTest, WhoCanBeAimedAt) {
  ServerObject dead{{BATTLE_ENTITY_HEALTH_CURRENT, 0}};
  BattleScript script;
  // The numbers become 0 for the dead familiar, 1 for the hero who acts, 2 for the living
  // familiar, 3 for the dead kobold, and 4 and 5 for the living ones. A dead fighter stands first
  // on both sides, so "front" has to mean the first one alive: 1 on the hero's side and 4 on the
  // other.
  Play(script.Familiar(3, dead)
           .Hero(0)
           .Familiar(4)
           .Enemy("kobold", dead)
           .Enemy("kobold")
           .Enemy("kobold")
           .Turn(1));
  using T = AbilityTarget;
  // The "others" of the enemy team are the whole team, 4 and 5, since the one who acts isn't among
  // them, while on his own side he is left out and 2 remains. TYPE_SELECT alone names nobody.
  const std::pair<int, std::vector<int>> cases[] = {
      {T::TYPE_ALL, {1, 2, 4, 5}},  {T::TYPE_SELF, {1}},         {T::TYPE_SELF_FRONT, {1}},
      {T::TYPE_SELF_BACK, {2}},     {T::TYPE_SELF_TEAM, {1, 2}}, {T::TYPE_SELF_TEAM_OTHERS, {2}},
      {T::TYPE_ENEMY_FRONT, {4}},   {T::TYPE_ENEMY_BACK, {5}},   {T::TYPE_ENEMY_TEAM_OTHERS, {4, 5}},
      {T::TYPE_ENEMY_TEAM, {4, 5}}, {T::TYPE_SELECT, {}}};
  for (auto& [type, indexes] : cases)
    EXPECT_EQ(Indexes(battle->controls->GetTargets(type, At(1), false, true)), indexes) << type;
  // The last two arguments admit the dead and the living. With them turned round, only the dead
  // familiar is left of the hero's side.
  EXPECT_THAT(Indexes(battle->controls->GetTargets(T::TYPE_SELF_TEAM, At(1), true, false)), ElementsAre(0));
}

// A digit has two meanings: first it chooses a tile, and once an ability waits for its target it
// counts the possible targets. "2" therefore sends nothing yet, and the following "3" finds no
// target, as there are two kobolds.
TEST_F(ControlsTest, KeysChooseWhatCanBePaidAndThenATarget) {
  BattleScript script;
  Play(script.Hero(0, "sword_rare").Enemy("kobold").Enemy("kobold").Turn(0));
  EXPECT_THAT(Clickable(), ElementsAre(true, true, false));
  EXPECT_EQ(ByKey("3"), Sent());
  EXPECT_EQ(ByKey("E"), Sent()) << "no rage";
  EXPECT_EQ(ByKey("2"), Sent());
  EXPECT_EQ(ByKey("3"), Sent()) << "there is no third target";
  // The second target is the second kobold, whose number is 2 because the hero has 0. The keypad's
  // digits count like those of the main row.
  EXPECT_EQ(ByKey("Keypad 2"), Sent(BATTLE_DALC, BattleDALC::ABILITY,
                                    {{BATTLE_ABILITY_ID, IdOf("sword_finish")}, {BATTLE_ENTITY_INDEX, 2}}));
  EXPECT_FALSE(windows->HasDialogByClass<BattleEntitySelectWindow>());
  EXPECT_EQ(ByKey("1"), Sent()) << "one choice at a time";

  // A block on skills leaves the first tile usable and takes the second, which could be paid
  // before.
  Play(script.Do(ACTION_BLOCK_SKILLS, 0, {{BATTLE_ENTITY_BLOCK_SKILLS_STATUS, true}}));
  EXPECT_THAT(Clickable(), ElementsAre(true, false, false));
}

TEST_F(ControlsTest, ATileClicksOnceWhenItIsUsed) {
  BattleScript script;
  // The gained damage gives the damage tile something to use, so that its press counts as a use.
  Play(script.Hero(0, "sword_rare", {{BATTLE_ENTITY_DAMAGE_GAINED, 5}}).Enemy("kobold").Turn(0));
  Pass(1);
  auto tiles = At(0).GetAbilityTiles(*battle->controls->battleUI);
  auto clicksOf = [](engine::Component& tile) { return ClicksIn([&] { Click(tile.object()); }); };
  EXPECT_EQ(clicksOf(*tiles[2]), 0) << "she can't pay it";
  EXPECT_EQ(clicksOf(*battle->controls->battleUI->damageGainTile), 1);
  // The press has sent a request, so it is refused and the message closed before the next tile is
  // tried. Otherwise the last count would be taken while the controls still wait.
  Refuse(BattleDALC::USE_DAMAGE_GAIN);
  Settle();
  windows->GetLastDialog()->OnClose();
  Settle();
  EXPECT_EQ(clicksOf(*tiles[0]), 1);
}

TEST_F(ControlsTest, DigitsRestOnlyBehindACard) {
  BattleScript script;
  Play(script.Hero(0, "sword").Enemy("kobold").Turn(0));
  // Two windows are open here, a message and a card. When the card goes and the message stays, the
  // digit works again, which shows that the card alone held it back.
  windows->NewConfirmMessageWindow("", "a message");
  auto* card = windows->NewFamiliarWindow(FamiliarBook::Lookup(3));
  Pass(1);
  EXPECT_EQ(ByKey("1"), Sent());
  card->DoDestroy();
  // A frame has to pass before the key is tried, so that the card's removal has taken effect.
  Frame();
  EXPECT_EQ(ByKey("1").action, BattleDALC::ABILITY);
}

// Switching the auto-pilot on sends a request at once and covers the controls with the loading
// overlay. A refusal has to undo all of it: the switch goes off, the overlay hides, the tiles can
// be pressed, and no second request follows by itself.
TEST_F(ControlsTest, ARefusalGivesTheControlsBack) {
  BattleScript script;
  Play(script.Hero(0, "sword").Enemy("kobold").Turn(0));
  EXPECT_EQ(Asked([] { hero().autoPilot = true; }),
            Sent(BATTLE_DALC, BattleDALC::AUTO, {{BATTLE_USE_DAMAGE_GAIN, true}}));
  EXPECT_FALSE(battle->controls->battleUI->loadingOverlay->hidden());
  EXPECT_EQ(Asked([] { Refuse(BattleDALC::AUTO); }), Sent()) << "the auto-pilot doesn't insist";
  EXPECT_FALSE(hero().autoPilot) << "and doesn't look as if it did";
  EXPECT_NE(Told(), "");
  EXPECT_TRUE(battle->controls->battleUI->loadingOverlay->hidden());
  EXPECT_THAT(Clickable(), ElementsAre(true, true));
}

TEST_F(ControlsTest, AReplyWithoutItsActionsIsNoWordToGoOn) {
  BattleScript script;
  Play(script.Hero(0, "sword").Enemy("kobold").Turn(0));
  const Sent automatic(BATTLE_DALC, BattleDALC::AUTO, {{BATTLE_USE_DAMAGE_GAIN, true}});
  EXPECT_EQ(Asked([] { hero().autoPilot = true; }), automatic);
  // The reply names its request but carries no actions. It ends the waiting, yet the battle stays
  // locked, because the word returns with a turn that is played and not with the reply. If it were
  // given back here, the auto-pilot would ask a second time in the same turn.
  EXPECT_EQ(Asked([] { BattleDALC::instance().parse({{ACTION_TYPE, BattleDALC::AUTO}}), Pass(1); }), Sent());
  EXPECT_TRUE(battle->GetLocked());
  EXPECT_EQ(Asked([&] { script.EndTurn(0).Turn(0).Push(), Pass(3); }), automatic) << "in the next turn";
}

TEST_F(ControlsTest, RefusedResultsEndTheBattle) {
  BattleScript script;
  Play(script.Hero(0, "sword").Enemy("kobold").Turn(0));
  bool over = false;
  // The listener only notes that the battle has ended, so the test can tell the moment before the
  // message is closed from the moment after it.
  battle->complete.Add(battle.get(), [&] { over = true; });
  script.Do(ACTION_COMPLETE).Push();
  Pass(1);
  Refuse(BattleDALC::RESULTS);
  Pass(1);
  EXPECT_FALSE(over) << "the error is read first";
  Current::windows().GetLastDialog()->OnClose();
  Pass(1);
  EXPECT_TRUE(over);
}

TEST_F(ControlsTest, ADragSendsTheWholeSideFrontFirst) {
  BattleScript script;
  Play(script.Hero(0).Familiar(3).Familiar(4).Enemy("kobold").Turn(0));
  // Presses on one fighter, moves to the place of another and lets go. Both points lie 50 units
  // above the fighters' positions, and the frames before and after let the controls see the press
  // and the release.
  auto carry = [&](int from, int to) {
    auto pixel = [&](int index) {
      return engine::Camera::Main()->WorldToScreen(At(index).position + engine::Vector2(0, 50));
    };
    Frame();
    DragTo(pixel(from), pixel(to));
    engine::Input::Release();
    Frame();
  };
  // Copied before anything moves, since the place is later compared with that of another fighter.
  engine::Vector2 front = At(0).position;
  battle->controls->DoFormationSelect();
  // Number 3 is the kobold. A drop there is no change of order, so nothing is sent and the hero is
  // back in front.
  EXPECT_EQ(Asked([&] { carry(0, 3); }), Sent()) << "no place among the enemies";
  EXPECT_EQ(At(0).point(), front);
  // The drop exchanges the two places and doesn't push the others along: from 0, 1, 2 it makes 2,
  // 1, 0, where pushing would give 1, 2, 0. The request names the whole side, also the familiar in
  // the middle that hasn't moved.
  EXPECT_EQ(Asked([&] { carry(0, 2); }),
            Sent(BATTLE_DALC, BattleDALC::ORDER, {{BATTLE_ENTITIES, std::vector{2, 1, 0}}}));
  EXPECT_EQ(At(2).point(), front);
  Refuse(BattleDALC::ORDER);
  EXPECT_EQ(At(2).point(), front) << "they stay where he has put them";
}

// Follows the turn's clock. After the first wait 3.5 seconds are left. The delay of 6000
// milliseconds would use them up if it counted, but it doesn't, so one more second leaves 2.5, and
// the three seconds after that run past the end and send the automatic move.
TEST_F(ControlsTest, AgainstAnotherPlayerTheTurnRunsOut) {
  BattleScript script;
  Play(script.Hero(0)
           .Hero(1, "bow", {{BATTLE_ENTITY_ATTACKER, false}, {BATTLE_ENTITY_CONTROLLER, 7}})
           .Turn(0));
  double seconds = VariableBook::Get().pvpDuelTurnSeconds;
  EXPECT_EQ(Asked([&] { Pass(seconds - 3.5); }), Sent());
  Play(script.Do(ACTION_DELAY, 0, {{BATTLE_DELAY, 6000}}));
  EXPECT_EQ(Asked([] { Pass(1); }), Sent()) << "the clock has stood meanwhile";
  EXPECT_EQ(Asked([] { Pass(3); }), Sent(BATTLE_DALC, BattleDALC::AUTO, {{BATTLE_USE_DAMAGE_GAIN, true}}));
  EXPECT_EQ(Asked([&] { Refuse(BattleDALC::AUTO), Pass(seconds - 3); }), Sent())
      << "else it would be refused without end";
  Play(script.EndTurn(0).Turn(1));
  EXPECT_EQ(Asked([&] { Pass(seconds + 2); }), Sent()) << "the other's turn is his matter";
}

TEST_F(ControlsTest, NobodyPlaysTurnsThatHaveNoTime) {
  // The book is shared by all tests, so the usual value is kept and put back at the end. The
  // checks between are EXPECTs, which don't leave the function when they fail.
  float& seconds = const_cast<float&>(VariableBook::Get().pvpDuelTurnSeconds);
  float usual = std::exchange(seconds, 0);
  BattleScript script;
  Play(script.Hero(0)
           .Hero(1, "bow", {{BATTLE_ENTITY_ATTACKER, false}, {BATTLE_ENTITY_CONTROLLER, 7}})
           .Turn(0));
  // A limit of 0 means that there is no clock, and not that the time is already up. Taken as a
  // limit, it would send an automatic move at once.
  EXPECT_EQ(Asked([] { Pass(3); }), Sent());
  seconds = usual;
}

TEST_F(ControlsTest, TheQuestionWhetherToLeaveGoesWithTheFight) {
  BattleScript script;
  Play(script.Hero(0).Enemy("kobold").Turn(0));
  battle->controls->DoExitConfirm(true);
  EXPECT_EQ(Asked([&] { windows->GetDialogByClass<DialogWindow>()->DoYes(); }),
            Sent(BATTLE_DALC, BattleDALC::QUIT));
  Refuse(BattleDALC::QUIT);
  // Takes away the message of the refusal, so that the question asked next is the one that Told()
  // reads.
  windows->ClearAllWindows();
  Pass(1);
  battle->controls->DoExitConfirm(true);
  EXPECT_EQ(Told(), "Leave?");
  // The end of the battle must remove the open question, since a yes would then ask to quit a
  // fight that is over.
  script.Do(ACTION_COMPLETE).Push();
  Pass(1);
  EXPECT_FALSE(windows->HasDialogByClass("DialogWindow"));
}

// ---- captures

struct CaptureTest : BattleFixture {
  void SetUp() override {
    BattleFixture::SetUp();
    // Sets the state of each lesson, so that none steps between an offer and its buttons. The two
    // tests about the lesson set theirs back to false.
    for (int step = 0; step < Tutorial::TOTAL_STEPS; ++step) hero().tutorial.SetState(step);
  }
  void TearDown() override {
    // These switches belong to the device and not to the battle, so they would reach into the next
    // test. The one for gold is put back by the test that sets it.
    Device().autopersuadeFamiliarsGems = false;
    Device().declineFamiliarDupes = false;
    BattleFixture::TearDown();
  }
  // Brings a fight to the point where the wolf, number 1, can be won. Either the window is open
  // and usable afterwards, or a request is already under way because the offer was answered
  // without asking.
  void Offer() {
    BattleScript script;
    script.Hero(0).Enemy("ash_wolf").Do(ACTION_CAPTURE_SET, 1, {{BATTLE_ENTITY_CAPTURE_ENABLED, true}});
    Start(script.Do(ACTION_COMPLETE));
    // An ASSERT that fails here leaves only Offer() and not the test that has called it.
    ASSERT_TRUE(
        Wait([&] { return BattleDALC::instance().waiting() || (Window() && !Window()->disabled()); }));
  }
  // The auto-pilot, its leave to spend gems and the wolf's rarity are set together. The rarities
  // are kept under the hero's id.
  void AllowBribes() {
    hero().autoPilot = true;
    Device().autopersuadeFamiliarsGems = true;
    Device().SetAutopersuadeFamiliarsGemsRarities(hero().id, {{wolf()->rarityRef()->id, true}});
  }
  BattleCaptureWindow* Window() const { return windows->GetDialogByClass<BattleCaptureWindow>(); }
  // Both offers have a "costTxt", so the search goes to the offer first and to its text
  // afterwards.
  static std::string CostOf(const char* offer) {
    return engine::Scene::FindComponent<BattleCaptureWindow>()
        ->object()
        ->FindBelow(offer)
        ->FindBelow("costTxt")
        ->Get<engine::Text>()
        ->text;
  }
  static const FamiliarRef* wolf() { return FamiliarBook::Lookup(3); }
};

TEST_F(CaptureTest, OneThatHeHasIsDeclinedWhenHeWishes) {
  // With the wish set and the wolf among his things, the refusal goes out before a window opens.
  // When the server turns that down, the battle goes on to its results.
  Device().declineFamiliarDupes = true;
  hero().addItem({wolf(), 1});
  EXPECT_EQ(Asked([&] { Offer(); }),
            Sent(BATTLE_DALC, BattleDALC::CAPTURE_DECLINE, {{BATTLE_ENTITY_INDEX, 1}}));
  EXPECT_FALSE(Window());
  EXPECT_EQ(Asked([] { Refuse(BattleDALC::CAPTURE_DECLINE); }), Sent(BATTLE_DALC, BattleDALC::RESULTS));
  EXPECT_FALSE(Window()) << "nor is he asked about it then";
}

TEST_F(CaptureTest, TheAutoPilotBribesAsItWasTold) {
  AllowBribes();
  Offer();
  // The request carries more than is of interest here, so only its action and its currency are
  // compared. Currency 2 is the one that the bribe costs.
  Sent bribe = Asked([] { Pass(1.5); });
  EXPECT_EQ(std::pair(bribe.action, bribe.keys.GetInt(CURRENCY_ID)),
            std::pair(int(BattleDALC::CAPTURE_ACCEPT), 2));
}

TEST_F(CaptureTest, HisOwnPressEndsTheAutomaticPurchase) {
  AllowBribes();
  Offer();
  Click(Window()->object()->FindBelow("chanceBtn"));
  // Left alone, the auto-pilot has bought within 1.5 seconds, so three quiet seconds show that the
  // press has stopped it. His yes then pays for the persuasion in currency 1.
  EXPECT_EQ(Asked([] { Pass(3); }), Sent());
  Sent persuasion = Asked([&] { windows->GetDialogByClass<DialogWindow>()->DoYes(); });
  EXPECT_EQ(persuasion.keys.GetInt(CURRENCY_ID), 1);
}

TEST_F(CaptureTest, SoDoesHisNo) {
  AllowBribes();
  Offer();
  // After 0.7 seconds the auto-pilot has opened the question but not yet answered it, which leaves
  // time for a no.
  Pass(0.7);
  windows->GetDialogByClass<DialogWindow>()->DoNo();
  EXPECT_EQ(Asked([] { Pass(3); }), Sent());
}

TEST_F(CaptureTest, APersuasionIsPaidInTheCurrencyOfItsPrice) {
  // The price belongs to the shared book. Its gold is taken out and 40 credits are put in, so that
  // this is the one price to choose from, and both values are set back at the end.
  auto& service = const_cast<ServiceRef&>(*wolf()->rarityRef()->captureChanceServiceRef());
  int gold = std::exchange(service.costGoldRaw, 0);
  service.costCreditsRaw = 40;
  hero().autoPilot = true;
  Device().autopersuadeFamiliarsGold = true;
  Offer();
  EXPECT_EQ(Asked([] { Pass(3); }), Sent()) << "he has allowed the auto-pilot gold, not gems";
  Click(Window()->object()->FindBelow("chanceBtn"));
  EXPECT_THAT(Told(),
              testing::HasSubstr("40 " + CurrencyBook::Lookup(CurrencyRef::CURRENCY_CREDITS)->name()));
  Sent persuasion = Asked([&] { windows->GetDialogByClass<DialogWindow>()->DoYes(); });
  EXPECT_EQ(std::pair(persuasion.keys.GetInt(CURRENCY_ID), persuasion.keys.GetInt(CURRENCY_COST)),
            std::pair(2, 40));
  service.costGoldRaw = gold;
  service.costCreditsRaw = 0;
  Device().autopersuadeFamiliarsGold = false;
}

TEST_F(CaptureTest, APriceThatHeCannotPayLooksLikeAnyOther) {
  hero().gold = 10;
  Offer();
  // The whole text is compared, so a price of 50 against a purse of 10 may carry no marks of its
  // own.
  EXPECT_EQ(CostOf("chance"), "50");
  EXPECT_EQ(CostOf("guarantee"), "5");
}

TEST_F(CaptureTest, HoweverTheLessonEndsHeHasBothOffersAgain) {
  auto* presenter = canvas->Add<TutorialManager>();
  hero().tutorial.states[Tutorial::FAMILIAR_CAPTURE_SECOND] = false;
  Offer();
  Pass(0.1);
  auto* persuade = engine::Scene::FindObject("chanceBtn", true);  // the lesson has lifted it
  auto* bribe = Window()->object()->FindBelow("guaranteeBtn")->Get<engine::Button>();
  ASSERT_TRUE(presenter->TargetObjectEquals(persuade));
  EXPECT_FALSE(bribe->interactable());

  // Ending the lesson without a purchase has to free the bribe again and bring back the question
  // that comes before a purchase.
  presenter->ClearTutorial();
  EXPECT_TRUE(bribe->interactable());
  EXPECT_EQ(Asked([&] { Click(persuade); }), Sent()) << "he is asked first";
  EXPECT_TRUE(windows->HasDialogByClass<DialogWindow>());
}

TEST_F(CaptureTest, TheLessonsPurchaseIsntAskedAboutButTheNextOneIs) {
  canvas->Add<TutorialManager>();
  hero().tutorial.states[Tutorial::FAMILIAR_CAPTURE_SECOND] = false;
  Offer();
  Pass(0.1);
  auto* persuade = engine::Scene::FindObject("chanceBtn", true);  // the lesson has lifted it
  // During the lesson the press buys at once. After the refusal the lesson is over, so the same
  // button sends nothing at first and asks.
  EXPECT_EQ(Asked([&] { Click(persuade); }).action, BattleDALC::CAPTURE_ACCEPT);
  Refuse(BattleDALC::CAPTURE_ACCEPT);
  Told();
  windows->GetLastDialog()->DoDestroy();
  Pass(0.1);
  EXPECT_TRUE(Window()->object()->FindBelow("guaranteeBtn")->Get<engine::Button>()->interactable());
  EXPECT_EQ(Asked([&] { Click(persuade); }), Sent());
}

TEST_F(CaptureTest, AnOfferEndsWithItsCreature) {
  Offer();
  Window()->OnClose();
  Settle();
  // The creature goes while the question about closing is still open. The yes then has nobody to
  // decline, so the battle asks for its results instead.
  battle->stage->RemoveEntity(At(1));
  windows->GetDialogByClass<DialogWindow>()->DoYes();
  EXPECT_EQ(Asked([] { Pass(1); }), Sent(BATTLE_DALC, BattleDALC::RESULTS));
  EXPECT_FALSE(Window());
}

TEST_F(CaptureTest, TheBattleGoesOnWhateverComesFirst) {
  Offer();
  Click(Window()->object()->FindBelow("guaranteeBtn"));
  Asked([&] { windows->GetDialogByClass<DialogWindow>()->DoYes(); });
  BattleScript outcome;
  // The outcome arrives before the reply to the purchase. The window has to wait for that reply,
  // and the results are asked for when both are there.
  outcome.Do(ACTION_CAPTURE_SET, 1, {{BATTLE_ENTITY_CAPTURE_ENABLED, false}}).Push();
  Pass(1);
  EXPECT_TRUE(Window()) << "until the reply";
  EXPECT_EQ(Asked([] {
              BattleDALC::instance().parse({{ACTION_TYPE, BattleDALC::CAPTURE_ACCEPT}}), Pass(1);
            }),
            Sent(BATTLE_DALC, BattleDALC::RESULTS));
}

TEST_F(CaptureTest, ItsOutcomeShowsForAMomentAtTheBattlesSpeed) {
  Device().autopersuadeFamiliarsGems = true;  // so that no card shows a success
  BattleScript script;
  Play(script.Hero(0).Enemy("ash_wolf").Turn(0));
  // The return type is written out because a lambda would otherwise return a copy of the script,
  // and what is pushed from a copy isn't taken from the script itself.
  auto outcome = [&](bool won) -> BattleScript& {
    return script.Do(ACTION_CAPTURE_COMPLETE, 1, {{BATTLE_ENTITY_CAPTURE_SUCCESS, won}});
  };
  EXPECT_NEAR(Play(outcome(false)), 0.25, 0.05);
  EXPECT_THAT(Floating(),
              ElementsAre(testing::Pair(testing::_, Language::GetString("battle_capture_failed"))));
  battle->stage->speedIndex = 2;
  // Play() returns the seconds that the action took. At speed index 2 the quarter of a second
  // shrinks to about 0.05.
  EXPECT_NEAR(Play(outcome(false)), 0.05, 0.05);

  battle->stage->speedIndex = 0;
  outcome(true).Push();
  // The two looks lie on either side of the pause of 0.25 seconds: after 0.2 the creature still
  // stands, and after 0.5 in all it has moved to the left.
  Pass(0.2);
  EXPECT_EQ(At(1).point(), At(1).position);
  Pass(0.3);
  EXPECT_LT(At(1).point().x, At(1).position.x) << "it walks off";
}

}  // namespace
