#pragma once
#include <string>
#include <string_view>

#include "engine/core/Event.h"

namespace engine {

enum class LogType { Log, Warning, Error, Exception };

struct LogEntry {
  std::string text;
  std::string stackTrace;  // only errors and exceptions carry one
  LogType type;
};

// The plain log of the program: prints, and hands each entry to whoever listens. Any thread may write;
// entries of other threads reach the listeners at the start of the next frame.
class Log {
 public:
  static inline bool enabled = true;  // a released build prints nothing
  static void Info(std::string_view text) { Write(LogType::Log, text); }
  static void Warning(std::string_view text) { Write(LogType::Warning, text); }
  static void Error(std::string_view text) { Write(LogType::Error, text); }
  // A broken promise of our own code: an error, which also stops a checked build.
  static void Broken(std::string_view text);
  static void Write(LogType type, std::string_view text);

  static Event<const LogEntry&>& Received();
  static void DeliverFromOtherThreads();
  static std::string StackTrace();  // without the caller's own frame
};

}  // namespace engine
