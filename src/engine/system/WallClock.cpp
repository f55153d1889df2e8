/*
 * Gives the date and the time elapsed, either from the system's clocks or from a stopped clock.
 * Both add the skipped time, so Skip moves them alike, in either state. The shared state is atomic
 * except for the date of the stop.
 */
#include "engine/system/WallClock.h"

#include <atomic>
#include <ctime>

namespace engine {

namespace {

std::atomic<bool> clockStands = false;
std::atomic<WallClock::Duration> skippedTime = {};
WallClock::Date dateAtStop;

// The steady clock of Linux stands still while the device sleeps, and the server's does not.
WallClock::Duration Uptime() {
#ifdef __linux__
  if (timespec time; clock_gettime(CLOCK_BOOTTIME, &time) == 0)
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
#endif
  return std::chrono::steady_clock::now().time_since_epoch();
}

}  // namespace

WallClock::Date WallClock::Now() {
  Date date = clockStands ? dateAtStop : std::chrono::system_clock::now();
  return date + std::chrono::duration_cast<Date::duration>(skippedTime.load());
}

WallClock::Duration WallClock::Elapsed() {
  // Counting begins with the first call, not with the program.
  static const auto start = Uptime();
  return skippedTime.load() + (clockStands ? Duration() : Uptime() - start);
}

void WallClock::StopAt(Date date) {
  // Set before the flag, so a thread that sees the clock stopped also sees this date.
  dateAtStop = date;
  clockStands = true;
}

bool WallClock::IsStepped() { return clockStands; }
void WallClock::Skip(Duration time) { skippedTime = skippedTime.load() + time; }

}  // namespace engine
