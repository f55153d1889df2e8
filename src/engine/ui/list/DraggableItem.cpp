/*
 * Picks up a row after a held press, moves it with the pointer and hands it over when let go.
 * OnFrame counts the time and asks the list, and only with its consent is the row lifted and the
 * drag begun. At the end the row first gets its old box back; if its list then returns an orphan,
 * the list under the pointer may take that, else it goes back.
 */
#include "engine/ui/list/DraggableItem.h"

#include "engine/draw/Canvas.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Clock.h"

namespace engine {

void DraggableItem::OnPointerDown(const PointerEvent& event) {
  if (event.button != PointerButton::Left || !owner) return;
  waited = 0;
  pointer = event.pointer;
}

void DraggableItem::OnFrame() {
  if (waited < 0 || (waited += Clock::RealDelta()) < hold) return;
  // Reset before the list is asked, so a refusal isn't followed by a new question each frame.
  waited = -1;
  if (!listener() || !listener()->OnPrepareToDragItem(*this) || !running()) return;
  // Set before BeginDrag, since Takes offers Drag only while this is true.
  carried = true;
  Lift();
  Pointers::BeginDrag(pointer);
}

// Above everything of its canvas, where no list cuts it off, and as large as it was.
void DraggableItem::Lift() {
  boxBefore = object()->box();
  scaleBefore = object()->localScale();
  Vector2 size = object()->size();
  if (auto* canvas = object()->parent()->GetAbove<Canvas>()) object()->SetParent(canvas->object(), true);
  // The new box has other anchors and would shift the row, so its place is noted here and restored
  // after.
  Vector3 at = object()->position();
  object()->SetBox({.pivot = boxBefore.pivot, .sizeDelta = size});
  object()->SetPosition(at);
}

void DraggableItem::OnBeginDrag(const PointerEvent& event) {
  grip = event.world - Vector2(object()->position());
  if (listener()) listener()->OnBeginDragItem(event);
  Pointers::Used().Raise();
}

void DraggableItem::OnDrag(const PointerEvent& event) {
  if (!carried) return;
  object()->SetPosition({event.world - grip, object()->position().z});
  if (listener()) listener()->OnDraggedItem(event);
}

void DraggableItem::OnEndDrag(const PointerEvent& event) {
  if (!carried) return;
  // This also clears carried, so a row that gets disabled while its list takes it in doesn't
  // cancel the drag.
  Land();
  Pointers::Used().Raise();
  if (!listener()) return object()->Destroy();  // its list has gone
  auto orphan = listener()->OnDroppedItem(event);
  if (!orphan) return;
  auto* other = event.hit ? event.hit->GetAbove<DragListener>() : nullptr;
  if (other && other->OnDroppedExternalItem(event, *orphan)) return;
  if (listener()) listener()->TakeBack(*orphan);
}

void DraggableItem::OnCancelDrag(const PointerEvent&) {
  if (!carried) return;
  Land();
  if (listener()) return listener()->OnCancel();
  object()->Destroy();
}

void DraggableItem::CancelSilently() {
  if (carried) Land();
}

// Hidden while it is carried, say with its window, it hears no more of the pointer.
void DraggableItem::OnDisabled() {
  waited = -1;
  // DragList answers with CancelSilently, which restores box and scale, so Land isn't called here.
  if (carried && listener()) listener()->OnCancel();
}

void DraggableItem::Land() {
  carried = false;
  object()->SetLocalScale(scaleBefore);
  object()->SetBox(boxBefore);
}

}  // namespace engine
