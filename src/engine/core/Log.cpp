/*
 * Prints log entries and passes them to listeners, which run on the main thread only. Write raises
 * an entry at once there; from other threads it queues the entry under the mutex until
 * DeliverFromOtherThreads is called.
 */
#include "engine/core/Log.h"

#include <execinfo.h>

#include <cstdio>
#include <mutex>
#include <thread>

namespace engine {

namespace {

std::mutex mutex;
std::vector<LogEntry> waiting;
const std::thread::id mainThread = std::this_thread::get_id();

}  // namespace

std::string Log::StackTrace() {
  void* frames[32];
  int count = backtrace(frames, 32);
  char** names = backtrace_symbols(frames, count);
  std::string trace;
  // Frames 0 and 1 are this function and its caller, so the trace starts at 2.
  for (int i = 2; names && i < count; ++i) trace += std::string(names[i]) + '\n';
  free(names);
  return trace;
}

Event<const LogEntry&>& Log::Received() {
  static Event<const LogEntry&> event;
  return event;
}

void Log::Broken(std::string_view text) {
  Error(text);
#ifdef CHECKED
  fmt::print(stderr, "{}\n", text);
  std::abort();
#endif
}

void Log::Write(LogType type, std::string_view text) {
  constexpr const char* marks[] = {"", "warning: ", "error: ", "exception: "};
  // A string_view needn't end in a null, so the length is passed as the precision.
  if (enabled)
    std::fprintf(type == LogType::Log ? stdout : stderr, "%s%.*s\n", marks[int(type)], int(text.size()),
                 text.data());
  LogEntry entry{std::string(text), type >= LogType::Error ? StackTrace() : "", type};
  if (std::this_thread::get_id() == mainThread) return Received().Raise(entry);
  std::lock_guard lock(mutex);
  waiting.push_back(std::move(entry));
}

void Log::DeliverFromOtherThreads() {
  std::vector<LogEntry> entries;
  {
    std::lock_guard lock(mutex);
    // Swapping frees the lock before the listeners run, so other threads can go on logging
    // meanwhile.
    entries.swap(waiting);
  }
  for (auto& entry : entries) Received().Raise(entry);
}

}  // namespace engine
