/*
 * Glides a scroll view to whole pages. Init spreads the pages over the normalized range and
 * listens for drags; the end of a drag or a button sets target, and OnFrame moves towards it until
 * it arrives. A new drag clears target, so the glide never pulls against the finger.
 */
#include "ui/framework/widgets/lists/ScrollRectSnap.h"

#include "core/D.h"
#include "engine/motion/Clock.h"

namespace stelmaran {

using namespace engine;

void ScrollRectSnap::Init() {
  points.clear();
  target.reset();
  // Three screens give 0, 0.5 and 1; a single one gives 0 without dividing by zero.
  for (int i = 0; i < std::max(1, screens); ++i) points.push_back(screens > 1 ? float(i) / (screens - 1) : 0);
  // A later Init stops here with the pages recomputed, so the drag handlers aren't added twice.
  if (scroll || !(scroll = object()->GetAbove<ScrollView>())) return;
  scroll->inertia = true;
  scroll->dragBegan.Add(this, &ScrollRectSnap::OnDrag);
  scroll->dragEnded.Add(this, &ScrollRectSnap::DragEnd);
}

int ScrollRectSnap::FindNearest(float position, const std::vector<float>& positions) {
  auto nearest = std::ranges::min_element(positions, {}, [=](float p) { return std::abs(p - position); });
  return int(nearest - positions.begin());
}

void ScrollRectSnap::OnFrame() {
  if (!target || !scroll) return;
  int page = *target, last = int(points.size()) - 1;
  // With snapSpeed 10, a frame of 0.02 s covers 0.2 of what is left; the cap at 1 keeps a long
  // frame from overshooting.
  float goal = points[page], now = Lerp(position(), goal, std::min(1.f, snapSpeed * Clock::Delta()));
  bool arrived = std::abs(now - goal) * Along(scroll->range(), axis()) < 0.5f;  // too near to be seen
  bool sideways = scroll->horizontal;
  // Cleared before the events, so a handler can set a new target that lasts.
  if (arrived) target.reset();
  Vector2 place = scroll->normalizedPosition();
  Along(place, axis()) = arrived ? goal : now;
  scroll->SetNormalizedPosition(place);
  if (!arrived || !sideways) return;
  int end = page == last ? 1 : page == 0 ? -1 : 0;
  OnEndReached.Raise(end, page);
  OnEndReachedWithTag.Raise(end, page, controllTag);
}

void ScrollRectSnap::OnDrag() {
  target.reset();
  if (scroll && !dragStartNearest) dragStartNearest = FindNearest(position(), points);
}

void ScrollRectSnap::DragEnd() {
  auto began = std::exchange(dragStartNearest, std::nullopt);
  if (!began || !snaps()) return;
  int page = FindNearest(position(), points);
  float speed = Along(scroll->velocity, axis());
  // A flick counts only if the drag hasn't reached another page by itself, or one drag could turn
  // two.
  if (page == began && scroll->velocity.Length() > inertiaCutoffMagnitude)
    page += speed < 0 ? 1 : speed > 1 ? -1 : 0;
  SnapToSelectedIndex(page);
}

void ScrollRectSnap::DraggedOnLeftOrUp() {
  D::Log(fmt::format("Before Press, LerpH : {}", target ? "True" : "False"));
  Turn(1);
  D::Log(fmt::format("After Press, LerpH : {}", target ? "True" : "False"));
}

// From the page that it is gliding to, so that no quick press is lost.
void ScrollRectSnap::Turn(int pages) {
  if (points.empty()) Init();
  if (snaps()) SnapToSelectedIndex(target.value_or(FindNearest(position(), points)) + pages);
}

void ScrollRectSnap::SnapToSelectedIndex(int index) {
  if (points.empty()) Init();
  dragStartNearest.reset();
  target = std::clamp(index, 0, int(points.size()) - 1);
}

}  // namespace stelmaran
