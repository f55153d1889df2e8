#pragma once
#include "character/model/CharacterAchievements.h"
#include "engine/ui/list/List.h"
#include "store/daily/GoalRow.h"
#include "store/widgets/TabBar.h"

namespace stelmaran {

// An achievement, or without one the title of those below.
struct AchievementLine {
  std::optional<CharacterAchievementData> achievement;
  std::string title;
};

struct AchievementRow : GoalRow {
  Ref<Object> chest, done;
  Ref<Text> titleTxt;
  MEMBERS_OF(AchievementRow, GoalRow, chest, done, titleTxt)
};

class AchievementsList : public engine::List<AchievementLine, AchievementRow> {
 public:
  // What can be claimed comes first; the others follow by their categories, from Z to A.
  static Rows Lines(std::vector<CharacterAchievementData> achievements);

 private:
  void UpdateViewsHolder(AchievementRow& row) override;
  void CollectItemsSizes(int from, int number, bool reset) override;
  void OnCheckLootBtn(Object* button);

  COMPONENT(AchievementsList, List, OnCheckLootBtn)
};

// The hero's achievements: those that remain, and those whose reward it has had.
class AchievementsWindow : public WindowsMain {
 public:
  enum ListType { ACHIEVEMENTS, ACCOMLPLISHED };

  static AchievementsWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void OnUpdateAchievements();

 private:
  void OnSwapBtn();
  void CheckTutorial();

  Ref<TabBar> tabBar;
  Ref<AchievementsList> achievementsList;
  ListType listType = ACHIEVEMENTS;

  COMPONENT(AchievementsWindow, WindowsMain, tabBar, achievementsList)
};

}  // namespace stelmaran
