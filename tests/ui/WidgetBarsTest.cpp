/*
 * Drives the bar, counter, countdown and currency widgets with chosen values and reads back the
 * width of the fill and the text beside it. Widgets are opened from layout markup on a test stage,
 * and Pass moves time forward where a widget ticks. The countdown tests share one bar and a tally
 * of its completions. The currency tests first put a project with a character into the global game
 * data, because the tiles read their amounts there, and take it out again afterwards.
 */
#include "data/DateRef.h"
#include "net/ServerExtension.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "tests/support/GameStage.h"
#include "tests/support/GameVariables.h"
#include "ui/framework/widgets/bars/CountBar.h"
#include "ui/framework/widgets/bars/CurrencyBarFill.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"

using namespace stelmaran;

namespace {

using WidgetBarsTest = WidgetStage;

TEST_F(WidgetBarsTest, AFillIsAsLongAsItsValue) {
  auto* bar = Open<RegularBarFill>("<image size='200 10'><component class='RegularBarFill'/></image>");
  // Current, maximum and expected width of a fill 200 wide: 50 of 100 gives 100. Values outside
  // the range stop at full or empty, and a maximum of 0 gives an empty bar.
  for (auto [current, maximum, width] :
       {std::array{50.f, 100.f, 100.f}, {150, 100, 200}, {-5, 100, 0}, {5, 0, 0}}) {
    bar->UpdateBar(current, maximum);
    EXPECT_EQ(bar->object()->size(), engine::Vector2(width, 10)) << current << " of " << maximum;
  }
}

TEST_F(WidgetBarsTest, AHiddenFillKeepsItsFullSize) {
  // The object is inactive from the start, so the full width has to be known without the bar ever
  // having been shown: a quarter of 200 is 50.
  auto* bar = Open<RegularBarFill>("<image size='200 10' active='false' class='RegularBarFill'/>");
  bar->UpdateBar(1, 4);
  bar->object()->SetActive(true);
  EXPECT_EQ(bar->object()->size(), engine::Vector2(50, 10));
  // Unlike UpdateBar, a share given directly is not cut at full: 1.5 times 200 is 300.
  bar->UpdateBarByPerc(1.5f);
  EXPECT_EQ(bar->object()->size(), engine::Vector2(300, 10));
}

TEST_F(WidgetBarsTest, ACountLeavesOutATotalOfOne) {
  auto* count = Open<CountBar>("<text><component class='CountBar' countTxt='.'/></text>");
  // With a total of 1 only the current number is written, even when it is larger than the total.
  // Larger numbers get thousands separators.
  for (auto [current, total, text] :
       {std::tuple{5, 1, "5"}, {5, 10, "5 / 10"}, {1234, 5000, "1,234 / 5,000"}}) {
    count->LoadDetails(current, total);
    EXPECT_EQ(count->Get<engine::Text>()->text, text);
  }
}

// The layout is 206 wide, but a full fill measures 200, so the widths expected below are shares of
// 200.
struct WidgetTimeBarTest : WidgetStage {
  void SetUp() override {
    WidgetStage::SetUp();
    bar = Open<TimeBarColor>("<object use='ui/widgets/TimeBar' size='206 18'/>");
    bar->SetShowDescription(false);
    bar->COMPLETE.Add(bar, [this] { ++completed; });
  }
  float width() const { return bar->object()->size().x; }
  TimeBarColor* bar;
  int completed = 0;
};

TEST_F(WidgetTimeBarTest, CountsDownFromItsFirstTickAtOnce) {
  bar->currentValue = 3;
  bar->totalMaxValue = 4;
  bar->ForceStart();
  // The first tick comes with the start and takes 3 to 2. Standing half a second off the ticks
  // keeps every reading below clear of the moment of change.
  Pass(0.5);  // between two ticks
  // 2 of 4 is half of 200, so 100. The tick after "0" writes "-" and completes the bar.
  for (auto [text, left] : {std::pair{"2", 100}, {"1", 50}, {"0", 0}, {"-", 0}, {"-", 0}}) {
    EXPECT_EQ(bar->text(), text);
    EXPECT_EQ(width(), left);
    Pass(1);
  }
  // The loop ran a second past the end, and completion is still told just once.
  EXPECT_EQ(completed, 1);
}

TEST_F(WidgetTimeBarTest, IsOverAtOnceWithoutAValue) {
  bar->ForceStart();
  // The bar was started without a value and is already over, so a value given afterwards does not
  // set it going again.
  bar->currentValue = 10;
  Pass(2);
  EXPECT_EQ(bar->text(), "-");
  EXPECT_EQ(completed, 1);
}

TEST_F(WidgetTimeBarTest, FollowsTheServersClock) {
  using namespace std::chrono_literals;
  auto now = DateRef::Now();
  // The end comes first, then the beginning: 500 of 1000 hours are left, half of 200. A tolerance
  // of 0.1 is half an hour on this scale, so the run time of the test doesn't matter.
  bar->SetByRealEndTime(now + 500h, now - 500h);
  bar->ForceStart();
  EXPECT_NEAR(width(), 100, 0.1);
  // New times reach a running bar without another start: its end is now past, and a tick within
  // the next 1.1 seconds completes it.
  bar->SetByRealEndTime(now - 1s, now - 500h);
  Pass(1.1);
  EXPECT_EQ(completed, 1);
}

TEST_F(WidgetTimeBarTest, ATickMayCloseItsWindow) {
  bar->currentValue = 10;
  int ticks = 0;
  // The callback runs on each tick and on the second destroys the bar's parent, and the bar with
  // it, while the tick is still under way. The time passed afterwards would show a tick of the
  // destroyed bar.
  bar->ForceStart(true, true, [&] {
    if (++ticks == 2) bar->object()->parent()->Destroy();
  });
  Pass(3);
  EXPECT_EQ(ticks, 2);
}

TEST_F(WidgetTimeBarTest, ItsHueTurnsAsItRunsOut) {
  auto* image = bar->object()->GetBelow<engine::Image>();
  bar->totalMaxValue = 100;
  // The hue goes by the share left of 100: it is still 2 at 90, 1.9 from 75 down to 20 inclusive,
  // and 1.61 at 19.
  for (auto [value, hue] : {std::pair{100, 2.f}, {90, 2.f}, {75, 1.9f}, {20, 1.9f}, {19, 1.61f}}) {
    bar->currentValue = float(value);
    bar->ShowColorWithoutTimer();
    EXPECT_FLOAT_EQ(image->material->GetColor("_HSLAAdjust").r, hue) << value;
  }
}

TEST_F(WidgetTimeBarTest, ShowsProgressWithoutTime) {
  bar->ForceStart(false);
  for (auto [value, maximum, left] : {std::array{50.f, 100.f, 100.f}, {300, 100, 200}, {5, 0, 0}}) {
    bar->currentValue = value;
    bar->totalMaxValue = maximum;
    bar->ShowColorWithoutTimer();
    EXPECT_EQ(width(), left) << value << " of " << maximum;
  }
  // Milliseconds are cut towards zero, not rounded down: -1500 gives -1, where rounding down would
  // give -2.
  for (auto [milliseconds, seconds] : {std::pair{1999, 1}, {-1500, -1}}) {
    bar->SetMaxValueMilliseconds(milliseconds);
    EXPECT_EQ(bar->totalMaxValue, seconds);
  }
}

struct WidgetCurrencyTest : WidgetStage {
  void SetUp() override {
    WidgetStage::SetUp();
    auto& project = GameData::instance().PROJECT = std::make_unique<Project>();
    // The project owns the character; hero only borrows it and is valid until TearDown.
    hero = (project->character = std::make_unique<Character>()).get();
    hero->gold = 12'345;
    hero->energy = 30;
    hero->tickets = 30;
    SetGameVariables("<energyMax>100</energyMax><ticketsMax>100</ticketsMax>");
    // 245 seconds, which the energy tile writes as 4:05.
    hero->energy.setMilliseconds(-245'000);
  }
  void TearDown() override {
    // The stage goes first, so that its widgets don't outlive the project they read from.
    WidgetStage::TearDown();
    GameData::instance().PROJECT = nullptr;
  }
  CurrencyBarFill* Tile(int type) {
    auto* tile = Open<CurrencyBarFill>("<object use='ui/widgets/CurrencyTile' size='131 26'/>");
    // The type has to be set before Init, which fills the tile for it.
    tile->currencyType = type;
    tile->Init();
    return tile;
  }
  static std::string Read(CurrencyBarFill* tile) {
    // The component sits on the fill, and the text is elsewhere in the tile, so the search starts
    // from the parent.
    return tile->object()->parent()->GetBelow<engine::Text>()->text;
  }
  Character* hero;
};

TEST_F(WidgetCurrencyTest, ShowsTheAmountOfItsCurrency) {
  // The fill is 100 wide when full. Gold has no maximum and leaves it empty; tickets fill it to 30
  // though their text leaves the maximum out; an unknown type reads 0.
  for (auto [type, text, width] :
       {std::tuple{1, "12,345", 0}, {4, "30/100", 30}, {5, "30", 30}, {77, "0", 0}}) {
    auto* tile = Tile(type);
    EXPECT_EQ(Read(tile), text);
    EXPECT_EQ(tile->object()->size().x, width) << type;
  }
}

TEST_F(WidgetCurrencyTest, AlternatesWithTheTimeUntilItIsFull) {
  auto* tile = Tile(4);
  // The tile changes between amount and time every 4 seconds. The extra 0.1 puts this and the
  // later readings just after a change.
  Pass(4.1);
  EXPECT_EQ(Read(tile), "4:05");
  Pass(4);
  EXPECT_EQ(Read(tile), "30/100");
  hero->energy = 100;
  hero->Broadcast("ENERGY_CHANGE");
  // This would be the time's turn again, but with the energy at its maximum there is nothing to
  // wait for and the amount stays.
  Pass(4);
  EXPECT_EQ(Read(tile), "100/100");
}

}  // namespace
