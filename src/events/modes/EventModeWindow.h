#pragma once
#include "events/modes/EventStandingWindow.h"

namespace stelmaran {

// The window of a mode that is played from here. Loot that waits takes the place of the play button. Its
// layouts vary "ui/events/EventMode".
class EventModeWindow : public EventStandingWindow {
 protected:
  void WireButtons() override;
  virtual void Play() = 0;
  virtual std::string helpLink() const { return fmt::format("{}_help_desc", mode->name); }

  void EnterForOpponents(Request request, std::function<void()> onConfirmed = {});
  static void CloseTeamWindow();

 private:
  void ShowReadiness() override;
  void SetLootID(int eventID) override;

  void OnPlayBtn();
  void OnLootBtn();
  void OnHelpBtn();

  Ref<Object> lootView, helpBtn;
  Ref<Button> playBtn;
  int lootEventID = -1;

  COMPONENT(EventModeWindow, EventStandingWindow, lootView, playBtn, helpBtn)
};

}  // namespace stelmaran
