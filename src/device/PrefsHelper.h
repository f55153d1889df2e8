#pragma once
#include "core/D.h"
#include "device/DeviceStore.h"

namespace stelmaran {

// For those who write several settings in a row and save them once.
struct PrefsHelper {
  static int GetInt(std::string_view key, int defaultValue = 0) {
    return DeviceStore::instance().GetInt(key, defaultValue);
  }
  static std::string GetString(std::string_view key, std::string defaultValue = "") {
    return DeviceStore::instance().GetString(key, std::move(defaultValue));
  }
  static void SetInt(std::string_view key, int value, bool saveImmediately) {
    DeviceStore::instance().SetInt(key, value);
    if (saveImmediately) Save();
  }
  static void SetString(std::string_view key, std::string_view value, bool saveImmediately) {
    DeviceStore::instance().SetString(key, value);
    if (saveImmediately) Save();
  }
  static void Save() { DeviceStore::instance().Save(); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static void DeleteKey(std::string_view key, bool saveImmediately) {
    DeviceStore::instance().DeleteKey(key);
    D::Log(fmt::format("Deleted the setting {}", key));
    if (saveImmediately) Save();
  }
};

}  // namespace stelmaran
