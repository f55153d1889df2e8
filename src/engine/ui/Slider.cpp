/*
 * Keeps a value within its range, places fill and knob by it, and lets the pointer choose it.
 * Follow turns a point on the track into a value and LetGo reports the choice as made. A mouse
 * does so at press and release, a finger at a click or the end of a drag.
 */
#include "engine/ui/Slider.h"

#include "engine/input/Pointers.h"

namespace engine {

void Slider::OnEnabled() {
  Selectable::OnEnabled();
  SetSilently(at);
}

void Slider::Set(float value) {
  float before = at;
  SetSilently(value);
  if (at == before) return;
  // A listener may destroy this slider; the reference tells whether the handler can still be
  // reached.
  Ref<Slider> self = this;
  changed.Raise(at);
  if (self) change(at);
}

void Slider::SetSilently(float value) {
  // With max below min the upper bound becomes min, as clamp needs ordered bounds; the value is
  // then min.
  at = std::clamp(whole ? std::round(value) : value, min, std::max(min, max));
  auto place = [this](const Ref<Object>& object, float from) {
    if (!object) return;
    Box box = object->box();
    (vertical ? box.anchorMin.y : box.anchorMin.x) = from;
    (vertical ? box.anchorMax.y : box.anchorMax.x) = part();
    object->SetBox(box);
  };
  place(filled, 0);
  place(knob, part());
}

void Slider::Follow(const PointerEvent& event) {
  if (event.button != PointerButton::Left || !usable()) return;
  Object* track = knob ? knob->parent() : filled ? filled->parent() : object();
  Rect box = track->localBox();
  Vector2 point = track->ToLocal(event.world) - box.Min();
  float along = vertical ? point.y / box.height : point.x / box.width;
  // From 10 to 20, a quarter of the way gives 12.5, which becomes 13 with whole numbers.
  Set(Lerp(min, max, std::clamp(along, 0.f, 1.f)));
}

void Slider::LetGo(const PointerEvent& event) {
  if (event.button != PointerButton::Left || !usable()) return;
  Ref<Slider> self = this;
  released.Raise();
  if (self) release(at);
}

void Slider::OnPointerDown(const PointerEvent& event) {
  Selectable::OnPointerDown(event);
  if (!event.IsFinger()) Follow(event);
}
void Slider::OnPointerUp(const PointerEvent& event) {
  Selectable::OnPointerUp(event);
  if (!event.IsFinger()) LetGo(event);
}

void Slider::OnPointerClick(const PointerEvent& event) {
  if (!event.IsFinger()) return;
  Follow(event);
  LetGo(event);
}

bool Slider::WantsDrag(const PointerEvent& event) const {
  // On a horizontal slider a finger that moved by (3, 8) is refused, one that moved by (8, 3) is
  // taken.
  return !event.IsFinger() || (std::abs(event.delta.y) > std::abs(event.delta.x)) == vertical;
}
void Slider::OnEndDrag(const PointerEvent& event) {
  if (event.IsFinger()) LetGo(event);
}

}  // namespace engine
