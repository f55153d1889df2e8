// What holds for all layouts and all windows, whoever adds one.
#include <gmock/gmock.h>

#include "data/language/Language.h"
#include "session/Project.h"
#include "tests/samples/Scribblers.h"
#include "tests/samples/driver/Inspection.h"
#include "tests/support/GameStage.h"
#include "ui/framework/Sample.h"

using namespace stelmaran;
using namespace engine;

namespace {

struct EveryWindowTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    Language::Init(*Language::LoadLangFromDLC(false));
  }
  static std::vector<std::string> AllLayouts() {
    auto paths = Resources::Instance().List(ResourceType::Layout, "ui");
    std::erase(paths, "ui/theme");
    return paths;
  }
  static size_t Drawn() { return Camera::Main()->seen().corners.size(); }
};

TEST_F(EveryWindowTest, EveryLayoutBindsAndNamesTextsThatExist) {
  ASSERT_GT(AllLayouts().size(), 20u);
  for (auto& path : AllLayouts())
    for (Text* text : Layout::Find(path)->GetAllBelow<Text>(true)) {
      if (!text->text.starts_with('@')) continue;
      std::string link = text->text.substr(1);
      EXPECT_NE(Language::GetString(link), link) << path;
    }
}

TEST_F(EveryWindowTest, OpensDrawsAndCloses) {
  std::set<std::string> withoutSample;
  for (auto& path : AllLayouts())
    if (auto* layout = Layout::Find(path); layout->Get<WindowsMain>()) withoutSample.insert(layout->name);
  ASSERT_GT(withoutSample.size(), 10u);

  for (auto& [name, open] : Sample::All()) {
    SCOPED_TRACE(name);
    TearDown();
    GameStage::SetUp();
    open(*windows);
    Settle();
    auto found = Scene::FindComponents<WindowsMain>();
    std::vector<Ref<WindowsMain>> shown(found.begin(), found.end());
    auto isParked = [](auto& window) { return window && window->stayUp() && !window->panel->activeSelf(); };
    std::erase_if(shown, isParked);  // the chat is never destroyed
    if (shown.empty()) continue;     // a sample of something else
    size_t drawn = Drawn();
    for (auto& window : shown) {
      withoutSample.erase(window->object()->name);
      window->CloseWithoutConfirmation();
    }
    if (auto& project = GameData::instance().PROJECT) {  // their HUDs go only with them
      project->clearBattle();
      project->clearDungeon();
    }
    Settle();
    EXPECT_LT(Drawn(), drawn);
    std::erase_if(shown, isParked);
    EXPECT_THAT(shown, testing::Each(testing::IsFalse()));
    EXPECT_EQ(windows->dialogCount(), 0);
  }
  EXPECT_THAT(withoutSample, testing::IsEmpty()) << "each window needs a sample in tests/samples/";
}

TEST_F(EveryWindowTest, ShowsWhatPlayersWroteAsItStandsAndInsideItsBox) {
  Scribblers scribblers;
  int samplesWithPlayers = 0;
  for (auto& [name, open] : Sample::All()) {
    TearDown();
    GameStage::SetUp();
    Frame();
    open(*windows);
    Pass(1);
    if (Scribblers::OnShow() == 0) continue;
    ++samplesWithPlayers;
    Settle();
    for (auto& findings : {Scribblers::Misquoted(), driver::Inspect()})
      for (auto& finding : findings) ADD_FAILURE() << name << ": " << finding;
  }
  EXPECT_GT(samplesWithPlayers, 25);
}

struct EverySampleTest : EveryWindowTest, testing::WithParamInterface<Vector2> {};

TEST_P(EverySampleTest, PassesTheInspection) {
  for (auto& [name, open] : Sample::All()) {
    TearDown();
    GameStage::SetUp();
    Screen::SetSize(GetParam());
    Frame();
    open(*windows);
    Pass(1);
    auto findings = driver::Inspect();
    if (findings.empty()) continue;
    Settle();  // what only passes by is no fault
    for (auto& finding : driver::Inspect())
      if (findings.contains(finding)) ADD_FAILURE() << name << ": " << finding;
  }
}

INSTANTIATE_TEST_SUITE_P(Screens, EverySampleTest,
                         testing::Values(Vector2(800, 480), Vector2(1920, 1080), Vector2(1024, 768)),
                         [](auto& size) { return fmt::format("{}x{}", size.param.x, size.param.y); });

}  // namespace
