/*
 * Late in each frame takes its canvas's layer and the next order, such as 6 for 5.
 */
#include "ui/framework/widgets/FigureHolder.h"

namespace stelmaran {

void FigureHolder::OnLateFrame() {
  auto* canvas = object()->GetAbove<engine::Canvas>();
  if (!canvas) return;
  sortingLayer = canvas->sortingLayer;
  sortingOrder = canvas->sortingOrder + 1;
}

}  // namespace stelmaran
