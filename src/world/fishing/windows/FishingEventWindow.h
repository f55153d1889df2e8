#pragma once
#include "events/modes/EventStandingWindow.h"

namespace stelmaran {

// The hero's standing in the fishing contest. It collects the prizes of contests that are over by itself.
class FishingEventWindow : public EventStandingWindow {
 public:
  static FishingEventWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails() { LoadMode(EventRef::EVENT_TYPE_FISHING); }

 private:
  void ShowEvent() override;
  void ShowStanding() override;
  void SetLootID(int eventID) override;

  COMPONENT(FishingEventWindow, EventStandingWindow)
};

}  // namespace stelmaran
