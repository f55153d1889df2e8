#pragma once
#include <vector>

#include "engine/core/Math.h"

namespace engine {

// Where something opaque lies in front. All boxes that others give or get are the world's.
class Covers {
 public:
  explicit Covers(const Affine& toPixels) : toPixels(toPixels), toWorld(toPixels.Inverse()) {}
  void Add(const Rect& box);
  bool Hide(const Rect& box) const;
  std::vector<Rect> RestOf(const Rect& box) const;  // what can still be seen of it

 private:
  Rect WholePixels(const Rect& box) const;

  Affine toPixels, toWorld;
  std::vector<Rect> boxes;   // in whole pixels
  std::vector<Rect> places;  // the same in the world
};

}  // namespace engine
