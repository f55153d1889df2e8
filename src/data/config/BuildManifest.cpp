#include "data/config/BuildManifest.h"

#include "data/config/ConfigManager.h"
#include "data/config/EnvironmentManager.h"
#include "data/platform/SystemInfoHelper.h"

namespace stelmaran {

const BuildManifest& BuildManifest::GetLocalManifest() {
  static const BuildManifest manifest = [] {
    auto packed = ConfigManager::instance().GetConfig<BuildManifest>("config", "buildmanifest", true);
    if (packed) engine::Log::Info("MANIFEST CREATED: " + JsonText(ToJson(*packed)));
    return packed.value_or(BuildManifest());
  }();
  return manifest;
}

std::string BuildManifest::InfoText() const {
  return fmt::format("{}{}{} {}", SystemInfoHelper::bundleVersion(), buildNumber.empty() ? "" : "b",
                     buildNumber, EnvironmentManager::instance().environmentName());
}

}  // namespace stelmaran
