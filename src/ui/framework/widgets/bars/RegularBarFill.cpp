/*
 * Turns a value into a bar width, with the full size measured on first use.
 */
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

float BarWidth(double current, double maximum, float total) {
  return maximum > 0 ? float(std::clamp(current, 0.0, maximum) * total / maximum) : 0;
}

engine::Vector2 RegularBarFill::fullSize() {
  if (!full) Init();
  return *full;
}

}  // namespace stelmaran
