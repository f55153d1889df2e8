#include "engine/motion/Easing.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// Every curve is written once, in its "in" form; `half` when it is the half of an in-out curve, which Back
// and Elastic stretch so that the whole still overshoots visibly.
using Curve = float (*)(float t, bool half);

float Elastic(float t, bool half) {
  float period = half ? 0.45f : 0.3f;
  return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
}
float Back(float t, bool half) {
  float overshoot = 1.70158f * (half ? 1.525f : 1);
  return t * t * ((overshoot + 1) * t - overshoot);
}
float Bounce(float t, bool) {
  constexpr float k = 7.5625f;
  t = 1 - t;
  for (auto [end, middle, height] : {std::array{1 / 2.75f, 0.f, 0.f},
                                     {2 / 2.75f, 1.5f / 2.75f, 0.75f},
                                     {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f}})
    if (t < end) return 1 - k * (t - middle) * (t - middle) - height;
  return 1 - k * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) - 0.984375f;
}

constexpr Curve curves[] = {
    [](float t, bool) { return t; },
    [](float t, bool) { return 1 - std::cos(t * pi / 2); },
    [](float t, bool) { return t * t; },
    [](float t, bool) { return t * t * t; },
    [](float t, bool) { return t * t * t * t; },
    [](float t, bool) { return t * t * t * t * t; },
    [](float t, bool) { return std::exp2(10 * (t - 1)); },
    [](float t, bool) { return 1 - std::sqrt(1 - t * t); },
    Elastic,
    Back,
    Bounce,
    [](float t, bool) { return t * t * (3 - 2 * t); },
};

}  // namespace

float Eased(Easing easing, float t) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  Curve in = curves[(int(easing) + 2) / 3];
  switch (int(easing) % 3) {
    case 1:
      return in(t, false);
    case 2:
      return 1 - in(1 - t, false);
    default:
      return t < 0.5f ? in(2 * t, true) / 2 : 1 - in(2 - 2 * t, true) / 2;
  }
}

}  // namespace engine
