/*
 * Shows the hero's achievements in two tabs, those that remain and those already looted. Each
 * update rebuilds the whole list: Lines filters, sorts and groups the records into title and
 * achievement rows, and UpdateViewsHolder dresses a row for whichever kind it currently holds.
 * Claims go to the project, and the rows follow when OnUpdateAchievements runs.
 */
#include "store/daily/AchievementsWindow.h"

#include "character/model/AchievementBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/RarityRef.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/SpriteLibraries.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

AchievementsList::Rows AchievementsList::Lines(std::vector<CharacterAchievementData> achievements) {
  // Sorting and drawing both dereference the reference, so records without one have to go first.
  std::erase_if(achievements, [](auto& each) { return !each.achievementRef(); });
  auto claimable = [](const CharacterAchievementData& each) { return each.completed && !each.looted; };
  // Pairs compare the flag first and then the category; the stable sort keeps the incoming order
  // within a category.
  std::ranges::stable_sort(achievements, std::greater(), [&](const CharacterAchievementData& each) {
    return std::pair(claimable(each), std::string_view(each.achievementRef()->category));
  });
  Rows lines;
  std::string section;
  for (const auto& each : achievements) {
    std::string link{claimable(each) ? LanguageLink::UI_CHARACTER_ACHIEVEMENT_COMPLETE_TITLE
                                     : each.achievementRef()->category};
    // The exchange stores the new section and returns the old one, so a title is added only where
    // the section changes. Claimable rows of categories B and A followed by a remaining row of B
    // give five lines: the complete title, two rows, the title of B and its row.
    if (std::exchange(section, link) != link)
      lines.push_back(std::make_shared<AchievementLine>(AchievementLine{.title = Language::GetString(link)}));
    lines.push_back(std::make_shared<AchievementLine>(AchievementLine{each}));
  }
  return lines;
}

void AchievementsList::CollectItemsSizes(int from, int number, bool) {
  constexpr float TITLE_HEIGHT = 26;
  for (int line = from; line < from + number; ++line)
    if (!Data[line]->achievement) SetRowSize(line, TITLE_HEIGHT);
}

void AchievementsList::UpdateViewsHolder(AchievementRow& row) {
  const auto& [achievement, title] = *Data[row.itemIndex];
  row.root->Get<Image>()->SetEnabled(achievement.has_value());
  // An achievement shows every child but the title, a title line only the title. Both states are
  // set each time because a row may have held the other kind before.
  for (Object* part : row.root->children())
    part->SetActive(achievement.has_value() != (part == row.titleTxt->object()));
  row.titleTxt->SetText(title);
  if (!achievement) return;

  const CharacterAchievementRef& record = *achievement->achievementRef();
  bool underWay = !achievement->completed && !achievement->looted;
  row.ShowGoal(record.name(), record.rarityRef, record.desc(),
               achievement->completed && !achievement->looted);
  if (underWay) row.ShowProgress(achievement->progress, record.amount);
  row.SetClaim([goal = *achievement] { Current::project().DoCharacterAchievementLoot(goal); });
  row.chest->SetActive(underWay);
  row.done->SetActive(achievement->looted);
  TrophyHandler::ReplaceTrophyByRarity(row.prize.get(), record.rarityRef ? record.rarityRef->link : "");
}

void AchievementsList::OnCheckLootBtn(Object* button) {
  Current::project().DoCharacterAchievementCheckLoot(*Data[HolderOf(button)->itemIndex]->achievement);
}

AchievementsWindow* AchievementsWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<AchievementsWindow>(windows.CHARACTER_ACHIEVEMENTS, place);
}

void AchievementsWindow::LoadDetails() {
  tabBar->Add(Language::GetString(LanguageLink::UI_CHARACTER_ACHIEVEMENTS_REMAINING));
  tabBar->Add(Language::GetString(LanguageLink::UI_CHARACTER_ACHIEVEMENTS_COMPLETED));
  tabBar->CHOSEN.Add(this, &AchievementsWindow::OnSwapBtn);
  achievementsList->Start();
  OnUpdateAchievements();
  SCROLL_IN_COMPLETE.Add(this, &AchievementsWindow::CheckTutorial);
  CreateWindow();
}

void AchievementsWindow::OnUpdateAchievements() {
  const auto& all = Character::Playing()->characterAchievements;
  auto lines =
      AchievementsList::Lines(listType == ACHIEVEMENTS ? all.activeAchievements() : all.lootedAchievements());
  // The callback borrows lines by reference, so it is valid only during this call.
  tabBar->Select(listType, *achievementsList, [&] { achievementsList->SetItems(lines); });
}

void AchievementsWindow::OnSwapBtn() {
  // With just two tabs a choice means the other one; a third would need the chosen index.
  listType = listType == ACHIEVEMENTS ? ACCOMLPLISHED : ACHIEVEMENTS;
  OnUpdateAchievements();
}

void AchievementsWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return;
  auto rows = achievementsList->VisibleHolders();
  // Only visible rows are searched, so a claimable one further down doesn't start the step.
  auto claimable = std::ranges::find_if(rows, [](auto* row) { return row->claimBtn->activeSelf(); });
  if (claimable != rows.end())
    TutorialManager::ShowStep(
        Tutorial::ACHIEVEMENT_CLAIM, (*claimable)->claimBtn.get(),
        {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_RIGHT}, .save = true});
}

}  // namespace stelmaran
