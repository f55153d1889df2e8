#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// A picture in variants: the children "1", "2", "3" and so on, of which one shows.
class FrameNavigator : public engine::Component {
 public:
  void GoToAndStop(int frame);  // nothing shows for a frame that isn't there
  int GetTotalFrames() const;
  int currentFrame() const { return current; }
  int totalFrames() const { return total; }
  engine::Object* FrameObject() const { return Frame(current); }

 protected:
  void OnCreated() override { total = GetTotalFrames(); }

 private:
  engine::Object* Frame(int number) const;
  int current = 1, total = 1;
  COMPONENT(FrameNavigator, Component, GoToAndStop)
};

namespace Util {
// Shows the first frame, or any one, of the picture in each child; with `loop` also of those within it.
void PlayChildren(engine::Object* object, bool random, bool loop);
}  // namespace Util

}  // namespace stelmaran
