#pragma once
#include "engine/motion/Routine.h"

// A server that is alive may still never say what somebody waits for. Nobody must be left in front of that.
namespace stelmaran::Patience {

constexpr float SECONDS = 45;  // longer than the time-out of a room's request, which comes first
constexpr float IN_LINE = 57;  // of who may have to wait behind a lost reply first: less than a minute

// Ends once that has been true for so long in a row. Time in which the program didn't run hardly counts.
engine::Routine RunsOut(std::function<bool()> isWaiting, float seconds);
inline engine::Routine RunsOut(std::function<bool()> isWaiting) {
  return RunsOut(std::move(isWaiting), SECONDS);
}
// The same, and then ends the session: after a new login both sides agree again.
engine::Routine DisconnectAfter(std::function<bool()> isWaiting);

}  // namespace stelmaran::Patience
