#include "ui/framework/GameDispatcher.h"

#include "engine/motion/Clock.h"

namespace stelmaran {

using engine::Clock;

constexpr double fpsMeasurePeriod = 0.5;

void GameDispatcher::OnCreated() { before = Clock::RealNow(); }
void GameDispatcher::OnFirstFrame() { periodEnd = Clock::RealNow() + fpsMeasurePeriod; }

void GameDispatcher::OnFrame() {
  double now = Clock::RealNow();
  ++frames;
  if (now > periodEnd) {
    fps = int(std::exchange(frames, 0) / fpsMeasurePeriod);
    periodEnd += fpsMeasurePeriod;  // a fixed grid
  }
  Frames passed;
  if (fps && fps != SWF_FPS) {
    passed.measured = float(std::nearbyint((now - before) * fps * 10) / 10);
    passed.reference = passed.measured * SWF_FPS / fps;
  }
  before = now;
  FRAME_UPDATE.Raise(passed);
}

}  // namespace stelmaran
