#pragma once
#include "engine/motion/Tween.h"

namespace stelmaran {

// A slow pulse that draws the eye: rises for a second, falls for a second, until it is stopped. A member of
// the component that glows.
class Glow {
 public:
  using Step = std::function<void(float value, bool rising)>;

  struct Course {
    float base = 0, top = 0;
    engine::Easing easing = engine::Easing::OutCubic;
  };
  void Start(engine::Component* owner, Course course, Step step);
  void Stop() { phase.Kill(); }
  bool isRunning() const { return phase.IsRunning(); }

 private:
  void Run(bool rising);
  engine::Ref<engine::Component> owner;
  Course course;
  Step step;
  engine::Tween phase;
};

}  // namespace stelmaran
