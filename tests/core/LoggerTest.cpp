#include <gmock/gmock.h>

#include "core/D.h"
#include "tests/core/LogRecord.h"

using namespace stelmaran;
using testing::ElementsAre;

namespace {

struct LoggerTest : testing::Test {
  LoggerTest() {
    D::ShowOnly("net");
    D::sendLog = [this](std::string text, std::string stack, engine::LogType) {
      EXPECT_FALSE(stack.empty());
      forwarded.push_back(text);
    };
  }
  ~LoggerTest() override {
    engine::Log::enabled = true;
    D::ShowOnly("");
    D::sendLog = sendLog;
  }
  void LogAll() {
    D::Log("plain");
    D::LogWarning("warning");
    D::LogError("error");
    D::Log(D::NET, "ours");
    D::LogError("ALL", "capitals");
    D::LogError(D::BATTLE, "theirs", true);
    D::LogException("failed", std::runtime_error("why"));
  }
  std::vector<std::string> Printed() {
    std::vector<std::string> texts;
    for (auto& entry : log.entries) texts.push_back(entry.text);
    return texts;
  }

  LogRecord log;
  std::vector<std::string> forwarded;
  decltype(D::sendLog) sendLog = D::sendLog;
};

TEST_F(LoggerTest, DevelopmentBuildsPrintTheirChannel) {
  LogAll();
  EXPECT_THAT(Printed(), ElementsAre("::ALL::plain", "::ALL::warning", "::ALL::error", "::NET::ours",
                                     "::ALL::failed :: why"));
  EXPECT_TRUE(forwarded.empty());
}

TEST_F(LoggerTest, ReleasedBuildsForwardWhatIsForced) {
  engine::Log::enabled = false;
  LogAll();
  EXPECT_TRUE(log.entries.empty());
  EXPECT_THAT(forwarded, ElementsAre("::ALL::error", "::BATTLE::theirs", "::ALL::failed :: why"));
}

}  // namespace
