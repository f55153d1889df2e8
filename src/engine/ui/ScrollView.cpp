/*
 * Scrolls content inside a view by drag, wheel and glide, and keeps the bars in step. Offsets
 * count from the upper left corner, x to the right and y downwards, while `velocity` is that of
 * the content itself, so signs flip between the two. Pointer events set the offset at once;
 * OnLateFrame measures the speed while the content is held and lets it glide or spring back
 * afterwards. These moves all go through SetOffset, which tells the listeners, and Arrange passes
 * position and share to the bars.
 */
#include "engine/ui/ScrollView.h"

#include "engine/input/Pointers.h"
#include "engine/motion/Clock.h"

namespace engine {

namespace {

// Beyond an end the content follows ever less, and never further than the view is long.
float GiveWay(float beyond, float length) {
  if (length <= 0) return 0;
  // 100 beyond the end of a view 200 long: 100 * 0.55 / 200 + 1 = 1.275, and (1 - 1 / 1.275) * 200
  // is about 43.
  float followed = (1 - 1 / (std::abs(beyond) * 0.55f / length + 1)) * length;
  return std::copysign(followed, beyond);
}

struct Course {
  float range;
  bool elastic, inertia;
};

// One step of the content on its own, along one axis.
void Glide(float& offset, float& speed, Course course, float seconds) {
  auto [range, elastic, inertia] = course;
  float beyond = offset - std::clamp(offset, 0.f, range);
  if (elastic && beyond != 0) {
    // A spring without swing, home in about a fifth of a second.
    constexpr float stiffness = 20;
    // The exact solution of a critically damped spring, so long frames don't make it overshoot as
    // adding up small forces would. From 50 beyond at rest, 0.05 seconds give pull 50 and fade
    // 0.37, which leaves about 37.
    float pull = (speed + stiffness * beyond) * seconds, fade = std::exp(-stiffness * seconds);
    float left = (beyond + pull) * fade;
    speed = (speed - stiffness * pull) * fade;
    // The fade alone would creep towards the end for long.
    if (std::abs(left) < 0.1f) left = speed = 0;
    offset += left - beyond;
    return;
  }
  // Keeps 13.5 percent after one second, however many frames that took: 1000 falls to 135.
  speed = inertia ? speed * std::pow(0.135f, seconds) : 0;
  if (std::abs(speed) < 1) speed = 0;
  offset += speed * seconds;
  // Elastic content may run past the end here; the spring takes over in the next step.
  if (elastic || offset == std::clamp(offset, 0.f, range)) return;
  offset = std::clamp(offset, 0.f, range);
  speed = 0;
}

}  // namespace

void ScrollView::OnEnabled() {
  Arranger::OnEnabled();
  if (bar) bar->changed.Add(this, &ScrollView::OnBar);
  if (horizontalBar) horizontalBar->changed.Add(this, &ScrollView::OnHorizontalBar);
}
void ScrollView::OnDisabled() {
  Arranger::OnDisabled();
  if (bar) bar->changed.RemoveAll(this);
  if (horizontalBar) horizontalBar->changed.RemoveAll(this);
  // Drag events that still arrive after this are ignored until a new drag begins.
  held = false;
  velocity = {};
}

// Counts scale and position but no rotation, and compares with the view's box only if the
// content's parent shares the view's space.
Rect ScrollView::ContentBox() const {
  Rect box = content->localBox();
  Vector2 scale = content->localScale(), at = content->localPosition();
  return {at.x + box.x * scale.x, at.y + box.y * scale.y, box.width * scale.x, box.height * scale.y};
}

Vector2 ScrollView::offset() const {
  Rect inner = ContentBox(), outer = view()->localBox();
  // Content whose top stands 30 above the view's top is scrolled down by 30.
  return {outer.x - inner.x, inner.Top() - outer.Top()};
}
Vector2 ScrollView::range() const {
  Vector2 more = ContentBox().Size() - view()->size();
  return {std::max(0.f, more.x), std::max(0.f, more.y)};
}
void ScrollView::SetOffset(Vector2 wanted) {
  Vector2 change = wanted - offset();
  if (!horizontal) change.x = 0;
  if (!vertical) change.y = 0;
  // OnLateFrame comes here every frame, so content at rest must not raise the event.
  if (change == Vector2()) return;
  content->SetLocalPosition(content->localPosition() + Vector3(-change.x, change.y));
  OnMoved();
  scrolled.Raise();
}

Vector2 ScrollView::normalizedPosition() const {
  Vector2 at = offset(), most = range();
  // Upright, 1 is the top and 0 the bottom; content that fits counts as being at the top left.
  return {most.x > 0 ? at.x / most.x : 0, most.y > 0 ? 1 - at.y / most.y : 1};
}
void ScrollView::SetNormalizedPosition(Vector2 position) {
  // Otherwise an old glide would carry the content away from the new place.
  velocity = {};
  SetOffset({position.x * range().x, (1 - position.y) * range().y});
}

// A press that stops a glide means nothing else, unless it was slow enough to aim.
void ScrollView::OnPrepareDrag(const PointerEvent& event) {
  constexpr float slow = 30;
  // Has to be read before the next line clears the velocity.
  bool glided = !held && velocity.Length() > slow;
  velocity = {};
  if (glided) Pointers::BeginDrag(event.pointer);
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  held = true;
  grip = view()->ToLocal(event.world);
  // Every drag event counts from this offset and the grip, not from the last event, so what gives
  // way beyond an end doesn't add up, and the content follows the pointer back.
  offsetAtGrip = offsetBefore = offset();
  dragBegan.Raise();
}

void ScrollView::OnDrag(const PointerEvent& event) {
  if (!held) return;
  Vector2 moved = view()->ToLocal(event.world) - grip, most = range(), size = view()->size();
  Vector2 wanted = offsetAtGrip + Vector2(-moved.x, moved.y);
  Vector2 within = {std::clamp(wanted.x, 0.f, most.x), std::clamp(wanted.y, 0.f, most.y)};
  Vector2 beyond = wanted - within;
  if (elastic) within += Vector2(GiveWay(beyond.x, size.x), GiveWay(beyond.y, size.y));
  // Listeners may end this view, so it is asked again before each further call.
  Ref<ScrollView> self = this;
  SetOffset(within);
  if (self) dragged.Raise();
  if (self) onDrag();
}

void ScrollView::OnEndDrag(const PointerEvent&) {
  if (!held) return;
  held = false;
  Ref<ScrollView> self = this;
  dragEnded.Raise();
  if (self) onDragEnd();
}

void ScrollView::OnWheel(const PointerEvent& event) {
  velocity = {};
  Vector2 steps = event.wheel, most = range();
  // Where only sideways scrolling is allowed, an ordinary wheel serves for it: a step of -1 moves
  // the offset forward by wheelStep.
  if (!vertical && steps.x == 0) steps.x = -steps.y;
  Vector2 wanted = offset() + Vector2(steps.x, -steps.y) * wheelStep;
  SetOffset({std::clamp(wanted.x, 0.f, most.x), std::clamp(wanted.y, 0.f, most.y)});
}

void ScrollView::OnLateFrame() {
  float seconds = Clock::RealDelta();
  if (!content || seconds <= 0) return;
  Vector2 now = offset();
  Vector2 speed = {-velocity.x, velocity.y};  // of the offset
  if (held) {
    // Blends in the newest speed by a tenth of a second: a frame of 0.02 counts for a fifth. A
    // pointer that rests before it lets go thus loses its swing.
    speed = Lerp(speed, (now - offsetBefore) / seconds, std::min(1.f, seconds * 10));
  } else {
    Vector2 most = range();
    if (horizontal) Glide(now.x, speed.x, {most.x, elastic, inertia}, seconds);
    if (vertical) Glide(now.y, speed.y, {most.y, elastic, inertia}, seconds);
    SetOffset(now);
  }
  velocity = {-speed.x, speed.y};
  offsetBefore = now;
}

void ScrollView::Arrange(Axis axis) {
  if (!content) return;
  Scrollbar* shown = axis == Axis::Width ? horizontalBar.get() : bar.get();
  if (!shown) return;
  float whole = Along(ContentBox().Size(), axis), part = Along(view()->size(), axis);
  // Half a unit of tolerance, so rounding doesn't bring up a bar.
  bool needed = whole > part + 0.5f;
  shown->Set(Along(normalizedPosition(), axis), whole > 0 ? part / whole : 1);
  // Only the upright bar takes room from the viewport, which gets it back while the bar isn't
  // needed.
  if (shown == bar) UseRoomOfBar(needed ? 0 : bar->room);
  shown->Show(needed);
}

void ScrollView::UseRoomOfBar(float room) {
  if (!viewport || room == roomUsed) return;
  // Only the change since the last call is applied, so repeated calls don't add up.
  float more = room - std::exchange(roomUsed, room);
  Box box = viewport->box();
  box.sizeDelta.x += more;
  // Growing happens around the pivot. With pivot 0.5 and 20 more, moving by 10 keeps the left side
  // where it was.
  box.anchoredPosition.x += more * box.pivot.x;
  viewport->SetBox(box);
}

}  // namespace engine
