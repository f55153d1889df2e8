/*
 * Formats a message with its channel and sends it either to the engine's log or, for forced
 * messages while that log is off, to the remote sink.
 */
#include "core/D.h"

#include "core/Lookups.h"
#include "core/util/Parse.h"

namespace stelmaran {

void D::LogException(std::string_view dev, std::string_view message, const std::exception& e) {
  LogError(dev, fmt::format("{} :: {}", message, e.what()), true);
}

std::string_view D::show() {
  // Read from the configuration once and kept; a ShowOnly call before the first question spares
  // the lookup.
  if (!shown) shown = Lookups::Get().configText("debug/dev");
  return *shown;
}

// "net" becomes "::NET::".
std::string D::GetDev(std::string_view dev) { return fmt::format("::{}::", Util::ToUpper(dev)); }

void D::Write(engine::LogType type, std::string_view dev, std::string_view message, bool forceRemote) {
  std::string text = GetDev(dev).append(message);
  if (engine::Log::enabled) {
    if (dev == ALL || dev == show()) engine::Log::Write(type, text);
  } else if (forceRemote && sendLog) {
    sendLog(std::move(text), engine::Log::StackTrace(), type);
  }
}

}  // namespace stelmaran
