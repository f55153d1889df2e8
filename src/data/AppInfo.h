#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Hook.h"
#include "engine/core/Event.h"

namespace stelmaran {

class AdEvent;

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
  static inline bool TESTING = false;                                // windows slide three times as fast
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
  static std::string GetPossibleCharacterName();  // for a new hero

  // The publisher's account; empty texts without one.
  static bool pembApiAvailable();
  static bool pembButtonAvailable() { return !IsWeb() && pembApiAvailable(); }
  static std::string pembID();
  static std::string pembUsername();
  static std::string pembToken();

  // Whoever is signed in to the platform gets notifications and achievements.
  static bool allowAppNotifications();
  static bool allowAchievements() { return allowAppNotifications(); }
  static bool allowAchievementShowable() { return allowAppNotifications(); }

  static bool live();
  static std::string GetServersURL();
  static std::string GetVersionURL();

  static std::string SECRET_HEX();  // salts password digests; shared with the server, never shown or logged

  static constexpr std::string_view DEFAULT_LANGUAGE = "en";

  // The notch of some phones: what stands at an edge moves by this much.
  static int GetLeftOffset();
  static int GetRightOffset();

  // Services of the platform. Each does nothing where there is none.
  static void InitLibraries();
  static bool
  DoPembroltLoginCheck();  // links the publisher's account to the hero; whether it asked the server
  enum : int {
    NOTIFICATION_ENERGY_ID = 1,
    NOTIFICATION_TICKETS_ID,
    NOTIFICATION_DAILY_REWARD,
    NOTIFICATION_DAY_SEVEN,
    NOTIFICATION_DAY_THIRTY,
  };
  static void doScheduleLocalNotification(int id, double seconds, const std::string& title,
                                          const std::string& text);
  static void doCancelLocalNotification(int id);
  static void doCancelAllLocalNotification();

  // Rewarded videos and offerwalls.
  static void InitAds();
  static bool adsAvailable();  // asks again in a while when there is none
  static void CheckMediatorAvailable();
  static void ShowAd(const std::string& placement);  // its outcome comes as an AdEvent
  static engine::Event<const AdEvent&>& adEventDispatcher();
  static inline bool offerwallAvailable = false;
  static void ShowOfferwall(std::string_view link);  // of the payment; throws for one that leads to none
  static std::optional<std::string> GetForRevUOfferwallURL(bool log);
  // Collects what the hero has earned there; false when there is nothing to ask for. `force` asks anyway.
  static bool DoCheckOfferwallCredits(bool force);

  // Purchases for real money.
  static void InitIAP();
  static bool allowNBP();  // there is an offer for new players

  // What the device's store, the platform's login and the session know; their owners set it.
  static inline Hook<std::string()> savedLanguage, anonID, advertisingID, deviceID, deviceToken;
  static inline Hook<bool()> appNotificationsDisabled;
  // Asks the server to link an account of a platform, unless the hero has one or isn't in a town.
  static inline Hook<bool(int platform, const std::string& id, const std::string& name,
                          const std::string& token)>
      linkAccount;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static const std::string& GetUserName() { return userName; }
};

}  // namespace stelmaran
