#pragma once
#include "engine/core/Log.h"

// What reached the log during a test.
struct LogRecord : engine::Mortal {
  LogRecord() {
    engine::Log::Received().Add(this, [this](const engine::LogEntry& entry) { entries.push_back(entry); });
  }
  std::vector<engine::LogEntry> entries;
};
