/*
 * Provides the packed build manifest, read once at the first call, and a version line made from
 * it. Without a packed manifest the default one serves.
 */
#include "startup/config/BuildManifest.h"

#include "startup/config/ConfigManager.h"
#include "startup/config/EnvironmentManager.h"
#include "startup/platform/SystemInfoHelper.h"

namespace stelmaran {

const BuildManifest& BuildManifest::GetLocalManifest() {
  static const BuildManifest manifest = [] {
    auto* packed = ConfigManager::instance().GetConfig<BuildManifest>("config", "buildmanifest", true);
    if (packed) engine::Log::Info("MANIFEST CREATED: " + JsonText(ToJson(*packed)));
    return packed ? *packed : BuildManifest();
  }();
  return manifest;
}

std::string BuildManifest::InfoText() const {
  // Version 1.4 with build 210 on "test" reads "1.4b210 test", and without a build number "1.4
  // test".
  return fmt::format("{}{}{} {}", SystemInfoHelper::bundleVersion(), buildNumber.empty() ? "" : "b",
                     buildNumber, EnvironmentManager::instance().environmentName());
}

}  // namespace stelmaran
