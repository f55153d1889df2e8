/*
 * Each measuring or drawing hands the layout the current text, style and box first, so fields can
 * change without notice; alpha is capped on a copy.
 */
#include "engine/text/Text.h"

namespace engine {

const TextLayout& Text::layout() const {
  placed.Set(text, *this, object()->localBox());
  return placed;
}

float Text::Preferred(Axis axis) const {
  return axis == Axis::Width ? layout().Measure().x : layout().Measure(object()->size().x).y;
}

void Text::Draw(DrawList& list) {
  TextLook look = *this;
  look.color.a = std::min(color.a, alphaMax);
  mesh.Draw(list, layout(), look, object()->toWorld());
}

}  // namespace engine
