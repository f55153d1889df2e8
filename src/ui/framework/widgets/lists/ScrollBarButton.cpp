/*
 * Shows and hides two buttons along with their scrollbar, and turns a press, or each second of
 * MouseOverButton, into a scroll of the view above.
 */
#include "ui/framework/widgets/lists/ScrollBarButton.h"

#include "engine/motion/Clock.h"
#include "engine/ui/list/ListView.h"

namespace stelmaran {

using namespace engine;

void ScrollBarButton::OnCreated() {
  if (!scrollBar) return;
  scrollBar->shown.Add(this, &ScrollBarButton::ShowButtons);
  ShowButtons(scrollBar->object()->activeSelf());
}

void ScrollBarButton::ShowButtons(bool show) {
  for (auto& button : {upBtn, downBtn})
    if (button) button->object()->SetActive(show);
}

void ScrollBarButton::ClickButtonScroll(bool up) {
  int direction = up ? 1 : -1;
  auto* scroll = object()->GetAbove<ScrollView>();
  if (!scroll) return;
  // Tested first, because a ListView is a ScrollView too.
  if (dynamic_cast<ListView*>(scroll)) return scroll->object()->Send("OnScroll", direction);
  if (scroll->range().y <= 0) return;
  Vector2 place = scroll->normalizedPosition();
  // A view of 200 on a content of 1000 moves by 0.5 * 200 / 1000 = 0.1.
  place.y += direction * 0.5f * scroll->view()->size().y / scroll->content->size().y;
  scroll->SetNormalizedPosition({place.x, std::clamp(place.y, 0.f, 1.f)});
}

void ScrollBarButton::OnFrame() {
  if (!MouseOverButton || (countdown += Clock::Delta()) <= 1) return;
  countdown = 0;
  ClickButtonScroll(true);
}

}  // namespace stelmaran
