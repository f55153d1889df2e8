/*
 * Tests which achievements are passed on to the platform account, and how a hero's extra info
 * keeps the nameplate setting and the seals. A scripted account answers with a fixed list of ids
 * and notes what is reported to it, while a small book and a hero of level 15 decide what is
 * earned. Platform, account and project are globals, so the achievement test replaces them first
 * and leaves a plain state behind.
 */
#include "character/model/AchievementBook.h"
#include "character/model/Character.h"
#include "data/AppInfo.h"
#include "engine/system/PlatformAccount.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "tests/support/ConvertBook.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

struct ScriptedAchievements : engine::PlatformAccount {
  std::string GetUserId() const override { return "player"; }
  void LoadAchievements(std::function<void(const std::vector<std::string>&)> answer) override {
    answer({"ten", "thirty", "stranger", "guild"});
  }
  void ReportProgress(const std::string& id, double percent, std::function<void(bool)>) override {
    reported.push_back(fmt::format("{} {}", id, percent));
  }
  // Static because the account is handed over to PlatformAccount::Use, after which the test holds
  // no pointer to it.
  static inline std::vector<std::string> reported;
};

TEST(AchievementsTest, ThePlatformHearsOfThoseThatItListsAndTheHeroHasEarned) {
  int platform = std::exchange(AppInfo::platform, AppInfo::PLATFORM_ANDROID);
  engine::PlatformAccount::Use(std::make_unique<ScriptedAchievements>());
  Convert<&Books::achievementBook>(AchievementBook::Init, R"(<data>
    <achievement type="Level" value="10" androidID="ten" iosID="x" revealIDs="1,9"/>
    <achievement type="level" value="30" androidID="thirty"/><achievement type="level" value="5" androidID="unlisted"/>
    <achievement type="guild" androidID="guild"/></data>)");
  EXPECT_FALSE(AchievementBook::Lookup(0)->getCompleted()) << "without a hero";
  auto& project = GameData::instance().PROJECT = std::make_unique<Project>();
  project->character = std::make_unique<Character>(1);
  project->character->level = 15;

  project->character->updateAchievements();
  // At level 15 the goal of 10 is met. So is the goal of 5, but the account didn't list that id;
  // "thirty" is listed but unfinished, and "stranger" has no entry in the book.
  EXPECT_EQ(ScriptedAchievements::reported, std::vector<std::string>{"ten 100"});
  EXPECT_EQ(AchievementBook::Lookup(1)->getCompletePercentage(), 0.5f);
  // The ids are places in the book counted from 0: 1 is the entry for level 30, while 9 has no
  // entry and drops out.
  EXPECT_EQ(AchievementBook::Lookup(0)->getRevealRefs(), std::vector{AchievementBook::Lookup(1)});
  EXPECT_FALSE(AchievementBook::Lookup(4));

  project.reset();
  engine::PlatformAccount::Use(std::make_unique<engine::PlatformAccount>());
  AppInfo::platform = platform;
}

TEST(ExtraInfoTest, TheNameplateShowsUnlessItsRecordSaysOtherwise) {
  // An explicit false hides the nameplate; JSON that can't be read falls back to showing it.
  for (auto [data, shown] : {std::pair{"", true},
                             {"null", true},
                             {"{broken", true},
                             {R"({"consumableID":3,"showNameplate":true})", true},
                             {R"({"showNameplate":false})", false}}) {
    Character hero(1);
    hero.extraInfo.setJsonData(CharacterExtraInfo::NAMEPLATE, data);
    EXPECT_EQ(hero.extraInfo.showNameplate(), shown) << data;
  }
}

TEST(ExtraInfoTest, SealsAreTheFirstEntry) {
  Character hero(1);
  hero.extraInfo.FromServerObject(
      {{CHARACTER_EXTRAINFO, std::vector{ServerObject{{CHARACTER_ID, 1}, {CEID_KEY, 1}, {CEID_DATA, "3"}}}}});
  EXPECT_EQ(hero.extraInfo.seals, 3);
  hero.checkTimerChanges({{CHARACTER_SEALS, 5}});
  EXPECT_EQ(hero.extraInfo.GetData(CharacterExtraInfo::CURRENCY_SEAL), 5);
}

}  // namespace
