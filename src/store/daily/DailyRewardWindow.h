#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class DailyRewardList;

// The calendar of rewards for coming back day after day. Going back claims, too.
class DailyRewardWindow : public WindowsMain {
 public:
  void LoadDetails();
  void Enable() override;

 private:
  void OnClaimBtn();
  void OnClaimed(const ServerObject& reply);

  Ref<Object> claimBtn;
  Ref<DailyRewardList> dailyRewardList;

  COMPONENT(DailyRewardWindow, WindowsMain, claimBtn, dailyRewardList, OnClaimBtn)
};

}  // namespace stelmaran
