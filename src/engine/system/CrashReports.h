#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/system/Service.h"

namespace engine {

// The platform's crash reports. This class itself is the absent service, which never becomes available. Where
// there is one, its calls may throw.
class CrashReports : public Service<CrashReports> {
 public:
  static constexpr std::string_view available = "available";

  // Tells, later and on any thread, whether the service can run: `available`, or what is wrong.
  virtual void CheckDependencies(std::function<void(const std::string& status)>) {}
  virtual void Log(const std::string& /*line*/) {}
  virtual void LogException(const std::string& /*text*/) {}  // not a fatal one
  virtual void SetCustomKey(const std::string& /*key*/, const std::string& /*value*/) {}
  virtual void SetUserId(const std::string& /*id*/) {}
};

}  // namespace engine
