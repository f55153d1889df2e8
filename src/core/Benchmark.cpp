/*
 * Keeps a map from names to steady-clock start and optional end points, and turns a pair into
 * seconds; starting a name again discards its earlier times.
 */
#include "core/Benchmark.h"

#include "core/D.h"

namespace stelmaran {

namespace {

using Clock = std::chrono::steady_clock;

struct Stopwatch {
  Clock::time_point begin = Clock::now();
  std::optional<Clock::time_point> end;
};
std::map<std::string, Stopwatch> stopwatches;

}  // namespace

void Benchmark::Start(const std::string& name) { stopwatches[name] = {}; }

void Benchmark::Stop(const std::string& name) {
  auto found = stopwatches.find(name);
  if (found == stopwatches.end()) return D::LogError("Benchmark::Tried to stop a non existant key: " + name);
  // The first stop wins: a later one, also through Elapsed with stop set, leaves the frozen end as
  // it is. Without an end, Elapsed measures up to now.
  if (!found->second.end) found->second.end = Clock::now();
}

double Benchmark::Elapsed(const std::string& name, bool stop) {
  if (stop) Stop(name);
  auto found = stopwatches.find(name);
  if (found == stopwatches.end()) {
    D::LogError("Benchmark::Dictionary does not contain the key: " + name);
    return -1;
  }
  auto& [begin, end] = found->second;
  return std::chrono::duration<double>(end.value_or(Clock::now()) - begin).count();
}

void Benchmark::Clear() { stopwatches.clear(); }

}  // namespace stelmaran
