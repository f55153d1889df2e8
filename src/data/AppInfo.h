#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

// The running build: its platform, its version, the account that plays, and what the platform allows.
class AppInfo {
 public:
  enum Platform : int {
    PLATFORM_LOCAL,
    PLATFORM_ANDROID,
    PLATFORM_IOS,
    PLATFORM_STANDALONE,
    PLATFORM_PEMBROLT,
    PLATFORM_FACEBOOK,
    PLATFORM_GOOGLE_PLAY,
    PLATFORM_STEAM,
    PLATFORM_TESSALOOM,
    PLATFORM_DESKTOP,
    PLATFORM_COUNT,
  };

  static void Init();  // before anything else is asked of it

  static inline int platform = -1;  // until Init
  static inline std::string version;
  static inline std::string userID, userToken, userEmail, userName;  // of the account that is logged in
  static inline int playerID = -1;

  static int getPlatformID(std::string_view name);  // the local one for an unknown name
  static std::vector<int> getPlatformTypes(std::optional<std::string_view> names);
  static std::string GetPlatformName(int id);
  static int GetClientPlatform();  // as the server numbers platforms

  static bool IsMobile();
  static bool IsDesktop();
  static bool IsWeb();
  static bool CheckInternet() { return !IsWeb() && platform != PLATFORM_LOCAL; }
  static bool allowKeycodes() { return IsDesktop() || IsWeb(); }
  static bool allowAds() { return IsMobile(); }
  static bool allowRatings() { return IsMobile(); }
  static bool allowLogout();
  static bool resizable() { return IsDesktop(); }

  static std::string GetLanguage();  // the player's choice, else the device's language, else English
  static std::string GetSystem();    // the device, as the login tells it
  static const std::string& GetUserName() { return userName; }
  static std::string GetPossibleCharacterName();  // for a new hero

  static bool live();
  static std::string GetServersURL();
  static std::string GetVersionURL();

  static std::string SECRET_HEX();  // salts password digests; shared with the server, never shown or logged

  static constexpr std::string_view DEFAULT_LANGUAGE = "en";
  static inline std::function<std::string()> savedLanguage = [] { return ""; };  // on this device
};

}  // namespace stelmaran
