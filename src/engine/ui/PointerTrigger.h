#pragma once
#include "engine/input/PointerHandler.h"

namespace engine {

// The pointer's events for objects that have no component of their own for them. A layout names handlers,
// which get the object (or the steps of the wheel); code listens. What nobody wants goes on to the objects
// above.
class PointerTrigger : public Component, public PointerHandler {
 public:
  using Listeners = Event<const PointerEvent&>;
  Listeners enter, exit, down, up, click, beginDrag, drag, endDrag, drop, wheel, select, deselect;
  Handler onEnter, onExit, onDown, onUp, onClick, onBeginDrag, onDrag, onEndDrag, onDrop, onWheel, onSelect,
      onDeselect;

  int Takes() const override;
  void OnPointerEnter(const PointerEvent& event) override { Raise(enter, onEnter, event); }
  void OnPointerExit(const PointerEvent& event) override { Raise(exit, onExit, event); }
  void OnPointerDown(const PointerEvent& event) override { Raise(down, onDown, event); }
  void OnPointerUp(const PointerEvent& event) override { Raise(up, onUp, event); }
  void OnPointerClick(const PointerEvent& event) override { Raise(click, onClick, event); }
  void OnBeginDrag(const PointerEvent& event) override { Raise(beginDrag, onBeginDrag, event); }
  void OnDrag(const PointerEvent& event) override { Raise(drag, onDrag, event); }
  void OnEndDrag(const PointerEvent& event) override { Raise(endDrag, onEndDrag, event); }
  void OnDrop(const PointerEvent& event) override { Raise(drop, onDrop, event); }
  void OnWheel(const PointerEvent& event) override { Raise(wheel, onWheel, event, event.wheel.y); }
  void OnSelect() override { Raise(select, onSelect, {}); }
  void OnDeselect() override { Raise(deselect, onDeselect, {}); }

 private:
  void Raise(const Listeners& listeners, const Handler& handler, const PointerEvent& event);
  void Raise(const Listeners& listeners, const Handler& handler, const PointerEvent& event,
             const Argument& argument);
  COMPONENT(PointerTrigger, Component, (onEnter, "enter"), (onExit, "exit"), (onDown, "down"), (onUp, "up"),
            (onClick, "click"), (onBeginDrag, "beginDrag"), (onDrag, "drag"), (onEndDrag, "endDrag"),
            (onDrop, "drop"), (onWheel, "wheel"), (onSelect, "select"), (onDeselect, "deselect"))
};

}  // namespace engine
