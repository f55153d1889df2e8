#pragma once
#include "engine/ui/Selectable.h"

namespace engine {

// A value on a line, chosen by pressing or dragging along it. A finger may be on its way to scroll the list
// around it: its press counts when it lifts, and it drags only along the line.
class Slider : public Selectable {
 public:
  Event<float> changed;
  Event<> released;
  Handler change, release;  // get the value
  float min = 0, max = 1;
  bool whole = false;  // whole numbers only
  bool vertical = false;
  Ref<Object> filled;  // from the start to the value
  Ref<Object> knob;    // its anchors follow the value

  float value() const { return at; }
  float part() const { return max > min ? (at - min) / (max - min) : 0; }  // 0 to 1
  void Set(float value);
  void SetSilently(float value);  // nobody hears of it

  int Takes() const override { return Selectable::Takes() | Click | Drag; }
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;
  bool WantsDrag(const PointerEvent& event) const override;
  void OnDrag(const PointerEvent& event) override { Follow(event); }
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  void OnEnabled() override;
  virtual void LetGo(const PointerEvent& event);  // by a pointer that has used it

 private:
  void Follow(const PointerEvent& event);
  float at = 0;
  COMPONENT(Slider, Selectable, (at, "value"), min, max, whole, vertical, change, release,
            (filled, "filled?"), (knob, "knob?"))
};

}  // namespace engine
