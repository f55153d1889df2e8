/*
 * Finds out which platform the game runs on and answers questions about it from one table. Init
 * settles the platform and the version; the other methods read them at each call. Server addresses
 * and similar settings come from the configuration. Language, system name and screen offsets fall
 * back to a default where the device tells nothing usable.
 */
#include "data/AppInfo.h"

#include <SDL.h>

#include "core/Lookups.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsSources.h"
#include "data/language/Language.h"
#include "data/platform/SystemInfoHelper.h"
#include "engine/system/NativeActivity.h"

namespace stelmaran {

namespace {

enum class Group { None, Mobile, Desktop, Web };

// By platform id.
struct PlatformRow {
  // A row states only what differs from these defaults: "steam" sets its group and number and so
  // offers no logout.
  std::string_view name;
  Group group = Group::None;
  int clientPlatform = 6;
  bool logout = false;
};
// The platform id is the index, so the rows must keep the order of AppInfo::Platform; the
// assertion below checks only their number. The names are in lower case because getPlatformID
// lowers what it looks for.
constexpr PlatformRow platforms[] = {
    {"local", Group::Desktop, 6, true},   {"android", Group::Mobile, 1}, {"ios", Group::Mobile, 2},
    {"standalone", Group::Web, 6, true},  {"pembrolt", Group::Web, 3},   {"facebook", Group::Web, 6},
    {"googleplay", Group::None, 1, true}, {"steam", Group::Desktop, 4},  {"tessaloom", Group::Desktop, 5},
    {"desktop", Group::Desktop, 6, true},
};
static_assert(std::size(platforms) == AppInfo::PLATFORM_COUNT);

// Before Init the platform is negative. It then belongs to no group, so IsMobile, IsDesktop and
// IsWeb are all false, and logout is allowed.
const PlatformRow& Running() {
  static constexpr PlatformRow unknown{"", Group::None, 6, true};
  return AppInfo::platform < 0 ? unknown : platforms[AppInfo::platform];
}

std::string Configured(std::string_view path) { return Lookups::Get().configText(path); }

// Both desktop systems count as Steam, and whatever isn't named here counts as Android.
int getCurrentPlatform() {
  std::string_view player = SDL_GetPlatform();
  if (player == "Windows" || player == "Mac OS X") return AppInfo::PLATFORM_STEAM;
  if (player == "iOS") return AppInfo::PLATFORM_IOS;
  if (player == "Emscripten") return AppInfo::PLATFORM_PEMBROLT;
  return AppInfo::PLATFORM_ANDROID;
}

// Takes the first, most preferred locale and only its language, not its country. SDL may return
// null, and ends the list with an entry without a language; both give an empty text.
std::string DeviceLanguage() {
  std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
  return locales && locales->language ? locales->language : "";
}

bool HasNotch() {
  SDL_DisplayMode screen;
  if (AppInfo::platform != AppInfo::PLATFORM_IOS || SDL_GetDesktopDisplayMode(0, &screen) != 0) return false;
  constexpr int heights[] = {2436, 1792, 2688, 2340, 2532, 2778};
  // The longer side is compared, so the result is the same in portrait and landscape: 1170 by 2532
  // and 2532 by 1170 both give 2532.
  return std::ranges::find(heights, std::max(screen.w, screen.h)) != std::end(heights);
}

bool IsUpsideDown() { return SDL_GetDisplayOrientation(0) == SDL_ORIENTATION_PORTRAIT_FLIPPED; }

// What reports and events tell of the build.
const bool appInfoKnown = [] {
  // This runs at start-up, before Init. The functions read AppInfo when they are called, so they
  // report what Init and the login set later.
  auto& events = AnalyticsSources::Get();
  events.platform = [] { return AppInfo::platform; };
  events.playerID = [] { return AppInfo::playerID; };
  events.version = [] { return AppInfo::version; };
  return true;
}();

}  // namespace

void AppInfo::Init() {
  // A build for a platform that the device can't tell names it in its configuration.
  std::string configured = Configured("platform");
  // A platform that was set beforehand stays. A configured name that isn't in the table becomes
  // the local platform, not the detected one.
  if (platform < 0) platform = configured.empty() ? getCurrentPlatform() : getPlatformID(configured);
  if (version.empty()) version = SystemInfoHelper::bundleVersion();
}

int AppInfo::getPlatformID(std::string_view name) {
  // "iOS" is lowered to "ios" and gives 2. For an unknown name the search ends one past the last
  // row, which is PLATFORM_COUNT. The plus turns the enum constant into an int.
  int id = std::ranges::find(platforms, Util::ToLower(name), &PlatformRow::name) - platforms;
  return id == PLATFORM_COUNT ? +PLATFORM_LOCAL : id;
}

std::vector<int> AppInfo::getPlatformTypes(std::optional<std::string_view> names) {
  std::vector<int> types;
  // Unknown names aren't dropped: each adds the local platform. Duplicates stay.
  for (const auto& name : Util::GetStringArrayFromStringProperty(names)) types.push_back(getPlatformID(name));
  return types;
}

std::string AppInfo::GetPlatformName(int id) {
  return Language::GetString(fmt::format("platform_{}_name", id));
}
int AppInfo::GetClientPlatform() { return Running().clientPlatform; }
bool AppInfo::IsMobile() { return Running().group == Group::Mobile; }
bool AppInfo::IsDesktop() { return Running().group == Group::Desktop; }
bool AppInfo::IsWeb() { return Running().group == Group::Web; }
bool AppInfo::allowLogout() { return Running().logout; }

std::string AppInfo::GetLanguage() {
  std::string code = savedLanguage();
  if (code.empty()) code = DeviceLanguage();
  // Only letters, digits and hyphens pass: "pt-BR" is kept, while "pt_BR" gives the default. The
  // test for an empty code is needed because all_of is true for no characters.
  bool sound =
      !code.empty() && std::ranges::all_of(code, [](unsigned char c) { return std::isalnum(c) || c == '-'; });
  return sound ? code : std::string(DEFAULT_LANGUAGE);
}

std::string AppInfo::GetSystem() {
  std::string system = IsMobile() ? engine::NativeActivity::Get().DeviceModel()
                                  : SystemInfoHelper::systemInfo().at("operatingSystem");
  return system.empty() ? "UNAVAILABLE" : system;
}

std::string AppInfo::GetPossibleCharacterName() {
  // Stripped before it is cut, so removed characters don't use up the permitted length.
  return std::string(
      Util::Left(Util::getStrippedNameString(userName), Lookups::Get().gameVariable("characterNameLength")));
}

// At most one of the two offsets isn't 0. With a notch it is 35 on the left or, with the screen
// flipped, -35 on the right.
int AppInfo::GetLeftOffset() { return HasNotch() && !IsUpsideDown() ? 35 : 0; }
int AppInfo::GetRightOffset() { return HasNotch() && IsUpsideDown() ? -35 : 0; }

// Only the exact text "true" counts as live.
bool AppInfo::live() { return Configured("live") == "true"; }
std::string AppInfo::GetServersURL() { return Configured("serverURL"); }
std::string AppInfo::GetVersionURL() { return Configured("mobileVersionURL"); }
std::string AppInfo::SECRET_HEX() { return Configured("secretHex"); }

}  // namespace stelmaran
