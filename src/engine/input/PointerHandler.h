#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Object.h"

namespace engine {

struct PointerEvent {
  int pointer = 0;  // 0 is the mouse, fingers follow
  PointerButton button = PointerButton::Left;
  Vector2 point, delta, pressPoint;  // pixels of the screen
  Vector2 world;                     // the point where the camera of the press, else of the hit, sees it
  Vector2 wheel;                     // steps, up and right
  Ref<Object> hit;                   // what lies on top there; during a drag, below what is dragged
  Ref<Object> dragged;
  bool IsFinger() const { return pointer != 0; }
};

// For components that the pointer can reach. An event goes to the object hit, or to the nearest above it with
// a running component that takes its kind; all such components of that object get it.
class PointerHandler {
 public:
  enum Kind { Hover = 1, Press = 2, Click = 4, Drag = 8, Drop = 16, Wheel = 32, Selection = 64 };
  virtual ~PointerHandler() = default;
  virtual int Takes() const = 0;  // kinds, added up; the answer may change from event to event

  // Everything from the object hit up to the root is under the pointer.
  virtual void OnPointerEnter(const PointerEvent&) {}
  virtual void OnPointerExit(const PointerEvent&) {}
  // Up comes to whoever had the down, wherever the pointer is then.
  virtual void OnPointerDown(const PointerEvent&) {}
  virtual void OnPointerUp(const PointerEvent&) {}
  // Pressed and released here, and nobody else began to drag meanwhile.
  virtual void OnPointerClick(const PointerEvent&) {}
  virtual void OnPrepareDrag(const PointerEvent&) {}  // a press that may become a drag
  // Whether a drag that begins this way is for it; otherwise it goes on to the objects above.
  virtual bool WantsDrag(const PointerEvent&) const { return true; }
  virtual void OnBeginDrag(const PointerEvent&) {}
  virtual void OnDrag(const PointerEvent&) {}
  virtual void OnEndDrag(const PointerEvent&) {}
  virtual void OnCancelDrag(const PointerEvent& event) { OnEndDrag(event); }
  virtual void OnDrop(const PointerEvent&) {}  // something dragged was released here
  virtual void OnWheel(const PointerEvent&) {}
  // A press selects; one elsewhere, or on nothing, takes the selection away.
  virtual void OnSelect() {}
  virtual void OnDeselect() {}
};

}  // namespace engine
