// What holds for all layouts and all windows, whoever adds one.
#include <gmock/gmock.h>

#include "data/language/Language.h"
#include "session/Project.h"
#include "tests/samples/Scribblers.h"
#include "tests/samples/driver/DrawingCost.h"
#include "tests/samples/driver/Inspection.h"
#include "tests/support/GameStage.h"
#include "ui/framework/Sample.h"

using namespace stelmaran;
using namespace engine;

namespace {

struct EveryWindowTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    // Loads the real texts, without which the check of the links below would have nothing to find.
    Language::Init(*Language::LoadLangFromDLC(false));
  }
  static std::vector<std::string> AllLayouts() {
    auto paths = Resources::Instance().List(ResourceType::Layout, "ui");
    std::erase(paths, "ui/theme");
    return paths;
  }
  // A window is a layout whose root carries a WindowsMain. Its name is that of the root object, so
  // it can be compared with what OpenWindows finds in the scene.
  static std::set<std::string> AllWindows() {
    std::set<std::string> names;
    for (auto& path : AllLayouts())
      if (auto* layout = Layout::Find(path); layout->Get<WindowsMain>()) names.insert(layout->name);
    return names;
  }
  static std::set<std::string> OpenWindows() {
    std::set<std::string> names;
    for (auto* window : Scene::FindComponents<WindowsMain>()) names.insert(window->object()->name);
    return names;
  }
  // Tears the stage down and builds it anew, so that no window of the sample before is left. The
  // screen gets its size, and a frame to take it in, before the sample opens. The base SetUp is
  // called by name, so the texts are not loaded a second time.
  void OpenOnFreshStage(const Sample::Open& open, Vector2 screen = {800, 480}) {
    TearDown();
    GameStage::SetUp();
    Screen::SetSize(screen);
    Frame();
    open(*windows);
  }
  static size_t Drawn() { return Camera::Main()->seen().corners.size(); }
};

TEST_F(EveryWindowTest, EveryLayoutBindsAndNamesTextsThatExist) {
  // Guards against an empty list, with which the loop would pass without a single check.
  ASSERT_GT(AllLayouts().size(), 20u);
  for (auto& path : AllLayouts())
    for (Text* text : Layout::Find(path)->GetAllBelow<Text>(true)) {
      if (!text->text.starts_with('@')) continue;
      std::string link = text->text.substr(1);
      // GetString hands back the link itself when it knows no text: "@ui_x" fails if the answer is
      // "ui_x".
      EXPECT_NE(Language::GetString(link), link) << path;
    }
}

TEST_F(EveryWindowTest, EachWindowHasASample) {
  auto withoutSample = AllWindows();
  ASSERT_GT(withoutSample.size(), 10u);
  std::vector<Sample::Open> others;
  for (auto& [name, open] : Sample::All())
    if (!withoutSample.erase(name)) others.push_back(open);  // the tests below see what the former open
  for (auto& open : others) {
    // Opening a sample is the costly part, so the search ends as soon as no window is left to
    // find.
    if (withoutSample.empty()) break;
    OpenOnFreshStage(open);
    for (auto& name : OpenWindows()) withoutSample.erase(name);
  }
  EXPECT_THAT(withoutSample, testing::IsEmpty()) << "each window needs a sample in tests/samples/";
}

// The samples are dealt out to several tests, which run side by side.
constexpr int shares = 8;

struct EverySampleTest : EveryWindowTest {
  void ForEachOf(int share,
                 const std::function<void(const std::string& name, const Sample::Open& open)>& look) {
    for (int place = 0; auto& [name, open] : Sample::All()) {
      // Deals by position: with 8 shares, share 3 looks at the samples 3, 11, 19 and so on. The
      // place is counted up for skipped samples too.
      if (place++ % shares != share) continue;
      SCOPED_TRACE(name);
      std::cout << name << std::endl;  // the last one, should it crash or hang
      look(name, open);
    }
  }
};

struct EachSampleTest : EverySampleTest, testing::WithParamInterface<int> {};

TEST_P(EachSampleTest, OpensDrawsAndCloses) {
  auto allWindows = AllWindows();
  ForEachOf(GetParam(), [&](auto& name, auto& open) {
    OpenOnFreshStage(open);
    Settle();
    // A sample that bears a window's name must open that window; one with a name of its own may
    // open what it likes.
    EXPECT_TRUE(OpenWindows().contains(name) || !allWindows.contains(name));
    auto found = Scene::FindComponents<WindowsMain>();
    // Refs turn empty when their window is destroyed, which is what the check at the end looks
    // for.
    std::vector<Ref<WindowsMain>> shown(found.begin(), found.end());
    auto isParked = [](auto& window) { return window && window->stayUp() && !window->panel->activeSelf(); };
    std::erase_if(shown, isParked);  // the chat is never destroyed
    if (shown.empty()) return;       // a sample of something else
    size_t drawn = Drawn();
    for (auto& window : shown) window->CloseWithoutConfirmation();
    if (auto& project = GameData::instance().PROJECT) {  // their HUDs go only with them
      project->clearBattle();
      project->clearDungeon();
    }
    Settle();
    EXPECT_LT(Drawn(), drawn);
    // Asked again, because closing may have parked a window that was in view before.
    std::erase_if(shown, isParked);
    EXPECT_THAT(shown, testing::Each(testing::IsFalse()));
    EXPECT_EQ(windows->dialogCount(), 0);
  });
}

TEST_P(EachSampleTest, ShowsWhatPlayersWroteAsItStandsAndInsideItsBox) {
  Scribblers scribblers;
  int samplesWithPlayers = 0;
  ForEachOf(GetParam(), [&](auto&, auto& open) {
    OpenOnFreshStage(open);
    Pass(1);
    if (Scribblers::OnShow() == 0) return;
    ++samplesWithPlayers;
    Settle();
    for (auto& findings : {Scribblers::Misquoted(), driver::Inspect()})
      for (auto& finding : findings) ADD_FAILURE() << finding;
  });
  // Holds for each share by itself: a share without any player's text fails, even if the others
  // have plenty.
  EXPECT_GT(samplesWithPlayers, 0);
}

INSTANTIATE_TEST_SUITE_P(Share, EachSampleTest, testing::Range(0, shares));

struct EachScreenTest : EverySampleTest, testing::WithParamInterface<std::tuple<Vector2, int>> {};

TEST_P(EachScreenTest, PassesTheInspection) {
  auto [screen, share] = GetParam();
  ForEachOf(share, [&](auto&, auto& open) {
    OpenOnFreshStage(open, screen);
    Pass(1);
    auto cost = driver::DrawingCost::OfScreen();
    EXPECT_LT(cost.layers, 5);
    EXPECT_LT(cost.calls, 130);
    auto findings = driver::Inspect();
    // A finding counts if it is there after one second and still there once all has settled, so
    // the costlier second look is taken just for samples with a first finding.
    if (findings.empty()) return;
    Settle();  // what only passes by is no fault
    for (auto& finding : driver::Inspect())
      if (findings.contains(finding)) ADD_FAILURE() << finding;
  });
}

std::string NameOfTrial(const testing::TestParamInfo<std::tuple<Vector2, int>>& trial) {
  auto [screen, share] = trial.param;
  // Gives names such as 800x480_3. GoogleTest accepts letters, digits and underscores here, so the
  // sizes have to be whole numbers.
  return fmt::format("{}x{}_{}", screen.x, screen.y, share);
}
const auto screens = testing::Values(Vector2(800, 480), Vector2(1920, 1080), Vector2(1024, 768));
// Three screens times eight shares make 24 trials.
INSTANTIATE_TEST_SUITE_P(Share, EachScreenTest, testing::Combine(screens, testing::Range(0, shares)),
                         NameOfTrial);

}  // namespace
