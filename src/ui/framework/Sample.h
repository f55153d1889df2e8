#pragma once
#include <functional>
#include <map>
#include <string>

namespace stelmaran {

class WindowGenerator;

// A window with sample data, for whoever works on it (--open MountWindow) and for tests. Each is a line in a
// file of its own feature:
//   const Sample mount{"MountWindow", [](auto& windows) { windows.NewMountWindow(Wolf(), 2); }};
class Sample {
 public:
  using Open = std::function<void(WindowGenerator& windows)>;
  Sample(const std::string& name, Open open) { All()[name] = std::move(open); }

  static std::map<std::string, Open>& All() {
    static std::map<std::string, Open> samples;
    return samples;
  }
  static inline std::string chosen;  // what the scene "Sample" opens
};

}  // namespace stelmaran
