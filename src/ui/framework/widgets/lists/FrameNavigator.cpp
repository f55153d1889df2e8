/*
 * Shows one numbered child of an object at a time, and sets such pictures below an object to the
 * first or a random frame.
 */
#include "ui/framework/widgets/lists/FrameNavigator.h"

#include "core/util/Random.h"

namespace stelmaran {

engine::Object* FrameNavigator::Frame(int number) const { return object()->child(std::to_string(number)); }

void FrameNavigator::GoToAndStop(int frame) {
  if (auto* shown = Frame(current)) shown->SetActive(false);
  current = frame;
  if (auto* next = Frame(current)) next->SetActive(true);
}

int FrameNavigator::GetTotalFrames() const {
  // Counts up to the first gap: children "1", "2" and "4" give 2.
  int count = 0;
  while (Frame(count + 1)) ++count;
  return count;
}

void Util::PlayChildren(engine::Object* object, bool random, bool loop) {
  // With loop, a null picture or one without a navigator ends the descent here.
  if (!object || !object->Get<FrameNavigator>()) return;
  for (auto* child : object->childList()) {
    auto* picture = child->child(0);
    auto* frames = picture ? picture->Get<FrameNavigator>() : nullptr;
    if (frames) frames->GoToAndStop(random ? randomInt(1, frames->totalFrames()) : 1);
    if (loop) PlayChildren(picture, random, loop);
  }
}

}  // namespace stelmaran
