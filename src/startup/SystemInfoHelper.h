#pragma once
#include <string_view>

namespace stelmaran {

// Facts about the running build.
struct SystemInfoHelper {
  static constexpr std::string_view bundleVersion = "1.0.0";
};

}  // namespace stelmaran
