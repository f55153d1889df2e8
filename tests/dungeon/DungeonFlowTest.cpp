/*
 * Plays short dungeon runs drawn as text sketches and checks both what the room sends to the
 * server and what the player sees. A test enters a sketch, walks or presses something, then speaks
 * for the server with Say or Remove. Objects such as chests and enemies make the room wait for
 * that answer, and a paused room queues what it hears, so the order of visits, answers and passing
 * time matters. sent.By gives what went out while its function ran, and an empty Sent means that
 * nothing did. Device and application settings outlive a test, so a test that changes them puts
 * them back.
 */
#include "battle/Battle.h"
#include "battle/results/VictoryWindow.h"
#include "battle/text/BattleText.h"
#include "data/AppInfo.h"
#include "dungeon/dialogs/DungeonAdWindow.h"
#include "dungeon/dialogs/DungeonMerchantWindow.h"
#include "dungeon/dialogs/DungeonTreasureWindow.h"
#include "dungeon/hud/TeamListOnDungeon.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "items/model/goods/ConsumableBook.h"
#include "net/ServerExtension.h"
#include "net/areas/BattleDALC.h"
#include "net/areas/CharacterDALC.h"
#include "tests/dungeon/DungeonStage.h"
#include "tests/samples/BattleScript.h"
#include "tests/samples/PretendPhone.h"
#include "ui/framework/LoadingOverlay.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/menu/tutorial/TutorialManager.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;

namespace {

struct DungeonFlowTest : DungeonStage {
  // A server message with one stack of items. Gold(5) raises the hero's gold by 5 once the room
  // applies it, which a paused room puts off.
  static ServerObject Gold(int qty) {
    return {{ITEM_LIST, Objects{{{ITEM_ID, 1}, {ITEM_TYPE, 3}, {ITEM_QTY, qty}}}}};
  }
  // The total is fixed at 100, so a health of 100 is full. The index is the member's own and
  // doesn't change when the party is reordered.
  static ServerObject Health(int index, int health) {
    return {{DUNGEON_DISPLAY, true},
            {DUNGEON_ENTITIES, Objects{{{DUNGEON_ENTITY_INDEX, index},
                                        {DUNGEON_ENTITY_HEALTH_CURRENT, health},
                                        {DUNGEON_ENTITY_HEALTH_TOTAL, 100}}}}};
  }
  // Declining also activates an object, but with a currency and a cost of zero, so the server can
  // tell it from a use or a purchase.
  static inline const ServerObject declined{{CURRENCY_ID, 0}, {CURRENCY_COST, 0}};
};

TEST_F(DungeonFlowTest, TellsTheRoomsThatLedToEachObject) {
  Enter({"@-.-t",  //
         "    |",  //
         "  e-t"});
  // Activation takes the rows of the path and then its columns, beginning with the room where the
  // path starts: here (0,0), (0,1), (0,2).
  EXPECT_EQ(Visit(0, 2), Activation({0, 0, 0}, {0, 1, 2}));
  EXPECT_TRUE(room().waiting && !room().paused());
  Remove(0, 2, true);
  // Each activation uses up the path told so far. The next one starts at the chest's room, so only
  // (0,2) and (1,2) are sent.
  EXPECT_EQ(Visit(1, 2), Activation({0, 1}, {2, 2}));
}

TEST_F(DungeonFlowTest, AnEnemyLetsNobodyPassAndTheRoomWaitsForTheBattle) {
  Enter({"@-e-."});
  // The walk is meant for the room behind the enemy, but the path that is sent ends at the enemy
  // in (0,1).
  EXPECT_EQ(Visit(0, 2), Activation({0, 0}, {0, 1}));
  EXPECT_EQ(dungeon->focusNode, &At(0, 1));
  EXPECT_TRUE(dungeon->dungeonUI && !dungeon->dungeonUI->DoExitConfirm());
  int gold = hero().gold;
  // The encounter has paused the room, so these three messages are only queued. They end the
  // waiting, but the gold doesn't change yet.
  Say(Room::ITEMS_ADDED, Gold(5));
  Remove(0, 1);
  Say(Room::DUNGEON_COMPLETE);
  EXPECT_TRUE(!room().waiting && hero().gold == gold);

  // Now the queue runs in order: the gold is added, then the removed enemy leaves the dungeon
  // cleared and a window opens. That stops the queue before its last message.
  room().SetPaused(false);
  EXPECT_EQ(hero().gold, gold + 5);
  EXPECT_TRUE(windows->HasDialogByClass("DungeonVictoryWindow"));
  EXPECT_TRUE(room().QueueContains(Room::DUNGEON_COMPLETE)) << "the cleared window has paused the room again";
  EXPECT_EQ(sent.By([&] { room().OnExitYes(); }), Sent(0, Room::PLAYER_EXIT));
  EXPECT_EQ(room().GetCompleteType(), "Win");
  EXPECT_EQ(sent.By([&] { room().OnExitYes(), room().DoEntityOrder({1, 0}); }), Sent()) << "it leaves once";
}

TEST_F(DungeonFlowTest, AnEncounterThatBeganDuringAWaitIsOneStill) {
  Enter({"@-e-."});
  dungeon->MoveToTile(At(0, 2).GetTile());
  // The order makes the room wait while the party is still walking. It reaches the enemy in the
  // meantime, and the activation has to be held back until the order is answered.
  room().DoEntityOrder({0, 1});
  Pass(4);
  EXPECT_EQ(dungeon->focusNode, &At(0, 1));
  EXPECT_EQ(sent.By([&] {
    Say(Room::ENTITY_ORDER, {{DUNGEON_ENTITIES, Ints{0, 1}}}), Pass(4);
  }),
            Activation({0, 0}, {0, 1}));
  EXPECT_TRUE(room().paused());

  Say(Room::ERROR, {{ERROR_CODE, 1}});
  EXPECT_FALSE(room().busy()) << "a refusal ends the pause";
  EXPECT_NE(Told(), "");
}

TEST_F(DungeonFlowTest, TheEnemyHasTheLastWordOnce) {
  // The order of the cases matters. The third repeats the outcome of the second, and by then the
  // boss's words on his defeat have been told, so no story is expected.
  for (auto [outcome, story] : {std::pair{Room::PLAYER_DEFEAT, "grumash_laughs"},
                                {Room::OBJECT_REMOVE, "grumash_beaten"},
                                {Room::OBJECT_REMOVE, ""}}) {
    Enter(SketchDungeon({"@-B"}, "ashvale_throne"));
    Visit(0, 1);
    // Meeting the boss can open a story of its own. It is skipped here so that the dialog found
    // later can only come from the outcome.
    if (auto* before = windows->GetDialogByClass<DialogPopup>()) before->DoSkip();
    Settle();
    Say(outcome, {{DUNGEON_NODE_ROW, 0}, {DUNGEON_NODE_COLUMN, 1}});
    bool goesOn = false;
    // The callback has to run in either case: at once when there is nothing to tell, otherwise
    // after the story has been closed. Without it the run would hang.
    dungeon->EndEncounter([&] { goesOn = true; });
    auto* told = windows->GetDialogByClass<DialogPopup>();
    EXPECT_EQ(told ? told->dialogRef().link : "", story);
    EXPECT_EQ(goesOn, !told);
    if (told) told->DoSkip();
    EXPECT_TRUE(goesOn);
  }
}

TEST_F(DungeonFlowTest, AnObjectThatTheBookLacksIsActivatedPlainly) {
  Enter({"@-.-e"});
  // The first object has an id that no treasure in the book has. The second lies at (5,5), outside
  // the one-row sketch, and mustn't disturb the handling of the first.
  Say(Room::OBJECT_ADD, {{DUNGEON_NODES, Objects{SketchObject('t', 0, 1).Put(DUNGEON_OBJECT_ID, 99),
                                                 SketchObject('t', 5, 5)}}});
  EXPECT_EQ(Visit(0, 1), Activation({0, 0}, {0, 1}));
  EXPECT_FALSE(room().paused());
  Say(Room::OBJECT_ADD, {{DUNGEON_NODES, Objects{SketchObject('h', 0, 1)}}});
  EXPECT_TRUE(At(0, 1).obj->asset && At(0, 1).obj->tile == At(0, 1).GetTile())
      << "an added one is placed and drawn";
}

TEST_F(DungeonFlowTest, CoinsFlyToWhoPassesThem) {
  Enter({"@-c-.-e"});
  int gold = hero().gold;
  // Coins don't wait for the server. They are gone and their 30 gold is counted for the hero, the
  // analytics and the loot before any answer has come.
  EXPECT_EQ(Visit(0, 1), Activation({0, 0}, {0, 1}));
  EXPECT_FALSE(room().waiting || At(0, 1).obj);
  EXPECT_EQ(hero().gold, gold + 30);
  EXPECT_EQ(dungeon->analytics.goldGained, 30);
  EXPECT_EQ(hero().dungeonLootItems().size(), 1u);
  EXPECT_EQ(sent.By([&] { Say(Room::ERROR, {{ERROR_CODE, 1}}), Pass(1); }), Sent()) << "the run continues";
}

TEST_F(DungeonFlowTest, AShrineAsksFirstAndSaysWhenItWouldDoNothing) {
  Enter({"@-h-.-e"});
  // Reaching the shrine sends nothing, since the player has to agree first. The path is kept
  // meanwhile, so the later yes still tells both rooms.
  EXPECT_EQ(Visit(0, 1), Sent());
  EXPECT_EQ(Told(), "Use Shrine of Health?");
  Press("noBtn");
  // With member 1 at 100 of 100 nobody is left to heal. The question says so, but a yes is still
  // obeyed.
  Say(Room::ENTITY_VALUES, Health(1, 100));
  Visit(0, 1);
  EXPECT_THAT(Told(), testing::EndsWith("full health."));
  EXPECT_EQ(sent.By([&] { Press("yesBtn"); }), Activation({0, 0}, {0, 1}));
}

TEST_F(DungeonFlowTest, ALockedChestTakesAKey) {
  Enter({"@-T-.-e"});
  auto* key = ConsumableBook::GetFirstConsumableByType(ConsumableRef::CONSUMABLE_TYPE_KEY);
  hero().updateInventoryItems({{key, 0}});
  Visit(0, 1);
  // The reference doesn't keep the window alive. It turns empty when the window is destroyed,
  // which is how the test later sees that the chest's window has closed.
  engine::Ref window = windows->GetDialogByClass<DungeonTreasureWindow>();
  Press("useBtn");
  EXPECT_THAT(Told(), testing::HasSubstr("buy one"));
  Press("noBtn");
  // The key arrives while the chest's window is open, and its count has to follow without the
  // window being opened again.
  hero().addItem({key, 1});
  EXPECT_THAT(window->object()->FindBelow("qtyTxt")->Get<engine::Text>()->text,
              testing::HasSubstr("#00FF00>1"));
  Press("useBtn");
  EXPECT_EQ(sent.By([&] { Press("yesBtn"); }), Activation({0, 0}, {0, 1}));
  // The items are the answer to the opened chest: they end the loading, close its window and show
  // what was found.
  Say(Room::ITEMS_ADDED, Gold(5));
  Settle();
  EXPECT_FALSE(window || GameData::instance().main->isLoading());
  EXPECT_TRUE(windows->HasDialogByClass("ItemListWindow"));
}

TEST_F(DungeonFlowTest, AMerchantStaysAfterARefusal) {
  Enter({"@-m-.-e"});
  Visit(0, 1);
  Press("purchaseBtn");
  Sent bought = sent.By([&] { Press("yesBtn"); });
  EXPECT_EQ(bought.keys.GetInt(CURRENCY_ID), 1);
  EXPECT_GT(bought.keys.GetInt(CURRENCY_COST), 0);
  // A purchase shows the loading overlay but doesn't make the room wait, so the merchant is still
  // there to be declined after the refusal.
  EXPECT_FALSE(room().waiting);
  Say(Room::ERROR, {{ERROR_CODE, 1}});
  Settle();
  EXPECT_FALSE(GameData::instance().main->isLoading());
  Press("acceptBtn");
  Press("declineBtn");
  // The purchase has already told the way from (0,0), so declining sends only the merchant's own
  // room, (0,1).
  EXPECT_EQ(sent.By([&] { Press("yesBtn"); }), Activation({0}, {1}, declined));
  EXPECT_FALSE(windows->HasDialogByClass<DungeonMerchantWindow>());
}

TEST_F(DungeonFlowTest, TheAutoPilotGoesFromObjectToObjectUntilThePlayerSteers) {
  Enter({"@-h-T-t-.-e"});
  // With this setting the auto pilot declines the locked chest in (0,2) instead of asking about a
  // key. The plain chest in (0,3) is opened as usual.
  Device().declineTreasures = true;
  EXPECT_EQ(sent.By([&] { hero().autoPilot = true, Pass(3); }), Activation({0, 0}, {0, 1})) << "unasked";
  EXPECT_EQ(sent.By([&] {
    Say(Room::OBJECT_DISABLE, {{DUNGEON_NODE_ROW, 0}, {DUNGEON_NODE_COLUMN, 1}}), Pass(3);
  }),
            Activation({0, 0}, {1, 2}, declined));
  EXPECT_EQ(sent.By([&] { Remove(0, 2), Pass(3); }), Activation({0, 0}, {2, 3}));
  Device().declineTreasures = false;
  Say(Room::ITEMS_ADDED, Gold(5));
  Remove(0, 3, true);
  EXPECT_TRUE(Wait([&] { return party().moving(); })) << "it collects the loot by itself";
  // Steering by hand switches the auto pilot off, and that choice is sent to be saved at once. The
  // party then goes where the player pointed, not on to the loot.
  EXPECT_EQ(sent.By([&] { dungeon->MoveToTile(At(0, 2).GetTile()); }).action, CharacterDALC::SAVE_CONFIG);
  Pass(3);
  EXPECT_TRUE(!hero().autoPilot && party().tile == At(0, 2).GetTile());
}

TEST_F(DungeonFlowTest, AWishingChestHoldsTheAutoPilotUntilItIsAnswered) {
  Enter({"@-a-.-e"});
  EXPECT_FALSE(At(0, 1).obj) << "no video, no chest";
  // On entry a wishing chest is left out when there is no video, but one that the room adds later
  // is kept. That allows the case of a chest whose video can't be shown.
  Say(Room::OBJECT_ADD, {{DUNGEON_NODES, Objects{SketchObject('a', 0, 1)}}});
  Visit(0, 1);
  EXPECT_TRUE(room().resolvingAd && project().gameIsPaused());
  Press("useBtn");
  EXPECT_THAT(Told(), testing::HasSubstr("Come back"));
  Press("acceptBtn");
  // The items end both the resolving and the pause of the game. If either stayed, the auto pilot
  // would be held for good.
  Say(Room::ITEMS_ADDED, Gold(5));
  EXPECT_FALSE(room().resolvingAd || project().gameIsPaused());
}

TEST_F(DungeonFlowTest, AWishingChestOpensForAVideoThatWasSeenToItsEnd) {
  UsePretendPhone();
  AppInfo::InitAds();
  Enter({"@-a-.-e"});
  Visit(0, 1);
  Press("useBtn");
  // This button is looked for on the canvas, not in the chest's window: it breaks off the video.
  // Nothing is activated then, and the room is free again.
  Press(canvas, "noBtn");
  Pass(2);
  EXPECT_FALSE(room().resolvingAd || room().waiting);
  ASSERT_TRUE(windows->HasDialogByClass<DungeonAdWindow>()) << "there is a second chance";

  Press("useBtn");
  // Four seconds let the second video run to its end. Only then is the chest activated, with the
  // path from (0,0) still untold.
  EXPECT_EQ(sent.By([] { Pass(4); }), Activation({0, 0}, {0, 1}, {{CURRENCY_COST, 3}}));
  Say(Room::ITEMS_ADDED, Gold(5));
  Settle();
  EXPECT_FALSE(windows->HasDialogByClass<DungeonAdWindow>());
}

TEST_F(DungeonFlowTest, KeysSteerAndUseWhatIsInTheWay) {
  Enter({"@-h-.-e"});
  engine::Input::KeyDown("A");
  // D goes down while A is still held. The party heads right and stops on the tile just left of
  // the shrine, where the question opens.
  engine::Input::KeyDown("D");
  Pass(3);
  EXPECT_EQ(party().tile->xPos, At(0, 1).GetTile()->xPos - 1);
  EXPECT_EQ(windows->GetDialogsByClass<DialogWindow>().size(), 1u);
  Press("noBtn");
  // D is still down after the no. Without a check for a new press the question would come back in
  // this second.
  Pass(1);
  EXPECT_FALSE(windows->HasDialogByClass<DialogWindow>()) << "it is asked once for each press";

  auto pressAgain = [] {
    // All keys are released and a frame passes before D goes down again, so the game sees a new
    // press and not one long hold.
    engine::Input::Reset();
    Frame(1);
    engine::Input::KeyDown("D");
    Pass(2);
  };
  pressAgain();
  auto* question = windows->GetDialogByClass<DialogWindow>();
  ASSERT_TRUE(question);
  // The answered question takes time to leave. A new press in that time has to open another one
  // and not be swallowed by the old.
  question->DoNo();
  pressAgain();  // while it is still leaving
  EXPECT_TRUE(windows->HasDialogByClass<DialogWindow>());
  engine::Input::Reset();
}

TEST_F(DungeonFlowTest, TheAutoPilotKeepsItsWayWhenAKeyLeadsNowhere) {
  Enter({"@-.-t"});
  hero().autoPilot = true;
  Pass(0.3f);
  windows->NewConfirmMessageWindow("", "a message");
  // W points up, where a one-row sketch has no way. Such a key mustn't count as steering, or the
  // auto pilot would be switched off.
  engine::Input::KeyDown("W");
  Frame(1);
  engine::Input::Reset();
  EXPECT_EQ(sent.By([] { Pass(6); }), Activation({0, 0, 0}, {0, 1, 2}));
}

TEST_F(DungeonFlowTest, AKeyThatIsLetGoBelowAWindowStopsNobody) {
  // The key is either pressed only below the results window, or is already down when it opens. In
  // both cases its release happens where the party can't react to it.
  for (bool heldBefore : {false, true}) {
    Enter({"@-.-.-t"});
    hero().autoPilot = true;
    Pass(0.5f);
    if (heldBefore) {
      windows->OpenConversation(windows->ShowConversation(7, "Bo"));  // beside which it leads nowhere
      // With nothing selected, no control of the conversation has the focus when W goes down.
      engine::Pointers::Select(nullptr);
      engine::Input::KeyDown("W");
      Frame(1);
    }
    auto* results = windows->NewVictoryWindow(VictoryDetails{.type = 1});
    engine::Input::KeyDown("W");
    Frame(1);
    engine::Input::Reset();
    Frame(1);
    results->DoDestroy();
    EXPECT_EQ(sent.By([] { Pass(8); }), Activation({0, 0, 0, 0}, {0, 1, 2, 3})) << heldBefore;
    EXPECT_TRUE(hero().autoPilot) << heldBefore;
  }
}

TEST_F(DungeonFlowTest, TheAutoPilotUsesWhatItStandsBeside) {
  Enter({"@-t-.-e"});
  Tile* beyond = dungeon->getTileByPosition(DungeonMap::TILE_DENSITY, party().tile->yPos);
  // The chest is put on a tile that can't be walked on, with the party on the tile beside it. No
  // step is left to take, so the use can't depend on arriving somewhere.
  At(0, 1).obj->SetTile(beyond, false);
  beyond->walkable = false;
  party().SetTile(dungeon->getTileByPosition(beyond->xPos - 1, beyond->yPos), false);
  EXPECT_EQ(sent.By([&] { hero().autoPilot = true, Pass(1); }), Activation({0, 0}, {0, 1}));
}

TEST_F(DungeonFlowTest, TheFirstMoveFollowsItsLesson) {
  Enter({".-.-.-.",  //
         "|",        //
         "@-.-.-."});
  canvas->Add<TutorialManager>();
  hero().tutorial.states[Tutorial::DUNGEON_NODE] = false;
  dungeon->CheckTutorial();
  Settle();
  EXPECT_TRUE(TutorialManager::IsShowing());
  engine::Input::MoveTo(engine::Camera::Main()->WorldToScreen(At(1, 1).point()));
  // Both presses hit the same spot. The first only closes the lesson and the party stands still;
  // the second makes it walk.
  for (bool walks : {false, true}) {
    engine::Input::Press();
    Frame(2);
    EXPECT_FALSE(TutorialManager::IsShowing());
    EXPECT_EQ(party().moving(), walks);
    engine::Input::Release();
    Settle();
  }
}

TEST_F(DungeonFlowTest, MembersKeepTheirIndexesInAnotherOrder) {
  Enter({"@-.-e"});
  Visit(0, 1);
  auto tile = [&](int index) {
    return dungeon->dungeonUI->object()->FindBelow(fmt::format("member{}", index));
  };
  engine::Ref portrait = tile(0)->FindBelow("PlaceholderDisplay")->child(0);
  // Index 7 belongs to no member and is skipped, which leaves the order 1, 0. Member 1 now walks
  // first, so its health of 90 is found at place 0.
  Say(Room::ENTITY_ORDER, {{DUNGEON_ENTITIES, Ints{1, 7, 0}}});
  Say(Room::ENTITY_VALUES, Health(1, 90));
  Frame(1);
  EXPECT_EQ(party().entities[0]->healthCurrent, 90);
  EXPECT_NEAR(dungeon->object()->GetBelow<BattleText>()->object()->position().x, party().position().x, 5)
      << "over the walker who shows that member now";
  EXPECT_GT(tile(1)->position().y, tile(0)->position().y);
  EXPECT_EQ(portrait, tile(0)->FindBelow("PlaceholderDisplay")->child(0)) << "no figure is built twice";
  EXPECT_FALSE(tile(1)->FindBelow("ShieldBar")->active()) << "a shield of nothing has no bar";
}

TEST_F(DungeonFlowTest, ADroppedTileStaysUntilTheRoomHasAnswered) {
  Enter({"@-.-e"});
  auto& panel = *dungeon->dungeonUI->object()->GetBelow<TeamListOnDungeon>();
  auto leader = [&] { return panel.Data[0]->entity->index; };
  // Moves the tile as a drag would. Until the server answers, it stays in its new place but is
  // disabled, so it can't be moved again.
  panel.Data.Move(1, 0);
  room().DoEntityOrder({1, 0});
  EXPECT_EQ(leader(), 1);
  EXPECT_FALSE(panel.Data[0]->enabled);
  Say(Room::ERROR, {{ERROR_CODE, 1}});
  EXPECT_EQ(leader(), 0) << "a refusal puts it back";
  EXPECT_TRUE(panel.Data[0]->enabled);
}

// The room speaks in the middle of a drag, and its panel is filled anew.
TEST_F(DungeonFlowTest, ACarriedTileIsDroppedWhereThePlayerWants) {
  Enter({"@-.-e"});
  auto& panel = *dungeon->dungeonUI->object()->GetBelow<TeamListOnDungeon>();
  // Both points are measured while the tiles rest in their places, since the first one is carried
  // away later.
  engine::Vector2 first = PixelOf(panel.GetEntityTile(0)), second = PixelOf(panel.GetEntityTile(1));
  hero().autoPilot = true;
  engine::Input::MoveTo(first);
  engine::Input::Press();
  Pass(0.5f);
  EXPECT_TRUE(project().gameIsPaused());
  // This refills the panel under the carried tile. The drag has to survive it, so that the release
  // still sends the order 1, 0.
  Say(Room::ENTITY_VALUES, Health(1, 90));
  engine::Input::MoveTo(second);
  Pass(0.1f);
  EXPECT_EQ(sent.By([&] {
    engine::Input::Release();
    Pass(0.1f);
  }),
            Sent(0, Room::ENTITY_ORDER, {{DUNGEON_ENTITIES, Ints{1, 0}}}));
  EXPECT_TRUE(hero().autoPilot && !project().gameIsPaused());
}

// ---- what the room refuses

TEST_F(DungeonFlowTest, WhoMayNotLeaveGoesOn) {
  Enter({"@-.-t"});
  // Leaving for a new run sets a flag beside the request. The refusal has to clear both, or a
  // later plain exit would start the dungeon again.
  room().OnExitRerun();
  Say(Room::ERROR, {{ERROR_CODE, 1}});
  EXPECT_FALSE(room().busy() || room().rerunDungeon);
  EXPECT_NE(Told(), "");
  Press("acceptBtn");
  EXPECT_EQ(Visit(0, 2), Activation({0, 0, 0}, {0, 1, 2}));
  Remove(0, 2);
  // A refused exit doesn't use up the one that is allowed, so the hero can ask again.
  EXPECT_EQ(sent.By([&] { room().DoPlayerExit(); }), Sent(0, Room::PLAYER_EXIT));
}

TEST_F(DungeonFlowTest, TheAutoPilotGoesOnPastWhatIsRefused) {
  for (const char* sketch : {"@-h-.-t", "@-e-.-t", "@-t-.-t", "@-T-.-t"}) {
    Enter({sketch});
    Device().declineTreasures = true;
    hero().autoPilot = true;
    Pass(4);
    ASSERT_TRUE(room().waiting) << sketch;
    Sent next = sent.By([&] { Say(Room::ERROR, {{ERROR_CODE, 1}}), Pass(6); });
    // The refused object in (0,1) counts as passed, even an enemy, and the path goes on from its
    // room to the chest in (0,3).
    EXPECT_EQ(next, Activation({0, 0, 0}, {1, 2, 3})) << sketch;
    EXPECT_TRUE(hero().autoPilot) << sketch << ": the player's choice";
    Press("acceptBtn");

    EXPECT_EQ(sent.By([&] { Remove(0, 3), Pass(6); }), Sent()) << sketch << " isn't tried again";
    EXPECT_FALSE(windows->HasDialogByClass("DungeonVictoryWindow")) << sketch << " isn't cleared";
    hero().autoPilot = false;
    // With the auto pilot off, a visit by hand tries the refused object again: it is either
    // activated or opens its window.
    Visit(0, 1);
    EXPECT_TRUE(room().waiting || windows->GetDialogCountWithout({"DungeonUI"}) > 0)
        << sketch << ": but a tap";
  }
  Device().declineTreasures = false;
}

TEST_F(DungeonFlowTest, TheAutoPilotGoesOnAfterALateAnswer) {
  for (auto answer : {Room::ENTITY_ORDER, Room::ERROR}) {
    Enter({"@-.-t"});
    hero().autoPilot = true;
    room().DoEntityOrder({1, 0});
    Pass(6);
    EXPECT_EQ(sent.By([&] {
      // One message serves both cases: the order is read from an accepted request and the code
      // from a refused one. Either has to wake the auto pilot, which had nothing to trigger it
      // while the room was busy.
      Say(answer, {{ERROR_CODE, 1}, {DUNGEON_ENTITIES, Ints{1, 0}}});
      Pass(1);
    }),
              Activation({0, 0, 0}, {0, 1, 2}))
        << "it has come to the chest meanwhile";

    Enter({"@-.-t"});
    hero().autoPilot = false;
    room().DoUseConsumable(2, 0);
    hero().autoPilot = true;
    Say(answer, {{ERROR_CODE, 1}, {DUNGEON_ENTITIES, Ints{1, 0}}});
    Pass(0.5f);
    EXPECT_TRUE(party().moving()) << "the window with the potions has closed before the answer";
    hero().autoPilot = false;
  }
}

// An error names no request. This one is that of the coins, and the enemy was met all the same.
TEST_F(DungeonFlowTest, ABattleHoldsTheRoomAlsoAfterRefusedCoins) {
  Enter({"@-c-.-e"});
  Visit(0, 1);
  Visit(0, 3);
  ASSERT_TRUE(room().waiting && room().paused());
  Say(Room::ERROR, {{ERROR_CODE, 1}});
  // The battle has to hold the room even if the refusal has lifted the pause that the enemy
  // brought, so that the removal stays queued.
  project().onEnterBattle(BattleScript().Hero(0).Enemy("kobold").TakePush());
  Remove(0, 2);
  EXPECT_TRUE(room().QueueContains(Room::OBJECT_REMOVE)) << "else the cleared window would cover the fight";
  project().clearBattle();
}

TEST_F(DungeonFlowTest, OnTheThresholdOfTheBossNothingIsCleared) {
  for (bool byKey : {true, false}) {
    Enter({"@-B"});
    hero().autoPilot = true;
    // Steps frame by frame until the party's tile belongs to the next node while the focus is
    // still on the old one. That is the moment between two rooms; the limit of 100 frames keeps
    // the loop from running forever.
    for (int frame = 0; frame < 100 && dungeon->GetObjectNode(party()) == dungeon->focusNode; ++frame)
      Frame(1);
    if (byKey)
      engine::Input::KeyDown("D"), Frame(1), engine::Input::Reset();
    else
      hero().autoPilot = false;
    Pass(6);
    EXPECT_FALSE(windows->HasDialogByClass("DungeonVictoryWindow")) << byKey;
    EXPECT_TRUE(room().waiting && dungeon->focusNode == &At(0, 1)) << byKey << ": he is met";
    windows->ClearAllWindows();
  }
}

TEST_F(DungeonFlowTest, AFightWithoutResultsClearsNothing) {
  Enter({"@-.-e"});
  hero().autoPilot = true;
  Pass(6);
  BattleScript().Hero(0).Enemy("kobold").Do(ACTION_COMPLETE).Start();
  Pass(1);
  // The results come back as an error, so the battle closes without telling who won. The enemy has
  // to remain, and the dungeon doesn't count as cleared.
  BattleDALC::instance().parse({{ACTION_TYPE, BattleDALC::RESULTS}, {ERROR_CODE, 1}});
  project().onCompleteBattle();
  Pass(15);
  EXPECT_FALSE(project().battle || windows->HasDialogByClass("DungeonVictoryWindow"));
  EXPECT_TRUE(hero().autoPilot && !room().busy()) << "nor is the enemy met again unasked";
}

TEST_F(DungeonFlowTest, OnlyTheOwnDefeatAndExitEndTheRun) {
  Enter({"@-.-e"});
  int ends = 0;
  dungeon->COMPLETE.Add(dungeon.get(), [&] { ++ends; });
  EXPECT_EQ(sent.By([&] {
    // Messages with another character's id must not end this hero's run. Those without an id, as
    // below, are taken as his own.
    Say(Room::PLAYER_DEFEAT, {{DUNGEON_PLAYER_CHARID, -5}}),
        Say(Room::PLAYER_EXIT, {{DUNGEON_PLAYER_CHARID, -5}});
  }),
            Sent());
  // The own defeat doesn't end the run by itself. The room asks to leave, and COMPLETE is called
  // only when the exit is confirmed.
  EXPECT_EQ(sent.By([&] { Say(Room::PLAYER_DEFEAT); }), Sent(0, Room::PLAYER_EXIT));
  EXPECT_EQ(room().GetCompleteType(), "Lose");
  EXPECT_EQ(ends, 0);
  Say(Room::PLAYER_EXIT);
  EXPECT_EQ(ends, 1);
}

TEST_F(DungeonFlowTest, ASessionThatEndsOnTheWayHomeLeavesNoDungeonBehind) {
  Enter({"@-."});
  project().OnCompleteDungeon();
  // The session is cleared while the return from the dungeon is still under way, and the dungeon
  // has to be destroyed all the same.
  GameData::instance().Clear();
  EXPECT_FALSE(dungeon);
}

TEST_F(DungeonFlowTest, ABattleCanLeadBackToTheBeginning) {
  Enter({"@-.-e"});
  Battle* battle = BattleScript().Hero(0).Enemy("kobold").Start();
  // Running again from within a battle is first an exit from the dungeon. The flag remembers that
  // a new run should follow.
  EXPECT_EQ(sent.By([&] { battle->OnDialogRerun(); }), Sent(0, Room::PLAYER_EXIT));
  EXPECT_TRUE(room().rerunDungeon);
}

TEST_F(DungeonFlowTest, WhatABattleDoesNotBringIsNoLoot) {
  Enter({"@-.-e"});
  BattleScript script;
  script.Hero(0).Enemy("kobold").Do(ACTION_COMPLETE).Start();
  // The victory brings totals, not gains. The loot is the difference: the gold is 30 higher and
  // gives one entry, the unchanged experience gives none.
  script.Do(ACTION_VICTORY, 0,
            {{BATTLE_ENTITY_ID, hero().id},
             {CHARACTER_LEVEL, 10},
             {CHARACTER_EXP, hero().exp()},
             {CHARACTER_GOLD, hero().gold() + 30}});
  script.Push();
  Pass(1);
  ASSERT_EQ(hero().dungeonLootItems().size(), 1u);
  EXPECT_EQ(hero().dungeonLootItems()[0].qty(), 30);
}

TEST_F(DungeonFlowTest, WaitsForTheServerUntilItLetsTheOwnHeroOut) {
  Enter({"@-."});
  EXPECT_FALSE(room().WaitsForServer());
  auto* dots = dungeon->dungeonUI->object()->GetBelow<LoadingOverlay>(true);
  room().SetPaused(true);
  EXPECT_TRUE(room().WaitsForServer()) << "for a battle";
  EXPECT_FALSE(dots->hidden()) << "and nobody takes orders meanwhile";
  room().ShowDungeonCompleteWindow();
  EXPECT_FALSE(room().WaitsForServer()) << "the player reads what he has won";
  room().DoPlayerExit();
  // Another character's exit must not end the wait; the hero's own does.
  Say(Room::PLAYER_EXIT, {{DUNGEON_PLAYER_CHARID, -5}});
  EXPECT_TRUE(room().WaitsForServer());
  Say(Room::PLAYER_EXIT);
  EXPECT_FALSE(room().WaitsForServer());
}

TEST_F(DungeonFlowTest, NothingPausesARunThatIsLeft) {
  Enter({"@-.-e"});
  room().DoPlayerExit();
  // This has no effect once the exit has been asked for, so the confirmation below is applied at
  // once.
  room().SetPaused(true);
  Say(Room::PLAYER_EXIT);
  EXPECT_TRUE(room().hasLeft()) << "an enemy that was met on the way out would have queued the server's word";
}

TEST_F(DungeonFlowTest, WhatAPausedRoomHasGivenCountsWhenTheServerTakesTheHeroOut) {
  Enter({"@-.-e"});
  room().SetPaused(true);
  Say(Room::ITEMS_ADDED, Gold(5));
  // Read after the message, while its 5 gold is still queued. Clearing the dungeon has to apply
  // the queue first, or the gold would be lost.
  int gold = hero().gold();
  project().clearDungeon();
  EXPECT_EQ(hero().gold(), gold + 5);
}

TEST_F(DungeonFlowTest, ThePartyWalksOnBehindTheQuestionAndHaltsForTheResults) {
  for (bool leaves : {false, true}) {
    Enter({"@-.-.-e"});
    dungeon->MoveToTile(At(0, 3).GetTile());
    Pass(0.3f);
    ASSERT_TRUE(dungeon->dungeonUI->DoExitConfirm());
    EXPECT_TRUE(project().gameIsPaused());
    if (leaves) Press("yesBtn");
    // The open question pauses the game but not the walk. Unanswered, it lets the party reach the
    // enemy in (0,3) within these eight seconds; after a yes the party halts and the results are
    // shown.
    Pass(8);
    EXPECT_EQ(windows->HasDialogByClass("DefeatableVictoryWindow"), leaves);
    EXPECT_EQ(dungeon->focusNode == &At(0, 3), !leaves) << "where an enemy waits";
    windows->ClearAllWindows();
    Pass(1);
  }
}

// As when the server takes the hero out of it.
TEST_F(DungeonFlowTest, WhatItHasOpenedGoesWithIt) {
  const std::function<void()> openers[] = {
      [&] { dungeon->dungeonUI->DoExitConfirm(); },
      [&] { dungeon->dungeonUI->DoExitConfirm(), Press("yesBtn"); },
      [&] { Visit(0, 1); },
      [&] { Visit(1, 0); },
      [&] { Visit(1, 0), Press("declineBtn"); },
      [&] { room().ShowComplete(); },
  };
  for (auto& open : openers) {
    Enter({"@-h",  //
           "|  ",  //
           "T-e"});
    open();
    // The dungeon's own interface is a dialog too, so it is left out of the count. The number
    // after a failure is the place of the opener in the list.
    EXPECT_GT(windows->GetDialogCountWithout({"DungeonUI"}), 0) << &open - openers;
    project().clearDungeon();
    Pass(2);
    EXPECT_EQ(windows->GetDialogCountWithout({"DungeonUI"}), 0) << &open - openers;
  }
}

TEST_F(DungeonFlowTest, AQuestionThatIsSweptAwayEndsItsPause) {
  Enter({"@-.-e"});
  hero().autoPilot = true;
  ASSERT_TRUE(dungeon->dungeonUI->DoExitConfirm());
  EXPECT_FALSE(hero().autoPilot);
  // The question disappears without a yes or a no. Its closing alone has to end the pause and
  // switch the auto pilot on again.
  windows->ClearAllWindows({"TransitionScreen"});
  Pass(1);
  EXPECT_TRUE(hero().autoPilot && !project().gameIsPaused());
}

TEST_F(DungeonFlowTest, ARunThatEndsRightAfterAFightLeavesTheAutoPilotOn) {
  Enter({"@-.-e"});
  hero().autoPilot = true;
  // Hiding and showing the dungeon is what a fight does to it. The auto pilot is off for a moment
  // afterwards, and a run that ends in that moment must give it back.
  dungeon->ShowDungeon(false);
  dungeon->ShowDungeon(true);
  EXPECT_FALSE(hero().autoPilot) << "the party gets its breath back";
  project().clearDungeon();
  Frame(2);
  EXPECT_TRUE(hero().autoPilot);
}

TEST_F(DungeonFlowTest, TheBossIsFollowedByOneQuestionAndAGreenWayOut) {
  Enter({"@-.-t"});
  // What comes with the completion goes into the rewards and not into the loot, so the 250 gold
  // isn't listed twice.
  Say(Room::DUNGEON_COMPLETE, Gold(250));
  EXPECT_THAT(dungeon->dungeonUI->closeBtn->Get<engine::Image>()->sprite->name, testing::HasSubstr("green"));
  EXPECT_EQ(room().rewards.size(), 1u);
  EXPECT_TRUE(hero().dungeonLootItems().empty());
  // The second call must not put another question over the first.
  room().ShowComplete();
  room().ShowComplete();
  Settle();
  EXPECT_EQ(windows->GetDialogsByClass<DialogWindow>().size(), 1u);
  Press("noBtn");
  EXPECT_TRUE(windows->HasDialogByClass("DungeonVictoryWindow") && room().paused());
}

TEST_F(DungeonFlowTest, WhileTheStaffTestsTheAutoPilotLeavesAClearedDungeon) {
  Enter({"@-."});
  AppInfo::TESTING = true;
  // No object is left in this sketch, so the auto pilot has nothing to do but leave, and no window
  // asks first.
  EXPECT_EQ(sent.By([&] { hero().autoPilot = true, Pass(5); }), Sent(0, Room::PLAYER_EXIT));
  AppInfo::TESTING = false;
}

}  // namespace
