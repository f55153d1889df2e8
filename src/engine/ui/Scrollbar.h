#pragma once
#include "engine/ui/Selectable.h"

namespace engine {

// Shows which part of something long is in view, and moves it. 0 is the left or lower end, 1 the other.
class Scrollbar : public Selectable {
 public:
  Event<float> changed;  // by the player
  Event<bool> shown;     // it comes when there is something to scroll, and goes when there isn't
  bool vertical = true;
  Ref<Object> knob;
  float room = 0;  // how much wider the view on its left gets while it is gone

  float value() const { return at; }
  float part() const { return visible; }
  void Set(float value, float visiblePart);
  void Show(bool show);

  int Takes() const override { return Selectable::Takes() | Drag; }
  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;

 private:
  float PointAlong(const PointerEvent& event) const;
  float at = 1, visible = 1, grip = 0;  // where on the knob the player holds it
  COMPONENT(Scrollbar, Selectable, vertical, knob, room)
};

}  // namespace engine
