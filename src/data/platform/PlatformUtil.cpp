#include "data/platform/PlatformUtil.h"

#include <SDL_platform.h>

namespace stelmaran {

std::string_view NameOf(BuildPlatform platform) {
  constexpr std::string_view names[] = {"None", "StandaloneOSX", "StandaloneWindows64", "IOS", "Android",
                                        "WP8",  "WebGL"};
  return names[int(platform)];
}

std::string_view PlatformUtil::runningPlatform() { return SDL_GetPlatform(); }

BuildPlatform PlatformUtil::GetBuildPlatform(std::string_view platform) {
  constexpr std::pair<std::string_view, BuildPlatform> known[] = {
      {"Mac OS X", BuildPlatform::StandaloneOSX},
      {"Windows", BuildPlatform::StandaloneWindows64},
      {"iOS", BuildPlatform::IOS},
      {"Android", BuildPlatform::Android},
      {"Emscripten", BuildPlatform::WebGL}};
  for (auto& [name, build] : known)
    if (name == platform) return build;
  engine::Log::Error(fmt::format("Platform {} is not supported.", platform));
  return BuildPlatform::None;
}

}  // namespace stelmaran
