#pragma once
#include "battle/results/VictoryAnimation.h"
#include "battle/results/VictoryResults.h"
#include "character/equipment/CharacterEquipmentPanel.h"

namespace stelmaran {

// The end of a battle that was won: a banner, then the gains beside the hero, who can try the loot on at
// once. It can't be left before the count has begun, and it is left once.
class VictoryWindow : public WindowsMain {
 public:
  static VictoryWindow* New(WindowGenerator& windows, VictoryDetails details);
  void LoadDetails(VictoryDetails details);

  void OnClose() override;
  void OnCloseReRun();
  void UpdateSortingLayers(int order) override;

  Event ON_CLOSE;  // not from one that offers a rerun
  engine::Event<> ON_RERUN;

 protected:
  bool Leave();  // false: not yet, or already
  void OnLeaving() override;

  Ref<VictoryResults> results;

 private:
  void OnAnimationComplete();
  void OnResultsComplete();
  void OnScrollInComplete();
  void UpdateStats();

  int battleType = 0;
  bool isRerunnable = false, isAutoClosable = true, animate = true, left = false;

  Ref<VictoryAnimation> animation;
  Ref<CharacterEquipmentPanel> equipmentPanel;
  COMPONENT(VictoryWindow, WindowsMain, results, animation, equipmentPanel, OnAnimationComplete,
            OnResultsComplete)
};

}  // namespace stelmaran
