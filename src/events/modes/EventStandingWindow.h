#pragma once
#include "events/model/Standings.h"
#include "events/modes/EventEntryWindow.h"
#include "events/widgets/StandingPlate.h"

namespace stelmaran {

class TimeBarColor;

// A window that follows the events of a mode: the one that runs and its time, the player's standing in it,
// and the loot of those that are over.
class EventStandingWindow : public EventEntryWindow {
 protected:
  void LoadMode(int eventType);  // all of its set-up
  virtual void WireButtons();
  virtual void ShowEvent() {}  // whenever it has been looked up; there may be none
  virtual void ShowStanding();
  virtual void ShowReadiness() {}           // the event has changed, or the wait for the standing
  virtual void SetLootID(int eventID) = 0;  // whose loot waits; below 0: none

  void DoEventLootItems(int eventID);
  void ShowLeaderboard(int leaderboardType, bool allowSegmented);

  EventCharacterData standing;
  bool checkingStats = false;
  Ref<StandingPlate> playerPlate;

 private:
  void Refresh();
  void UpdateEvent();
  void DoEventStats();
  void SetStats(const EventCharacterData& received);
  void DoEventLootCheck();
  void OnEventLootItems(const ServerObject& reply);

  void OnRefreshBtn();
  void OnLeaderboardBtn();
  void OnRewardsBtn();

  Ref<Text> topperTxt, eventTxt, descTxt;
  Ref<Object> timeBarView;
  Ref<TimeBarColor> timeBar;
  bool checkingLoot = false;

  COMPONENT(EventStandingWindow, EventEntryWindow, playerPlate, topperTxt, eventTxt, descTxt, timeBarView)
};

}  // namespace stelmaran
