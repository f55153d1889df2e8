#include "engine/motion/Clock.h"

#include <algorithm>

namespace engine {

void Clock::Advance(double realSeconds) {
  realDelta = float(realSeconds);
  delta = std::min(realDelta, 1 / 3.f) * scale;
  realNow += realSeconds;
  now += delta;
  ++frame;
}

}  // namespace engine
