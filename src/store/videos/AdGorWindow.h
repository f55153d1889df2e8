#pragma once
#include "store/model/AdGor.h"
#include "store/videos/RewardedVideo.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"

namespace stelmaran {

// The five steps of the booster as lanterns, and the button that lights the next one with a video.
class AdGorWindow : public WindowsMain {
 public:
  static AdGorWindow* New(WindowGenerator& windows, std::shared_ptr<AdGor> adgor, WindowPlace place = {});
  void LoadDetails(std::shared_ptr<AdGor> model);

 private:
  void DoUpdate();
  void SetSteps(bool vip);
  void SetTimer();
  void SetAdgorBtn(bool vip);
  void UpdateCooldownText();
  void CheckTutorial();
  void OnAdGorBtn();
  void OnCheckAdgorCooldown();
  void OnVipGorBtn();

  Ref<Text> topperTxt, descTxt, timeNameTxt, watchUpTxt;
  Ref<Button> adGorBtn, vipGorBtn;
  Ref<Object> adgorBar, countdown;
  Ref<TimeBarColor> timeBar;
  std::shared_ptr<AdGor> adgor;
  RewardedVideo video;
  bool checking = false;  // the cooldown, before a video
  int stepShown = 0;

  COMPONENT(AdGorWindow, WindowsMain, topperTxt, descTxt, timeNameTxt, watchUpTxt, adGorBtn, vipGorBtn,
            adgorBar, countdown, (timeBar, "rest"), UpdateCooldownText, OnAdGorBtn, OnVipGorBtn)
};

}  // namespace stelmaran
