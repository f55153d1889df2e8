#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

// The platform's crash reports. This class itself is the absent service, which never becomes available. Where
// there is one, its calls may throw.
class CrashReports {
 public:
  static constexpr std::string_view available = "available";

  virtual ~CrashReports() = default;
  static CrashReports& Get() { return *current; }
  static void Use(std::unique_ptr<CrashReports> service) { current = std::move(service); }

  // Tells, later and on any thread, whether the service can run: `available`, or what is wrong.
  virtual void CheckDependencies(std::function<void(const std::string& status)>) {}
  virtual void Log(const std::string& /*line*/) {}
  virtual void LogException(const std::string& /*text*/) {}  // not a fatal one
  virtual void SetCustomKey(const std::string& /*key*/, const std::string& /*value*/) {}
  virtual void SetUserId(const std::string& /*id*/) {}

 private:
  static inline std::unique_ptr<CrashReports> current = std::make_unique<CrashReports>();
};

}  // namespace engine
