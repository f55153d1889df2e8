#pragma once
#include <functional>
#include <mutex>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Log.h"
#include "engine/system/Http.h"

namespace stelmaran {

// Sends error reports of released clients to the log service: what the engine logs as an error and what `D`
// forwards, with the last breadcrumbs that tell where the game was. It drops what goes beyond a few reports a
// minute, and falls silent for good after five such bursts.
class LogManager : public engine::Mortal {
 public:
  static constexpr size_t MAX_BREADCRUMBS = 10, MAX_BREADCRUMB_SIZE = 60, MAX_CONNECTIONS = 5;
  static constexpr int MAX_ERROR_LOGS_WITHIN_INTERVAL = 5, MAX_ERROR_THROTTLES = 5;
  static constexpr double MAX_ERROR_LOGS_INTERVAL = 30;

  static LogManager& Instance();
  LogManager();
  ~LogManager() override;

  void Initialize();             // reads the environment's "logservice"; without it nothing is sent
  void Update(double realTime);  // the frame calls it, with the seconds since the start

  size_t Connections() const { return posts.size(); }

  // From any thread; the report leaves with the next frame.
  void SendLog(std::string message, std::string stackTrace, engine::LogType type,
               engine::HttpFields extraFields = {});

  void AddBreadcrumb(std::string_view breadcrumb, bool capBreadCrumbLength = true);
  // What the start or a service of the platform has come to. Crash reports name the latest.
  static void AddStep(std::string_view step);
  std::string GetBreadcrumbs() const;  // the newest first

  // Facts for every report, as form fields: of the build and the device, and of the player.
  static inline std::function<engine::HttpFields()> buildFields, playerFields;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void Reset();  // forgives the bursts and reads the environment again
  void DumpObjectRemote(const nlohmann::ordered_json& object, engine::HttpFields extraFields = {});
  const std::vector<std::string>& GetBreadcrumbsArray() const { return breadcrumbs; }
  void SetBrowserAgent(std::string agent);  // by the page that hosts the web build

 private:
  struct Report {
    std::string message, stackTrace;
    engine::LogType type;
    engine::HttpFields extraFields;
  };
  void Send(const Report& report);
  engine::HttpFields FieldsOf(const Report& report) const;

  bool initialized = false, throttled = false;
  std::string url, browserAgent;
  double now = 0, intervalBegin = 0;
  int intervalCount = 0, throttleCount = 0;
  std::vector<std::string> breadcrumbs;  // the newest first
  std::vector<std::shared_ptr<engine::HttpRequest>> posts;

  std::mutex mutex;
  std::vector<Report> waiting;
};

}  // namespace stelmaran
