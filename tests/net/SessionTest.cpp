/*
 * Runs the client's session against a practice server in the same process, then tests disconnects,
 * the clock and the idle question without one. The fixture starts the client as the start scene
 * would, and game time passes just as far as a test steps frames. Start has to come before Enter,
 * and Enter before a request to the server. ServerExtension, GameData and the scene are shared by
 * all tests, so each test has to leave them as it found them.
 */
#include <gmock/gmock.h>

#include <thread>

#include "battle/capture/BattleCaptureWindow.h"
#include "core/Lookups.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "net/ServerConstants.h"
#include "net/areas/GameDALC.h"
#include "net/areas/PlayerDALC.h"
#include "net/areas/Reply.h"
#include "net/areas/UserDALC.h"
#include "practice/PracticeServer.h"
#include "practice/World.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/support/GameLayouts.h"
#include "tests/support/TempFolder.h"
#include "tests/support/TinyCampaign.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using namespace std::literals;

namespace {

// Sends any action of an area and waits for its answer.
template <int number>
struct Requests : Area<Requests<number>, number> {
  // Defined below SessionTest, because it waits with that fixture's Until.
  ServerObject Ask(int action, const ServerObject& params = {});
};

// Derives from Mortal, like Town further down: both hand themselves over as the owner of a
// listener.
struct SessionTest : testing::Test, engine::Mortal {
  void SetUp() override { Start(); }
  void TearDown() override {
    // These singletons outlive the fixture, so a client or flag left here would be met by the next
    // test.
    ServerExtension::instance().ClearClient();
    GameData::instance().DISCONNECTED = false;
    engine::Scene::Reset();
  }
  // What the start scene does first.
  void Start() {
    engine::Object::New("Main")->Add<Main>();
    // Needed for a second Start within one test, since the loss of the server has set the flag by
    // then.
    GameData::instance().DISCONNECTED = false;
    GameData::instance().Init();
    ServerExtension::instance().Init();
    ServerExtension::instance().AddEventListener(CustomServerEvent::CLOSE, this, &SessionTest::OnClose);
  }
  // The count gives a test something to wait for. Disconnect then drops the client and sets
  // DISCONNECTED.
  void OnClose() {
    ++losses;
    ServerExtension::instance().Disconnect();
  }
  // Each round sleeps a real millisecond and steps the game by the same amount, so a wait gives up
  // after 10,000 rounds, about ten seconds. The condition is tested before the first sleep and
  // once more at the end, so it must bear being called repeatedly.
  static bool Until(const std::function<bool()>& done) {
    for (int i = 0; i < 10000 && !done(); ++i) {
      std::this_thread::sleep_for(1ms);
      engine::Loop::Frame(0.001);
    }
    return done();
  }
  // Connects and makes the first login; returns its data.
  ServerObject Enter(int port) {
    // Needs the client that Init has made, because after a Disconnect client() is null. Both
    // listeners are added before Connect, so neither event can be missed. The guest login is sent
    // from the connection event. If no reply comes in time, the caller gets an empty object and
    // its own expectations fail.
    auto& connection = ServerExtension::instance();
    std::optional<ServerObject> data;
    connection.client()->connection.Add(this, [&](bool) { connection.GuestLogin(); });
    connection.client()->login.Add(this, [&](const ServerObject& reply) { data = reply; });
    connection.Connect({.host = "localhost", .port = port, .useSSL = false});
    return Until([&] { return data.has_value(); }) ? *data : ServerObject();
  }
  int losses = 0;
};

template <int number>
ServerObject Requests<number>::Ask(int action, const ServerObject& params) {
  auto reply = Reply(this->Send(action, params));
  bool came = SessionTest::Until([&] { return reply.IsHere(); });
  // EXPECT lets the test go on, so the message names area and action, and an empty object stands
  // in for the answer.
  EXPECT_TRUE(came) << number << "/" << action;
  return came ? *reply : ServerObject();
}

auto& player = Requests<ServerExtension::PLAYER_DALC>::instance();
auto& user = Requests<ServerExtension::USER_DALC>::instance();

// The whole road of a new player into the town; then the server dies and comes back, and nothing is lost.
TEST_F(SessionTest, GoesOnAfterTheServerWasKilled) {
  TempFolder folder;
  practice::PracticeServer::Settings settings{.data = folder.path};
  auto server = std::make_unique<practice::PracticeServer>(settings);
  // The first server chooses its port. Keeping it, together with the folder, lets the second
  // server be found at the same place with the same accounts.
  settings.port = server->Port();

  auto hello = Enter(settings.port);
  EXPECT_TRUE(Util::GetDateFromString(hello.GetText(SERVER_TIME)));
  EXPECT_TRUE(hello.Has(SERVER_ID));

  ServerObject account{{CHARACTER_EMAIL, "someone@example.org"}, {PLAYER_PASSWORD, "digest"}};
  EXPECT_TRUE(player.Ask(PlayerDALC::LOGIN_EMAIL, account).Has(ERROR_CODE)) << "nobody of that name yet";
  auto created = player.Ask(PlayerDALC::CREATE_EMAIL, account);
  EXPECT_TRUE(created.GetBool(PLAYER_SHOW_HERO_SELECT));
  EXPECT_FALSE(created.Has(CHARACTER_ID));
  EXPECT_TRUE(user.Ask(UserDALC::LOAD_XMLS).Has(XMLS));

  EXPECT_EQ(player.Ask(PlayerDALC::GET_CHARACTER_LIST).GetObjects(PLAYER_CHARACTERS).size(), 1)
      << "one free slot";
  auto hero = player.Ask(PlayerDALC::CREATE_CHARACTER,
                         {{CHARACTER_NAME, "Mara"}, {CHARACTER_GENDER, false}, {CHARACTER_HAIR, 3}});
  EXPECT_FALSE(hero.Has(ERROR_CODE));
  EXPECT_EQ(hero.GetInt(PLAYER_ID), created.GetInt(PLAYER_ID));
  // Creating a hero isn't enough to play it: the login goes on offering the choice until
  // SELECT_CHARACTER has been sent, and after that it brings the hero's id.
  EXPECT_TRUE(player.Ask(PlayerDALC::LOGIN_EMAIL, account).GetBool(PLAYER_SHOW_HERO_SELECT))
      << "nobody has confirmed the hero";
  EXPECT_FALSE(
      player.Ask(PlayerDALC::SELECT_CHARACTER, {{CHARACTER_ID, hero.GetInt(CHARACTER_ID)}}).Has(ERROR_CODE));
  EXPECT_EQ(player.Ask(PlayerDALC::LOGIN_EMAIL, account).GetInt(CHARACTER_ID), hero.GetInt(CHARACTER_ID));

  std::string room;
  struct Town : engine::Mortal {
    ServerObject push;
    void OnEnter(const DALCEvent& event) { push = event.serverObject; }
  } town;
  GameDALC::instance().AddEventListener(GameDALC::ENTER_INSTANCE, &town, &Town::OnEnter);
  // The test waits for the ENTER_INSTANCE push, so the direct answer can be dropped.
  GameDALC::instance().doPlayersOnline(true).Forget();
  ASSERT_TRUE(Until([&] { return town.push.Has(INSTANCE_ID); }));
  EXPECT_TRUE(ServerExtension::instance().GetRoom(town.push.GetInt(ROOM_ID)));
  auto players = town.push.GetObjects(INSTANCE_PLAYERS);
  EXPECT_EQ(std::ranges::count(players, "Mara", [](auto& one) { return one.GetText(CHARACTER_NAME); }), 1);

  // Turns false once the old Main is gone, so it has to be taken before the server dies.
  engine::Ref<Main> before = GameData::instance().main;
  server.reset();
  ASSERT_TRUE(Until([&] { return losses == 1; }));
  EXPECT_TRUE(GameData::instance().DISCONNECTED);
  EXPECT_EQ(ServerExtension::instance().client(), nullptr);
  // The scene is loaded anew within a frame, so one more has to run before the old Main is looked
  // for.
  engine::Loop::Frame(0.1);
  EXPECT_FALSE(before) << "the start scene is loaded anew";

  server = std::make_unique<practice::PracticeServer>(settings);
  Start();
  Enter(settings.port);
  // Put works on a copy, which leaves the right password in account for the next login.
  EXPECT_TRUE(player.Ask(PlayerDALC::LOGIN_EMAIL, ServerObject(account).Put(PLAYER_PASSWORD, "wrong"))
                  .Has(ERROR_CODE));
  auto again = player.Ask(PlayerDALC::LOGIN_EMAIL, account);
  EXPECT_FALSE(again.GetBool(PLAYER_SHOW_HERO_SELECT));
  EXPECT_EQ(again.GetInt(CHARACTER_ID), hero.GetInt(CHARACTER_ID));
  EXPECT_EQ(again.GetInt(CHARACTER_HAIR), 3);
}

TEST_F(SessionTest, ADisconnectEndsTheSessionOnce) {
  ServerExtension::instance().Disconnect(
      {.error = "first", .relog = true, .serverInstance = "x2", .duelCharID = 7, .brawlIndex = 8});
  // Has to change nothing. If it came through, the message would be "second" and the other fields
  // would lose the values of the first call.
  ServerExtension::instance().Disconnect({.error = "second"});
  auto& root = GameData::instance();
  EXPECT_EQ(root.DISCONNECT_ERROR_MESSAGE, "first");
  EXPECT_TRUE(root.RELOG);
  EXPECT_EQ(root.SERVER_INSTANCE_ID, "x2");
  EXPECT_EQ(root.DUEL_CHAR_ID, 7);
  EXPECT_EQ(root.BRAWL_INDEX, 8);
}

TEST_F(SessionTest, TheClockNeitherDriftsNorJumps) {
  auto& connection = ServerExtension::instance();
  // Clocks in much of the United States go forward on this day, yet it has to count its full
  // 86,400 seconds.
  auto midnight = *Util::GetDateFromString("2026-03-08 00:00:00");
  connection.setDate(midnight - 60s);
  auto start = connection.GetDate();
  // 100,000 frames of 0.4 ms make 40 s. Rounding to whole milliseconds at each GetDate would lose
  // or add time in every frame, and here that would add up far beyond the one millisecond allowed.
  // Of the 60 s before midnight, 20 are left.
  for (int i = 0; i < 100'000; ++i) {
    engine::Loop::Frame(0.0004);
    connection.GetDate();
  }
  EXPECT_NEAR((connection.GetDate() - start).count(), 40'000, 1);
  EXPECT_NEAR(connection.getSecondsTillDayEnds(), 20, 1);
  // Steps 21 s with 20 left, so the new day is one second old: 86,400 - 1 = 86,399.
  engine::Loop::Frame(21);
  EXPECT_NEAR(connection.getSecondsTillDayEnds(), 86'399, 1);
}

struct IdleTest : SessionTest {
  // Copied when the fixture is built, before SetUp replaces gameVariable, so that TearDown can put
  // the real lookups back.
  Lookups lookups = Lookups::Get();
  void SetUp() override {
    SessionTest::SetUp();
    // The question comes after 60 s without a request and the disconnect 30 s after that. Any
    // other variable reads as 0.
    Lookups::Get().gameVariable = [](std::string_view name) {
      return name == "serverIdleMilliseconds"             ? 60'000
             : name == "serverIdleDisconnectMilliseconds" ? 30'000
                                                          : 0;
    };
    auto* canvas = engine::Object::New("Canvas");
    canvas->Add<engine::Canvas>();
    windows = canvas->Add<WindowGenerator>();
    // The project owns the character. This pointer is good as long as no other character is put in
    // its place.
    hero = (Current::project().character = std::make_unique<Character>()).get();
  }
  void TearDown() override {
    SessionTest::TearDown();
    Lookups::Get() = lookups;
  }
  // Whether the player is asked after so many seconds more.
  bool AskedAfter(int seconds) {
    // Steps whole seconds, and time adds up over several calls: 50 and then 11 make 61, just past
    // the limit of 60.
    for (int i = 0; i < seconds; ++i) engine::Loop::Frame(1);
    return question();
  }
  // Null while no dialog is open, which AskedAfter turns into false.
  static DialogWindow* question() { return engine::Scene::FindComponent<DialogWindow>(); }

  GameLayouts layouts;
  engine::Ref<WindowGenerator> windows;
  Character* hero;
};

TEST_F(IdleTest, AsksWhoDoesNothingAndDisconnectsHim) {
  GameDALC::instance().doPlayersOnline(false).Forget();
  EXPECT_FALSE(AskedAfter(50));
  GameDALC::instance().doIdleResponse().Forget();  // leaves the timer alone
  // If the idle response had restarted the timer, just 11 of the 60 seconds would have passed
  // here.
  EXPECT_TRUE(AskedAfter(11));
  GameDALC::instance().doPlayersOnline(false).Forget();  // doesn't answer the question
  EXPECT_FALSE(GameData::instance().DISCONNECTED);
  AskedAfter(30);
  EXPECT_TRUE(GameData::instance().DISCONNECTED);
}

TEST_F(IdleTest, StaysHoweverTheQuestionGoes) {
  for (auto answer : std::initializer_list<std::function<void()>>{
           [] { question()->DoYes(); }, [] { question()->DoBack(); }, [&] { windows->ClearAllWindows(); }}) {
    GameDALC::instance().doPlayersOnline(false).Forget();
    ASSERT_TRUE(AskedAfter(61));
    AskedAfter(1);  // until it has slid in
    answer();
    // 200 s is more than the 60 and 30 together, so a timer still running after the answer would
    // show itself either way.
    EXPECT_FALSE(AskedAfter(200)) << "asks again only after the next request";
    EXPECT_FALSE(GameData::instance().DISCONNECTED);
  }
}

TEST_F(IdleTest, WhereTheGameDataHasNoTimeNobodyIsAskedNorSentAway) {
  for (std::string_view missing : {"serverIdleMilliseconds", "serverIdleDisconnectMilliseconds"}) {
    Lookups::Get().gameVariable = [=](std::string_view name) { return name == missing ? 0 : 60'000; };
    GameDALC::instance().doPlayersOnline(false).Forget();
    // Without the first time, nobody is asked. Without the second, the question does come after 60
    // s, but the 200 s that follow must not end the session.
    EXPECT_EQ(AskedAfter(62), missing == "serverIdleDisconnectMilliseconds") << missing;
    AskedAfter(200);
    EXPECT_FALSE(GameData::instance().DISCONNECTED) << missing;
  }
}

TEST_F(IdleTest, NeverAsksStaffNorWhoCatchesAFamiliar) {
  // Each step takes back the one before it, so every case is tested by itself: admin, then
  // moderator, then an open capture window.
  for (auto busy : std::initializer_list<std::function<void()>>{
           [&] { hero->admin = true; }, [&] { hero->admin = false, hero->moderator = true; },
           [&] { hero->moderator = false, windows->OpenBare<BattleCaptureWindow>(windows->BATTLE, {}); }}) {
    busy();
    GameDALC::instance().doPlayersOnline(false).Forget();
    EXPECT_FALSE(AskedAfter(61));
  }
}

TEST_F(IdleTest, ShowsNewPlayersTheWay) {
  std::string marks;
  ServerExtension::instance().questNotify.Add(this, [&](bool on) { marks += on ? '!' : '-'; });
  GameDALC::instance().doPlayersOnline(false).Forget();
  AskedAfter(3);
  GameDALC::instance().doPlayersOnline(false).Forget();
  // Each request turns the mark off, and three idle seconds turn it on. After WinNode the same
  // wait adds nothing.
  EXPECT_EQ(marks, "-!-");
  SetPlainZones(1);
  WinNode(hero->zones, 1);
  AskedAfter(3);
  EXPECT_EQ(marks, "-!-");
}

TEST_F(IdleTest, ARoomThatDoesNotAnswerEndsTheSession) {
  ServerExtension::instance().startTimeoutTimer();
  // One long frame must not use up the waiting time. After it, 28 frames of a second are still too
  // few and 30 are enough.
  engine::Loop::Frame(60);  // the phone slept
  AskedAfter(28);
  EXPECT_FALSE(GameData::instance().DISCONNECTED);
  AskedAfter(2);
  EXPECT_TRUE(GameData::instance().DISCONNECTED);
}

}  // namespace
