/*
 * Forwards messages, exceptions and keys to the engine's crash report service through one guard.
 * Init starts a dependency check, and its answer sets the flag that opens the guard. Calls made
 * before that are dropped, not queued for later.
 */
#include "core/CrashReportManager.h"

#include "core/D.h"
#include "engine/system/CrashReports.h"

namespace stelmaran {

namespace {

// Runs the call when the service is ready and reporting is enabled. The function-level try also
// covers fetching the service, and what it catches goes to D with the operation's name.
template <class Call>
void GuardReport(std::string_view operation, Call call) try {
  if (CrashReportManager::CheckInitialized() && CrashReportManager::enabled)
    call(engine::CrashReports::Get());
} catch (const std::exception& e) {
  D::LogException(fmt::format("CrashReportManager.{}", operation), e);
}

}  // namespace

void CrashReportManager::Init() {
  // Closed again while a new check runs, so a repeated Init drops reports until the next answer.
  // The flag is atomic because the answer arrives on another thread.
  ready = false;
  engine::CrashReports::Get().CheckDependencies([](const std::string& status) {
    ready = status == engine::CrashReports::available;
    if (!ready) D::LogError(fmt::format("Crash reports are off: {}", status));
  });
}

void CrashReportManager::Log(const std::string& message) {
  GuardReport(fmt::format("Log({})", message), [&](auto& service) { service.Log(message); });
}

void CrashReportManager::LogException(const std::exception& ex) {
  GuardReport(fmt::format("LogException({})", ex.what()), [&](auto& service) { service.LogException(ex.what()); });
}

void CrashReportManager::SetKeyValue(const std::string& key, const std::string& value) {
  GuardReport(fmt::format("SetKeyValue({},{})", key, value),
        [&](auto& service) { service.SetCustomKey(key, value); });
}

void CrashReportManager::SetUserIdentifier(const std::string& identifier) {
  GuardReport(fmt::format("SetUserIdentifier({})", identifier),
        [&](auto& service) { service.SetUserId(identifier); });
}

void CrashReportManager::SetUserName(const std::string& name) {
  GuardReport(fmt::format("SetUserName({})", name), [&](auto& service) { service.SetCustomKey("userName", name); });
}

}  // namespace stelmaran
