#pragma once
#include "battle/results/BattleStatsList.h"

namespace stelmaran {

// Who has done the most in a battle, by the measure that the player chooses.
class BattleStatsWindow : public WindowsMain {
 public:
  static BattleStatsWindow* New(WindowGenerator& windows, const std::vector<BattleStat>& battleStats,
                                bool viewerAttacks = true, WindowPlace place = {});
  void LoadDetails(const std::vector<BattleStat>& battleStats, bool viewerAttacks);
  void OnClose() override;

  Event COMPLETE;

 private:
  void OnFilterDropdown();
  void CreateTiles(int filter);

  std::vector<BattleStat> battleStats;
  bool viewerAttacks = true;
  int selectedFilter = 0;

  Ref<Text> dropTxt;
  Ref<BattleStatsList> battleStatsList;
  COMPONENT(BattleStatsWindow, WindowsMain, dropTxt, battleStatsList, OnFilterDropdown)
};

}  // namespace stelmaran
