#pragma once
#include "engine/input/PointerHandler.h"

namespace engine {

class DraggableItem;

// A row on its way from one list to another, which shows it with views of its own.
struct OrphanedItem {
  explicit OrphanedItem(float size) : size(size) {}
  virtual ~OrphanedItem() = default;
  float size;
};

// A list whose rows can be picked up. It is told in this order: prepare, begin, dragged, and dropped or
// cancelled.
class DragListener {
 public:
  virtual ~DragListener() = default;
  virtual bool OnPrepareToDragItem(DraggableItem& item) = 0;  // false: it stays where it is
  virtual void OnBeginDragItem(const PointerEvent& event) = 0;
  virtual void OnDraggedItem(const PointerEvent& event) = 0;
  virtual std::unique_ptr<OrphanedItem> OnDroppedItem(const PointerEvent& event) = 0;  // none: it has landed
  virtual void OnCancel() = 0;
  // One that left another list was dropped here. False: it goes back.
  virtual bool OnDroppedExternalItem(const PointerEvent& event, const OrphanedItem& item) = 0;
  virtual void TakeBack(const OrphanedItem& item) = 0;
};

// On the root of a row that the player can carry: a press held for a moment picks it up.
class DraggableItem : public Component, public PointerHandler {
 public:
  float hold = 0.25f;  // seconds
  void SetListener(Component* list) { owner = list; }
  void CancelSilently();

  int Takes() const override { return Press | (carried ? Drag : 0); }
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent&) override { waited = -1; }
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnCancelDrag(const PointerEvent& event) override;

 protected:
  void OnFrame() override;
  void OnDisabled() override;

 private:
  DragListener* listener() const { return dynamic_cast<DragListener*>(owner.get()); }
  void Lift();
  void Land();
  Ref<Component> owner;
  bool carried = false;
  int pointer = 0;
  float waited = -1;  // below 0: not pressed
  Box boxBefore;
  Vector3 scaleBefore;
  Vector2 grip;
  COMPONENT(DraggableItem, Component, hold)
};

}  // namespace engine
