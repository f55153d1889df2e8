#pragma once
#include <string>

namespace stelmaran {

// Named stopwatches; the start-up measures its stages with them.
class Benchmark {
 public:
  static void Start(const std::string& name);  // from zero
  static void Stop(const std::string& name);
  static double Elapsed(const std::string& name, bool stop = false);  // seconds; -1 for an unknown name
  static void Clear();
};

}  // namespace stelmaran
