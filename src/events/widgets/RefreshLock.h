#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Button.h"

namespace stelmaran {

// A refresh button that rests after each request, and counts the seconds down at its corner.
//   <object name="refreshBtn" use="ui/events/RefreshLock" do="OnRefreshBtn"/>
class RefreshLock : public engine::Component {
 public:
  void RestartRefreshTimer();

 private:
  engine::Routine CountDown();
  void Show(int left);

  engine::Ref<engine::Text> label;
  engine::Ref<engine::Image> arrow;
  int seconds = 10;
  COMPONENT(RefreshLock, Component, label, arrow, seconds)
};

}  // namespace stelmaran
