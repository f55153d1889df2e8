#pragma once
#include "engine/motion/Clock.h"

namespace stelmaran {

// A moment that the server names by its distance: milliseconds that count up, through 0 when it has come.
class ServerOffset {
 public:
  static int64_t Bounded(int64_t milliseconds) {
    constexpr int64_t farthest = 1'000'000'000'000;  // thirty years, whose seconds fit an int
    return std::clamp(milliseconds, -farthest, farthest);
  }

  ServerOffset& operator=(int64_t milliseconds) {
    stored = Bounded(milliseconds);
    start = engine::Clock::RealNow();
    return *this;
  }
  operator int64_t() const { return stored + std::llrint((engine::Clock::RealNow() - start) * 1000); }
  int secondsLeft() const { return int(std::lrint(double(-*this) / 1000)); }

 private:
  int64_t stored = 0;
  double start = 0;
};

}  // namespace stelmaran
