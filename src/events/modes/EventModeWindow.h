#pragma once
#include "events/model/Standings.h"
#include "events/modes/EventEntryWindow.h"
#include "events/widgets/StandingPlate.h"

namespace stelmaran {

class TimeBarColor;

// The window of a mode: the event that runs and its time, the player's standing, and the loot of those that
// are over, which takes the place of the play button. Its layouts vary "ui/events/EventMode".
class EventModeWindow : public EventEntryWindow {
 protected:
  void LoadMode(int eventType);  // all of its set-up
  virtual void WireButtons();
  virtual void Play() = 0;
  virtual void ShowEvent() {}  // whenever it has been looked up; there may be none
  virtual void ShowStanding();
  virtual std::string helpLink() const { return mode->help; }

  void ShowLeaderboard(int leaderboardType, bool allowSegmented);
  void EnterForOpponents(int action, std::function<void()> onConfirmed = {});  // the request follows
  static void CloseTeamWindow();

  EventCharacterData standing;
  bool checkingStats = false;
  Ref<StandingPlate> playerPlate;

 private:
  void Refresh();
  void UpdateEvent();
  void DoEventStats();
  void SetStats(const EventCharacterData& received);
  void DoEventLootCheck();
  void SetLootID(int eventID);
  void OnEventLootItems(const ServerObject& reply);

  void OnPlayBtn();
  void OnLootBtn();
  void OnRefreshBtn();
  void OnLeaderboardBtn();
  void OnRewardsBtn();
  void OnHelpBtn();

  Ref<Text> topperTxt, eventTxt, descTxt;
  Ref<Object> timeBarView, lootView, helpBtn;
  Ref<TimeBarColor> timeBar;
  Ref<Button> playBtn;
  int lootEventID = -1;
  bool checkingLoot = false;

  COMPONENT(EventModeWindow, EventEntryWindow, playerPlate, topperTxt, eventTxt, descTxt, timeBarView,
            lootView, playBtn, helpBtn)
};

}  // namespace stelmaran
