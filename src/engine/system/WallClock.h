#pragma once
#include <chrono>
#include <future>

namespace engine {

// The time outside of the frames, for any thread. A run that nobody watches stops it and moves it on by
// itself, a frame's worth at a time; whatever a frame waits for is then there at once, however long it takes.
class WallClock {
 public:
  using Date = std::chrono::system_clock::time_point;
  using Duration = std::chrono::nanoseconds;

  static Date Now();
  static Duration Elapsed();  // since the start; never goes back

  static void StopAt(Date date);  // from now on it moves only by Skip
  static bool IsStepped();
  static void Skip(Duration time);
};

// Whether another thread has done that work. On a stepped clock it takes no time.
template <class T>
bool IsFinished(const std::future<T>& work) {
  if (WallClock::IsStepped()) work.wait();
  return work.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

}  // namespace engine
