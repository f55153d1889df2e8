/*
 * Treats children named "1", "2" and so on as frames, hiding the current one before showing the
 * next.
 */
#include "ui/framework/widgets/FrameNavigator.h"

namespace stelmaran {

engine::Object* FrameNavigator::Frame(int number) const { return object()->child(std::to_string(number)); }

void FrameNavigator::GoToAndStop(int frame) {
  if (auto* shown = Frame(current)) shown->SetActive(false);
  current = frame;
  if (auto* next = Frame(current)) next->SetActive(true);
}

// Stops at the first gap: children "1", "2" and "4" count as 2.
int FrameNavigator::GetTotalFrames() const {
  int count = 0;
  while (Frame(count + 1)) ++count;
  return count;
}

}  // namespace stelmaran
