#pragma once
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <vector>

// The processor's time of this thread, in milliseconds: other programs hardly disturb it.
inline double Busy() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// What each of many frames took: the usual one, the worst in a hundred, and the worst of all.
class FrameTimes {
 public:
  void Measure(auto&& frame) {
    double start = Busy();
    frame();
    times.push_back(Busy() - start);
  }

  void Report(benchmark::State& state) {
    std::ranges::sort(times);
    state.counters["median, ms"] = times[times.size() / 2];
    state.counters["worst of 100, ms"] = times[times.size() * 99 / 100];
    state.counters["longest, ms"] = times.back();
  }

 private:
  std::vector<double> times;
};
