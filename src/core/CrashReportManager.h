#pragma once
#include <atomic>
#include <exception>
#include <string>
#include <string_view>

namespace stelmaran {

// Passes what the game was doing to the platform's crash reports. Every call is safe at any time: nothing
// happens before the service is ready, and its own failures are only logged.
class CrashReportManager {
 public:
  static void Init();  // asks the service, which answers later and on a thread of its own
  static bool CheckInitialized() { return ready; }

  static void Log(const std::string& message);
  static void LogException(const std::exception& ex);
  static void SetKeyValue(const std::string& key, const std::string& value);

  static inline bool enabled = true;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static void SetUserIdentifier(const std::string& identifier);
  static void SetUserName(const std::string& name);

 private:
  static inline std::atomic<bool> ready = false;
};

}  // namespace stelmaran
