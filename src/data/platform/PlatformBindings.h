#pragma once
#include <optional>

#include "engine/system/NativeActivity.h"

namespace stelmaran {

// What the game may ask of the native code of a phone. Elsewhere nothing happens, and the answers are empty.
class PlatformBindings {
 public:
  static std::string GetBundleIdentifier() { return Native().PackageName(); }
  static std::string GetBundleVersion() { return Native().VersionName(); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static bool HasStorageAvailableForBytes(int64_t bytes) {
    return bytes < Native().CallForNumber("GetTotalBytesAvailable");
  }
  static void CancelAllNotifications() { Native().Call("ClearAllLocalNotifications"); }
  static void PresentGameCenterLogin() { Native().Call("PresentGameCenterLogin"); }
  static void AutoAuthenticateGameCenter() { Native().Call("AuthenticateGCUser"); }
  static void SignOutOfGameCenter() { Native().Call("SignOutOfGameCenter"); }
  static bool IsUserGCConnected() { return Native().CallForFlag("IsUserGCConnected"); }
  static void ShowGameCenterAchievements() { Native().Call("ShowAchievements"); }
  static void UnlockGameCenterAchievement(const std::string& id) {
    Native().CallWith("UnlockAchievement", id);
  }
  // Android shares no values between applications, and needs to ask for none of these.
  static std::optional<std::string> GetSharedKeyValue(std::string_view /*key*/, std::string_view /*group*/) {
    return {};
  }
  static void SetSharedKeyValue(std::string_view /*key*/, std::string_view /*value*/,
                                std::string_view /*group*/) {}
  static void RegisterForPushNotifications() {}
  static void RegisterForLocalNotifications() {}
  static bool AreLocalNotificationsEnabled() { return true; }
  static void RequestAdTracking() {}

 private:
  static engine::NativeActivity& Native() { return engine::NativeActivity::Get(); }
};

}  // namespace stelmaran
