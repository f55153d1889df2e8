// Words of a walk that prove a password stays secret. `eavesdrop` keeps whatever the client logs or reports
// from then on; `untold lighthouse` finds neither that password nor its digest in it.
#include <nlohmann/json.hpp>

#include "core/CrashReportManager.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "engine/system/CrashReports.h"
#include "engine/system/PublisherSdk.h"
#include "engine/system/Walk.h"
#include "net/ServerExtension.h"

using namespace stelmaran;

namespace {

// Keeps the three streams apart, so that IsUntold can name the place where a secret turned up. It
// is also the owner under which the log listener is added.
struct Overheard : engine::Mortal {
  std::string log, crashReports, analytics;
} overheard;

// Stands in for the crash reporter. Exceptions, keys and user ids all go through Log, so one
// string holds everything, a line for each call.
struct TappedCrashReports : engine::CrashReports {
  using Line = const std::string&;
  void CheckDependencies(std::function<void(Line)> tell) override { tell(std::string(available)); }
  void Log(Line line) override { overheard.crashReports += line + '\n'; }  // every breadcrumb too
  void LogException(Line text) override { Log(text); }
  void SetCustomKey(Line key, Line value) override { Log(key + '=' + value); }
  void SetUserId(Line id) override { Log(id); }
};

struct TappedPublisher : engine::PublisherSdk {
  void SetCommonPropsCallback(std::function<Fields()> fields) override { common = std::move(fields); }
  void SetCommonProperties(const Fields& fields) override { overheard.analytics += fields.dump(); }
  void AddEvent(const std::string& name, const std::string& json) override {
    // The common fields are asked for anew with each event, since the callback may give other
    // values by then. Before a callback is set, nothing is added.
    overheard.analytics += name + json + (common ? common().dump() : "");
  }
  std::function<Fields()> common;
};

std::string Eavesdrop(const std::vector<std::string>&) {
  D::ShowOnly(D::NET);
  engine::Log::Received().Add(&overheard, [](const engine::LogEntry& entry) { overheard.log += entry.text; });
  engine::CrashReports::Use(std::make_unique<TappedCrashReports>());
  engine::PublisherSdk::Use(std::make_unique<TappedPublisher>());
  // Init comes after both taps are in use, so that what it reports already lands in them.
  CrashReportManager::Init();
  return "";
}

std::string IsUntold(const std::vector<std::string>& words) {
  constexpr int tellingPart = 12;  // a breadcrumb may be cut short
  std::string reportFields = LogManager::Instance().GetBreadcrumbs();
  // A provider that isn't set counts as one without fields.
  for (const auto& fields : {LogManager::buildFields, LogManager::playerFields})
    for (const auto& [key, value] : fields ? fields() : engine::HttpFields()) reportFields += key + value;

  for (auto [place, text] : {std::pair{"the log", &overheard.log},
                             {"the crash reports", &overheard.crashReports},
                             {"the analytics", &overheard.analytics},
                             {"an error report", &reportFields}}) {
    // A silent place fails the walk: a tap that caught nothing proves nothing.
    if (text->empty()) return fmt::format("nothing was overheard in {}", place);
    // The password is sought whole, the digest only by its first 12 characters. A breadcrumb cut
    // off after 20 characters of the digest is still found that way.
    for (const auto& secret :
         {words.at(1), ServerExtension::GenerateHash(words.at(1)).substr(0, tellingPart)})
      if (text->find(secret) != text->npos) return fmt::format("it is in {}", place);
  }
  return "";
}

const engine::Walk::Word secretWords[] = {{"eavesdrop", Eavesdrop}, {"untold", IsUntold}};

}  // namespace
