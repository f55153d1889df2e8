/*
 * Counts frames over half-second periods to get the current rate, then raises FRAME_UPDATE with
 * the length of the last frame, counted at that rate and at SWF_FPS.
 */
#include "ui/framework/GameDispatcher.h"

#include "engine/motion/Clock.h"

namespace stelmaran {

using engine::Clock;

constexpr double fpsMeasurePeriod = 0.5;
constexpr double loadingFrame = 0.2;  // from this length on a frame says nothing about the rate

void GameDispatcher::OnFirstFrame() {
  before = Clock::RealNow();
  periodEnd = before + fpsMeasurePeriod;
}

void GameDispatcher::OnFrame() {
  double now = Clock::RealNow();
  // A long frame moves the end of the period by its own length, so loading doesn't lower the rate.
  if (now - before < loadingFrame)
    ++frames;
  else
    periodEnd += now - before;
  if (now > periodEnd) {
    fps = int(std::exchange(frames, 0) / fpsMeasurePeriod);
    periodEnd += fpsMeasurePeriod;  // a fixed grid
  }
  Frames passed;
  if (fps && fps != SWF_FPS) {
    // At 60 fps a frame of 0.025 s is 1.5 measured and 0.75 reference frames.
    passed.measured = float(std::nearbyint((now - before) * fps * 10) / 10);
    passed.reference = passed.measured * SWF_FPS / fps;
  }
  before = now;
  FRAME_UPDATE.Raise(passed);
}

}  // namespace stelmaran
