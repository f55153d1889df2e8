// The parts of a battle, each without the others.
#include "battle/abilities/AbilityTile.h"
#include "tests/battle/BattleFixture.h"
#include "tests/core/LogRecord.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using testing::ElementsAre;

namespace {

// A battle is in real time when at least two different players control fighters in it. Controllers
// 7, 0 and 7 make one player, as 0 counts for none, while 7 and 8 make two. A team without data
// gives null, and an unknown type gives a text instead of failing.
TEST(BattleRecordTest, KnowsWhatTheServerSaysOfABattle) {
  auto fighter = [](int controller) { return ServerObject{{BATTLE_ENTITY_CONTROLLER, controller}}; };
  auto record = BattleRecord::fromServerObject(
      {{BATTLE_TYPE, BattleRecord::TYPE_BRAWL},
       {BATTLE_ENTITIES, std::vector{fighter(7), fighter(0), fighter(7)}},
       {BATTLE_TEAM_DEFENDER_DATA,
        ServerObject{{BATTLE_TEAM_ATTACKER, false}, {BATTLE_TEAM_POOL_TOTAL, 3}}}});
  EXPECT_FALSE(record.realtime) << "one player, with two fighters";
  EXPECT_TRUE(record.MustSaveBattleStats());
  EXPECT_FALSE(record.GetTeamData(true));
  EXPECT_EQ(record.GetTeamData(false)->poolTotal, 3);
  EXPECT_TRUE(
      BattleRecord::fromServerObject({{BATTLE_ENTITIES, std::vector{fighter(7), fighter(8)}}}).realtime);
  EXPECT_EQ(BattleRecord::GetTypeIdentifier(99), "???");
}

// Shows each action by writing down its index; the long ones take that many seconds.
struct ReplayAloneTest : Stage {
  static constexpr int SHORT = 1, LONG = 2;

  void SetUp() override {
    Stage::SetUp();
    // The replay gets a table from action codes to methods of this fixture, so what it does with
    // its queue can be tested without a battle.
    replay = engine::Object::New("replay")->Add<BattleReplay>();
    replay->Plays<ReplayAloneTest>(*this,
                                   {{SHORT, &ReplayAloneTest::DoShort}, {LONG, &ReplayAloneTest::DoLong}});
    // A 0 in the list marks the moment when the queue ran empty, which is why the actions use
    // other numbers.
    replay->queueEmpty.Add(replay.get(), [this] { shown.push_back(0); });
  }
  void DoShort(const ServerObject& action) { shown.push_back(action.GetInt(BATTLE_ENTITY_INDEX)); }
  // Takes its action by value, because the routine goes on after its caller has returned, and a
  // reference might then point to nothing. DoShort() is done before it returns and can take a
  // reference.
  engine::Routine DoLong(ServerObject action) {
    co_await engine::Seconds(action.GetInt(BATTLE_ENTITY_INDEX));
    DoShort(action);
  }
  static ServerObject Action(int code, int index) {
    return {{ACTION_TYPE, code}, {BATTLE_ENTITY_INDEX, index}};
  }
  // Fifty frames make a second. The product is rounded, since 1.9 * 50 may come out a little below
  // 95 and would lose a frame if it were cut off.
  static void Pass(double seconds) { Frame(int(std::lround(seconds * 50))); }

  std::vector<int> shown;
  engine::Ref<BattleReplay> replay;
};

TEST_F(ReplayAloneTest, ShowsOneActionAfterTheOther) {
  replay->Add({Action(LONG, 2), Action(99, 5), Action(SHORT, 1)});
  Pass(1);
  EXPECT_THAT(shown, ElementsAre()) << "it hasn't begun";
  LogRecord log;
  replay->Start();
  replay->Add({Action(SHORT, 3)});
  // While the long action is being shown, FindNext() looks ahead in the queue and passes over the
  // unknown action to the first short one.
  EXPECT_EQ(replay->FindNext(SHORT)->GetInt(BATTLE_ENTITY_INDEX), 1);
  Pass(1.9);
  EXPECT_THAT(shown, ElementsAre());
  Pass(0.2);
  EXPECT_THAT(shown, ElementsAre(2, 1, 3, 0));
  EXPECT_FALSE(replay->moving());
  auto warnings = std::ranges::count(log.entries, engine::LogType::Warning, &engine::LogEntry::type);
  EXPECT_EQ(warnings, 1) << "about the action that nobody knows";
  replay->Add({Action(SHORT, 4)});
  // No frame has passed since the action was added: a running replay with an empty queue shows a
  // short action at once, and reports again that it is empty.
  EXPECT_THAT(shown, ElementsAre(2, 1, 3, 0, 4, 0));
}

TEST_F(ReplayAloneTest, GivesAnActionUpUnlessThePlayerLooksAtIt) {
  replay->Add({Action(LONG, 12), Action(SHORT, 1)});
  replay->Start();
  Pass(10.1);
  // The action of 12 seconds is given up after about ten and never writes its number. In the
  // second round the timer is stopped, so it does. A single 12 in the final list also shows that
  // the first one wasn't still running.
  EXPECT_THAT(shown, ElementsAre(1, 0));
  replay->Add({Action(LONG, 12), Action(SHORT, 1)});
  replay->StopTimeoutTimer();
  Pass(12.1);
  EXPECT_THAT(shown, ElementsAre(1, 0, 12, 1, 0));
}

TEST_F(ReplayAloneTest, ShowsNothingAfterItsEnd) {
  replay->Start();
  replay->Add({Action(LONG, 1), Action(SHORT, 2)});
  replay->End();
  replay->Add({Action(SHORT, 3)});
  Pass(12);
  // The 0 comes from starting with nothing to show. End() lets the running action finish but drops
  // what waits behind it, refuses what is added later, and reports no empty queue any more.
  EXPECT_THAT(shown, ElementsAre(0, 1));
}

// An arena with fighters, and no battle that would lead them.
struct ArenaTest : BattleFixture {
  void SetUp() override {
    BattleFixture::SetUp();
    arena = engine::Layout::Open("ui/battle/BattleArena");
    stage = arena->GetBelow<BattleStage>();
  }
  engine::Object* arena = nullptr;
  engine::Ref<BattleStage> stage;
};

TEST_F(ArenaTest, TheStageNeedsNoBattle) {
  BattleScript script;
  // TakePush() hands over the message instead of sending it to a battle, so the stage can be
  // filled directly.
  stage->AddEntities(script.Hero(0).Familiar(3).Enemy("kobold").TakePush());
  EXPECT_EQ(stage->GetEnemy(*stage->GetEntity(0)), stage->GetEntity(2));
  EXPECT_EQ(stage->getEntityByID(hero().id), stage->GetPlayerEntity());
  stage->StartRoutine(stage->TweenEntityPositions(stage->entities()));
  Pass(4);
  for (auto& fighter : stage->entities()) EXPECT_EQ(fighter->point(), fighter->position);
  stage->Reorder({1, 0});
  stage->RemoveEntity(*stage->GetEntity(2));
  // The hero has 0, the familiar 1 and the kobold 2. The exchange of the first two has to outlast
  // the removal of the third.
  EXPECT_THAT(Indexes(stage->entities()), ElementsAre(1, 0));
}

TEST_F(ArenaTest, TheControlsAskForWhatIsChosenWhileThePlayerHasTheWord) {
  BattleScript script;
  auto push = script.Hero(0, "sword").Enemy("kobold").TakePush();
  stage->AddEntities(push);
  auto record = BattleRecord::fromServerObject(push);
  auto* controls = arena->GetBelow<BattleControls>();
  controls->LoadDetails(record);
  controls->battleUI->Show(true);
  // AddAbilityTiles() isn't told whose tiles to make, so the fighter who acts is set before it.
  stage->currentEntity = stage->GetEntity(0);
  controls->AddAbilityTiles();
  Pass(1);
  // The tiles are there, but the player hasn't been given the word, so the key does nothing. After
  // GiveWord() the same key sends the ability, and the controls lock themselves again.
  EXPECT_EQ(ByKey("1"), Sent());
  controls->GiveWord();
  EXPECT_EQ(ByKey("1").action, BattleDALC::ABILITY);
  EXPECT_TRUE(controls->GetLocked());
}

}  // namespace
