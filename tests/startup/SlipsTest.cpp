// A slip of whoever writes the game data costs what it says, and no more: the books are still made, and the
// window that shows the record can be used.
#include "tests/core/LogRecord.h"
#include "tests/samples/SampleWorld.h"
#include "tests/support/GameStage.h"
#include "world/zones/map/ZoneWindow.h"

using namespace stelmaran;
using namespace engine;

namespace {

// The books are global, so the last case's slip would stay in them for later tests; TearDown drops
// the project and loads the sample world once more, unchanged.
struct SlipsTest : GameStage {
  void TearDown() override {
    GameStage::TearDown();
    GameData::instance().PROJECT.reset();
    LoadChangedSampleWorld({});
  }
};

void OpenTheMapsList(WindowGenerator& windows) {
  windows.NewQuestWindow()->object()->FindBelow("zonesBtn")->GetBelow<Button>()->Click();
}

TEST_F(SlipsTest, NoneKeepsThePlayersOutOrClosesAWindow) {
  struct Case {
    std::string document, written, slip;
    std::string_view told;  // to the log
    // Null where making the books and the hero is enough to meet the slip.
    void (*use)(WindowGenerator&) = nullptr;
  };
  const Case cases[] = {
      {"AchievementBook.xml", R"(revealIDs="3,4")", R"(revealIDs="3,4,")", "revealIDs"},
      {"ZoneBook.xml", R"(xml="Zone_Ashvale.xml")", "", "Not default zone", OpenTheMapsList},
      {"VariableBook.xml", "variables>", "variable>", "VariableBook.xml"},
  };
  for (const auto& [document, written, slip, told, use] : cases) {
    SCOPED_TRACE(document);
    LogRecord log;
    LoadChangedSampleWorld(
        [&, &document = document, &written = written, &slip = slip](auto& name, auto& text) {
          if (name != document) return;
          // A fatal failure here leaves only this lambda; it tells of a sample document that
          // doesn't hold the text, where the slip would never be made.
          ASSERT_NE(text.find(written), text.npos);
          // Replaces every occurrence, opening and closing tags alike. It ends only because no
          // slip contains its own written text: after 3,4 the slip has a comma where the written
          // text has a quote.
          for (size_t at; (at = text.find(written)) != text.npos;) text.replace(at, written.size(), slip);
        });
    PlaySampleHero();
    if (use) use(*windows);
    Settle();
    EXPECT_TRUE(
        std::ranges::none_of(log.entries, [](auto& entry) { return entry.type == LogType::Exception; }));
    EXPECT_TRUE(std::ranges::any_of(log.entries, [&, &told = told](auto& entry) {
      return entry.type != LogType::Log && entry.text.find(told) != entry.text.npos;
    }));
    windows->ClearAllWindows();
    GameData::instance().PROJECT.reset();
  }
}

}  // namespace
