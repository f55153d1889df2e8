#pragma once
#include "events/model/Standings.h"
#include "events/widgets/RefreshLock.h"
#include "events/widgets/StandingPlate.h"

namespace stelmaran {

class EventRef;
class TimeBarColor;

// The hero's standing in the fishing contest. Opening it also collects the prizes of contests that are over.
class FishingEventWindow : public WindowsMain {
 public:
  static FishingEventWindow* New(WindowGenerator& windows, Object* parent = nullptr);
  void LoadDetails();

 private:
  void Refresh();
  void UpdateEvent();
  void SetStats(const EventCharacterData& received);
  void DoEventStats();
  void DoEventLootCheck();
  void DoEventLootItems(const ServerObject& naming);
  void OnRefreshBtn();
  void OnLeaderboardBtn();
  void OnRewardsBtn();

  Ref<Text> topperTxt, eventTxt, descTxt;
  Ref<StandingPlate> playerPlate;
  Ref<RefreshLock> refreshBtn;
  Ref<Object> time;
  Ref<TimeBarColor> timeBar;

  const EventRef* eventRef = nullptr;  // that runs now
  EventCharacterData standing;
  bool checkingLoot = false, checkingStats = false;

  COMPONENT(FishingEventWindow, WindowsMain, topperTxt, eventTxt, descTxt, playerPlate, refreshBtn, time,
            (timeBar, "rest"), OnRefreshBtn, OnLeaderboardBtn, OnRewardsBtn)
};

}  // namespace stelmaran
