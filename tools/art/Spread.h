#pragma once
#include <functional>
#include <optional>

#include "Picture.h"

// Ground that flows over many tiles as one: grass, a path, a pond.
struct Spread {
  Picture texture;            // repeats
  std::optional<float> fray;  // its outline is round, and strays by about that many pixels; else it is square
  std::vector<Pixel> rim;     // the outermost pixels, from the outside in
  std::vector<Pixel> bank;    // those below its upper edges, where it lies lower than what is around it

  // `covers` is asked for tiles beyond the picture's edge, too.
  void Paint(Picture& picture, int tileSize, const std::function<bool(int column, int row)>& covers) const;
};
