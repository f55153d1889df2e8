/*
 * Opens the windows of the event modes on a menu stage and plays the server by hand. A test
 * presses buttons by name, captures the request this causes with SentRequests, dispatches a reply
 * to the DALC area concerned and then looks at the parts of the window. Replies have to be
 * dispatched before their effect is checked, and Settle lets the windows catch up. The hero, the
 * device settings, the open windows and the server clock are shared state, which many tests set up
 * before they open a window.
 */
#include <gmock/gmock.h>

#include "core/ErrorCode.h"
#include "dungeon/team/TeamWindow.h"
#include "engine/motion/Clock.h"
#include "events/boards/EventLeaderboardWindow.h"
#include "events/boards/EventRewardsWindow.h"
#include "events/expedition/GvEEventZoneNodeWindow.h"
#include "events/expedition/GvEEventZoneWindow.h"
#include "events/modes/GuildEventWindows.h"
#include "events/modes/InvasionEventWindow.h"
#include "events/pvp/EventTargetWindow.h"
#include "events/pvp/PvPEventHistoryWindow.h"
#include "events/pvp/PvPEventWindow.h"
#include "net/ServerExtension.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/LeaderboardDALC.h"
#include "practice/Folk.h"
#include "startup/Current.h"
#include "startup/LoadingScreen.h"
#include "tests/support/MenuStage.h"
#include "tests/support/SentRequests.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using namespace std::chrono_literals;
using enum ServerExtension::Area;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// In the sample world the second event of every mode runs, and a pause lies before the third.
struct ModeWindowsTest : MenuStage {
  // Starting at 1 makes the names double as event ids, both for lookups in the books and as
  // EVENT_ID in requests and replies.
  enum { PAST = 1, RUNNING, COMING };

  void SetUp() override {
    MenuStage::SetUp();
    AddIdleMain();
    // Four is enough for the entry that costs 1 but not for the one that costs 5.
    hero().tickets = hero().tokens = hero().badges = 4;
  }
  ~ModeWindowsTest() override { DateRef::serverDate = formerClock; }

  // The date doesn't stand still: it moves on with the engine's clock from the moment of this
  // call, so that Pass can carry an open window beyond the end of an event.
  static void SetServerDate(DateRef::Date date) {
    DateRef::serverDate = [date, start = engine::Clock::RealNow()] {
      return date + std::chrono::milliseconds(std::llround((engine::Clock::RealNow() - start) * 1000));
    };
  }
  // These are the dates of the PvP events. Tests of other modes use them too and so rely on the
  // sample events of all modes sharing their dates.
  static const DateRef& DatesOf(int event) { return PvPEventBook::Lookup(event)->dateRef; }

  // Both replies that a mode's window waits for.
  static void Answer(int eventType, const ServerObject& standing,
                     const ServerObject& loot = {{EVENT_ID, -1}}) {
    // By default the loot check names event -1, which means that no loot waits. An id of 0 would
    // already count as an event to collect from.
    const auto& requests = EventMode::Of(eventType).requests;
    requests.area().dispatch(requests.lootCheck, loot);
    requests.area().dispatch(requests.stats, standing);
    Settle();
  }

  // Of the window on top.
  static Object* Part(std::string_view name) {
    // The last window that has such a part wins, so a part that only a lower window has is found
    // as well. If there is none the result is null, which the helpers below don't check.
    Object* found = nullptr;
    for (auto* window : Current::windows().GetDialogsByClass<WindowsMain>())
      if (auto* part = window->object()->FindBelow(name)) found = part;
    return found;
  }
  static std::string TextIn(std::string_view name) { return Part(name)->GetBelow<Text>(true)->text; }
  static std::string ChoiceIn(std::string_view field) {
    return Part(field)->FindBelow("dropTxt")->Get<Text>()->text;
  }
  static bool Usable(std::string_view button) { return Part(button)->Get<Button>()->interactable(); }
  static void Press(std::string_view button) {
    Part(button)->GetBelow<Button>(true)->Click();
    Settle();
  }
  static bool Loading() { return GameData::instance().main->isLoading(); }

  // Needs an open DropdownWindow, so the drop-down has to be pressed first.
  DropdownList& Choices() { return *windows->GetDialogByClass<DropdownWindow>()->list; }
  std::vector<int> Offered() {
    std::vector<int> ids;
    for (int row = 0; row < Choices().Data.Count(); ++row) ids.push_back(Choices().Data[row]->id);
    return ids;
  }
  // Takes the position in the list and not the id: when -1, 0, 1 and 2 are offered, row 3 picks id
  // 2.
  void Pick(int row) {
    Choices().Broad(*Choices().Data[row]);
    Settle();
  }
  // Whoever is in the line-up goes.
  void AcceptTeam() {
    Press("acceptBtn");
    // A message at this point is a question about the line-up, and without a "yes" the team
    // wouldn't go.
    if (!Told().empty()) Press("yesBtn");
    // Answers the saving of the team right away, so that a caller that wraps this helper in
    // sent.By sees the request for the fight or the entry.
    CharacterDALC::instance().dispatch(CharacterDALC::SAVE_TEAM, {});
    Settle();
  }

  // The numbers are positions among the practice folk. The ticket count is the balance after
  // entry, which replaces the hero's own.
  static ServerObject Opponents(std::initializer_list<size_t> folk) {
    std::vector<ServerObject> rows;
    for (size_t who : folk) rows.push_back(practice::PublicHero(practice::Folk()[who]));
    return {{EVENT_TARGETS, rows}, {CHARACTER_TICKETS, 1}};
  }

  std::function<DateRef::Date()> formerClock = DateRef::serverDate;
  // By runs a step and returns what was sent meanwhile; an empty Sent stands for no request.
  SentRequests sent;
};

TEST_F(ModeWindowsTest, PlayWaitsForTheStandingAndRefreshForItsCountdown) {
  windows->NewPvPEventWindow();
  Settle();
  EXPECT_FALSE(Usable("playBtn")) << "the slide-in has freed it";
  // Rank 0 means that the hero isn't placed, so even his 120 points are shown as a dash.
  Answer(EventRef::EVENT_TYPE_PVP, {{EVENT_RANK, 0}, {EVENT_POINTS, 120}});
  EXPECT_TRUE(Usable("playBtn"));
  EXPECT_EQ(TextIn("pointsTxt"), "-") << "the rank decides";
  EXPECT_FALSE(Usable("refreshBtn"));
  Pass(9);
  EXPECT_TRUE(Usable("refreshBtn"));

  EXPECT_EQ(sent.By([] { Press("refreshBtn"); }),
            Sent(PVP_DALC, PvPDALC::EVENT_STATS, {{EVENT_ID, RUNNING}}));
  // Both requests fail at once. The player must still get his button back, and the missing event
  // id must not be read as 0, which would put loot in the place of the play button.
  Answer(EventRef::EVENT_TYPE_PVP, {{ERROR_CODE, 1}}, {{ERROR_CODE, 1}});
  EXPECT_THAT(Told(), HasSubstr("went wrong"));
  EXPECT_TRUE(Usable("playBtn"));
  EXPECT_TRUE(Part("playBtn")->activeSelf()) << "a refused loot check names no event";
}

TEST_F(ModeWindowsTest, AnEventEndsInTheOpenWindowAndTheNextOneIsPickedUp) {
  // The first pass of 1.5 seconds ends one second before the event does, the second half a second
  // after it.
  SetServerDate(DatesOf(RUNNING).endDate - 2500ms);
  auto* window = windows->NewPvPEventWindow();
  Answer(EventRef::EVENT_TYPE_PVP, {{EVENT_RANK, 2}, {EVENT_POINTS, 1200}});
  sent.By([] {});
  EXPECT_EQ(sent.By([] { Pass(1.5); }), Sent()) << "it hasn't ended yet";
  EXPECT_EQ(TextIn("pointsTxt"), "1,200");
  // The open window notices the end by itself and asks whether there is loot now, without anyone
  // pressing refresh.
  EXPECT_EQ(sent.By([] { Pass(1.5); }), Sent(PVP_DALC, PvPDALC::EVENT_LOOT_CHECK));
  EXPECT_THAT(TextIn("eventTxt"), HasSubstr("Coming next"));
  EXPECT_EQ(TextIn("pointsTxt"), "-");
  EXPECT_FALSE(Usable("playBtn") || Usable("costDropdown") || Usable("teamBtn"));
  // No loot waits, so going on has nothing to collect and no event to enter; it sends nothing and
  // says so.
  PvPDALC::instance().dispatch(PvPDALC::EVENT_LOOT_CHECK, {{EVENT_ID, -1}});
  EXPECT_EQ(sent.By([&] { window->DoForward(); }), Sent());
  EXPECT_EQ(Told(), "This event is over.");

  // The clock jumps into the third event, the last one. The refresh takes it up, and when it ends
  // there is nothing left to announce.
  SetServerDate(DatesOf(COMING).endDate - 3s);
  Press("refreshBtn");
  Answer(EventRef::EVENT_TYPE_PVP, {{EVENT_RANK, 1}});
  EXPECT_TRUE(Usable("playBtn"));
  Pass(3);
  EXPECT_EQ(TextIn("eventTxt"), "No event right now");
}

TEST_F(ModeWindowsTest, EveryModeOpensBeforeItsFirstEvent) {
  // At this time no event runs and none has been, so each window has to cope without a current or
  // a previous one.
  SetServerDate(DatesOf(PAST).startDate - 1h);
  // The whole list is built before the loop begins, so all six windows are open when the first is
  // tried. The last one is asked to go straight to node 1, which it must not do without a running
  // event.
  for (WindowsMain* window : std::initializer_list<WindowsMain*>{
           windows->NewPvPEventWindow(), windows->NewRiftEventWindow(), windows->NewGauntletEventWindow(),
           windows->NewInvasionEventWindow(), windows->NewGvGEventWindow(),
           windows->NewGvEEventWindow(nullptr, 1)}) {
    Settle();
    // Whatever isn't switched off must bear a click.
    for (Ref<Button> button : window->object()->GetAllBelow<Button>())
      if (button && button != window->closeBtn && button->interactable()) button->Click();
    // The close button was left out above because the window is still read here.
    EXPECT_FALSE(window->object()->FindBelow("playBtn")->Get<Button>()->interactable());
  }
  windows->NewEventRewardsWindow(EventPrizes{EventRef::EVENT_TYPE_INVASION}, EventCharacterData());
  Press("pointsBtn");
  EXPECT_FALSE(Usable("eventDropdown"));
  EXPECT_FALSE(windows->HasDialogByClass("GvEEventZoneWindow"));
}

TEST_F(ModeWindowsTest, AfterItsStoryTheExpeditionOpensWithoutThePlace) {
  hero().guildData = CharacterGuildData::fromServerObject({{GUILD_ID, 901}});
  // Skipping the story in the first round makes it known for the second. Only then is the wish for
  // node 1 fulfilled; after the story just the mode's window opens.
  for (bool storyIsKnown : {false, true}) {
    project().ShowGvEWindow(nullptr, 1);
    auto* story = windows->GetDialogByClass<DialogPopup>();
    // The steps below depend on whether a story is shown, so a mismatch ends the test here.
    ASSERT_EQ(!story, storyIsKnown);
    if (story) story->DoSkip();
    Settle();
    EXPECT_TRUE(windows->HasDialogByClass("GvEEventWindow"));
    EXPECT_EQ(windows->HasDialogByClass("GvEEventZoneWindow"), storyIsKnown);
    windows->ClearAllWindows();
    Settle();
  }
}

TEST_F(ModeWindowsTest, LootIsCollectedEventByEvent) {
  hero().gauntletEventLootID = 0;  // the session would claim it as soon as all windows are closed
  windows->NewGauntletEventWindow();
  // Event 0 is a valid id: loot waits, and its button takes the place of the play button.
  Answer(EventRef::EVENT_TYPE_GAUNTLET, {}, {{EVENT_ID, 0}});
  EXPECT_FALSE(Part("playBtn")->activeSelf());
  EXPECT_EQ(sent.By([] { Press("lootBtn"); }),
            Sent(GAUNTLET_DALC, GauntletDALC::EVENT_LOOT_ITEMS, {{EVENT_ID, 0}}));
  // A reply without items but with an event id moves on to that event, so the next press has to
  // ask for 12.
  GauntletDALC::instance().dispatch(GauntletDALC::EVENT_LOOT_ITEMS, {{EVENT_ID, 12}});
  EXPECT_EQ(Told(), "There is nothing to collect.");
  EXPECT_EQ(hero().gauntletEventLootID, 12);

  EXPECT_EQ(sent.By([] { Press("lootBtn"); }),
            Sent(GAUNTLET_DALC, GauntletDALC::EVENT_LOOT_ITEMS, {{EVENT_ID, 12}}));
  ServerObject potions{{ITEM_ID, 61}, {ITEM_TYPE, ItemRef::ITEM_TYPE_CONSUMABLE}, {ITEM_QTY, 2}};
  EXPECT_FALSE(Part("consumablesBtn")->activeSelf());
  // A reply that names no further event ends the chain: the id goes back to -1 and the play button
  // returns.
  GauntletDALC::instance().dispatch(GauntletDALC::EVENT_LOOT_ITEMS, {{ITEM_LIST, std::vector{potions}}});
  EXPECT_TRUE(Part("playBtn")->activeSelf());
  EXPECT_TRUE(Part("consumablesBtn")->activeSelf()) << "they refill tokens";
  EXPECT_EQ(hero().gauntletEventLootID, -1);
}

TEST_F(ModeWindowsTest, TheKeyThatGoesOnCollectsWhatWaits) {
  hero().guildData = CharacterGuildData::fromServerObject({{GUILD_ID, 901}});
  // Each mode has its own method for opening its window, so the event type is paired with a call.
  const std::pair<int, std::function<WindowsMain*()>> modes[] = {
      {EventRef::EVENT_TYPE_PVP, [&] { return windows->NewPvPEventWindow(); }},
      {EventRef::EVENT_TYPE_RIFT, [&] { return windows->NewRiftEventWindow(); }},
      {EventRef::EVENT_TYPE_GAUNTLET, [&] { return windows->NewGauntletEventWindow(); }},
      {EventRef::EVENT_TYPE_INVASION, [&] { return windows->NewInvasionEventWindow(); }},
      {EventRef::EVENT_TYPE_GVG, [&] { return windows->NewGvGEventWindow(); }},
      {EventRef::EVENT_TYPE_GVE, [&] { return windows->NewGvEEventWindow(); }}};
  for (auto& [type, open] : modes) {
    auto* window = open();
    Answer(type, {}, {{EVENT_ID, 3}});
    // While loot waits, going on must ask for the items and not try to enter the event.
    EXPECT_EQ(sent.By([&] { window->DoForward(); }).action, EventMode::Of(type).requests.lootItems) << type;
    window->DoDestroy();
    // The request for the items is never answered, so its loading screen has to be removed before
    // the next round.
    HideLoading();
  }
}

TEST_F(ModeWindowsTest, TheChosenCostIsCheckedSentAndKept) {
  // No bonus 7 is offered, so the window falls back to the default, -1, which costs 1.
  Device().SetPvPEventBonus(7);
  windows->NewPvPEventWindow();
  Answer(EventRef::EVENT_TYPE_PVP, {});
  EXPECT_EQ(ChoiceIn("costDropdown"), "1");
  EXPECT_EQ(sent.By([] { Press("playBtn"); }),
            Sent(PVP_DALC, PvPDALC::EVENT_ENTER, {{CURRENCY_BONUS_ID, -1}}));
  // Even a refusal may carry the ticket balance, and the hero takes it over.
  PvPDALC::instance().dispatch(PvPDALC::EVENT_ENTER, {{ERROR_CODE, 1}, {CHARACTER_TICKETS, 3}});
  EXPECT_EQ(hero().tickets, 3);
  EXPECT_FALSE(Loading());

  Press("costDropdown");
  EXPECT_THAT(Offered(), ElementsAre(-1, 0, 1, 2));
  // The last row is bonus 2 at a cost of 5. With 3 tickets nothing is sent; with exactly 5 the
  // entry goes out.
  Pick(3);
  EXPECT_EQ(ChoiceIn("costDropdown"), "5");
  EXPECT_EQ(Device().GetPvPEventBonus(), 2);
  EXPECT_EQ(sent.By([] { Press("playBtn"); }), Sent());
  hero().tickets = 5;
  EXPECT_EQ(sent.By([] { Press("playBtn"); }),
            Sent(PVP_DALC, PvPDALC::EVENT_ENTER, {{CURRENCY_BONUS_ID, 2}}));
  PvPDALC::instance().dispatch(PvPDALC::EVENT_ENTER, Opponents({0, 1}));
  EXPECT_EQ(hero().tickets, 1);
  EXPECT_EQ(windows->GetDialogByClass<EventTargetWindow>()->targets.size(), 2u);
}

TEST_F(ModeWindowsTest, AGuildWarAsksBeforeTheFirstEntry) {
  windows->NewGvGEventWindow();
  // The hero has points but no rank, and his guild has both, so only the guild's plate shows a
  // number.
  Answer(EventRef::EVENT_TYPE_GVG, {{EVENT_POINTS, 9}, {EVENT_GUILD_RANK, 5}, {EVENT_GUILD_POINTS, 300}});
  EXPECT_EQ(Part("playerPlate")->FindBelow("pointsTxt")->Get<Text>()->text, "-");
  EXPECT_EQ(Part("guildPlate")->FindBelow("pointsTxt")->Get<Text>()->text, "300");
  auto entry = [](bool confirmed) {
    return Sent(GVG_DALC, GvGDALC::EVENT_ENTER, {{CURRENCY_BONUS_ID, -1}, {ACTION_CONFIRM, confirmed}});
  };
  // The first request is always unconfirmed, and the server answers it with a demand for
  // confirmation. "No" sends nothing and leaves the window ready to play again; "yes" repeats the
  // same entry with the flag set.
  for (auto [answer, then] : {std::pair{"noBtn", Sent()}, {"yesBtn", entry(true)}}) {
    EXPECT_EQ(sent.By([] { Press("playBtn"); }), entry(false));
    GvGDALC::instance().dispatch(GvGDALC::EVENT_ENTER, {{ERROR_CODE, ErrorCode::ENTER_GUILD_EVENT_CONFIRM}});
    Settle();
    EXPECT_EQ(sent.By([&] { Press(answer); }), then);
  }
}

TEST_F(ModeWindowsTest, OpponentsAreSortedAndARefusedBattleAllowsAnotherPick) {
  // For this bare event the fight is requested as soon as an opponent is chosen. The book's event
  // in the next test has the team accepted first.
  PvPEventRef alone(BaseEventBookData::Event{});
  auto* window =
      windows->NewEventTargetWindow(&alone, EventTargetData::listFromServerObject(Opponents({1, 3, 11})));
  Settle();
  auto first = [&] { return window->targets.front().characterData->name; };
  EXPECT_EQ(first(), "Bram");
  // Changes the order and stores the choice for PvP only; the guild war keeps its own setting.
  Press("statsBtn");
  EXPECT_EQ(first(), "Piers");
  EXPECT_TRUE(Device().GetPvPEventSort());
  EXPECT_FALSE(Device().GetGvGEventSort());

  auto pick = [&] { return sent.By([] { Press("FightBtn"); }).action; };
  EXPECT_EQ(pick(), PvPDALC::EVENT_BATTLE);
  // A second press before the reply must not start another fight. The refusal below lifts that
  // lock.
  EXPECT_EQ(pick(), Sent().action) << "the first is under way";
  PvPDALC::instance().dispatch(PvPDALC::EVENT_BATTLE, {{ERROR_CODE, 1}});
  EXPECT_EQ(pick(), PvPDALC::EVENT_BATTLE);
}

TEST_F(ModeWindowsTest, WhoAcceptsHisTeamAgainBeforeTheReplyAsksForOneFight) {
  windows->NewEventTargetWindow(PvPEventBook::Lookup(RUNNING),
                                EventTargetData::listFromServerObject(Opponents({1, 3})));
  Settle();
  Press("FightBtn");
  EXPECT_EQ(sent.By([&] { AcceptTeam(); }).action, PvPDALC::EVENT_BATTLE);
  Pass(1);
  // The team is accepted a second time while the first request is still open.
  sent.By([&] { AcceptTeam(); });
  // When the reply arrives, the second acceptance must not release another request that was held
  // back.
  EXPECT_EQ(sent.By([] { PvPDALC::instance().dispatch(PvPDALC::EVENT_BATTLE, {}); }), Sent());
}

TEST_F(ModeWindowsTest, AnEmptyHistoryKeepsItsNoticeAfterARefusal) {
  windows->NewPvPEventHistoryWindow();
  // The first reply has no entries and the second is an error; either way the notice has to stay
  // and the loading icon has to go.
  for (const ServerObject& reply : {ServerObject(), {{ERROR_CODE, 1}}}) {
    PvPDALC::instance().dispatch(PvPDALC::EVENT_HISTORY, reply);
    Settle();
    EXPECT_TRUE(Part("emptyTxt")->activeSelf());
    EXPECT_FALSE(Part("loadingIcon")->activeSelf());
    // Choosing another event makes the window wait for a new reply, which the next round gives.
    Press("eventDropdown");
    Pick(1);
  }
}

TEST_F(ModeWindowsTest, ADifficultyIsLoweredToWhatIsOpenAndSentWithTheShownCost) {
  // Both stored values lie beyond what is offered later. The difficulty is lowered only once the
  // server has said what is open, whereas the bonus falls back to -1.
  Device().SetRiftEventDifficulty(40);
  Device().SetRiftEventBonus(7);
  windows->NewRiftEventWindow();
  Settle();
  EXPECT_EQ(Device().GetRiftEventDifficulty(), 40) << "nothing is known yet";
  EXPECT_FALSE(Usable("difficultyDropdown"));
  EXPECT_NE(ChoiceIn("difficultyDropdown"), "-") << "the one that would be entered";
  // The reply opens difficulties up to 4, so the stored 40 becomes 4.
  Answer(EventRef::EVENT_TYPE_RIFT, {{EVENT_RANK, 3}, {EVENT_POINTS, 10}, {EVENT_DIFFICULTY, 4}});
  EXPECT_EQ(Device().GetRiftEventDifficulty(), 4);

  Press("difficultyDropdown");
  // The first list offers ranges. Picking the top one opens the single difficulties within it,
  // hardest first, so row 1 is 3.
  Pick(0);
  EXPECT_THAT(Offered(), ElementsAre(4, 3, 2, 1));
  Pick(1);
  Press("playBtn");
  Sent entry = sent.By([&] { AcceptTeam(); });
  EXPECT_EQ(entry.area, ServerExtension::RIFT_DALC);
  EXPECT_EQ(entry.keys.GetInt(EVENT_DIFFICULTY), 3);
  EXPECT_EQ(entry.keys.GetInt(CURRENCY_BONUS_ID), -1);
  RiftDALC::instance().dispatch(RiftDALC::EVENT_ENTER, {{CHARACTER_TOKENS, 3}});
  EXPECT_EQ(hero().tokens, 3);
  EXPECT_TRUE(Loading()) << "until the dungeon is pushed";

  Press("playBtn");
  AcceptTeam();
  HideLoading();  // by that push, which may come before the reply
  // The late reply must not bring back a loading screen that the push has already taken away.
  RiftDALC::instance().dispatch(RiftDALC::EVENT_ENTER, {});
  EXPECT_FALSE(Loading());
}

TEST_F(ModeWindowsTest, TheBonusesOfAnInvasionBeginAtTheLevelReached) {
  auto levels = InvasionEventBook::Lookup(RUNNING)->levels;
  // -1 point still gives the lowest level, one point less than a threshold stays below it, the
  // threshold itself reaches it, and the largest possible value stops at the last level.
  for (auto [points, level] : {std::pair<int64_t, size_t>{-1, 0},
                               {levels[2].points - 1, 1},
                               {levels[2].points, 2},
                               {INT64_MAX, levels.size() - 1}}) {
    windows->NewInvasionGameModifierListWindow(levels, points);
    EXPECT_EQ(ChoiceIn("levelDropdown"), fmt::format("Level {}", level));
    windows->ClearAllWindows();
  }

  SetServerDate(DatesOf(RUNNING).endDate - 1s);
  windows->NewInvasionEventWindow();
  Answer(EventRef::EVENT_TYPE_INVASION, {{INVASION_EVENT_COMMUNITY_POINTS, levels[1].points}});
  EXPECT_EQ(Part("tierTiles")->childList().size(), levels.size() - 1);
  // The event ends while its window is open, and from then on the help button has no bonuses to
  // show.
  Pass(2);
  Press("segmentedHelpBtn");
  EXPECT_FALSE(windows->HasDialogByClass("InvasionGameModifierListWindow"));
}

TEST_F(ModeWindowsTest, RewardsMarkTheOwnRowOnlyInTheRunningEventAtTheOwnTier) {
  for (int type : {EventRef::EVENT_TYPE_INVASION, EventRef::EVENT_TYPE_RIFT}) {
    auto* window =
        windows->NewEventRewardsWindow(EventPrizes{type}, EventCharacterData{.rank = 1, .zone = 1});
    Settle();
    // This refers to the list's live data, so it follows each drop-down. The items on the next
    // line are a copy and keep the amounts of the own tier for comparison.
    auto& rows = window->object()->GetBelow<EventRewardsRankList>()->Data;
    auto ownItems = rows[0]->items;
    EXPECT_TRUE(rows[0]->earned);
    EXPECT_FALSE(rows[1]->earned);
    Press("dropdownTiers");
    Pick(1);
    // The rank was reached in the own tier, so in another one the same row isn't earned, and its
    // amounts differ.
    EXPECT_FALSE(rows[0]->earned);
    EXPECT_NE(rows[0]->items.at(0).qty(), ownItems.at(0).qty());

    Press("eventDropdown");
    Pick(1);
    EXPECT_FALSE(rows[0]->earned);
    if (type == EventRef::EVENT_TYPE_INVASION) continue;  // that one had tiers of its own
    // Changing the event puts the tier back to the hero's own, so the amounts match the copy
    // again, although nothing is earned there.
    EXPECT_EQ(ChoiceIn("dropdownTiers"), "Your Tier: 1");
    EXPECT_EQ(rows[0]->items.at(0).qty(), ownItems.at(0).qty()) << "the rows follow the drop-down";
  }
}

TEST_F(ModeWindowsTest, AGuildBoardShowsTheGuildsStandingAndARefusalLeavesIt) {
  auto* window =
      windows->NewEventLeaderboardWindow(EventBoard{EventRef::EVENT_TYPE_GVG, LeaderboardDALC::TYPE_GUILDS});
  auto answer = [](const ServerObject& reply) {
    LeaderboardDALC::instance().dispatch(LeaderboardDALC::GET_EVENT, reply);
    Settle();
  };
  // The reply carries both standings, and a board of guilds must show the guild's. Unlike in the
  // mode windows, the points appear here even without a rank.
  answer({{EVENT_TYPE, EventRef::EVENT_TYPE_GVG},
          {EVENT_ID, RUNNING},
          {EVENT_RANK, 4},
          {EVENT_POINTS, 5},
          {EVENT_GUILD_RANK, -1},
          {EVENT_GUILD_POINTS, 1200},
          {LEADERBOARD_LIST, std::vector(3, ServerObject{{LEADERBOARD_RANK, 1}})}});
  EXPECT_EQ(TextIn("pointsCurrentvalueTxt"), "1,200");
  EXPECT_EQ(TextIn("rankCurrentValueTxt"), "-");
  Press("eventDropdown");
  // The board lists the running event first and the past one after it.
  EXPECT_EQ(sent.By([&] { Pick(1); }).keys.GetInt(EVENT_ID), PAST);
  // After this refusal the three rows of the former reply stay, and no message pops up.
  answer({{ERROR_CODE, 1}});
  EXPECT_EQ(Told(), "");
  EXPECT_FALSE(Part("loadingIcon")->activeSelf());
  EXPECT_EQ(window->object()->GetBelow<RankList>()->Data.Count(), 3);

  // A reply without a list empties the board; the refusal after it then finds no rows to keep, so
  // the notice stays.
  for (auto [event, reply] :
       {std::pair{0, ServerObject{{EVENT_TYPE, EventRef::EVENT_TYPE_GVG}, {EVENT_ID, RUNNING}}},
        {1, {{ERROR_CODE, 1}}}}) {
    Press("eventDropdown");
    Pick(event);
    answer(reply);
    EXPECT_TRUE(Part("emptyTxt")->activeSelf());
  }
}

TEST_F(ModeWindowsTest, ABoardIsAboutPointsAndALakesOwnValueIsAWeight) {
  for (auto [type, own] : {std::pair{EventRef::EVENT_TYPE_PVP, "Points"},
                           {EventRef::EVENT_TYPE_RIFT, "Points"},
                           {EventRef::EVENT_TYPE_FISHING, "Weight"}}) {
    // The windows pile up, and Part reads from the one opened last.
    windows->NewEventLeaderboardWindow(EventBoard{type});
    EXPECT_EQ(TextIn("pointsCurrentTxt"), own) << type;
    EXPECT_EQ(TextIn("pointsListTxt"), "Points") << type;
  }
}

TEST_F(ModeWindowsTest, AMapOpensItsNodeOnceAndOnlyIfThatIsUnlocked) {
  auto* event = GvEEventBook::Lookup(RUNNING);
  auto answer = [](const ServerObject& reply) {
    GvEDALC::instance().dispatch(GvEDALC::EVENT_ZONE_DATA, reply);
    Settle();
  };
  ServerObject progress{{GVE_EVENT_ID, RUNNING}, {GVE_EVENT_NODE_POINTS, std::vector{0, 500}}};
  // Node 4 is asked for, but with the progress above it is still locked. So the retry after the
  // failed reply brings the map and no node window.
  windows->NewGvEEventZoneWindow(event, 4);
  EXPECT_TRUE(Loading());
  answer({{ERROR_CODE, 1}});
  EXPECT_FALSE(Loading());
  Press("refreshBtn");
  answer(progress);
  EXPECT_FALSE(windows->HasDialogByClass("GvEEventZoneNodeWindow"));
  EXPECT_FALSE(Part("node5")->activeSelf());
  windows->ClearAllWindows();

  windows->NewGvEEventZoneWindow(event, 2);
  answer(progress);
  Settle();
  ASSERT_TRUE(windows->HasDialogByClass("GvEEventZoneNodeWindow"));
  // With 1600 points in node 2, node 5 becomes visible on the map beneath without a new request
  // for the map.
  GvEDALC::instance().dispatch(GvEDALC::EVENT_ZONE_NODE_DATA,
                               {{GVE_EVENT_NODE_POINTS, std::vector{0, 500, 1600}}, {EVENT_DIFFICULTY, 12}});
  EXPECT_TRUE(Part("node5")->activeSelf()) << "the node's reply has reached the map";
  EXPECT_EQ(ChoiceIn("difficultyDropdown"), "-") << "12 is no step";
  Press("difficultyDropdown");
  // Difficulty 12 is open, and the steps up to it are 10 and 5.
  EXPECT_THAT(Offered(), ElementsAre(10, 5));
  Pick(0);
  Press("closeBtn");
  Settle();
  // The wish to open node 2 is used up, so returning to the map doesn't bring its window back.
  EXPECT_FALSE(windows->HasDialogByClass("GvEEventZoneNodeWindow"));
}

TEST_F(ModeWindowsTest, TheMapOpensAgainAtTheNodeAlsoWhenTheRunIsPushedBeforeTheReply) {
  auto* event = GvEEventBook::Lookup(RUNNING);
  windows->NewGvEEventZoneNodeWindow(event, event->zoneRef->getNodeRef(2));
  GvEDALC::instance().dispatch(GvEDALC::EVENT_ZONE_NODE_DATA, {{EVENT_DIFFICULTY, 10}});
  Settle();
  Press("enterBtn");
  EXPECT_EQ(sent.By([&] { AcceptTeam(); }).action, GvEDALC::EVENT_ENTER);
  // The push of the run takes away the loading screen and the windows first, so the reply below
  // finds neither the node's window nor the map.
  HideLoading();
  windows->ClearAllWindows();
  Settle();
  GvEDALC::instance().dispatch(GvEDALC::EVENT_ENTER, {});
  // The reply still has to note node 2 for the way back. Reading it also resets it to -1, so that
  // no later test finds it.
  EXPECT_EQ(std::exchange(GameData::instance().recentGvENode, -1), 2);
  EXPECT_FALSE(Loading());
}

}  // namespace
