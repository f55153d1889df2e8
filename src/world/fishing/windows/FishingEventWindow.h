#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class EventRef;
class TimeBarColor;

// The hero's standing in the fishing contest. Opening it also collects the prizes of contests that are over.
class FishingEventWindow : public WindowsMain {
 public:
  static constexpr std::string_view BLANK = "-";
  static constexpr int REFRESH_SECONDS = 10;

  static FishingEventWindow* New(WindowGenerator& windows, Object* parent = nullptr);
  void LoadDetails();

 private:
  struct Standing {
    int rank = -1, points = -1, highest = -1;
  };

  void Refresh();
  void UpdateEvent();
  void SetStats(Standing standing);
  void DoEventStats();
  engine::Routine OnRefreshTimer();
  void DoEventLootCheck();
  void DoEventLootItems(const ServerObject& naming);
  void OnRefreshBtn();
  void OnLeaderboardBtn();
  void OnRewardsBtn();

  Ref<Text> topperTxt, eventTxt, descTxt, rankValueTxt, typeNameTxt, typeValueTxt, altNameTxt, altValueTxt,
      refreshTxt;
  Ref<Button> refreshBtn;
  Ref<Object> trophyImage, time;
  Ref<TimeBarColor> timeBar;

  const EventRef* eventRef = nullptr;  // that runs now
  Standing shown;
  engine::RoutineHandle refreshTimer;
  bool checkingLoot = false, checkingStats = false;

  COMPONENT(FishingEventWindow, WindowsMain, topperTxt, eventTxt, descTxt, rankValueTxt, typeNameTxt,
            typeValueTxt, altNameTxt, altValueTxt, refreshTxt, refreshBtn, trophyImage, time, (timeBar, "rest"),
            OnRefreshBtn, OnLeaderboardBtn, OnRewardsBtn)
};

}  // namespace stelmaran
