#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class TimeBarColor;

// The way to the lake, its contest and its shop, and the time until the angler's next gift.
class FishingWindow : public WindowsMain {
 public:
  static FishingWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void CheckTutorial();

 private:
  static bool fishing();  // the hero is at the lake
  void OnTimer();
  void CheckInstance(bool travel);
  void OnPlayBtn();
  void OnEventBtn();
  void OnShopBtn();
  void OnTravelBtn();

  Ref<Button> playBtn, travelBtn;
  Ref<TimeBarColor> timeBar;

  COMPONENT(FishingWindow, WindowsMain, playBtn, travelBtn, (timeBar, "rest"), OnPlayBtn, OnEventBtn,
            OnShopBtn, OnTravelBtn)
};

}  // namespace stelmaran
