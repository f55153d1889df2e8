/*
 * Checks the windows that follow a fight: the victory with its counted rewards, the end of a
 * dungeon, and the statistics of both sides. The tests open a window through windows, let its
 * animation run with Pass or interrupt it, and compare label texts, callbacks and the requests
 * caught by sent. Much depends on the moment, because closing is refused while the banner shows
 * and new levels cause a request of their own.
 */
#include "battle/results/BattleStatsWindow.h"
#include "battle/results/DungeonVictoryWindow.h"
#include "character/model/Levels.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Folk.h"
#include "tests/dungeon/DungeonStage.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;

namespace {

struct ResultsTest : DungeonStage {
  // Searches below "results" first, so a label of the same name elsewhere in the window can't be
  // taken by mistake.
  static std::string TextOf(const Ref<WindowsMain>& window, std::string_view name) {
    return window->object()->FindBelow("results")->FindBelow(name)->Get<Text>()->text;
  }
};

TEST_F(ResultsTest, CountsUpAcrossLevelsAndAsksForEnergyOnce) {
  int level = hero().level;
  // The gain reaches from the start of the present level to 7 points into the one two levels
  // higher. The hero already holds the final experience, while the window starts at the old level
  // and counts up.
  int64_t gain = Levels::getLevelExp(level + 2) + 7 - Levels::getLevelExp(level);
  hero().exp = Levels::getLevelExp(level + 2) + 7;
  hero().points = 2;
  // Takes away what the hero asks in his first frame, so that the request counted below belongs to
  // the window.
  sent.By([] { Frame(1); });
  Ref window = windows->NewVictoryWindow(VictoryDetails{.type = 1, .exp = gain, .gold = 250});
  int closes = 0;
  window->ON_CLOSE.Add(canvas, [&](WindowsMain*) { ++closes; });
  window->OnClose();
  EXPECT_EQ(TextOf(window, "goldTxt"), "1,000");
  EXPECT_EQ(TextOf(window, "levelTxt"), std::to_string(level));
  EXPECT_EQ(window->object()->GetBelow<BattleResultsList>()->Data.Count(), 2) << "gold and experience";

  // Two levels are gained during these five seconds, but Sent has to equal a single energy
  // request.
  EXPECT_EQ(sent.By([] { Pass(5); }), Sent(CHARACTER_DALC, CharacterDALC::UPDATE_ENERGY));
  EXPECT_EQ(TextOf(window, "goldTxt"), "1,250");
  EXPECT_EQ(TextOf(window, "levelTxt"), std::to_string(level + 2));
  EXPECT_THAT(TextOf(window, "expTxt"), testing::StartsWith("7 / "));
  EXPECT_TRUE(window->object()->FindBelow("statsBtn")->active());
  EXPECT_EQ(closes, 0) << "it couldn't be left under its banner";
  // The second call must neither close again nor send anything.
  EXPECT_EQ(sent.By([&] { window->OnClose(), window->OnClose(); }), Sent());
  EXPECT_EQ(closes, 1) << "although the level's tutorial never came";
}

TEST_F(ResultsTest, AFightThatSweepsTheResultsAwayTakesNoEnergyOfANewLevel) {
  const auto energy = Sent(CHARACTER_DALC, CharacterDALC::UPDATE_ENERGY);
  // Wherever the sweep falls, exactly one of the two phases may ask for energy: the celebration if
  // it got that far, otherwise the clearing of the windows.
  for (double seconds : {0.1, 2.5, 5.0}) {  // under the banner, before the level has come, and after it
    int64_t gain = Levels::getLevelExp(hero().level + 1) - Levels::getLevelExp(hero().level);
    hero().exp = Levels::getLevelExp(hero().level + 1);
    windows->NewVictoryWindow(VictoryDetails{.type = 1, .exp = gain});
    bool celebrated = sent.By([&] { Pass(seconds); }) == energy;
    bool swept = sent.By([&] { windows->ClearAllWindows({.chat = true}), Settle(); }) == energy;
    EXPECT_NE(celebrated, swept) << seconds;
    // Answers this round's request before the next round begins.
    CharacterDALC::instance().dispatch(CharacterDALC::UPDATE_ENERGY, {{CHARACTER_CURRENT_ENERGY, 1}});
  }
}

TEST_F(ResultsTest, OnlyPlainVictoriesCloseOnAutoPilot) {
  hero().autoPilot = true;
  for (auto [type, stays] : {std::pair{1, false}, {2, true}, {9, true}}) {
    Ref window = windows->NewVictoryWindow(VictoryDetails{.type = type});
    // Lies on top, so the victory has to close itself and not merely whichever window is
    // uppermost.
    windows->NewConfirmMessageWindow("", "above them");
    Pass(5);
    // The Ref turns false once its window is gone; one that stayed is destroyed by hand before the
    // next round.
    EXPECT_EQ(bool(window), stays) << type;
    if (window) window->DoDestroy();
  }
}

TEST_F(ResultsTest, AClearedDungeonIsLeftOneWayOnce) {
  for (bool again : {false, true}) {
    std::string told;
    Ref window = windows->NewDungeonVictoryWindow();
    window->LoadDetails(0, {}, true, [&] { told += "left "; });
    window->ON_RERUN.Add(canvas, [&] { told += "again "; });
    // Both ways out are tried too early here and once more after the choice, yet told may hold a
    // single word at the end.
    window->OnClose();
    window->OnCloseReRun();
    Pass(4);
    again ? window->DoForward() : window->DoBack();
    window->OnClose();
    window->OnCloseReRun();
    Settle();
    EXPECT_EQ(told, again ? "again " : "left ");
  }
}

TEST_F(ResultsTest, StatisticsRankBothSidesAsTheViewerSeesThem) {
  constexpr int stranger = 777, ogre = 12;
  const std::vector<BattleStat> deeds{
      {.id = hero().id, .damageDone = 5},
      {.id = stranger, .idx = 1, .attacker = true, .damageDone = 9},
      {.type = BattleStat::TYPE_FAMILIAR, .idx = 2, .attacker = true, .damageDone = 5, .npcID = ogre}};
  Ref<WindowsMain> window;
  sent.By([] { Frame(1); });
  // Only the stranger's profile is asked for: the hero is known already, and the familiar gets its
  // name from its npcID.
  EXPECT_EQ(sent.By([&] { window = windows->NewBattleStatsWindow(deeds, false), Settle(); }),
            Sent(CHARACTER_DALC, CharacterDALC::GET_PROFILE, {{CHARACTER_ID, stranger}}));
  CharacterDALC::instance().parse(practice::PublicHero(practice::Folk()[3])
                                      .Put(CHARACTER_ID, stranger)
                                      .Put(ACTION_TYPE, CharacterDALC::GET_PROFILE));
  std::vector<std::string> rows;
  for (auto* row : window->object()->GetBelow<BattleStatsList>()->VisibleHolders())
    rows.push_back(fmt::format("{} {} {}", row->nameTxt->text, row->teamTxt->text, row->statTxt->text));
  using testing::EndsWith;
  // The hero didn't attack, so the attackers are his enemies. Damage ranks the rows, 9 before 5,
  // and the two equal fives keep the order of deeds.
  EXPECT_THAT(
      rows, testing::ElementsAre("Bram Enemies 9", EndsWith("My Team 5"), "Grumash the Ash Chief Enemies 5"));
}

}  // namespace
