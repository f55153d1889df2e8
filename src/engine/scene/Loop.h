#pragma once
#include "engine/core/Event.h"

namespace engine {

// One frame, in its fixed order. Folders join by subscribing to their phase; within a phase, in the order of
// joining.
class Loop {
 public:
  // network events, input | first frames, frames, routines and delayed calls | tweens, animators | late
  // frames, layout, draw, frame-end waits, destruction
  static void Frame(double realSeconds);

  static Event<>& Network();
  static Event<>& Input();
  static Event<>& Tweens();
  static Event<>& Animators();
  static Event<>& Layout();
  static Event<>& Draw();
};

// Subscribers without an owner that could go: the folders themselves.
inline const Mortal forever;

}  // namespace engine
