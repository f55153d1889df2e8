#pragma once
#include "store/videos/RewardedVideo.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The town's free reward for a video. An ad-free hero just takes it.
class AdWindow : public WindowsMain {
 public:
  static AdWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void OnRewardBtn();
  static void DoAdReward(int duration, Ref<AdWindow> window);
  void OnSkipBtn();
  void OnProbabilityClick();

  Ref<Button> rewardBtn;
  RewardedVideo video;

  COMPONENT(AdWindow, WindowsMain, rewardBtn, OnRewardBtn, OnSkipBtn, OnProbabilityClick)
};

}  // namespace stelmaran
