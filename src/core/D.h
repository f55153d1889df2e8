#pragma once
#include <exception>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Log.h"

namespace stelmaran {

// The game's logger. The channel ALL always prints, any other only while it is the one to show. In released
// builds nothing prints, and forced messages go to the remote log instead.
class D {
 public:
  static constexpr std::string_view ALL = "all", ASSETS = "assets", BATTLE = "battle", DATA = "data",
                                    ITEMS = "items", NET = "net", SOCIAL = "social", UI = "ui",
                                    WORLD = "world";

  static void Log(std::string_view dev, std::string_view message, bool forceRemote = false) {
    Write(engine::LogType::Log, dev, message, forceRemote);
  }
  static void LogWarning(std::string_view dev, std::string_view message, bool forceRemote = false) {
    Write(engine::LogType::Warning, dev, message, forceRemote);
  }
  static void LogError(std::string_view dev, std::string_view message, bool forceRemote = false) {
    Write(engine::LogType::Error, dev, message, forceRemote);
  }
  static void Log(std::string_view message) { Log(ALL, message); }
  static void LogWarning(std::string_view message) { LogWarning(ALL, message); }
  static void LogError(std::string_view message) { LogError(ALL, message, true); }
  static void LogException(std::string_view dev, std::string_view message, const std::exception& e);
  static void LogException(std::string_view message, const std::exception& e) {
    LogException(ALL, message, e);
  }

  static void ShowOnly(std::string_view dev) { shown = dev; }
  static std::string_view show();  // first asks the environment configuration
  static std::string GetDev(std::string_view dev);

  // Where forced messages of released builds go; may be called from any thread.
  static inline std::function<void(std::string message, std::string stackTrace, engine::LogType)> sendLog;

 private:
  static void Write(engine::LogType type, std::string_view dev, std::string_view message, bool forceRemote);

  static inline std::optional<std::string> shown;
};

}  // namespace stelmaran
