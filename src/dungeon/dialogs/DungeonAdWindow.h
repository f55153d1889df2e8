#pragma once
#include "dungeon/dialogs/DungeonObjectWindow.h"

namespace stelmaran {

class AdEvent;

// A chest that opens for a rewarded video, or at once for a hero who is free of them. The auto-pilot waits
// for it.
class DungeonAdWindow : public DungeonObjectWindow {
 public:
  static DungeonAdWindow* New(WindowGenerator& windows, Dungeon& dungeon, DungeonObject& chest);

 private:
  void OnLeaving() override { Resume(); }
  void LoadDetails(Dungeon& dungeon, DungeonObject& chest);
  void Resume();
  void OnUseBtn();
  void OnAdCompleted(const AdEvent& event);
  void DoAdReward(int duration);
  void OnProbabilityClick();

  bool adFree = false, watching = false;

  Ref<Button> useBtn;
  COMPONENT(DungeonAdWindow, DungeonObjectWindow, useBtn, OnUseBtn, OnProbabilityClick)
};

}  // namespace stelmaran
