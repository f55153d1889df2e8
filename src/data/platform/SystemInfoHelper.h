#pragma once
#include <map>
#include <string>
#include <string_view>

namespace stelmaran {

// Facts about the running build and the device.
struct SystemInfoHelper {
  // As the installed package says; those of this source where there is none.
  static std::string bundleIdentifier();
  static std::string bundleVersion();
  static std::string_view platform();

  static const std::map<std::string, std::string>& systemInfo();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static const std::string& deviceUniqueIdentifier();  // "lin:" and the device's id
  static const std::map<std::string, std::string>& versionInfo();
};

}  // namespace stelmaran
