#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Scrollbar.h"

namespace stelmaran {

// The buttons at the ends of a scrollbar, there as long as the bar is. One press moves a list by a row,
// anything else by half of what is in view.
class ScrollBarButton : public engine::Component {
 public:
  bool MouseOverButton = false;  // scrolls up by itself, every second
  void ClickButtonScroll(bool up);

 protected:
  void OnCreated() override;
  void OnFrame() override;

 private:
  void ShowButtons(bool show);
  engine::Ref<engine::Scrollbar> scrollBar;
  engine::Ref<engine::Button> upBtn, downBtn;
  float countdown = 0;
  COMPONENT(ScrollBarButton, Component, MouseOverButton, (scrollBar, "bar?"), (upBtn, "upBtn?"),
            (downBtn, "downBtn?"), ClickButtonScroll)
};

}  // namespace stelmaran
