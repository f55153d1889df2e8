#pragma once
#include "engine/ui/list/List.h"
#include "store/daily/GoalRow.h"
#include "store/model/DailyQuests.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"

namespace stelmaran {

class DailyQuestsList : public engine::List<DailyQuestData, GoalRow> {
  void UpdateViewsHolder(GoalRow& row) override;
  COMPONENT(DailyQuestsList, List)
};

// The quests of the day, those nearest to their end first. A dungeon pauses while it is open.
class DailyQuestsWindow : public WindowsMain {
 public:
  static DailyQuestsWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void OnQuestsChange();
  void StartDayBar(int64_t millisecondsLeft);
  void CheckTutorial();
  engine::Routine CheckTutorialOnTop();
  void OnHelpBtn();
  void OnAchievemntsBtn();

  Ref<Text> questsDescTxt, questsTxt;
  Ref<Object> achievementsBtn;
  Ref<TimeBarColor> timeBar;
  Ref<DailyQuestsList> dailyQuestsList;
  bool updatePending = false;  // rows stay while the tutorial points at one

  COMPONENT(DailyQuestsWindow, WindowsMain, questsDescTxt, questsTxt, achievementsBtn, (timeBar, "rest"),
            dailyQuestsList, OnHelpBtn, OnAchievemntsBtn)
};

}  // namespace stelmaran
