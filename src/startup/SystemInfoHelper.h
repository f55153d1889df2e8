#pragma once
#include <map>
#include <string>
#include <string_view>

namespace stelmaran {

// Facts about the running build and the device.
struct SystemInfoHelper {
  static constexpr std::string_view bundleIdentifier = "com.quorvat.stelmaran", bundleVersion = "1.0.0";

  static const std::string& deviceUniqueIdentifier();  // "lin:" and the device's id
  static const std::map<std::string, std::string>& systemInfo();
  static const std::map<std::string, std::string>& versionInfo();
};

}  // namespace stelmaran
