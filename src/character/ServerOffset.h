#pragma once
#include "engine/motion/Clock.h"

namespace stelmaran {

// A moment that the server names by its distance: milliseconds that count up, through 0 when it has come.
class ServerOffset {
 public:
  static constexpr int64_t FARTHEST = 1'000'000'000'000;  // thirty years: its seconds fit an int

  ServerOffset& operator=(int64_t milliseconds) {
    stored = std::clamp(milliseconds, -FARTHEST, FARTHEST);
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
