#pragma once
#include "engine/draw/Canvas.h"

namespace stelmaran {

// A control that is out of its window for a while, to be drawn above other things. An empty object keeps its
// place, so the window's layout doesn't notice.
class LiftedControl {
 public:
  // Whatever has a sorting order of its own in it rises by `orders`.
  LiftedControl(engine::Object& control, engine::Object& above, int orders);

  void Follow();  // its place, which moves with its window
  bool isLost() const { return !control || !placeholder; }
  bool isInSight() const;  // neither hidden with its window nor off the screen
  void PutBack();          // without a place left, it goes the way of its window

 private:
  engine::Ref<engine::Object> control, placeholder;
  int orders;
  std::vector<engine::Ref<engine::Canvas>> canvases;  // that have risen
  std::vector<engine::Ref<engine::SortingGroup>> groups;
};

}  // namespace stelmaran
