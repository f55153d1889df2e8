/*
 * Plays server messages into a game set up anew for each test and checks what becomes of the hero,
 * his guild, the banners, windows and scenes. Push hands a message straight to the area that
 * parses it, Frames lets game time pass so that transitions and timeouts can run, and SentRequests
 * catches what the game asks in return. The state lives in singletons, so SetUp and TearDown have
 * to build and undo all of it. Most tests need a hero first: SessionStateTest leaves that to
 * Enter, while ScenesTest calls it during SetUp and adds places to go to.
 */
#include <gmock/gmock.h>

#include "battle/Battle.h"
#include "character/profile/CharacterProfileWindow.h"
#include "core/Lookups.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/Dungeon.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Scene.h"
#include "engine/system/Resources.h"
#include "engine/system/Screen.h"
#include "engine/ui/StageCanvas.h"
#include "net/areas/BrawlDALC.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/ChatDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/FriendDALC.h"
#include "net/areas/GameDALC.h"
#include "net/areas/GuildDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/support/GameVariables.h"
#include "tests/support/SentRequests.h"
#include "ui/framework/DialogWindow.h"
#include "ui/framework/TransitionScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"
#include "ui/menu/MenuInterface.h"
#include "ui/menu/MenuInterfaceAutoPilotTile.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "world/town/Instance.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Objects = std::vector<ServerObject>;
using Ints = std::vector<int>;
using Bools = std::vector<bool>;
using Banner = GameNotification;

struct SessionStateTest : testing::Test {
  // Copied when the fixture is constructed, before SetUp replaces a lookup, so that TearDown can
  // put the former ones back.
  Lookups lookups = Lookups::Get();
  void SetUp() override {
    Lookups::Get().gameVariable = [](auto) {
      return 1'000'000'000;
    };  // nobody is asked whether he is still there
    engine::Screen::SetSize({800, 480});
    // Only the transition screen gets a bare layout, with nothing but the text it fills in. Other
    // paths lead to the real layouts, so the windows are tested as they are.
    engine::Layout::load = [](std::string_view path) -> std::optional<std::string> {
      if (path == "ui/utility/TransitionScreen")
        return "<object><text name='loadingTxt'/></object>";  // at once
      return engine::Resources::Instance().Read(engine::ResourceType::Layout, path);
    };
    engine::Layout::UseTheme("ui/theme");
    engine::Object::New("UICamera")->Add<engine::Camera>();
    auto* canvas = engine::Object::New("Canvas");
    canvas->Add<engine::Canvas>();
    canvas->Add<engine::StageCanvas>();
    canvas->Add<Main>();
    canvas->Add<WindowGenerator>();
    // GameData only points to the manager, which belongs to the canvas. It is set before Init, and
    // a test may set it to null to keep lessons away.
    GameData::instance().tutorialManager = canvas->Add<TutorialManager>();
    GameData::instance().Init();
  }
  void TearDown() override {
    GameData::instance().Clear();
    // The test of the closed gates ends with this flag set, and GameData outlives the test; the
    // next one would begin disconnected.
    GameData::instance().DISCONNECTED = false;
    engine::Scene::Reset();
    engine::Layout::Forget();
    engine::Layout::load = nullptr;
    Lookups::Get() = lookups;
  }
  static Project& project() { return Current::project(); }
  // Needs Enter first, as there is no character to refer to before it.
  static Character& hero() { return *project().character; }
  static WindowGenerator& windows() { return Current::windows(); }

  // The hero has id 1. A message with CHARACTER_ID 1 is therefore about himself, and 7, 8 and 9
  // are other players.
  static void Enter() {
    auto character = std::make_unique<Character>(1);
    character->name = "Mara";
    project().SetCharacter(std::move(character));
  }
  // CHANGE with a guild's id makes him a member; the same action without one means that he has
  // left. He gets rank 2 and no permissions, and only player 7 is in the list of members.
  static void JoinGuild() {
    Push(GUILD_DALC, GuildDALC::CHANGE,
         {{GUILD_ID, 5}, {GUILD_RANK, 2}, {GUILD_NAME, "Owls"}, {GUILD_MEMBERS, Objects{User(7)}}});
  }
  static ServerObject User(int id, bool online = false) {
    return {{CHARACTER_ID, id},
            {CHARACTER_NAME, fmt::format("hero {}", id)},
            {CHARACTER_LEVEL, 1},
            {USER_ONLINE, online}};
  }
  // As if it came from the server: the areas can't tell a push from a reply.
  static void Push(int area, int action, ServerObject message = {}) {
    // The message is a copy, so adding the area and the action leaves the caller's object as it
    // was. Find has to know the area, since its result is used unchecked.
    BaseDALC::Find(area)->parse(message.Put(DALC_ID, area).Put(ACTION_TYPE, action));
  }
  // Types of all banners still queued, oldest first; a banner that was taken down no longer
  // counts.
  static std::vector<int> Banners() {
    std::vector<int> types;
    for (auto& banner : project().notification->queue()) types.push_back(banner.type);
    return types;
  }
  static void Frames(float seconds) {
    // Small steps give each stage of a transition frames of its own, which one long frame would
    // not. Adding up 0.05f rounds, so the number of frames can be off by one and no test should
    // depend on it.
    for (float past = 0; past < seconds; past += 0.05f) engine::Loop::Frame(0.05);
  }
  // By runs a function and returns the request sent meanwhile. An action of -1, or equality with
  // Sent(), means that there was none.
  SentRequests sent;
};

TEST_F(SessionStateTest, ARefusalChangesNothing) {
  Enter();
  JoinGuild();
  // The messages are optional and need a list here: one that slipped through must have somewhere
  // to land, and the check below dereferences it.
  hero().guildData->messages.emplace();
  Push(GAME_DALC, GameDALC::DAILY_QUESTS_UPDATE, {{DAILY_QUESTS, Objects{{{DAILY_QUEST_ID, 3}}}}});
  // Joining and the new quest have raised banners of their own, so the count is taken after them.
  size_t banners = Banners().size();
  // Each message also carries player 7, online and complete. An area that overlooked the error
  // code would have enough to add a friend, remove the member or show a banner.
  for (auto [area, action] : {std::pair<int, int>{GAME_DALC, GameDALC::NOTIFICATION},
                              {GAME_DALC, GameDALC::PLAYERS_ONLINE},
                              {GAME_DALC, GameDALC::PLAYER_LOGIN},
                              {GAME_DALC, GameDALC::PLAYER_UPDATE},
                              {GAME_DALC, GameDALC::DAILY_QUESTS_UPDATE},
                              {GAME_DALC, GameDALC::CHARACTER_ACHIEVEMENTS_UPDATE},
                              {CHARACTER_DALC, CharacterDALC::SAVE_TEAM},
                              {CHARACTER_DALC, CharacterDALC::ADJUST_ITEMS},
                              {FRIEND_DALC, FriendDALC::RECEIVE_REQUEST},
                              {FRIEND_DALC, FriendDALC::FRIEND_ADDED},
                              {FRIEND_DALC, FriendDALC::FRIEND_REMOVED},
                              {PVP_DALC, PvPDALC::DUEL_TARGET},
                              {PVP_DALC, PvPDALC::DUEL_SOURCE},
                              {CHAT_DALC, ChatDALC::PRIVATE_MESSAGE},
                              {GUILD_DALC, GuildDALC::CHAT_MESSAGE},
                              {GUILD_DALC, GuildDALC::PLAYER_ADDED},
                              {GUILD_DALC, GuildDALC::PLAYER_REMOVED},
                              {GUILD_DALC, GuildDALC::CHANGE},
                              {GUILD_DALC, GuildDALC::UPDATE_RANK},
                              {GUILD_DALC, GuildDALC::UPDATE_PERMISSIONS},
                              {GUILD_DALC, GuildDALC::UPDATE_PERKS}})
    Push(area, action, User(7, true).Put(ERROR_CODE, 20));
  EXPECT_EQ(Banners().size(), banners);
  // The refusal has no list of quests. Read as an ordinary update it would leave none, so the
  // quest from before must still be there.
  EXPECT_EQ(hero().dailyQuests->quests.size(), 1);
  // Two of the refusals would show here: CHANGE without a guild's id means leaving, and
  // PLAYER_REMOVED names this very member.
  EXPECT_TRUE(hero().guildData && hero().guildData->getMember(7));
  EXPECT_THAT(*hero().guildData->messages, IsEmpty());
  EXPECT_THAT(hero().friends(), IsEmpty());
  EXPECT_EQ(hero().teams.getTeam(0, TeamRules()), nullptr) << "no empty team";
}

TEST_F(SessionStateTest, WithoutAHeroOnlyLoginsAreKept) {
  // While this optional holds a list, logins that come before the hero are noted in it.
  GameData::instance().friendCharIDsToUpdate.emplace();
  // These need a hero to act on. Nothing is compared afterwards: it is enough that they pass
  // without touching the missing character and leave no banner for later.
  for (auto& [area, action] : {std::pair<int, int>{GAME_DALC, GameDALC::DAILY_QUESTS_UPDATE},
                               {CHARACTER_DALC, CharacterDALC::SAVE_TEAM},
                               {CHARACTER_DALC, CharacterDALC::ADJUST_ITEMS},
                               {FRIEND_DALC, FriendDALC::RECEIVE_REQUEST},
                               {PVP_DALC, PvPDALC::DUEL_SOURCE},
                               {CHAT_DALC, ChatDALC::PRIVATE_MESSAGE},
                               {GUILD_DALC, GuildDALC::CHANGE}})
    Push(area, action);
  Push(GAME_DALC, GameDALC::PLAYER_LOGIN, {{CHARACTER_ID, 7}});
  Enter();
  // The friend is added as offline, so the login noted earlier is still news when it is worked
  // off.
  Push(FRIEND_DALC, FriendDALC::FRIEND_ADDED, User(7));
  ASSERT_THAT(Banners(), ElementsAre(Banner::TYPE_FRIEND_ACCEPT));
  // Works off the noted logins now that 7 is known as a friend, then drops the list, as the check
  // for friendCharIDsToUpdate shows.
  project().ContinueSetCharacter();
  EXPECT_THAT(Banners(), ElementsAre(Banner::TYPE_FRIEND_ACCEPT, Banner::TYPE_PLAYER_LOGIN));
  Push(GAME_DALC, GameDALC::PLAYER_LOGIN, {{CHARACTER_ID, 7}});
  EXPECT_EQ(Banners().size(), 2) << "he is online already";
  EXPECT_FALSE(GameData::instance().friendCharIDsToUpdate);
  project().SetCharacter(std::make_unique<Character>());
  EXPECT_EQ(hero().id, 1) << "the first one stays";
}

TEST_F(SessionStateTest, HearsNothingOnceCleared) {
  Enter();
  // The character survives Clear, which is why he can be looked at below, and the areas still
  // parse what is pushed. Only the game must have stopped listening.
  GameData::instance().Clear();
  Push(FRIEND_DALC, FriendDALC::FRIEND_ADDED, User(7));
  JoinGuild();
  EXPECT_THAT(hero().friends(), IsEmpty());
  EXPECT_FALSE(hero().guildData);
}

TEST_F(SessionStateTest, AnAnsweredFriendRequestTakesDownItsOwnBanner) {
  Enter();
  for (int id : {7, 8, 9}) Push(FRIEND_DALC, FriendDALC::RECEIVE_REQUEST, User(id));
  // Of the three banners only the one of player 8 goes, leaving those of 7 and 9.
  hero().removeRequestData(8);
  EXPECT_EQ(Banners().size(), 2);
  project().DoAcceptRequest(7);
  // The answer is pushed by hand. It makes 7 a friend and takes his banner down, so the one left
  // over must belong to 9.
  Push(FRIEND_DALC, FriendDALC::ACCEPT_REQUEST, User(7));
  ASSERT_EQ(Banners().size(), 1);
  EXPECT_EQ(project().notification->queue().front().charID, 9);
  EXPECT_TRUE(hero().getFriendData(7));
}

TEST_F(SessionStateTest, PrivateMessagesFindTheirConversation) {
  SetGameVariables("<worldChatMessageLimit>5</worldChatMessageLimit>");
  Enter();
  hero().chatIgnores = std::vector{ChatPlayerData{8, "Pest"}};
  // The sender is given twice, as the player described and as CHAT_SENDER; the receiver is needed
  // to tell what the hero wrote himself.
  auto say = [](int from, int to, bool moderator = false) {
    Push(CHAT_DALC, ChatDALC::PRIVATE_MESSAGE,
         User(from)
             .Put(CHAT_MESSAGE, "hi")
             .Put(CHAT_SENDER, from)
             .Put(CHAT_RECEIVER, to)
             .Put(CHARACTER_MODERATOR, moderator));
  };
  // The hero is 1, so a message from 7 and one to 7 belong to the same conversation, whose partner
  // is the one who isn't him. The message of 8 is dropped because he is ignored.
  say(7, 1), say(1, 7), say(8, 1);
  ASSERT_EQ(hero().conversations.size(), 1) << "nothing from ignored players";
  EXPECT_EQ(hero().conversations[0].messages.size(), 2);
  say(8, 1, true);
  EXPECT_EQ(hero().conversations.size(), 2) << "but from moderators";
}

TEST_F(SessionStateTest, AnnouncesWhatIsNewAboutDailyQuests) {
  Enter();
  struct Case {
    const char* name;
    int id, progress;
    bool completed;
    std::vector<int> banners;
    bool updated;
  };
  // The cases run in order on one hero, each compared with the quest left by the one before. The
  // same completed quest sent twice gives a banner only once, yet updated stays true; progress
  // alone gives neither. A different id counts as a new quest.
  for (auto& [name, id, progress, completed, banners, updated] :
       {Case{"new", 3, 0, false, {Banner::TYPE_DAILY_QUEST_NEW}, true},
        Case{"progress", 3, 1, false, {}, false},
        Case{"completed", 3, 2, true, {Banner::TYPE_DAILY_QUEST_COMPLETE}, true},
        Case{"still", 3, 2, true, {}, true},
        Case{"the next day", 4, 0, false, {Banner::TYPE_DAILY_QUEST_NEW}, true}}) {
    while (!Banners().empty()) project().notification->ForceNotificationEnd();
    Push(GAME_DALC, GameDALC::DAILY_QUESTS_UPDATE,
         {{DAILY_QUESTS, Objects{{{DAILY_QUEST_ID, id},
                                  {DAILY_QUEST_PROGRESS, progress},
                                  {DAILY_QUEST_COMPLETED, completed}}}}});
    EXPECT_EQ(Banners(), banners) << name;
    EXPECT_EQ(hero().dailyQuests->updated, updated) << name;
  }
}

TEST_F(SessionStateTest, KeepsTheGuildCurrent) {
  Enter();
  JoinGuild();
  // The hero himself is reported as added too. That must not give a second banner after the one
  // for joining, so only player 8 is announced.
  Push(GUILD_DALC, GuildDALC::PLAYER_ADDED, User(1));
  Push(GUILD_DALC, GuildDALC::PLAYER_ADDED, User(8));
  Push(GUILD_DALC, GuildDALC::PLAYER_REMOVED, {{CHARACTER_ID, 7}});
  EXPECT_THAT(Banners(), ElementsAre(Banner::TYPE_GUILD_JOIN, Banner::TYPE_GUILD_PLAYER_ADDED,
                                     Banner::TYPE_GUILD_PLAYER_REMOVED));
  // Permissions come along with a rank whoever it belongs to. They may replace the hero's own only
  // when the id is his, otherwise the promotion of 8 would give him rights.
  Push(GUILD_DALC, GuildDALC::UPDATE_RANK,
       {{CHARACTER_ID, 8}, {GUILD_RANK, 1}, {GUILD_PERMISSIONS, Bools{true}}});
  EXPECT_EQ(hero().guildData->getMember(8)->rank, 1);
  EXPECT_FALSE(hero().guildData->hasPermission(0)) << "another's rank";
  Push(GUILD_DALC, GuildDALC::UPDATE_RANK,
       {{CHARACTER_ID, 1}, {GUILD_RANK, 1}, {GUILD_PERMISSIONS, Bools{true}}});
  EXPECT_TRUE(hero().guildData->hasPermission(0));
  project().ToggleGuildHallEditMode();
  // Editing the hall depends on a permission, so losing it has to end a mode that is already on.
  Push(GUILD_DALC, GuildDALC::UPDATE_PERMISSIONS, {{GUILD_PERMISSIONS, Bools(9, false)}});
  EXPECT_FALSE(project().guildHallEditMode());
  project().ToggleGuildHallEditMode();
  // The rights can also go with a new rank, a different message that must end the mode as well.
  Push(GUILD_DALC, GuildDALC::UPDATE_RANK,
       {{CHARACTER_ID, 1}, {GUILD_RANK, 3}, {GUILD_PERMISSIONS, Bools(9, false)}});
  EXPECT_FALSE(project().guildHallEditMode()) << "a recruit again";
  // No guild's id: he is out, and the guild's data goes with the membership.
  Push(GUILD_DALC, GuildDALC::CHANGE);
  EXPECT_FALSE(hero().guildData);
  EXPECT_EQ(Banners().back(), Banner::TYPE_GUILD_LEAVE);
}

TEST_F(SessionStateTest, ABrawlCostsItsFeeWhicheverWindowIsOpen) {
  Enter();
  hero().extraInfo.seals = 4;
  // No brawl window has been opened here, so the seals must be kept up to date by the session and
  // not by a window.
  Push(BRAWL_DALC, BrawlDALC::BEGIN, {{CHARACTER_SEALS, 2}});
  EXPECT_EQ(hero().extraInfo.seals, 2);
}

// Adds a guild hall (1), a town (2) and a dungeon (4) to the books and lets the hero enter, so
// these tests can begin with Go.
struct ScenesTest : SessionStateTest {
  void SetUp() override {
    SessionStateTest::SetUp();
    for (auto [id, type] : {std::pair{1, "guild"}, {2, "town"}}) {
      InstanceBookData::Instance raw;
      raw.type = type;
      raw.size = 48;
      InstanceBook::instances.Add(id, id, raw);
    }
    DungeonBook::dungeons.Add(4, 4);
    Enter();
  }
  void TearDown() override {
    // Comes before the books are emptied, because scenes refer to their entries until they are
    // gone.
    SessionStateTest::TearDown();
    InstanceBook::instances.clear();
    DungeonBook::dungeons.clear();
  }
  // Three seconds are enough for the gates to close, the scene to be built and the gates to open.
  // A test that wants to catch the hero on his way uses Push instead.
  static void Go(int action, const ServerObject& message) {
    Push(GAME_DALC, action, message);
    Frames(3);
  }
};

TEST_F(ScenesTest, OneSceneFollowsAnother) {
  Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
  ASSERT_TRUE(project().instance);
  // A Ref doesn't keep the scene alive: it turns false once the object is destroyed, which is how
  // the test sees that the former one is gone.
  engine::Ref<Instance> town = project().instance;
  Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
  EXPECT_FALSE(town) << "the same scene again: the former one goes";
  town = project().instance;
  Go(GameDALC::ENTER_DUNGEON, {{DUNGEON_ID, 4}, {DUNGEON_TYPE, 2}});
  EXPECT_TRUE(project().dungeon);
  EXPECT_FALSE(project().instance);
  EXPECT_FALSE(town);
  // A battle doesn't replace the dungeon but lies over it; the dungeon is only switched off and
  // comes back afterwards.
  Go(GameDALC::ENTER_BATTLE, {{BATTLE_TYPE, 4}});
  ASSERT_TRUE(project().battle);
  EXPECT_FALSE(project().dungeon->object()->active());
  // Stands for the end of the fight, which here nobody fights.
  project().battle->complete.Raise();
  Frames(3);
  EXPECT_FALSE(project().battle) << "it is over";
  ASSERT_TRUE(project().dungeon) << "and leads back";
  EXPECT_TRUE(project().dungeon->object()->active());
}

TEST_F(ScenesTest, ANumberThatIsLeftOutIsZero) {
  // A missing id reads as 0, and 0 can be a real dungeon, so it must be looked up like any other
  // number and not be taken for an error.
  DungeonBook::dungeons.Add(0, 0);
  Go(GameDALC::ENTER_DUNGEON, {{DUNGEON_TYPE, 2}});
  ASSERT_TRUE(project().dungeon);
  EXPECT_EQ(project().dungeon->dungeonRef->id, 0);
}

TEST_F(ScenesTest, AFightMayBeginOnTheWay) {
  Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
  // No frames pass after this, so the battle arrives while he is still on his way from 2 to 1. The
  // journey has to be finished after the fights.
  Push(GAME_DALC, GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 1}});
  Go(GameDALC::ENTER_BATTLE, {{BATTLE_TYPE, 4}});
  ASSERT_TRUE(project().battle);
  project().battle->complete.Raise();
  // The second battle comes before a single frame of the way back has run. That way back must not
  // close it when it gets its turn.
  Go(GameDALC::ENTER_BATTLE, {{BATTLE_TYPE, 5}});
  ASSERT_TRUE(project().battle) << "the way back from the first one isn't its end";
  project().battle->complete.Raise();
  Frames(3);
  EXPECT_FALSE(project().battle);
  ASSERT_TRUE(project().instance);
  EXPECT_EQ(project().instance->instanceRef->id, 1) << "he has arrived";
  EXPECT_TRUE(project().instance->object()->active());
}

TEST_F(ScenesTest, NobodyIsMissedWhileTheSceneChanges) {
  // News about players comes through the client's extension response and not through an area. Room
  // 5 in zone 1 is the room named in the message that sends him there.
  auto say = [](int action, ServerObject news) {
    news.Put(ACTION_TYPE, action).Put(ROOM_ID, 5).Put(ROOM_ZONE_ID, 1);
    ServerExtension::instance().client()->extensionResponse.Raise(
        {{"cmd", "InstanceExtension"}, {"params", news}});
  };
  Push(GAME_DALC, GameDALC::ENTER_INSTANCE,
       {{INSTANCE_ID, 2}, {ROOM_ID, 5}, {ROOM_ZONE_ID, 1}, {INSTANCE_PLAYERS, Objects{User(7), User(8)}}});
  // The new scene isn't built yet when 9 enters and 8 leaves. Both have to be remembered and
  // applied to the list of 7 and 8 that came with the message.
  say(InstanceExtension::PLAYER_ENTER, User(9));
  say(InstanceExtension::PLAYER_EXIT, {{CHARACTER_ID, 8}});
  Frames(3);
  // By now the scene stands, but a player with nothing but an id can't be shown and is left out.
  say(InstanceExtension::PLAYER_ENTER, {{CHARACTER_ID, 10}});
  std::vector<int> here;
  for (int id : {7, 8, 9, 10})
    if (project().instance->GetPlayer(id)) here.push_back(id);
  EXPECT_THAT(here, ElementsAre(7, 9)) << "8 has left, and of 10 nothing is known";
}

TEST_F(ScenesTest, StaysWhereItIsWhenItCannotGo) {
  Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
  engine::Ref<Instance> town = project().instance;
  // A reference, so each round sees the present value. Nothing resets the flag between the rows,
  // so their order can matter.
  auto& fromDungeon = Current::device().isComingFromDungeon;
  // An id that no book knows and a refusal by the server must end alike: a dialog appears, and the
  // very same town stays, active and not built again.
  for (auto& [action, message, dungeonFlag] :
       {std::tuple{int(GameDALC::ENTER_INSTANCE), ServerObject{{INSTANCE_ID, 99}}, false},
        {GameDALC::ENTER_DUNGEON, ServerObject{{DUNGEON_ID, 99}}, true},
        {GameDALC::ENTER_INSTANCE, ServerObject{{ERROR_CODE, 20}}, false},
        {GameDALC::ENTER_DUNGEON, ServerObject{{ERROR_CODE, 20}}, true},
        {GameDALC::ENTER_BATTLE, ServerObject{{ERROR_CODE, 20}}, true}}) {
    Go(action, message);
    EXPECT_TRUE(windows().HasDialogByClass("DialogWindow")) << "says why";
    windows().ClearAllWindows();
    Frames(1);
    EXPECT_TRUE(town && town == project().instance);
    EXPECT_TRUE(town->object()->active());
    EXPECT_EQ(bool(fromDungeon), dungeonFlag);
  }
}

TEST_F(ScenesTest, APauseHoldsTheAutoPilot) {
  hero().autoPilot = true;
  EXPECT_FALSE(project().PauseDungeon()) << "only in a dungeon";
  Go(GameDALC::ENTER_DUNGEON, {{DUNGEON_ID, 4}});
  auto* tile = windows().GetBattleUI<MenuInterfaceAutoPilotTile>();
  // What is returned holds the pause for as long as it is kept. Outside a dungeon it is empty, as
  // checked above.
  auto window = project().PauseDungeon();
  EXPECT_TRUE(tile->grayscale() && !hero().autoPilot && project().gameIsPaused());
  auto windowAboveIt = project().PauseDungeon();
  // Two holders share one pause: letting go of the first changes nothing, and only the last one
  // gives the autopilot back. Restoring it at the first release would let the hero run on behind
  // the other window.
  window = nullptr;
  EXPECT_TRUE(tile->grayscale() && !hero().autoPilot && project().gameIsPaused())
      << "somebody still holds it";
  windowAboveIt = nullptr;
  EXPECT_TRUE(!tile->grayscale() && hero().autoPilot && !project().gameIsPaused());

  // A holder can outlive the dungeon and the battle UI. Its release must then do without them and
  // still restore the hero's setting.
  window = project().PauseDungeon();
  project().clearDungeon();
  windows().HideBattleUI();
  window = nullptr;
  EXPECT_TRUE(hero().autoPilot) << "the hero keeps his setting";
  hero().autoPilot = false;
  window = project().PauseDungeon();
  window = nullptr;
  EXPECT_FALSE(hero().autoPilot);
}

TEST_F(ScenesTest, WhereHeIsSentDuringAFightWaitsForItsEnd) {
  const std::pair<int, ServerObject> hall{GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 1}}},
      dungeon{GameDALC::ENTER_DUNGEON, {{DUNGEON_ID, 4}}};
  // With two orders the later one counts: {hall, dungeon} leads down, {dungeon, hall} to the hall.
  for (auto& sent : {std::vector{hall}, {dungeon}, {hall, dungeon}, {dungeon, hall}}) {
    Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
    Go(GameDALC::ENTER_BATTLE, {{BATTLE_TYPE, 4}});
    engine::Ref<Battle> fight = project().battle;
    // Even with three seconds after each order, the fight goes on and the town behind it stays in
    // place. The order is only carried out once complete is raised.
    for (auto& [action, message] : sent) Go(action, message);
    ASSERT_TRUE(fight && fight->object()->active());
    EXPECT_EQ(project().instance->instanceRef->id, 2);
    fight->complete.Raise();
    Frames(3);
    EXPECT_FALSE(project().battle);
    bool down = sent.back().first == GameDALC::ENTER_DUNGEON;
    EXPECT_EQ(bool(project().dungeon), down);
    EXPECT_EQ(bool(project().instance), !down);
  }
}

TEST_F(ScenesTest, OfTwoPlacesAtOnceOnlyTheLastIsBuilt) {
  Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
  Push(GAME_DALC, GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 1}});
  // Follows with no frame in between, so the hall is given up before it was reached and the
  // dungeon takes over the transition already begun.
  Push(GAME_DALC, GameDALC::ENTER_DUNGEON, {{DUNGEON_ID, 4}});
  EXPECT_EQ(windows().GetDialogsByClass<TransitionScreen>().size(), 1) << "behind one pair of gates";
  Frames(3);
  // The static Instance::instance is checked as well, since it could still point to a scene the
  // project has already let go.
  EXPECT_TRUE(project().dungeon && !project().instance && !Instance::instance);
  Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 1}});
  EXPECT_TRUE(project().instance && !project().dungeon) << "whoever is taken out of it leaves nothing behind";
}

TEST_F(ScenesTest, WhatTheChatHasOpenedStays) {
  for (auto& [action, message] : {std::pair{int(GameDALC::ENTER_DUNGEON), ServerObject{{DUNGEON_ID, 4}}},
                                  {GameDALC::ENTER_BATTLE, ServerObject{{BATTLE_TYPE, 4}}}}) {
    // Opened on the layer of the chat, which a change of scene has to leave alone. The second
    // round goes from the dungeon into a battle.
    ASSERT_TRUE(windows().NewCharacterProfileWindow(hero().toCharacterData(), true,
                                                    GameContainer::LAYER_CHAT_WINDOWS));
    Go(action, message);
    EXPECT_TRUE(windows().HasDialogByClass("CharacterProfileWindow")) << action;
  }
}

TEST_F(ScenesTest, WhoeverIsExpelledLeavesTheHall) {
  // He may already stand in the hall or still be on his way to it; being expelled has to send him
  // off in both cases.
  for (bool arrived : {true, false}) {
    JoinGuild();
    Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
    Push(GAME_DALC, GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 1}});
    if (arrived) Frames(3);
    // Leaving the guild makes the game itself ask for instance 2, the town, without waiting for
    // the player.
    EXPECT_EQ(sent.By([] { Push(GUILD_DALC, GuildDALC::CHANGE); }).keys.GetInt(INSTANCE_ID), 2)
        << "he asks for the town";
    // Answers that request, so the next round doesn't begin in the middle of a transition.
    Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
  }
}

TEST_F(ScenesTest, TheGuildsWindowStaysOpenWhenTheMembershipIsRenewed) {
  JoinGuild();
  project().ShowGuildWindow();
  // The same guild again, not a new one, so its window has no reason to close.
  JoinGuild();
  Frames(3);
  EXPECT_TRUE(windows().HasDialogByClass("GuildWindow"));
}

TEST_F(ScenesTest, TheGatesStayClosedUntilThereIsAPlace) {
  for (bool answers : {true, false}) {
    Go(GameDALC::ENTER_DUNGEON, {{DUNGEON_ID, 4}});
    project().dungeon->extension.DoPlayerExit();
    // The server confirms that he has left, with the hero's own id 1, but not where he goes. The
    // place comes in a separate message, and until then there is nothing to show behind the gates.
    ServerExtension::instance().client()->extensionResponse.Raise(
        {{"cmd", "DungeonExtension"},
         {"params", ServerObject{{ACTION_TYPE, DungeonExtension::PLAYER_EXIT}, {DUNGEON_PLAYER_CHARID, 1}}}});
    Frames(10);
    EXPECT_TRUE(windows().HasDialogByClass("TransitionScreen"));
    if (answers) Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
    if (answers) EXPECT_FALSE(windows().HasDialogByClass("TransitionScreen") || project().dungeon);
  }
  // In the second round no place is named. With the 10 seconds above this makes about 60 of
  // waiting, after which the game gives up.
  Frames(50);
  EXPECT_TRUE(GameData::instance().DISCONNECTED) << "or the player is told";
}

TEST_F(ScenesTest, ARefusedVisitCanBeTriedAgain) {
  InstanceBookData::Instance raw;
  raw.type = "player_armory";
  raw.size = 48;
  InstanceBook::instances.Add(5, 5, raw);
  Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
  auto host = std::make_shared<CharacterData>();
  host->charID = 7;
  // The visit is noted before the server agrees. A refusal has to undo that, otherwise the armory
  // would count as loaded and a second try would do nothing.
  project().DoEnterArmoryInstance(InstanceBook::Lookup(5), true, host);
  Go(GameDALC::ENTER_INSTANCE, {{ERROR_CODE, 20}});
  EXPECT_FALSE(project().IsArmoryLoaded(*host));
  Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 5}, {CHARACTER_ID, 7}});
  EXPECT_TRUE(project().IsArmoryLoaded(*host));
}

// Each message that closes lets the next prompt come.
TEST_F(ScenesTest, ARefusedGiftRestsUntilTheNextVisit) {
  GameData::instance().tutorialManager = nullptr;  // a lesson would come first
  // True if the check sends a request; whatever else it does is ignored.
  auto asks = [&] { return sent.By([] { project().DoDailyFishingRewardCheck(); }).action != -1; };
  const ServerObject refusal{{ERROR_CODE, 20}}, nothingYet;
  // A refusal and an answer without a gift must both stop the asking, or each further check would
  // send the same question again.
  for (const ServerObject& answer : {refusal, nothingYet}) {
    Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 2}});
    EXPECT_TRUE(asks());
    Push(CHARACTER_DALC, CharacterDALC::DAILY_FISHING_REWARD, answer);
    EXPECT_FALSE(asks());
    windows().ClearAllWindows();
    // Arriving somewhere else counts as the next visit and allows the question again, as the
    // following round and the last check show.
    Go(GameDALC::ENTER_INSTANCE, {{INSTANCE_ID, 1}});
  }
  EXPECT_TRUE(asks());
}

TEST_F(SessionStateTest, AsksOnlyForUnknownPlayers) {
  Enter();
  // Run inside By so that anything sent while joining is kept apart from the checks below.
  sent.By(JoinGuild);
  // The hero and a member of his guild are known already, so showing them needs no profile from
  // the server.
  for (int known : {1, 7})
    EXPECT_NE(sent.By([&] { windows().ShowPlayer(known); }).action, CharacterDALC::GET_PROFILE);
  EXPECT_EQ(sent.By([] { windows().ShowPlayer(8, -1, "Odo"); }),
            Sent(CHARACTER_DALC, CharacterDALC::GET_PROFILE, {{CHARACTER_ID, 8}, {CHARACTER_NAME, "Odo"}}));

  // Nobody has that id: perhaps somebody has the name. But a herotag belongs to one player only.
  ServerExtension::instance().ClearClient();                            // nobody answers
  Push(CHARACTER_DALC, CharacterDALC::GET_PROFILE, {{ERROR_CODE, 9}});  // the question above comes first
  Push(CHARACTER_DALC, CharacterDALC::GET_PROFILESPOSIBLES, {{TOTAL_CHARACTERS_NAMES, 0}});
  for (auto [name, searches] : {std::pair{"Odo", true}, {"Odo#4", false}}) {
    windows().ShowPlayer(8, -1, name);
    Push(CHARACTER_DALC, CharacterDALC::GET_PROFILE, {{ERROR_CODE, 9}});
    // Counted after the first failure, so that only the answer to the search is measured. For
    // "Odo" it adds one error, for "Odo#4" none, because no search was waiting for that answer.
    // The bool compares as 1 or 0.
    int errors = windows().GetDialogLayerCount(GameContainer::LAYER_ERROR);
    Push(CHARACTER_DALC, CharacterDALC::GET_PROFILESPOSIBLES, {{TOTAL_CHARACTERS_NAMES, 0}});
    EXPECT_EQ(windows().GetDialogLayerCount(GameContainer::LAYER_ERROR) - errors, searches) << "found nobody";
  }
}

TEST_F(ScenesTest, DeclinesDuelsWhileBusy) {
  // Without a scene he isn't busy, so the challenge only raises a banner and waits for him.
  EXPECT_EQ(sent.By([] { Push(PVP_DALC, PvPDALC::DUEL_SOURCE, User(7)); }), Sent());
  Go(GameDALC::ENTER_DUNGEON, {{DUNGEON_ID, 4}});
  // In a dungeon the game declines for him. The banner still appears, so he learns who has called.
  EXPECT_EQ(sent.By([] { Push(PVP_DALC, PvPDALC::DUEL_SOURCE, User(8)); }),
            Sent(PVP_DALC, PvPDALC::DUEL_DECLINE, {{CHARACTER_ID, 8}}));
  EXPECT_THAT(Banners(), ElementsAre(Banner::TYPE_PVP_DUEL_SOURCE, Banner::TYPE_PVP_DUEL_SOURCE));
  // Without a player the message withdraws the challenge and takes down the banners of both.
  Push(PVP_DALC, PvPDALC::DUEL_SOURCE);
  EXPECT_THAT(Banners(), IsEmpty());
}

TEST_F(ScenesTest, AnotherLookupOfAnOpponentStartsTheTimeAnew) {
  auto answer = [](int id) {
    Push(CHARACTER_DALC, CharacterDALC::GET_SERVER_INSTANCE, {{CHARACTER_ID, id}, {SERVER_ID, "elsewhere"}});
  };
  // By the end of the second round 12 seconds have passed since the question about 7, but only 6
  // since the one about 8.
  for (int id : {7, 8}) {
    EXPECT_EQ(sent.By([&] { project().DoDuelGetServerInstance(id); }),
              Sent(CHARACTER_DALC, CharacterDALC::GET_SERVER_INSTANCE, {{CHARACTER_ID, id}}));
    Frames(6);
  }
  answer(7);
  EXPECT_FALSE(GameData::instance().DISCONNECTED) << "she isn't looked for any more";
  // Had the time of the first question run on, its 12 seconds would have raised the popup by now:
  // 11 are enough for the second one below.
  EXPECT_FALSE(windows().hasPopup());
  Frames(5);
  EXPECT_TRUE(windows().hasPopup()) << "nobody answered";
  // The time is up and the player has been told, so a late answer must no longer take him to
  // another server.
  answer(8);
  EXPECT_FALSE(GameData::instance().DISCONNECTED) << "too late";
}

TEST_F(ScenesTest, PromptsTakeTheirTurns) {
  GameData::instance().DUEL_CHAR_ID = 7;
  hero().riftEventLootID = 3;
  // 0 is an id like any other; -1 is what means that no loot is waiting. A test for zero would
  // lose this prompt.
  hero().gveEventLootID = 0;
  // Three prompts are waiting and the duel goes first. Its id is cleared as it is sent, so it
  // can't be sent twice.
  EXPECT_EQ(sent.By([] { project().checkTutorial(); }),
            Sent(PVP_DALC, PvPDALC::DUEL_SEND, {{CHARACTER_ID, 7}, {USER_ONLINE, false}}));
  EXPECT_EQ(GameData::instance().DUEL_CHAR_ID, 0);
  Push(PVP_DALC, PvPDALC::DUEL_SEND, {{ERROR_CODE, 1}});
  windows().ClearAllWindows();
  Frames(2);  // which lets the next prompt come
  // An event of -1 says that there is nothing to collect, which must also end the waiting for loot
  // 3.
  Push(RIFT_DALC, RiftDALC::EVENT_LOOT_ITEMS, {{EVENT_ID, -1}});
  EXPECT_EQ(hero().riftEventLootID, -1);
  // Were the id kept after a refusal, the same question would come again with each later check.
  Push(GVE_DALC, GvEDALC::EVENT_LOOT_ITEMS, {{ERROR_CODE, 20}});
  EXPECT_EQ(hero().gveEventLootID, -1) << "a refusal ends it";
  Frames(1);
  EXPECT_FALSE(project().checkTutorial()) << "a window is open";
}

}  // namespace
