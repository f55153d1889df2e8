#pragma once
#include "events/modes/EventModeWindow.h"

namespace stelmaran {

// A mode in which the player's guild has a standing beside his own.
class GuildEventWindow : public EventModeWindow {
 protected:
  void ShowStanding() override;
  virtual void OnTeamSelect(const TeamData&) { CloseTeamWindow(); }

  Ref<StandingPlate> guildPlate;
  Ref<Button> teamBtn, guildBtn;

 private:
  void WireButtons() override;
  void OnGuildLeaderboardBtn();
  void OnGuildRewardsBtn();
  void OnGuildBtn();
  void OnTeamBtn();

  COMPONENT(GuildEventWindow, EventModeWindow, guildPlate, teamBtn, guildBtn)
};

// Guild against guild. An entry brings opponents, as in the arena.
class GvGEventWindow : public GuildEventWindow {
 public:
  static GvGEventWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails() { LoadMode(EventRef::EVENT_TYPE_GVG); }

 private:
  void Play() override { DoEventEnter(false); }
  void ShowEvent() override;
  void DoEventEnter(bool confirm);

  COMPONENT(GvGEventWindow, GuildEventWindow)
};

// An expedition, which is played on its map. With a node it opens the map at that node by itself.
class GvEEventWindow : public GuildEventWindow {
 public:
  static GvEEventWindow* New(WindowGenerator& windows, WindowPlace place = {}, int nodeID = -1);
  void LoadDetails(int nodeID);

 private:
  void Play() override;
  void OnTeamSelect(const TeamData& team) override;
  engine::Routine WaitTillEndOfFrame(int nodeID);
  void ShowZoneWindow(int nodeID);

  COMPONENT(GvEEventWindow, GuildEventWindow)
};

}  // namespace stelmaran
