/*
 * Sends reports to a remote log service by HTTP. Messages come from the engine's log, from D or
 * from direct calls, and SendLog puts them in a queue under a lock. Update, run by the network
 * loop, empties the queue and posts each report unless the limits forbid it. Initialize builds the
 * address from the configuration, and an empty address means that remote logging is off.
 * Breadcrumbs travel with each report and also go to the crash reports.
 */
#include "core/LogManager.h"

#include "core/CrashReportManager.h"
#include "core/D.h"
#include "core/Lookups.h"
#include "core/util/Json.h"
#include "core/util/Parse.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Loop.h"

namespace stelmaran {

using engine::HttpFields;
using engine::LogType;

LogManager& LogManager::Instance() {
  static LogManager manager;
  return manager;
}

LogManager::LogManager() {
  engine::Loop::Network().Add(this, [this] { Update(engine::Clock::RealNow()); });
  // Lesser entries stay local; D can still pass a forced one of any type through sendLog below.
  engine::Log::Received().Add(this, [this](const engine::LogEntry& entry) {
    if (entry.type >= LogType::Error) SendLog(entry.text, entry.stackTrace, entry.type);
  });
  D::sendLog = [this](std::string message, std::string stackTrace, LogType type) {
    SendLog(std::move(message), std::move(stackTrace), type);
  };
}

// The function in D holds this object's pointer, so it must not outlive it.
LogManager::~LogManager() { D::sendLog = nullptr; }

void LogManager::Initialize() {
  // Runs once until Reset, even when the configuration was incomplete.
  if (std::exchange(initialized, true)) return;
  url.clear();
  auto config = [](const char* key) { return Lookups::Get().configText(key); };
  std::string address = config("logservice/url"), token = config("logservice/token"),
              tag = config("logservice/tag");
  // Checked in this order, and the first one that fails is named in the warning. The address stays
  // empty then, and Send drops whatever arrives.
  const std::pair<bool, const char*> needs[] = {{!config("logservice").empty(), "config is missing"},
                                                {!token.empty(), "token is null"},
                                                {!tag.empty(), "tag is null"},
                                                {!address.empty(), "url is null"}};
  for (auto [given, problem] : needs)
    if (!given)
      return engine::Log::Warning(fmt::format("Logservice {}. Remote logging will be disabled.", problem));
  // Nothing is put between address and token: token "T" and tag "G" append "T/tag/G/" to the
  // address as configured.
  url = fmt::format("{}{}/tag/{}/", address, token, tag);
}

void LogManager::Reset() {
  initialized = false;
  intervalCount = throttleCount = 0;
  intervalBegin = 0;
  Initialize();
}

void LogManager::Update(double realTime) {
  now = realTime;
  // Finished posts leave first, which frees their places under the connection limit for this
  // round.
  std::erase_if(posts, [](auto& post) { return post->IsDone(); });
  if (now > intervalBegin + MAX_ERROR_LOGS_INTERVAL) {
    intervalBegin = now;
    intervalCount = 0;
    // Adds one for an interval in which something was refused, however many reports that was. Once
    // the sum reaches MAX_ERROR_THROTTLES, Send stays shut until Reset.
    throttleCount += std::exchange(throttled, false);
  }
  std::vector<Report> reports;
  {
    // The lock covers just the swap. Other threads can queue during the posting, and a message
    // logged by the posting itself can too; it waits for the next Update.
    std::lock_guard lock(mutex);
    reports.swap(waiting);
  }
  for (auto& report : reports) Send(report);
}

// Does no network work on the caller's thread, and the limits aren't applied until Update.
void LogManager::SendLog(std::string message, std::string stackTrace, LogType type, HttpFields extraFields) {
  std::lock_guard lock(mutex);
  waiting.push_back({std::move(message), std::move(stackTrace), type, std::move(extraFields)});
}

void LogManager::DumpObjectRemote(const Json& object, HttpFields extraFields) {
  SendLog(JsonText(object), "", LogType::Log, std::move(extraFields));
}

void LogManager::Send(const Report& report) {
  if (!initialized || url.empty() || throttleCount >= MAX_ERROR_THROTTLES) return;
  // A report over either limit is dropped, not kept for later.
  if (posts.size() >= MAX_CONNECTIONS || intervalCount >= MAX_ERROR_LOGS_WITHIN_INTERVAL) {
    throttled = true;
    return;
  }
  ++intervalCount;
  posts.push_back(engine::Http::Instance().Post(url, FieldsOf(report)));
}

HttpFields LogManager::FieldsOf(const Report& report) const {
  // Indexed by the number of the LogType, so the order has to follow that enum.
  constexpr const char* types[] = {"Log", "Warning", "Error", "Exception"};
  HttpFields fields{{"Message", report.message},
                    {"StackTrace", report.stackTrace},
                    {"Type", types[int(report.type)]},
                    {"Breadcrumbs", GetBreadcrumbs()},
                    {"Conns", fmt::to_string(posts.size() + 1)}};
  auto append = [&](const HttpFields& more) { fields.insert(fields.end(), more.begin(), more.end()); };
  if (buildFields) append(buildFields());
  append({{"timeSinceLoad", fmt::to_string(now)}, {"Agent", browserAgent}});
  if (playerFields) append(playerFields());

  // An extra field can't replace one that is already there, and of two extras with the same name
  // the first wins.
  for (auto& extra : report.extraFields) {
    bool taken =
        std::any_of(fields.begin(), fields.end(), [&](auto& field) { return field.first == extra.first; });
    if (taken)
      engine::Log::Warning("Log field already exists " + extra.first);
    else
      fields.push_back(extra);
  }
  // Done last, so a standard field with an empty value still keeps out an extra of the same name,
  // and then both are missing.
  std::erase_if(fields, [](auto& field) { return field.second.empty(); });
  return fields;
}

void LogManager::AddBreadcrumb(std::string_view breadcrumb, bool capBreadCrumbLength) {
  if (capBreadCrumbLength) breadcrumb = Util::Left(breadcrumb, MAX_BREADCRUMB_SIZE);
  // Leaves room for the new entry. The newest stands in front, so shrinking from the back drops
  // the oldest.
  breadcrumbs.resize(std::min(breadcrumbs.size(), MAX_BREADCRUMBS - 1));
  breadcrumbs.emplace(breadcrumbs.begin(), breadcrumb);
  CrashReportManager::Log(fmt::format("breadcrumb: {}", breadcrumb));
}

// Step "Load" is recorded as "Main::Load". The crash reports' key holds just the latest step,
// while the breadcrumbs keep the way there.
void LogManager::AddStep(std::string_view step) {
  std::string text = fmt::format("Main::{}", step);
  Instance().AddBreadcrumb(text);
  CrashReportManager::SetKeyValue("InitFlowStep", text);
}

// Newest first, separated by commas.
std::string LogManager::GetBreadcrumbs() const { return fmt::format("{}", fmt::join(breadcrumbs, ",")); }

void LogManager::SetBrowserAgent(std::string agent) {
  engine::Log::Info("Browser Agent: " + agent);
  browserAgent = std::move(agent);
}

}  // namespace stelmaran
