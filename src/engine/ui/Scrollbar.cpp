/*
 * Turns a scroll position and the part in view into the knob's anchors, and a pointer on the track
 * back into a position. Both ways rest on one rule: the knob starts at position × (1 − visible
 * part). Only the pointer's way raises changed, so code can call Set without an echo.
 */
#include "engine/ui/Scrollbar.h"

namespace engine {

void Scrollbar::Set(float value, float visiblePart) {
  at = std::clamp(value, 0.f, 1.f);
  Vector2 track = knob->parent()->size();
  auto [thickness, length] = std::minmax(track.x, track.y);
  float least = length > 0 ? std::min(0.5f, 2 * thickness / length) : 0;  // long lists keep a knob to hold
  // A track of 20 by 400 gives a least part of 0.1, so 0.02 still shows as a tenth.
  visible = std::clamp(visiblePart, least, 1.f);
  Box box = knob->box();
  (vertical ? box.anchorMin.y : box.anchorMin.x) = at * (1 - visible);
  (vertical ? box.anchorMax.y : box.anchorMax.x) = at * (1 - visible) + visible;
  if (box != knob->box()) knob->SetBox(box);
}

void Scrollbar::Show(bool show) {
  if (show == object()->activeSelf()) return;
  object()->SetActive(show);
  shown.Raise(show);
}

float Scrollbar::PointAlong(const PointerEvent& event) const {
  Object* track = knob->parent();
  Rect box = track->localBox();
  Vector2 point = track->ToLocal(event.world) - box.Min();
  return vertical ? point.y / box.height : point.x / box.width;
}

// On the knob it is held where it was gripped; beside it, the knob's middle comes there.
void Scrollbar::OnPointerDown(const PointerEvent& event) {
  Selectable::OnPointerDown(event);
  grip = PointAlong(event) - at * (1 - visible);
  if (grip >= 0 && grip <= visible) return;
  grip = visible / 2;
  OnDrag(event);
}

void Scrollbar::OnDrag(const PointerEvent& event) {
  // A knob as long as its track has nowhere to go, and the division below would be by zero.
  if (event.button != PointerButton::Left || !usable() || visible >= 1) return;
  Set((PointAlong(event) - grip) / (1 - visible), visible);
  changed.Raise(at);
}

}  // namespace engine
