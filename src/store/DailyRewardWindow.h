#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The calendar of rewards for coming back day after day.
class DailyRewardWindow : public WindowsMain {
 public:
  void LoadDetails();
  COMPONENT(DailyRewardWindow, WindowsMain)
};

}  // namespace stelmaran
