#include "engine/scene/Loop.h"

#include "engine/motion/Clock.h"
#include "engine/motion/Routine.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scene.h"

namespace engine {

#define PHASE(Name)       \
  Event<>& Loop::Name() { \
    static Event<> phase; \
    return phase;         \
  }
PHASE(Network)
PHASE(Input)
PHASE(Tweens)
PHASE(Animators)
PHASE(Layout)
PHASE(Draw)
#undef PHASE

void Loop::Frame(double realSeconds) {
  Clock::Advance(realSeconds);
  Log::DeliverFromOtherThreads();
  Scene::FinishRequests();
  Network().Raise();
  Input().Raise();
  Lifecycle::FirstFrames();
  Lifecycle::Frames();
  Routines::Step();
  Tweens().Raise();
  Animators().Raise();
  Lifecycle::FirstFrames();  // what a key or a timer has opened is never drawn unfilled
  Lifecycle::LateFrames();
  Layout().Raise();
  Draw().Raise();
  Routines::FrameEnd();
  Lifecycle::FreeDestroyed();
}

}  // namespace engine
