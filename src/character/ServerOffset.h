#pragma once
#include "engine/motion/Clock.h"

namespace stelmaran {

// A moment that the server names by its distance: milliseconds that count up, through 0 when it has come.
class ServerOffset {
 public:
  ServerOffset& operator=(int64_t milliseconds) {
    stored = milliseconds;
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
