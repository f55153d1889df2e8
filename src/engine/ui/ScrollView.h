#pragma once
#include "engine/input/PointerHandler.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Scrollbar.h"

namespace engine {

// Moves its content behind a viewport: by drag, wheel, bar or code.
class ScrollView : public Arranger, public PointerHandler {
 public:
  Ref<Object> viewport;  // else this object
  Ref<Object> content;   // a child of the viewport
  Ref<Scrollbar> bar, horizontalBar;
  bool horizontal = false, vertical = true;
  bool elastic = true;  // gives way beyond its ends and springs back; otherwise it stops there
  bool inertia = true;  // goes on after a drag
  float wheelStep = 40;
  Vector2 velocity;  // of the content, in units per second

  Event<> scrolled, dragBegan, dragged, dragEnded;
  Handler onDrag, onDragEnd;

  Object* view() const { return viewport ? viewport.get() : object(); }
  // How far the view has gone, from the left and from the top.
  Vector2 offset() const;
  void SetOffset(Vector2 offset);
  Vector2 range() const;  // the largest offset
  // From 0 to 1, as bars count: from the left, and from the bottom.
  Vector2 normalizedPosition() const;
  void SetNormalizedPosition(Vector2 position);

  void Arrange(Axis axis) override;
  int Takes() const override { return Drag | Wheel; }
  void OnPrepareDrag(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;
  virtual void OnMoved() {}
  bool isDragged() const { return held; }

 private:
  void OnBar(float) { SetNormalizedPosition({normalizedPosition().x, bar->value()}); }
  void OnHorizontalBar(float) { SetNormalizedPosition({horizontalBar->value(), normalizedPosition().y}); }
  Rect ContentBox() const;  // in the viewport's space
  void UseRoomOfBar(float room);

  bool held = false;
  float roomUsed = 0;
  Vector2 grip, offsetAtGrip, offsetBefore;
  COMPONENT(ScrollView, Arranger, (viewport, "viewport?"), content, (bar, "bar?"),
            (horizontalBar, "horizontalBar?"), horizontal, vertical, elastic, inertia, wheelStep,
            (onDrag, "drag"), (onDragEnd, "dragEnd"))
};

}  // namespace engine
