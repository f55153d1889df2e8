#include "core/LogManager.h"

#include <gmock/gmock.h>

#include "core/D.h"
#include "core/Lookups.h"
#include "tests/support/HttpPeer.h"

using namespace stelmaran;
using engine::Log;
using testing::HasSubstr;
using testing::Not;

namespace {

struct LogManagerTest : testing::Test {
  LogManagerTest() {
    Lookups::Get().configText = [this](std::string_view path) -> std::string {
      if (path == "logservice/url") return peer.Url("/inputs/");
      return path == "logservice" ? "{}" : std::string(path.substr(path.find('/') + 1));
    };
    manager.Initialize();
  }
  ~LogManagerTest() override { Lookups::Get() = lookups; }

  // Lets what was sent at that time arrive.
  std::vector<std::string> PostedAt(double time) {
    manager.Update(time);
    for (auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
         manager.Connections() > 0 && std::chrono::steady_clock::now() < end; manager.Update(time))
      engine::Http::Instance().Update();
    return std::exchange(requests, {});
  }

  std::vector<std::string> requests;
  HttpPeer peer{[this](const std::string& request) {
    requests.push_back(request);
    return HttpPeer::Ok("");
  }};
  Lookups lookups = Lookups::Get();
  LogManager manager;
};

TEST_F(LogManagerTest, ReportsTellWhereTheGameWas) {
  LogManager::playerFields = [] { return engine::HttpFields{{"UserName", "mara"}, {"UserEmail", ""}}; };
  for (int i = 0; i < 11; ++i) manager.AddBreadcrumb(fmt::format("step{}", i));
  manager.AddBreadcrumb(std::string(75, 'x'));
  manager.SendLog("Oh no", "", engine::LogType::Error, {{"Message", "twice"}, {"Zone", "7"}});
  auto build = std::exchange(LogManager::buildFields, nullptr);
  auto posted = PostedAt(12.5);
  LogManager::playerFields = nullptr;
  LogManager::buildFields = build;
  ASSERT_EQ(posted.size(), 1u);
  EXPECT_TRUE(posted[0].starts_with("POST /inputs/token/tag/tag/ ")) << posted[0];
  EXPECT_TRUE(posted[0].ends_with("\r\n\r\nMessage=Oh%20no&Type=Error&Breadcrumbs=" + std::string(60, 'x') +
                                  "%2Cstep10%2Cstep9%2Cstep8%2Cstep7%2Cstep6%2Cstep5%2Cstep4%2Cstep3%2Cstep2"
                                  "&Conns=1&timeSinceLoad=12.5&UserName=mara&Zone=7"))
      << posted[0];
}

TEST_F(LogManagerTest, OnlyErrorsOfTheLogAreReported) {
  Log::Info("plain");
  Log::Warning("warning");
  Log::Error("error");
  std::thread([] { Log::Error("elsewhere"); }).join();
  Log::DeliverFromOtherThreads();
  Log::enabled = false;
  D::LogError("forwarded");
  Log::enabled = true;
  auto posted = PostedAt(0);
  ASSERT_EQ(posted.size(), 3u);
  EXPECT_THAT(posted[0], HasSubstr("Message=error&StackTrace="));
  EXPECT_THAT(posted[2], HasSubstr("Message=%3A%3AALL%3A%3Aforwarded&StackTrace="));
}

TEST_F(LogManagerTest, FallsSilentAfterFiveBursts) {
  auto burst = [&](double time) {
    for (int i = 0; i < 6; ++i) manager.SendLog("again", "", engine::LogType::Error);
    return PostedAt(time).size();
  };
  for (int interval = 1; interval <= 5; ++interval) EXPECT_EQ(burst(interval * 31), 5u);
  EXPECT_EQ(burst(6 * 31), 0u);
  EXPECT_EQ(burst(7 * 31), 0u);
  manager.Reset();
  EXPECT_EQ(burst(8 * 31), 5u);
}

}  // namespace
