/*
 * Makes a scroll view come to rest on whole pages. Init spreads the page positions from 0 to 1;
 * the end of a drag or a call to Turn picks a target, and OnFrame glides there, clears it and
 * reports the arrival. A new drag also clears the target, so the player can interrupt a glide.
 */
#include "ui/framework/widgets/ScrollRectSnap.h"

#include "engine/motion/Clock.h"

namespace stelmaran {

using namespace engine;

void ScrollRectSnap::Init() {
  // Filled points mean that the handlers are already added; without this they would be added again
  // on each call.
  if (!points.empty()) return;
  scroll = object()->GetAbove<ScrollView>();
  if (!scroll) return SetEnabled(false);
  scroll->inertia = true;
  scroll->dragBegan.Add(this, &ScrollRectSnap::OnDrag);
  scroll->dragEnded.Add(this, &ScrollRectSnap::DragEnd);
  // Five screens give 0, 0.25, 0.5, 0.75 and 1. A single one gets 0, which avoids dividing by
  // zero.
  for (int i = 0; i < std::max(1, screens); ++i) points.push_back(screens > 1 ? float(i) / (screens - 1) : 0);
}

int ScrollRectSnap::FindNearest(float position, const std::vector<float>& positions) {
  auto nearest = std::ranges::min_element(positions, {}, [=](float p) { return std::abs(p - position); });
  return int(nearest - positions.begin());
}

void ScrollRectSnap::OnFrame() {
  if (!target || !scroll) return;
  // The cap at 1 keeps a long frame from shooting past the goal.
  float goal = points[*target], now = Lerp(position(), goal, std::min(1.f, snapSpeed * Clock::Delta()));
  bool arrived = std::abs(now - goal) < 0.005f;
  Vector2 place = scroll->normalizedPosition();
  Along(place, axis()) = arrived ? goal : now;
  scroll->SetNormalizedPosition(place);
  if (!arrived) return;
  int page = *target, last = int(points.size()) - 1;
  // Cleared before the events go out, so a listener can set the next target without losing it.
  target.reset();
  int end = page == last ? 1 : page == 0 ? -1 : 0;
  OnEndReached.Raise(end, page);
  OnEndReachedWithTag.Raise(end, page, controllTag);
}

void ScrollRectSnap::OnDrag() {
  target.reset();
  dragStartNearest = FindNearest(position(), points);
}

void ScrollRectSnap::DragEnd() {
  int page = FindNearest(position(), points);
  float speed = Along(scroll->velocity, axis());
  // A quick flick that ends nearest the page it began on still turns one page: forward for
  // negative speed, back for speed above 1.
  if (page == dragStartNearest && scroll->velocity.Length() > inertiaCutoffMagnitude)
    page += speed < 0 ? 1 : speed > 1 ? -1 : 0;
  SnapToSelectedIndex(page);
}

void ScrollRectSnap::Turn(int pages) {
  Init();
  // Counts from a page still being approached, so two quick turns from page 2 lead to page 4.
  if (scroll) SnapToSelectedIndex((target ? *target : FindNearest(position(), points)) + pages);
}

void ScrollRectSnap::SnapToSelectedIndex(int index) {
  Init();
  if (!scroll || !(scroll->horizontal ? snapInH : snapInV)) return;
  target = std::clamp(index, 0, int(points.size()) - 1);
}

}  // namespace stelmaran
