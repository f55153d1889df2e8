#pragma once
#include <string>
#include <string_view>

namespace stelmaran {

// The platforms for which asset bundles are made. Their names form the addresses.
enum class BuildPlatform { None, StandaloneOSX, StandaloneWindows64, IOS, Android, WP8, WebGL };
std::string_view NameOf(BuildPlatform platform);

// What this program was built for.
struct PlatformUtil {
  static std::string_view runningPlatform();  // "Linux", "Android", …
  static BuildPlatform GetBuildPlatform() {
    static const BuildPlatform own = GetBuildPlatform(runningPlatform());
    return own;
  }
  static BuildPlatform GetBuildPlatform(std::string_view platform);

  static bool isAndroid() { return runningPlatform() == "Android"; }
  static bool isIPhone() { return runningPlatform() == "iOS"; }
  static bool isMobile() { return isAndroid() || isIPhone(); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static bool isEditor() { return false; }  // the game always runs by itself
  static bool isWeb() { return runningPlatform() == "Emscripten"; }
};

}  // namespace stelmaran
