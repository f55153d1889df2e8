/*
 * Ranks the fighters of a battle by one measure at a time. LoadDetails keeps the stats and shows
 * the first measure; choosing another in the dropdown calls CreateTiles again, which sorts a fresh
 * copy and hands new rows to the list.
 */
#include "battle/results/BattleStatsWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

namespace {

// Pairs each caption with the field it ranks by. The position in this table serves as the filter's
// number in CreateTiles and as the id of the dropdown's choice, so a new measure needs only a line
// here.
constexpr struct {
  std::string_view link;
  int BattleStat::* total;
} statFilters[] = {
    {LanguageLink::UI_BATTLE_STATS_FILTER_DAMAGE_DONE, &BattleStat::damageDone},
    {LanguageLink::UI_BATTLE_STATS_FILTER_DAMAGE_TAKEN, &BattleStat::damageTaken},
    {LanguageLink::UI_BATTLE_STATS_FILTER_HEALING_DONE, &BattleStat::healingDone},
    {LanguageLink::UI_BATTLE_STATS_FILTER_HEALING_TAKEN, &BattleStat::healingTaken},
    {LanguageLink::UI_BATTLE_STATS_FILTER_DAMAGE_BLOCK, &BattleStat::damageBlocked},
    {LanguageLink::UI_BATTLE_STATS_FILTER_SHIELDING, &BattleStat::shielding},
};

}  // namespace

BattleStatsWindow* BattleStatsWindow::New(WindowGenerator& windows,
                                          const std::vector<BattleStat>& battleStats, bool viewerAttacks,
                                          WindowPlace place) {
  return windows.Open<BattleStatsWindow>(WindowGenerator::BATTLE, place, battleStats, viewerAttacks);
}

void BattleStatsWindow::LoadDetails(const std::vector<BattleStat>& battleStats, bool viewerAttacks) {
  this->battleStats = battleStats;
  this->viewerAttacks = viewerAttacks;
  battleStatsList->Start();
  CreateTiles(0);
  ListenForForward([this] { OnClose(); });
  CreateWindow();
}

// The filter must be a valid position in statFilters, as it isn't checked.
void BattleStatsWindow::CreateTiles(int filter) {
  auto [link, total] = statFilters[selectedFilter = filter];
  dropTxt->SetText(Language::GetString(link));
  auto ranked = battleStats;
  // Largest first. Fighters with equal totals keep the order in which they came, since the sort is
  // stable and starts from the untouched battleStats.
  std::ranges::stable_sort(ranked, std::greater(), total);
  BattleStatsList::Rows rows;
  // After the sort the front holds the largest total, against which the bars are measured: totals
  // of 300 and 120 give 300 of 300 and 120 of 300. Without stats the loop doesn't run, so front()
  // isn't called on an empty list.
  for (const BattleStat& stat : ranked)
    rows.push_back(std::make_shared<BattleStatsItem>(
        BattleStatsItem{stat, stat.*total, ranked.front().*total, stat.attacker == viewerAttacks}));
  battleStatsList->SetItems(std::move(rows));
}

void BattleStatsWindow::OnFilterDropdown() {
  std::vector<MyDropdownItemModel> choices;
  for (const auto& filter : statFilters)
    choices.push_back({.id = int(choices.size()), .title = Language::GetString(filter.link)});
  Choose(Language::GetString(LanguageLink::UI_BATTLE_STATS), choices, selectedFilter,
         [this](const MyDropdownItemModel& chosen) { CreateTiles(chosen.id); });
}

void BattleStatsWindow::OnClose() {
  // A window that is already disabled ignores the call, so COMPLETE isn't raised for it.
  if (disabled()) return;
  WindowsMain::OnClose();
  COMPLETE.Raise(this);
}

}  // namespace stelmaran
