#pragma once
#include <cstdint>

namespace engine {

// The two times of a frame. Game time scales and stops; real time doesn't. Tests step both by hand.
class Clock {
 public:
  static double Now() { return now; }          // game seconds since the start
  static double RealNow() { return realNow; }  // real seconds since the start, as of this frame
  static float Delta() { return delta; }       // game seconds since the last frame
  static float RealDelta() { return realDelta; }
  static int64_t Frame() { return frame; }
  static float Scale() { return scale; }
  static void SetScale(float value) { scale = value; }
  // The frame's first step. A hitch counts as a third of a second at most, so nothing jumps.
  static void Advance(double realSeconds);

 private:
  static inline double now = 0, realNow = 0;
  static inline float delta = 0, realDelta = 0, scale = 1;
  static inline int64_t frame = 0;
};

}  // namespace engine
