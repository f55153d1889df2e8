/*
 * Lists the daily quests with their rewards under a bar that counts down the day. LoadDetails
 * wires the listeners; OnQuestsChange then rebuilds the rows from the hero's sorted quests, unless
 * a tutorial step is showing over a filled list, in which case the update waits for STEP_ENDED.
 * Once the window has scrolled in, CheckTutorial points first at a claimable quest and then at the
 * achievements button.
 */
#include "store/daily/DailyQuestsWindow.h"

#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/icon/ItemIcon.h"
#include "net/ServerExtension.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "store/daily/AchievementsWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {
constexpr int64_t QUEST_DAY = 86'400'000;
}

void DailyQuestsList::UpdateViewsHolder(GoalRow& row) {
  const DailyQuestData& quest = *Data[row.itemIndex];
  const DailyQuestRef& record = *quest.questRef;
  row.ShowGoal(record.name(), record.rarityRef,
               Util::parseDailyQuestString(record.desc(), record.amount, true), quest.completed);
  if (!quest.completed) row.ShowProgress(quest.progress, record.amount);
  row.SetClaim([quest] { Current::project().DoDailyQuestLoot(quest); });
  // Rows are reused, so the prize is switched both on and off; only the first item of the reward
  // gets an icon.
  row.prize->SetActive(!record.items.empty());
  if (record.items.empty()) return;
  auto* icon = row.prize->Get<ItemIcon>();
  icon->SetItemData(record.items.front());
  icon->SetItemActionType(ItemActionBase::TYPE_NONE);
}

DailyQuestsWindow* DailyQuestsWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<DailyQuestsWindow>(windows.DAILY, place);
}

void DailyQuestsWindow::LoadDetails() {
  questsDescTxt->SetText(Language::GetString(LanguageLink::DAILY_QUEST_PLURAL_NAME) + ":");
  StartDayBar(ServerExtension::instance().GetMillisecondsTillDayEnds());
  timeBar->COMPLETE.Add(this, [this] {
    // The bar opens with what is left of the server's day and starts each following one with the
    // full 24 hours.
    StartDayBar(QUEST_DAY);
    timeBar->StartTicking();
  });
  dailyQuestsList->Start();
  Character& hero = *Character::Playing();
  // The listener is in place before Change runs, since this method fills no rows itself.
  hero.AddListener(CharacterEvent::DAILY_QUEST_CHANGE, this, &DailyQuestsWindow::OnQuestsChange);
  hero.dailyQuests.Change([](DailyQuests& quests) { quests.updated = false; });

  SCROLL_IN_COMPLETE.Add(this, &DailyQuestsWindow::CheckTutorial);
  if (auto& tutorial = GameData::instance().tutorialManager)
    tutorial->STEP_ENDED.Add(this, [this] {
      if (updatePending) OnQuestsChange();
    });
  PauseDungeon();
  CreateWindow();
}

void DailyQuestsWindow::StartDayBar(int64_t millisecondsLeft) {
  timeBar->SetMaxValueMilliseconds(QUEST_DAY);
  timeBar->SetCurrentValueMilliseconds(millisecondsLeft);
}

void DailyQuestsWindow::OnQuestsChange() {
  // An empty list is filled even during a tutorial, as it has no row for a step to point at.
  updatePending = TutorialManager::IsShowing() && dailyQuestsList->Data.Count() > 0;
  if (updatePending) return;
  DailyQuestsList::Rows rows;
  for (const auto& quest : Character::Playing()->dailyQuests->Sorted())
    rows.push_back(std::make_shared<DailyQuestData>(quest));
  // The count is read before the rows are moved into the list; 3 quests with a limit of 5 read
  // 3/5.
  questsTxt->SetText(Util::NumberFormat(rows.size()) + "/" +
                     Util::NumberFormat(VariableBook::Get().dailyQuestLimit));
  dailyQuestsList->SetItems(std::move(rows));
}

// The step of the achievements follows that of the loot once this window is on top again.
void DailyQuestsWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return;
  for (GoalRow* row : dailyQuestsList->VisibleHolders()) {
    auto quest = dailyQuestsList->Data[row->itemIndex];
    if (!quest->completed || quest->looted) continue;
    // Only the first claimable row is tried; if its step can't be shown, the achievements step
    // gets its turn at once.
    if (TutorialManager::ShowStep(Tutorial::DAILY_QUEST_LOOT, row->claimBtn.get(),
                                  {.stageTrigger = true, .shadow = false, .save = true}))
      return void(StartRoutine(CheckTutorialOnTop()));
    break;
  }
  TutorialManager::ShowStep(Tutorial::ACHIEVEMENTS_BUTTON, achievementsBtn.get(), {.save = true});
}

engine::Routine DailyQuestsWindow::CheckTutorialOnTop() {
  // At least one second passes before the first check, and then the wait repeats until no tutorial
  // shows and this window is enabled and the last dialog again.
  do co_await engine::RealSeconds(1);
  while (TutorialManager::IsShowing() || disabled() || windows().GetLastDialog() != this);
  CheckTutorial();
}

void DailyQuestsWindow::OnHelpBtn() {
  const auto& variables = VariableBook::Get();
  windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::DAILY_QUEST_PLURAL_NAME),
                                    Language::GetString(LanguageLink::DAILY_QUEST_HELP_DESC,
                                                        {Util::NumberFormat(variables.dailyQuestGain),
                                                         Util::NumberFormat(variables.dailyQuestLimit)},
                                                        true));
}

void DailyQuestsWindow::OnAchievemntsBtn() { windows().NewCharacterAchievementsWindow(); }

}  // namespace stelmaran
