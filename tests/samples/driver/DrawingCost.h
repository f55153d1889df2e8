#pragma once

namespace driver {

// What it takes to draw the screen as it is, the same on every machine.
struct DrawingCost {
  double layers = 0;  // how often a pixel is drawn, on the average
  int calls = 0;

  static DrawingCost OfScreen();
};

}  // namespace driver
