/*
 * Each Surround changes the surroundings handed down to what lies below: its place in the order,
 * alpha, clip or shape.
 */
#include "engine/draw/Canvas.h"

#include "engine/draw/DrawOrder.h"

namespace engine {

void Canvas::Surround(DrawOrder& order, Surroundings& around) {
  if (!around.canvas || overrideSorting) around.canvas = order.Place(sortingLayer, sortingOrder);
}

void SortingGroup::Surround(DrawOrder& order, Surroundings& around) {
  around.group = order.BeginGroup(order.Place(sortingLayer, sortingOrder), around);
}

void GroupAlpha::Surround(DrawOrder&, Surroundings& around) {
  // Nested groups multiply: 0.5 within 0.5 leaves 0.25. Below a group that lets the pointer
  // through, no other can catch it again.
  around.alpha *= std::clamp(alpha, 0.f, 1.f);
  around.catchesPointer &= blocksInput;
}

void ClipBox::Surround(DrawOrder&, Surroundings& around) {
  around.clip = around.clip.Intersection(object()->worldBox());
}

void ShapeMask::Surround(DrawOrder& order, Surroundings& around) {
  around.shapeBelow = order.AddShape(object(), around);
  around.clip = around.clip.Intersection(object()->worldBox());
}

}  // namespace engine
