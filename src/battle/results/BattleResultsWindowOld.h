#pragma once
#include "battle/results/ResultsPanel.h"

namespace stelmaran {

// The results on one plain panel, as they were before the banner. No end of play opens it any more.
class BattleResultsWindowOld : public WindowsMain {
 public:
  void LoadDetails(bool victory, int64_t exp, int gold, const ItemData::List& items);
  void OnClose() override;

  Event COMPLETE;

 private:
  void Reveal();

  bool closeable = false;
  Ref<Text> topperTxt;
  Ref<ResultsPanel> results;
  COMPONENT(BattleResultsWindowOld, WindowsMain, topperTxt, results, Reveal)
};

}  // namespace stelmaran
