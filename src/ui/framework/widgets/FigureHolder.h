#pragma once
#include "engine/draw/Canvas.h"

namespace stelmaran {

// Keeps the figures below it just in front of the canvas that it stands in, wherever its window goes in the
// stack: <object name="placeholderAsset" class="FigureHolder"/>.
class FigureHolder : public engine::SortingGroup {
  void OnLateFrame() override;

  COMPONENT(FigureHolder, SortingGroup)
};

}  // namespace stelmaran
