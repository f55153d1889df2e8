#pragma once
#include "engine/ui/list/List.h"
#include "items/icon/ItemIcon.h"
#include "store/model/DailyRewardRef.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct DailyRewardCell : engine::ViewsHolder {
  Ref<engine::GroupAlpha> face;
  Ref<Text> dayTxt;
  Ref<ItemIcon> icon;
  Ref<Object> highlight, stamp;
  MEMBERS(DailyRewardCell, face, (dayTxt, "face/DayTxt"), (icon, "face/Icon"), highlight, stamp)
};

class DailyRewardList : public engine::List<const DailyRewardRef, DailyRewardCell> {
 public:
  int claimed = 0;  // the last day

 private:
  void UpdateViewsHolder(DailyRewardCell& cell) override;

  COMPONENT(DailyRewardList, List)
};

// The calendar of rewards for coming back day after day. Going back claims, too.
class DailyRewardWindow : public WindowsMain {
 public:
  // The open window when there is one, which keeps its own callback. That runs before the stack changes.
  static DailyRewardWindow* New(WindowGenerator& windows, std::function<void()> onDestroyed = {});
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
