#include "engine/system/WallClock.h"

#include <atomic>

namespace engine {

namespace {

std::atomic<bool> clockStands = false;
std::atomic<WallClock::Duration> skippedTime = {};
WallClock::Date dateAtStop;

}  // namespace

WallClock::Date WallClock::Now() {
  Date date = clockStands ? dateAtStop : std::chrono::system_clock::now();
  return date + std::chrono::duration_cast<Date::duration>(skippedTime.load());
}

WallClock::Duration WallClock::Elapsed() {
  static const auto start = std::chrono::steady_clock::now();
  return skippedTime.load() + (clockStands ? Duration() : std::chrono::steady_clock::now() - start);
}

void WallClock::StopAt(Date date) {
  dateAtStop = date;
  clockStands = true;
}

bool WallClock::IsStepped() { return clockStands; }
void WallClock::Skip(Duration time) { skippedTime = skippedTime.load() + time; }

}  // namespace engine
