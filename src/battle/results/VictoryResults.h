#pragma once
#include "battle/model/VictoryDetails.h"
#include "battle/results/ResultsPanel.h"

namespace stelmaran {

class VictoryWindow;

// The panel of a victory window: the gains, the ways on from there, and the tutorial's steps about both.
class VictoryResults : public ResultsPanel {
 public:
  void LoadDetails(VictoryWindow& window, const VictoryDetails& details);
  void Animate(bool animate);  // the count begins, in a second
  bool closeable() const { return mayClose; }
  void CheckTutorial();
  static void RefillEnergy();  // a new level does that

 private:
  ItemData::List Sorted(ItemData::List loot) const override;
  engine::Routine Reveal();
  void OnLevelUp();
  void OnCounted();
  bool lessonDue() const;  // on levels
  void SetClose(bool enabled);
  engine::Routine PointAtStatsBtn();
  void OnStatWindowClosed() override { CheckTutorial(); }

  void OnCloseBtn();
  void OnRerunBtn();
  void OnRegropBtn();
  void OnBattleStatsBtn();

  Ref<VictoryWindow> victoryWindow;
  std::vector<BattleStat> battleStats;
  bool viewerAttacks = true, isTutorializable = true;
  bool animate = true, mayClose = false, pointsAtStats = false;

  Ref<Text> lootNameTxt;
  Ref<Button> redCloseBtn, greenCloseBtn, regroupBtn, rerunBtn, battleStatsBtn;
  COMPONENT(VictoryResults, ResultsPanel, lootNameTxt, redCloseBtn, greenCloseBtn, regroupBtn, rerunBtn,
            battleStatsBtn, OnCloseBtn, OnRerunBtn, OnRegropBtn, OnBattleStatsBtn, CheckTutorial)
};

}  // namespace stelmaran
