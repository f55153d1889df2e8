/*
 * Turns what the mouse and fingers do into calls on the handlers of scene objects. Handle stores
 * the new point, finds what lies there and tells who is entered or left; only then does it press,
 * drag, release or turn the wheel, so these steps work with a fresh hit. What a button began stays
 * in its Press until the release, so that up, click and the end of a drag reach whoever had the
 * start. Handlers may call back in here, so state is written before they are told.
 */
#include "engine/input/Pointers.h"

#include <optional>

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Lifecycle.h"
#include "engine/system/Screen.h"

namespace engine {

namespace {

// What began with a button that is still down.
struct Press {
  bool held = false, dragging = false;
  Vector2 point;
  // The search for a dragger starts at hit. Pressed is owed an up and clickable perhaps a click; a
  // drag can empty both.
  Ref<Object> hit, pressed, clickable, dragger;
  Ref<Camera> camera;
};

struct Pointer {
  int id = 0;
  Vector2 point;
  Ref<Object> hit, below;            // on top there, and the same without what it drags
  Ref<Object> target;                // what a press there is for
  Ref<Camera> camera;                // that sees it there
  std::vector<Ref<Object>> entered;  // from the root to what was hit
  Press presses[3];
};

// Held by unique_ptr, so that a Pointer& in use stays valid when a handler adds another and the
// vector grows.
std::vector<std::unique_ptr<Pointer>> pointers;
Ref<Object> selected;
std::optional<int64_t> postponedIn;  // that frame

Pointer& PointerOf(int id) {
  for (auto& pointer : pointers)
    if (pointer->id == id) return *pointer;
  pointers.push_back(std::make_unique<Pointer>());
  pointers.back()->id = id;
  return *pointers.back();
}

std::vector<PointerHandler*> HandlersOn(const Object* object, int kind) {
  std::vector<PointerHandler*> handlers;
  if (!object) return handlers;
  for (Component* component : object->components())
    if (auto* handler = component->running() ? dynamic_cast<PointerHandler*>(component) : nullptr)
      if (handler->Takes() & kind) handlers.push_back(handler);
  return handlers;
}

// Nothing in a group that isn't interactable reacts, though it still covers what lies behind.
Object* OutsideIdleGroups(Object* hit) {
  // Goes on to the root after a find, so the outermost idle group counts. The answer is its
  // parent, null if that group is the root.
  for (Object* around = hit; around; around = around->parent())
    if (auto* group = around->Get<GroupAlpha>(); group && group->enabled() && !group->interactable)
      hit = around->parent();
  return hit;
}

Object* Nearest(Object* from, int kind) {
  from = OutsideIdleGroups(from);
  while (from && HandlersOn(from, kind).empty()) from = from->parent();
  return from;
}

// The handlers are listed before the first call, so one added meanwhile is not told. Args are
// deduced from the method alone: type_identity_t keeps the event out, whose plain type would clash
// with the const reference.
template <class... Args>
void Tell(const Ref<Object>& object, int kind, void (PointerHandler::*call)(Args...),
          std::type_identity_t<Args>... args) {
  std::vector<std::pair<PointerHandler*, Ref<Component>>> handlers;  // one may end another
  for (auto* handler : HandlersOn(object.get(), kind))
    handlers.emplace_back(handler, dynamic_cast<Component*>(handler));
  for (auto& [handler, component] : handlers)
    if (component) Lifecycle::Guard([&] { (handler->*call)(args...); });
}

// Reads the press as it stands, so it must be called before the press is cleared, or the press
// point and the dragged object are lost.
PointerEvent EventOf(const Pointer& pointer, PointerButton button = PointerButton::Left) {
  const Press& press = pointer.presses[int(button)];
  PointerEvent event{.pointer = pointer.id, .button = button, .point = pointer.point};
  event.pressPoint = press.point;
  // The camera of the press stays in charge while the button is down, so the world points of one
  // drag remain comparable above other cameras' objects.
  const Ref<Camera>& camera = press.held ? press.camera : pointer.camera;
  if (camera) event.world = camera->ScreenToWorld(pointer.point);
  event.hit = press.dragging ? pointer.below : pointer.hit;
  if (press.dragging) event.dragged = press.dragger;
  return event;
}

Rect BoxOnScreen(const Object* control, const Camera* camera) {
  return control && control->hasBox() && camera ? camera->toPixels().Bounds(control->worldBox()) : everywhere;
}

// To a finger, whatever takes clicks is as large as its tip. The control that it meets comes first, unless
// the small one lies on it and leaves it enough room.
Object* UnderFinger(Vector2 point, Object* hit, const Camera* camera) {
  // At a stage scale of 1.5 the tip is 60 pixels; a control met whose longer side is under 120 is
  // small itself and keeps the hit.
  const float tip = Pointers::fingertip * Screen::StageScale();
  Object* met = Nearest(hit, PointerHandler::Click);
  if (Rect box = BoxOnScreen(met, camera); std::max(box.width, box.height) < 2 * tip) return hit;

  Object* meant = hit;
  float nearest = tip;
  for (int look = 0; look < 16; ++look) {
    // Eight directions, 45 degrees apart, first at a fifth of the tip, then at two fifths: 8 and
    // 16 pixels for a tip of 40.
    const float angle = float(look) * std::numbers::pi_v<float> / 4, far = tip * (look < 8 ? 0.2f : 0.4f);
    auto there = Camera::HitsAt(point + Vector2(std::cos(angle), std::sin(angle)) * far);
    // What was hit must lie at the spot too, else the finger would reach past its edge to things
    // beside it.
    if (there.empty() || (hit && std::ranges::count(there, hit, &Camera::Hit::object) == 0)) continue;
    Object* control = Nearest(there[0].object.get(), PointerHandler::Click);
    Rect box = BoxOnScreen(control, there[0].camera.get());
    Vector2 off = point - box.Center();
    float x = std::abs(off.x), y = std::abs(off.y);
    // How far the point is outside the box, negative inside. With a tip of 40, a point 15 right of
    // the center of a 20 by 20 box has a gap of 5, and 15 is within half the tip, so it reaches.
    float gap = std::max(x - box.width / 2, y - box.height / 2);
    bool reaches = x <= std::max(box.width, tip) / 2 && y <= std::max(box.height, tip) / 2;
    if (control && control != met && reaches && gap > 0 && gap < nearest) nearest = gap, meant = control;
  }
  return meant;
}

void FindHit(Pointer& pointer) {
  const Press& press = pointer.presses[0];
  pointer.hit = pointer.below = nullptr;
  pointer.camera = nullptr;
  // Without a drag nothing is skipped and below equals hit. With one, the loop goes on to what
  // lies behind the dragged object, where it would drop.
  for (auto& [object, camera] : Camera::HitsAt(pointer.point)) {
    if (!pointer.hit) {
      pointer.hit = object;
      pointer.camera = camera;
    }
    if (press.dragging && press.dragger && object->IsBelow(press.dragger.get())) continue;
    pointer.below = object;
    break;
  }
  pointer.target = pointer.hit;
  if (pointer.id != 0 && !press.dragging)
    pointer.target = UnderFinger(pointer.point, pointer.hit.get(), pointer.camera.get());
}

void Enter(Pointer& pointer, Object* hit) {
  std::vector<Ref<Object>> now;
  for (Object* object = OutsideIdleGroups(hit); object; object = object->parent())
    now.insert(now.begin(), object);
  if (now == pointer.entered) return;
  // Stored before anybody is told, so that a call back into here compares with the new path. From
  // root/a/b to root/a/c, b gets the exit and c the enter; root and a hear nothing.
  auto before = std::exchange(pointer.entered, now);
  PointerEvent event = EventOf(pointer);
  for (size_t i = before.size(); i-- > 0;)
    if (before[i] && std::find(now.begin(), now.end(), before[i]) == now.end())
      Tell(before[i], PointerHandler::Hover, &PointerHandler::OnPointerExit, event);
  for (size_t i = now.size(); i-- > 0;)
    if (std::find(before.begin(), before.end(), now[i]) == before.end())
      Tell(now[i], PointerHandler::Hover, &PointerHandler::OnPointerEnter, event);
}

void PressDown(Pointer& pointer, PointerButton button) {
  Press& press = pointer.presses[int(button)] = {.held = true, .point = pointer.point};
  press.hit = pointer.hit;
  press.camera = pointer.camera;
  Ref<Object> pressed = Nearest(pointer.target.get(), PointerHandler::Press);
  press.clickable = Nearest(pointer.target.get(), PointerHandler::Click);
  Pointers::Select(Nearest(pointer.target.get(), PointerHandler::Selection));
  PointerEvent event = EventOf(pointer, button);
  if (button == PointerButton::Left)
    Tell(Nearest(press.hit.get(), PointerHandler::Drag), PointerHandler::Drag, &PointerHandler::OnPrepareDrag,
         event);
  // OnPrepareDrag may have called BeginDrag. Then no down is sent, and as pressed was not stored
  // before, StartDrag sent no up without a down.
  if (press.dragging) return;
  press.pressed = pressed;
  Tell(pressed, PointerHandler::Press, &PointerHandler::OnPointerDown, event);
}

void StartDrag(Pointer& pointer, Press& press) {
  PointerEvent event = EventOf(pointer);
  event.delta = pointer.point - press.point;
  Object* dragger = Nearest(press.hit.get(), PointerHandler::Drag);
  // One refusal among an object's handlers passes the drag on upward. If nobody is left, the press
  // can still click, and Move asks again at its next step.
  while (dragger && !std::ranges::all_of(HandlersOn(dragger, PointerHandler::Drag),
                                         [&](auto* handler) { return handler->WantsDrag(event); }))
    dragger = Nearest(dragger->parent(), PointerHandler::Drag);
  if (!dragger) return;
  press.dragger = dragger;
  press.dragging = true;
  // Somebody else's drag, say of the list around a button, ends the press.
  if (press.dragger != press.pressed)
    Tell(std::exchange(press.pressed, nullptr), PointerHandler::Press, &PointerHandler::OnPointerUp,
         EventOf(pointer));
  press.clickable = nullptr;
  event = EventOf(pointer);
  event.delta = pointer.point - press.point;
  Tell(press.dragger, PointerHandler::Drag, &PointerHandler::OnBeginDrag, event);
}

void Move(Pointer& pointer, Vector2 delta) {
  Press& press = pointer.presses[0];
  if (!press.held || delta == Vector2()) return;
  // At scale 1, two moves of 4 pixels begin the drag at 8: OnBeginDrag gets all 8 as delta, then
  // OnDrag the last 4 in the same call.
  float threshold = 6 * Screen::StageScale();
  if (!press.dragging && Vector2::Distance(pointer.point, press.point) >= threshold)
    StartDrag(pointer, press);
  if (!press.dragging) return;
  PointerEvent event = EventOf(pointer);
  event.delta = delta;
  Tell(press.dragger, PointerHandler::Drag, &PointerHandler::OnDrag, event);
}

void Release(Pointer& pointer, PointerButton button) {
  // A copy, because the pointer's own press is cleared before anyone is told; a handler that
  // cancels drags then finds nothing to end twice.
  Press press = pointer.presses[int(button)];
  if (!press.held) return;
  PointerEvent event = EventOf(pointer, button);
  pointer.presses[int(button)] = {};
  Tell(press.pressed, PointerHandler::Press, &PointerHandler::OnPointerUp, event);
  // Looked up after OnPointerUp, so a control that stopped taking clicks in that call gets none.
  if (press.clickable && Nearest(pointer.target.get(), PointerHandler::Click) == press.clickable.get())
    Tell(press.clickable, PointerHandler::Click, &PointerHandler::OnPointerClick, event);
  if (!press.dragging) return;
  Tell(Nearest(pointer.below.get(), PointerHandler::Drop), PointerHandler::Drop, &PointerHandler::OnDrop,
       event);
  Tell(press.dragger, PointerHandler::Drag, &PointerHandler::OnEndDrag, event);
}

}  // namespace

void Pointers::Handle(const PointerAction& action) {
  Pointer& pointer = PointerOf(action.pointer);
  Vector2 delta = action.point - std::exchange(pointer.point, action.point);
  FindHit(pointer);
  Enter(pointer, pointer.target.get());
  switch (action.kind) {
    case PointerAction::Move:
      Move(pointer, delta);
      break;
    case PointerAction::Press:
      PressDown(pointer, action.button);
      break;
    case PointerAction::Wheel: {
      PointerEvent event = EventOf(pointer);
      event.wheel = action.wheel;
      Tell(Nearest(pointer.hit.get(), PointerHandler::Wheel), PointerHandler::Wheel, &PointerHandler::OnWheel,
           event);
      break;
    }
    case PointerAction::Release:
      // The way to the point of release counts too, and may even begin the drag that then ends at
      // once.
      Move(pointer, delta);
      Release(pointer, action.button);
      // A finger leaves everything before it is erased, since the exit events still read it; the
      // mouse stays.
      if (pointer.id != 0)
        Enter(pointer, nullptr), std::erase_if(pointers, [&](auto& p) { return p.get() == &pointer; });
  }
}

void Pointers::Refresh() {
  // By index, because a handler may add a pointer and so move the vector's storage.
  for (size_t i = 0; i < pointers.size(); ++i) {
    FindHit(*pointers[i]);
    Enter(*pointers[i], pointers[i]->target.get());
  }
}

void Pointers::PostponePresses() { postponedIn = Clock::Frame(); }
// Handle does not ask this; whoever passes presses on to it has to.
bool Pointers::ArePressesPostponed() { return postponedIn == Clock::Frame(); }

Event<>& Pointers::Used() {
  static Event<> used;
  return used;
}

Object* Pointers::Selected() { return selected.get(); }
void Pointers::Select(Object* object) {
  if (selected == object) return;
  Ref<Object> before = std::exchange(selected, object);
  Tell(before, PointerHandler::Selection, &PointerHandler::OnDeselect);
  // OnDeselect may have selected something else, which was then told already.
  if (selected == object) Tell(selected, PointerHandler::Selection, &PointerHandler::OnSelect);
}

void Pointers::BeginDrag(int id) {
  Pointer& pointer = PointerOf(id);
  if (pointer.presses[0].held && !pointer.presses[0].dragging) StartDrag(pointer, pointer.presses[0]);
}

void Pointers::CancelDrags() {
  for (size_t i = 0; i < pointers.size(); ++i) {
    Press press = pointers[i]->presses[0];
    if (!press.dragging) continue;
    // Taken while the drag still stands. The press is cleared next, so the later release finds
    // nothing held and sends no drop, end or click.
    PointerEvent event = EventOf(*pointers[i]);
    pointers[i]->presses[0] = {};
    Tell(press.pressed, PointerHandler::Press, &PointerHandler::OnPointerUp, event);
    Tell(press.dragger, PointerHandler::Drag, &PointerHandler::OnCancelDrag, event);
  }
}

// Nobody is told: no exit, up or deselect follows from this.
void Pointers::Reset() {
  pointers.clear();
  postponedIn.reset();
  selected = nullptr;
}

}  // namespace engine
