#include "data/platform/SystemInfoHelper.h"

#include <sys/utsname.h>

#include "assets/AssetBundleManager.h"
#include "core/LogManager.h"
#include "core/util/Format.h"
#include "core/util/Parse.h"
#include "data/AppInfo.h"
#include "data/config/BuildManifest.h"
#include "data/platform/PlatformBindings.h"
#include "data/platform/PlatformUtil.h"

namespace stelmaran {

namespace {

// What every error report tells of the build and the device.
const bool buildKnown = (
    LogManager::buildFields = []() -> engine::HttpFields {
      const auto& build = BuildManifest::GetLocalManifest();
      return {{"DeviceModel", SystemInfoHelper::systemInfo().at("deviceModel")},
              {"OS", SystemInfoHelper::systemInfo().at("operatingSystem")},
              {"Platform", std::string(PlatformUtil::runningPlatform())},
              {"Version", SystemInfoHelper::bundleVersion()},
              {"BuildNumber", build.buildNumber},
              {"BuildTarget", build.cloudBuildTargetName},
              {"BuildProject", build.projectId},
              {"DLCVersion", AssetBundleManager::instance().CachedVersion()}};
    },
    true);

}  // namespace

std::string SystemInfoHelper::bundleIdentifier() {
  static std::string known;
  if (known.empty()) known = PlatformBindings::GetBundleIdentifier();
  return known.empty() ? "com.quorvat.stelmaran" : known;
}

std::string SystemInfoHelper::bundleVersion() {
  static std::string known;
  if (known.empty()) known = PlatformBindings::GetBundleVersion();
  return known.empty() ? "1.0.0" : known;
}

std::string_view SystemInfoHelper::platform() { return PlatformUtil::runningPlatform(); }

const std::string& SystemInfoHelper::deviceUniqueIdentifier() {
  static const std::string id =
      fmt::format("{}:{}", Util::ToLower(platform().substr(0, 3)), AppInfo::anonID());
  return id;
}

const std::map<std::string, std::string>& SystemInfoHelper::systemInfo() {
  static const std::map<std::string, std::string> info = [] {
    utsname system{};
    uname(&system);
    std::string model = engine::NativeActivity::Get().DeviceModel();
    return std::map<std::string, std::string>{
        {"deviceModel", model.empty() ? system.machine : model},
        {"deviceType", PlatformUtil::isMobile() ? "Handheld" : "Desktop"},
        {"operatingSystem", fmt::format("{} {} {}", system.sysname, system.release, system.machine)}};
  }();
  return info;
}

const std::map<std::string, std::string>& SystemInfoHelper::versionInfo() {
  static const std::map<std::string, std::string> info{{"bundleVersion", bundleVersion()},
                                                       {"platform", std::string(platform())}};
  return info;
}

}  // namespace stelmaran
