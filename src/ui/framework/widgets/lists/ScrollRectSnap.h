#pragma once
#include "engine/ui/ScrollView.h"

namespace stelmaran {

// Makes pages of the scroll view on the object above: after a drag or a button it glides to the nearest one.
class ScrollRectSnap : public engine::Component {
 public:
  // On arrival sideways, with the page and 1 for the last, -1 for the first, 0 for the others. Shared by all.
  static inline engine::Event<int, int> OnEndReached;
  static inline engine::Event<int, int, const std::string&> OnEndReachedWithTag;

  int screens = 1;
  float snapSpeed = 10;                // part of the way in a second
  float inertiaCutoffMagnitude = 100;  // a flick that is faster turns the page
  bool snapInH = true, snapInV = true;
  std::string controllTag;

  void Init();    // again after a change of `screens`
  void OnDrag();  // both hear the scroll view by themselves
  void DragEnd();
  void DraggedOnLeftOrUp();  // to the next page
  void DraggedOnRightOrDown() { Turn(-1); }
  void SnapToSelectedIndex(int index);
  static int FindNearest(float position, const std::vector<float>& positions);  // the lower one of two

 protected:
  void OnFirstFrame() override {
    if (points.empty()) Init();
  }
  void OnFrame() override;

 private:
  engine::Axis axis() const { return scroll->horizontal ? engine::Axis::Width : engine::Axis::Height; }
  float position() const { return Along(scroll->normalizedPosition(), axis()); }
  bool snaps() const { return scroll && (scroll->horizontal ? snapInH : snapInV); }
  void Turn(int pages);

  engine::Ref<engine::ScrollView> scroll;
  std::vector<float> points;            // of the pages
  std::optional<int> dragStartNearest;  // during a drag
  std::optional<int> target;            // the page it glides to
  COMPONENT(ScrollRectSnap, Component, screens, snapSpeed, inertiaCutoffMagnitude, snapInH, snapInV,
            controllTag, OnDrag, DragEnd, DraggedOnLeftOrUp, DraggedOnRightOrDown, SnapToSelectedIndex)
};

}  // namespace stelmaran
